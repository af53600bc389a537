namespace Diya;

public enum PanelScaling
{
    /// <summary>The root is never smaller than the reference: what has room to spare grows.</summary>
    Expand,
    /// <summary>The root is never larger than the reference.</summary>
    Shrink,
    Width,
    Height,
    /// <summary>Between width and height, by <see cref="Panel.Match"/>.</summary>
    Match,
    /// <summary>Always <see cref="Panel.Scale"/> pixels to a unit.</summary>
    Constant,
}

/// <summary>A layer of the screen that documents are shown on, and how large their units are. Panels with a higher order lie on top.</summary>
public sealed class Panel : EngineObject
{
    static readonly List<Panel> all = [];

    public Panel(string name = "")
    {
        Name = name;
        Root = new() { Name = name, IgnoresPointer = true };
        Root.BecomeRootOf(this);
        all.Add(this);
    }

    public override string Name { get; set; }

    /// <summary>Of panels with equal order the later one lies on top.</summary>
    public float Order { get; set; }

    public PanelScaling Scaling { get; set; }
    public Vector2 Reference { get; set; } = new(2960, 1440);
    /// <summary>0 follows the width, 1 the height.</summary>
    public float Match { get; set; }
    /// <summary>A factor on top of the scaling.</summary>
    public float Scale { get; set; } = 1;

    public Element Root { get; }

    /// <summary>Screen pixels to one layout unit.</summary>
    public float PixelsPerUnit => 1;

    /// <summary>The focused element, when it is in this panel.</summary>
    public Element? Focused { get; internal set; }

    /// <summary>A panel with the same settings.</summary>
    public Panel Copy(string name) => new(name) { Order = Order, Scaling = Scaling, Reference = Reference, Match = Match, Scale = Scale };

    /// <summary>All panels, the topmost first.</summary>
    public static IReadOnlyList<Panel> TopDown => all;

    /// <summary>The topmost element at a point that does not ignore the pointer.</summary>
    public Element? Pick(Vector2 point) => null;

    /// <summary>All elements at a point that take the pointer, the topmost first.</summary>
    public List<Element> PickAll(Vector2 point) => [];

    /// <summary>The topmost element of all panels at a point in screen pixels from the bottom left.</summary>
    public static Element? PickOnScreen(Vector2 pixels) => null;

    /// <summary>A point of the screen, in pixels from the bottom left, in this panel's units from the top left.</summary>
    public Vector2 FromScreen(Vector2 pixels) => new(pixels.X / PixelsPerUnit, (Screen.Height - pixels.Y) / PixelsPerUnit);
    public Vector2 ToScreen(Vector2 point) => new(point.X * PixelsPerUnit, Screen.Height - point.Y * PixelsPerUnit);
}
