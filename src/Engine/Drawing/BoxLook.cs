namespace Diya;

/// <summary>One value for each side of a box.</summary>
public record struct Sides<T>(T Left, T Top, T Right, T Bottom)
{
    public Sides(T all) : this(all, all, all, all) { }

    public readonly bool AreEqual => EqualityComparer<T>.Default.Equals(Left, Top)
        && EqualityComparer<T>.Default.Equals(Left, Right) && EqualityComparer<T>.Default.Equals(Left, Bottom);
}

/// <summary>How round each corner of a box is, in layout units.</summary>
public record struct Corners(float TopLeft, float TopRight, float BottomRight, float BottomLeft)
{
    public Corners(float all) : this(all, all, all, all) { }

    public readonly bool AreEqual => TopLeft == TopRight && TopLeft == BottomRight && TopLeft == BottomLeft;
    public readonly bool AreSharp => TopLeft <= 0 && TopRight <= 0 && BottomRight <= 0 && BottomLeft <= 0;
}

/// <summary>
/// A soft copy of a box behind it: a shadow when dark and moved, a glow when bright and in place. <c>Blur</c> is the distance over which it
/// fades, <c>Spread</c> how much larger than the box it is.
/// </summary>
public readonly record struct BoxShadow(float X, float Y, float Blur, float Spread, Colour Colour);

/// <summary>A line around a box at some distance, as around what the keyboard is on.</summary>
public readonly record struct BoxOutline(float Width, float Distance, Colour Colour);

/// <summary>
/// The painted parts of a box, from back to front: shadows, ground, picture, border. A plain value; painting it again allocates nothing.
/// </summary>
public record struct BoxLook()
{
    public BoxShadow[]? Shadows { get; set; }
    public Colour Ground { get; set; }
    /// <summary>A gradient, a kit picture, a texture, a camera's view.</summary>
    public Picture? Picture { get; set; }
    /// <summary>Multiplies the picture's colours.</summary>
    public Colour Tint { get; set; } = Colour.White;
    /// <summary>Where the picture lies, from the box's upper left corner; all of the box when not given. What sticks out is cut off.</summary>
    public Rect? PictureArea { get; set; }
    /// <summary>Lays further copies of the picture beside the first until the box is full.</summary>
    public (bool Across, bool Down) PictureRepeats { get; set; }
    public Sides<float> BorderWidth { get; set; }
    public Sides<Colour> BorderColour { get; set; }
    public Corners Radius { get; set; }
    public BoxOutline Outline { get; set; }
}
