namespace Diya;

/// <summary>
/// The room that an element may take: each side is exactly given, or not a number when it is up to the element. A width may also be only the most it
/// can have.
/// </summary>
readonly record struct Room(float Width, float Height, bool WidthIsLimit, float ParentWidth)
{
    public bool HasWidth => !float.IsNaN(Width) && !WidthIsLimit;
    public bool HasHeight => !float.IsNaN(Height);

    /// <summary>The most a line of text may take.</summary>
    public float WidestText => float.IsNaN(Width) ? float.PositiveInfinity : Width;

    // Free sides are not a number, and those are never equal by ==.
    public bool Equals(Room other) =>
        Width.Equals(other.Width) && Height.Equals(other.Height) && WidthIsLimit == other.WidthIsLimit && ParentWidth.Equals(other.ParentWidth);
    public override int GetHashCode() => HashCode.Combine(Width, Height, WidthIsLimit, ParentWidth);
}
