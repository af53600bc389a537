namespace Qel;

/// <summary>A square of a walk grid; it may lie outside of it.</summary>
public readonly record struct GridCell(int X, int Z)
{
    /// <summary>East, west, north and south, then the diagonals. Searches settle their ties by this order.</summary>
    internal static ReadOnlySpan<GridCell> Around => around;
    internal static ReadOnlySpan<GridCell> Sides => Around[..4];

    static readonly GridCell[] around = [new(1, 0), new(-1, 0), new(0, 1), new(0, -1), new(1, 1), new(1, -1), new(-1, 1), new(-1, -1)];

    public static GridCell operator +(GridCell a, GridCell b) => new(a.X + b.X, a.Z + b.Z);

    /// <summary>How many rings of cells away another one lies.</summary>
    public int RingsTo(GridCell other) => Math.Max(Math.Abs(X - other.X), Math.Abs(Z - other.Z));
}
