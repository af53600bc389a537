namespace Diya;

/// <summary>A panel as the router sees it.</summary>
sealed class PanelInput(Panel panel) : IUiLayer
{
    static readonly Dictionary<Panel, PanelInput> all = [];

    public static void Open(Panel panel)
    {
        var input = all[panel] = new(panel);
        Router.Add(input);
    }

    public static void Close(Panel panel)
    {
        if (all.Remove(panel, out var input)) Router.Remove(input);
    }

    /// <summary>The panel lies above all others of its order now.</summary>
    public static void Raise(Panel panel)
    {
        if (Of(panel) is { } input) Router.Raise(input);
    }

    /// <summary>Null once the panel is gone.</summary>
    public static PanelInput? Of(Panel panel) => all.GetValueOrDefault(panel);

    public float Order => panel.Order;
    public bool IsTyping => panel.Focused is { WritesText: true };

    // A panel that is drawn into a picture is not in front of the player.
    public object? Pick(Vector2 pixels) => panel.Target is null ? panel.Pick(panel.FromScreen(pixels)) : null;

    public object? MeaningOf(object hit)
    {
        for (var element = hit as Element; element is not null; element = element.Parent)
        {
            if (element.Meaning is { } meaning) return meaning;
            if (Element.IsWindow?.Invoke(element) is true) return element;
        }
        return null;
    }

    public void OnPointerOver(in InputEvent happened, object? hit) => DocumentPointer.Get(happened.Pointer).GoOver(happened, hit as Element);

    public void OnPointer(in InputEvent happened, object? hit) => DocumentPointer.Get(happened.Pointer).Take(happened, hit as Element);

    public bool OnKey(in InputEvent happened) => panel.Focused is { } focused && KeyboardFocus.Take(happened, focused);

    public bool TakeKeyboard(object hit, bool last) => hit is Element element && KeyboardFocus.Enter(element, last);

    public void OnKeyboardLost()
    {
        if (panel.Focused is not null) KeyboardFocus.Move(null);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => all.Clear();
}
