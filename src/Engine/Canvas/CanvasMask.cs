namespace Diya;

/// <summary>Cuts off what leaves its box, for the eye and for the pointer.</summary>
public sealed class CanvasMask : CanvasPart
{
    /// <summary>Cuts to the disc that fills the box.</summary>
    public bool IsRound { get; set; }

    internal bool Covers(Vector2 local)
    {
        var area = Box.Area;
        if (!IsRound || !area.Contains(local)) return area.Contains(local);
        var off = local - area.Centre;
        return new Vector2(off.X / area.Width, off.Y / area.Height).Length <= 0.5f;
    }
}
