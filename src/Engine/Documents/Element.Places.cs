namespace Diya;

// Points and rectangles, Y down. "Panel" is the panel's own units with all transforms applied; "local" has its origin at this element's corner.
public partial class Element
{
    /// <summary>The element's whole box in local units.</summary>
    public Rect Box => HasPlace ? new(0, 0, Place.Width, Place.Height) : default;

    /// <summary>The part inside border and padding, in local units.</summary>
    public Rect ContentArea
    {
        get
        {
            var edges = Edges.Of(Now, Parent?.Place.Width ?? 0);
            return new(edges.Left, edges.Top, MathF.Max(0, Box.Width - edges.Across), MathF.Max(0, Box.Height - edges.Down));
        }
    }

    /// <summary>Where its own text stands, in local units; empty without one.</summary>
    internal virtual Rect Letters => default;

    /// <summary>The upright rectangle that the element covers in its panel.</summary>
    public Rect PanelArea => ToPanelArea(Box);

    public Vector2 ToPanel(Vector2 local) => InPanel.Apply(local);
    public Rect ToPanelArea(Rect local) => InPanel.Around(local);
    public Vector2 ToLocal(Vector2 inPanel) => InPanel.Inverse?.Apply(inPanel) ?? default;
    public Rect ToLocalArea(Rect inPanel) => InPanel.Inverse?.Around(inPanel) ?? default;

    /// <summary>A point of this element in the units of another, which may be in another panel.</summary>
    public Vector2 ConvertTo(Element other, Vector2 local)
    {
        var point = ToPanel(local);
        if (Panel is { } panel && other.Panel is { } to && panel != to) point = to.FromScreen(panel.ToScreen(point));
        return other.ToLocal(point);
    }

    /// <summary>Nothing of it can be seen, since a window of another panel lies over it.</summary>
    public bool IsCovered => WorldCover.Hides(this);

    /// <summary>Whether a local point lies on the element.</summary>
    public virtual bool Covers(Vector2 local) => Box.Contains(local);

    /// <summary>Neither turned nor scaled.</summary>
    internal bool IsMovedOnly => Now is { Rotate: 0, Scale: { X: 1, Y: 1 } };

    /// <summary>From local units to the parent's.</summary>
    internal Affine InParent
    {
        get
        {
            var look = Now;
            var place = HasPlace ? Place : default;
            var shift = look.Translate.Of(place.Size);
            var move = Affine.Move(place.X + shift.X, place.Y + shift.Y);
            if (IsMovedOnly) return move;
            var origin = look.Origin.Of(place.Size);
            return move * Affine.Move(origin.X, origin.Y) * Affine.Turn(look.Rotate, look.Scale) * Affine.Move(-origin.X, -origin.Y);
        }
    }

    internal Affine InPanel
    {
        get
        {
            var whole = InParent;
            for (var above = Parent; above is not null; above = above.Parent) whole = above.InParent * whole;
            return whole;
        }
    }

    /// <summary>Whether it is displayed, with everything above it, and so has its place on the panel.</summary>
    public bool IsShown => Panel is not null && HasPlace && IsDisplayedInTree;

    bool IsDisplayedInTree
    {
        get
        {
            for (var at = this; at is not null; at = at.Parent)
                if (at.Now.Display == Display.None) return false;
            return true;
        }
    }
}
