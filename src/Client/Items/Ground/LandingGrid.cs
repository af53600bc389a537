namespace Selvane;

/// <summary>A place of the landing grid; the level counts upwards.</summary>
public readonly record struct LandingCell(int X, int Level, int Z);

/// <summary>Keeps drops apart: each takes a cell of its own.</summary>
sealed class LandingGrid
{
    const int Rings = 9;

    readonly HashSet<LandingCell> taken = [];
    readonly Dictionary<long, LandingCell> cellOfDrop = [];

    /// <summary>The wanted cell, or the first free one in widening squares around it. Where all are taken, the wanted one is shared.</summary>
    public LandingCell Take(long drop, LandingCell wanted)
    {
        foreach (var cell in Around(wanted))
            if (taken.Add(cell)) return cellOfDrop[drop] = cell;
        return wanted;
    }

    public void Release(long drop)
    {
        if (cellOfDrop.Remove(drop, out var cell)) taken.Remove(cell);
    }

    static IEnumerable<LandingCell> Around(LandingCell centre)
    {
        yield return centre;
        for (var ring = 1; ring <= Rings; ring++)
            for (var x = -ring; x < ring; x++)
                for (var z = -ring; z < ring; z++)
                    yield return centre with { X = centre.X + x, Z = centre.Z + z };
    }
}
