namespace Diya;

/// <summary>One graphic as it is painted. All areas are in pixels from the top left.</summary>
/// <param name="Place">From the graphic's upper left corner, Y downwards.</param>
/// <param name="Disc">The box of the innermost round mask; empty without one.</param>
record struct CanvasStroke(CanvasGraphic Graphic, int Version, Affine Place, Vector2 Size, float Opacity, Rect Clip, Rect Disc)
{
    /// <summary>Everything that it touches.</summary>
    public Rect Reach;

    /// <summary>Where nothing behind it can be seen.</summary>
    public Rect Solid;

    /// <summary>The survey that found it, and its place in that one's list.</summary>
    public int Survey, Index;

    public readonly bool LooksLike(in CanvasStroke other) => Version == other.Version && Place == other.Place && Size.Equals(other.Size)
        && Opacity == other.Opacity && Clip == other.Clip && Disc == other.Disc;
}
