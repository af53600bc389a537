namespace Diya;

/// <summary>Short attributes for a place and a size, which a layout can give an element beside the properties of its box.</summary>
sealed class BoxShorthands(CanvasBox box)
{
    public enum Spot
    {
        BottomLeft, Bottom, BottomRight, Left, Centre, Right, TopLeft, Top, TopRight,
        AlongBottom, AlongMiddle, AlongTop, AlongLeft, AlongRight,
    }

    public string Name { set => box.Name = value; }
    public bool Active { set => box.Object.Active = value; }
    public Vector2 At { set => box.AnchoredPosition = value; }

    // Offsets, since the parent may not have its size yet. A side that is given no longer fits its content.
    public Vector2 Size { set => (Width, Height) = (value.X, value.Y); }
    public float Width { set => (box.Fit, box.SizeOffset) = (box.Fit & ~BoxFit.Width, box.SizeOffset with { X = value }); }
    public float Height { set => (box.Fit, box.SizeOffset) = (box.Fit & ~BoxFit.Height, box.SizeOffset with { Y = value }); }

    public Sides<float> Inset
    {
        set
        {
            box.Fit = BoxFit.None;
            box.Stretch(value);
        }
    }

    public float Turn { set => box.Object.LocalAngles = new(0, 0, value); }

    /// <summary>A point of the parent, or one of its edges to stretch along.</summary>
    public Spot Anchor
    {
        set
        {
            box.AnchoredPosition = Vector2.Zero;
            if (value < Spot.AlongBottom) box.AnchorAt(new((int)value % 3 / 2f, (int)value / 3 / 2f));
            else if (value < Spot.AlongLeft) Along(Vector2.Right, new(0, (value - Spot.AlongBottom) / 2f));
            else Along(Vector2.Up, new(value - Spot.AlongLeft, 0));
        }
    }

    void Along(Vector2 edge, Vector2 start)
    {
        box.LowerAnchor = start;
        box.UpperAnchor = start + edge;
        box.Pivot = start + edge / 2;
        if (edge.X > 0) Width = 0;
        else Height = 0;
    }
}
