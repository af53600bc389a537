namespace Diya;

/// <summary>The parts of a picture that must be painted anew, in pixels from the top left. Parts that lie together are joined, when painting them at once costs less.</summary>
sealed class Damage
{
    const int MostParts = 96;
    /// <summary>How many needless pixels cost about as much as one more part.</summary>
    const float PartCost = 1500;

    readonly List<Rect> parts = [];

    public IReadOnlyList<Rect> Parts => parts;
    public bool IsEmpty => parts.Count == 0;
    public void Clear() => parts.Clear();

    public void Add(Rect area)
    {
        if (area.IsEmpty) return;
        // Whole pixels, and one more for soft edges.
        area = Rect.FromEdges(MathF.Floor(area.X) - 1, MathF.Floor(area.Y) - 1, MathF.Ceiling(area.Right) + 1, MathF.Ceiling(area.Bottom) + 1);
        for (var i = 0; i < parts.Count; i++)
        {
            var joined = Rect.Union(parts[i], area);
            if (Size(joined) > Size(parts[i]) + Size(area) + PartCost) continue;
            if (joined == parts[i]) return;
            // The larger part may touch others now.
            area = joined;
            parts[i] = parts[^1];
            parts.RemoveAt(parts.Count - 1);
            i = -1;
        }
        parts.Add(area);
        if (parts.Count > MostParts) JoinCheapest();
    }

    void JoinCheapest()
    {
        var last = parts[^1];
        parts.RemoveAt(parts.Count - 1);
        var best = 0;
        var least = float.PositiveInfinity;
        for (var i = 0; i < parts.Count; i++)
        {
            var cost = Size(Rect.Union(parts[i], last)) - Size(parts[i]);
            if (cost >= least) continue;
            (best, least) = (i, cost);
        }
        parts[best] = Rect.Union(parts[best], last);
    }

    static float Size(Rect area) => area.Width * area.Height;
}
