namespace Diya;

/// <summary>
/// The parts of a picture that must be painted anew, in whole pixels from the top left. They never overlap.
/// Parts that lie close together are joined when painting them at once costs less.
/// </summary>
sealed class Damage
{
    const int MostParts = 96;
    /// <summary>How many needless pixels cost about as much as one more part.</summary>
    const float PartCost = 400;

    readonly List<Rect> parts = [];

    public List<Rect> Parts => parts;
    public bool IsEmpty => parts.Count == 0;
    public void Clear() => parts.Clear();

    public void Add(Rect area)
    {
        if (area.IsEmpty) return;
        area = Rect.FromEdges(MathF.Floor(area.X), MathF.Floor(area.Y), MathF.Ceiling(area.Right), MathF.Ceiling(area.Bottom));
        for (var i = 0; i < parts.Count; i++)
        {
            var part = parts[i];
            if (part.Holds(area)) return;
            var joined = Rect.Union(part, area);
            if (parts.Count < MostParts && Size(joined) > Size(part) + Size(area) - Size(Rect.Intersect(part, area)) + PartCost) continue;
            // The larger part may be close to others now.
            parts.RemoveAt(i);
            area = joined;
            i = -1;
        }
        AddOutside(area, 0);
    }

    /// <summary>Adds what the parts from a certain one on do not have yet.</summary>
    void AddOutside(Rect area, int from)
    {
        if (area.IsEmpty) return;
        for (var i = from; i < parts.Count; i++)
        {
            var common = Rect.Intersect(parts[i], area);
            if (common.IsEmpty) continue;
            AddOutside(Rect.FromEdges(area.X, area.Y, area.Right, common.Y), i + 1);
            AddOutside(Rect.FromEdges(area.X, common.Bottom, area.Right, area.Bottom), i + 1);
            AddOutside(Rect.FromEdges(area.X, common.Y, common.X, common.Bottom), i + 1);
            AddOutside(Rect.FromEdges(common.Right, common.Y, area.Right, common.Bottom), i + 1);
            return;
        }
        parts.Add(area);
    }

    static float Size(Rect area) => area.Width * area.Height;
}
