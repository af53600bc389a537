namespace Diya;

/// <summary>
/// The one label that shows <see cref="Element.Tooltip"/> for all documents. It lies over everything else, and has its look from the sheets
/// of its element's document.
/// </summary>
static class Hint
{
    /// <summary>Seconds that the mouse rests on an element first, or a finger stays down on it.</summary>
    const float Rest = 0.5f;
    /// <summary>Between hint and element, and between hint and the edge of the screen.</summary>
    const float Gap = 12;

    static Element? over;
    static Vector2 mouse;
    static double showAt;
    static Panel? layer;

    /// <summary>Null while no hint shows.</summary>
    public static Label? Label { get; private set; }

    static void Follow()
    {
        var pointer = DocumentPointer.FindHinting();
        var hinting = pointer?.Hinting;
        if (hinting != over)
        {
            Label?.RemoveFromParent();
            layer?.Destroy();
            over = hinting;
            Label = null;
            layer = null;
            showAt = double.PositiveInfinity;
        }
        // What comes to light below a resting mouse, as when a window closes, was not asked about. A finger asks by its press.
        if ((Input.Pointer != mouse || pointer is { IsFinger: true }) && double.IsInfinity(showAt)) showAt = Clock.UnscaledTime + Rest;
        mouse = Input.Pointer;
        if (over is null || Clock.UnscaledTime < showAt) return;
        if (Label is null) pointer!.HasRead();
        (Label ??= Show(over)).Text = over.Tooltip;
    }

    static Label Show(Element element)
    {
        var label = new Label { RichText = false, IgnoresPointer = true, Classes = { "hint" } };
        label.On<GeometryChange>(_ => Place(label, element));
        PageFor(element).Add(label);
        return label;
    }

    static Element PageFor(Element element)
    {
        var around = new Stack<Element>();
        for (var at = element; at is not null; at = at.Parent) around.Push(at);
        // What is shown on a thing in the world or in a picture keeps its hints there.
        if (element.Panel is not { Target: null } panel) return around.ElementAt(Math.Min(1, around.Count - 1));
        layer = panel.Copy("Hint");
        layer.Order = float.MaxValue;
        var page = new Element { IgnoresPointer = true };
        foreach (var sheet in around.SelectMany(static element => element.Sheets)) page.AddSheet(sheet);
        layer.Root.Add(page);
        return page;
    }

    /// <summary>
    /// Above the element, where the mouse does not cover it; below it when there is no room. Moved, not laid out, so that it keeps its
    /// width.
    /// </summary>
    static void Place(Label label, Element element)
    {
        if (label.Parent is not { } document || element.Panel is null) return;
        var area = document.ToLocalArea(element.PanelArea);
        var screen = document.ToLocalArea(element.Panel.Root.Place);
        var size = label.Place.Size;
        var left = MathF.Max(screen.X + Gap, MathF.Min(area.Centre.X - size.X / 2, screen.Right - Gap - size.X));
        var top = area.Y - Gap - size.Y >= screen.Y + Gap ? area.Y - Gap - size.Y : area.Bottom + Gap;
        label.Style.Translate = new(left - label.Place.X, top - label.Place.Y);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        over = null;
        Label = null;
        layer = null;
        mouse = default;
        Engine.Each(FrameStep.Hints, Follow);
    }
}
