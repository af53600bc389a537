namespace Diya;

/// <summary>The mouse or one finger, as the documents know it, and the events that they make of it.</summary>
sealed partial class DocumentPointer
{
    static readonly List<DocumentPointer> all = [];

    readonly int id;
    InputEvent last;
    Element? holder;

    DocumentPointer(int id) => this.id = id;

    public static DocumentPointer Get(int id)
    {
        foreach (var pointer in all)
            if (pointer.id == id) return pointer;
        var added = new DocumentPointer(id);
        all.Add(added);
        return added;
    }

    public static bool IsAnyDownOn(Element element)
    {
        foreach (var pointer in all)
            if (element.Holds(pointer.pressed)) return true;
        return false;
    }

    /// <summary>The mouse and the first finger also speak as a mouse.</summary>
    bool IsMain => id <= 1;

    public bool IsHeld => holder is not null;
    public bool IsHeldBy(Element element) => holder == element;

    /// <summary>Gives an element all that this pointer does from now on.</summary>
    public void Hold(Element element)
    {
        if (holder == element || !element.IsUsable) return;
        // Whoever takes the pointer after the press, as a list does that begins to scroll, takes the click away too.
        if (!pressing) Unpress();
        var before = holder;
        holder = element;
        if (before is not null) Send<CaptureLost>(before);
        if (holder == element) Router.Hold(id, PanelInput.Of(element.Panel)!);
    }

    public void LetGo(Element element) => LetGo(element, element.Panel);

    void LetGo(Element element, Panel? panel)
    {
        if (holder != element) return;
        holder = null;
        if (panel is not null && PanelInput.Of(panel) is { } input) Router.LetGo(id, input);
        Send<CaptureLost>(element);
    }

    /// <summary>An element left its panel.</summary>
    public static void Forget(Element element, Panel panel)
    {
        for (var i = 0; i < all.Count; i++)
        {
            var pointer = all[i];
            if (pointer.pressed == element) pointer.Unpress();
            pointer.LetGo(element, panel);
            if (pointer.entered.Remove(element)) pointer.Leave(element);
        }
    }

    bool Send<T>(Element target) where T : PointerEvent, new() => target.Send(Fill(UiEvent.Take<T>(), target));

    T Fill<T>(T happened, Element target) where T : PointerEvent
    {
        happened.Pointer = id;
        happened.Device = last.Device;
        happened.Position = PlaceIn(target);
        happened.Step = step;
        happened.Button = last.Button;
        happened.Clicks = clicks;
        happened.IsRepeated = isRepeated;
        happened.Modifiers = last.Modifiers;
        return happened;
    }

    Vector2 PlaceIn(Element element) => element.Panel?.FromScreen(last.Position) ?? default;

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        all.Clear();
        Engine.Each(FrameStep.LettingGo, static () =>
        {
            foreach (var pointer in all)
                if (pointer.holder is { IsUsable: false } gone) pointer.LetGo(gone);
        });
    }
}
