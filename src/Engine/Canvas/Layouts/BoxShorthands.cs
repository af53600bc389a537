namespace Diya;

/// <summary>What a layout can say of an element beyond the properties of its box.</summary>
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

    // The offsets, since the parent may not have its size yet.
    public Vector2 Size { set => box.SizeOffset = value; }
    public float Width { set => box.SizeOffset = box.SizeOffset with { X = value }; }
    public float Height { set => box.SizeOffset = box.SizeOffset with { Y = value }; }

    public Sides<float> Inset { set => box.Stretch(value); }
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
        (box.LowerAnchor, box.UpperAnchor, box.Pivot) = (start, start + edge, start + edge / 2);
        box.SizeOffset = Vector2.Scale(box.SizeOffset, Vector2.One - edge);
    }
}
