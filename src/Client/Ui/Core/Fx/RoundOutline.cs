namespace Qel;

/// <summary>The outlines of rounded boxes, which sweeps and sheens follow.</summary>
static class RoundOutline
{
    /// <summary>How far below the top of a box with round corners its outline lies, at <paramref name="x"/> from the left.</summary>
    public static float CornerInset(float x, float width, float radius)
    {
        var intoCorner = x < radius ? radius - x : x - (width - radius);
        return intoCorner <= 0 ? 0 : radius - MathF.Sqrt(MathF.Max(0, radius * radius - intoCorner * intoCorner));
    }

    /// <summary>Points around a box with round corners, clockwise from the left end of its top edge; so many on each edge and each corner.</summary>
    public static List<Vector2> RoundRect(Rect box, float radius, int edgeSeg, int cornerSeg)
    {
        radius = MathF.Min(radius, MathF.Min(box.Width, box.Height) / 2);
        var inner = box.Grown(-radius);
        ReadOnlySpan<Vector2> centres = [inner.Position, new(inner.Right, inner.Y), new(inner.Right, inner.Bottom), new(inner.X, inner.Bottom)];
        var points = new List<Vector2>(4 * (edgeSeg + cornerSeg));
        for (var side = 0; side < 4; side++)
        {
            Vector2 from = centres[side], to = centres[(side + 1) % 4];
            var outwards = (side - 1) * MathF.PI / 2;
            for (var i = 0; i < edgeSeg; i++) points.Add(FxMesh.Around(from + (to - from) * i / edgeSeg, radius, outwards));
            for (var i = 0; i < cornerSeg; i++) points.Add(FxMesh.Around(to, radius, outwards + MathF.PI / 2 * i / cornerSeg));
        }
        return points;
    }
}
