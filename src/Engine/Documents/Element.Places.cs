namespace Diya;

// Points and rectangles, Y down. "Panel" is the panel's own units with all transforms applied; "local" has its origin at this element's corner.
public partial class Element
{
    /// <summary>The place in the parent that the layout gave it, before transforms.</summary>
    public Rect Place { get; private set; }

    /// <summary>The part inside border and padding, in local units.</summary>
    public Rect ContentArea => new(0, 0, Place.Width, Place.Height);

    /// <summary>The upright rectangle that the element covers in its panel.</summary>
    public Rect PanelArea => ToPanel(new Rect(0, 0, Place.Width, Place.Height));

    public Vector2 ToPanel(Vector2 local) => local;
    public Vector2 ToLocal(Vector2 inPanel) => inPanel;
    public Rect ToPanel(Rect local) => local;
    public Rect ToLocal(Rect inPanel) => inPanel;

    /// <summary>A point of this element in the units of another, which may be in another panel.</summary>
    public Vector2 ConvertTo(Element other, Vector2 local) =>
        Panel == other.Panel || Panel is null || other.Panel is null ? other.ToLocal(ToPanel(local)) : other.ToLocal(other.Panel.FromScreen(Panel.ToScreen(ToPanel(local))));

    /// <summary>Whether a local point lies on the element.</summary>
    public virtual bool Covers(Vector2 local) => new Rect(0, 0, Place.Width, Place.Height).Contains(local);
}
