namespace Qel;

/// <summary>
/// The walkable cells of a grid, merged into rectangles: far fewer nodes to search, and corners that are not tied to cells' centres.
/// </summary>
public sealed partial class WalkMesh
{
    /// <summary>Keeps a nearest point off the very edge, which belongs to the next cell as well.</summary>
    const float Inset = 0.01f;

    readonly OndaraWalkGrid grid;
    readonly List<WalkNode> nodes = [];
    readonly WalkNode?[] nodeOfCell;

    public WalkMesh(OndaraWalkGrid grid)
    {
        this.grid = grid;
        nodeOfCell = new WalkNode?[grid.gridN * grid.gridN];
        var last = new GridCell(grid.gridN - 1, grid.gridN - 1);
        CutBlocks(new(0, 0), last, cell => grid.IsWalkable(cell) ? 0 : null);
    }

    public OndaraWalkGrid Grid => grid;

    /// <summary>By their numbers, with those that are no longer walkable.</summary>
    public IReadOnlyList<WalkNode> Nodes => nodes;

    /// <param name="area">Null for any.</param>
    /// <param name="flat">Heights do not count.</param>
    public WalkSpot? Nearest(Vector3 point, int? area, bool flat)
    {
        var (best, least) = ((WalkSpot?)null, float.PositiveInfinity);
        foreach (var node in nodes)
        {
            if (!node.Walkable || node.Area != (area ?? node.Area)) continue;
            var nearest = ClampInto(node, point);
            if ((nearest - point).Flat.SquaredLength >= least) continue;
            nearest.Y = grid.HeightWorld(grid.WorldToCell(nearest));
            var distance = (flat ? (nearest - point).Flat : nearest - point).SquaredLength;
            if (distance < least) (best, least) = (new(node, nearest), distance);
        }
        return best;
    }

    /// <summary>Whether a straight line leaves the mesh or crosses a ledge. It visits every cell that the line touches.</summary>
    public bool Linecast(Vector3 from, Vector3 to)
    {
        var (cell, end) = (grid.WorldToCell(from), grid.WorldToCell(to));
        if (NodeAt(cell) is null || NodeAt(end) is null) return true;
        var start = (from - grid.worldOrigin) / grid.CellSize;
        var way = (to - from) / grid.CellSize;
        while (cell != end)
        {
            var leavesInX = cell.Z == end.Z || cell.X != end.X && Exit(cell.X, start.X, way.X) < Exit(cell.Z, start.Z, way.Z);
            var next = cell + (leavesInX ? new GridCell(Math.Sign(end.X - cell.X), 0) : new GridCell(0, Math.Sign(end.Z - cell.Z)));
            if (NodeAt(next) is null || grid.StepTooTall(cell, next)) return true;
            cell = next;
        }
        return false;

        // The share of the line at which it leaves a row or column.
        static float Exit(int line, float start, float way) => (line + (way > 0 ? 1 : 0) - start) / way;
    }

    /// <summary>Takes out the cells in a box, and no more: closing whole nodes would sever a bridge for good.</summary>
    public void Close(Vector3 centre, Vector3 size)
    {
        var (first, last) = (grid.WorldToCell(centre - size / 2), grid.WorldToCell(centre + size / 2));
        CutBlocks(first, last, cell => IsInBox(cell) ? null : NodeAt(cell)?.Area);

        bool IsInBox(GridCell cell) =>
            cell.X >= first.X && cell.X <= last.X && cell.Z >= first.Z && cell.Z <= last.Z
            && MathF.Abs(grid.HeightWorld(cell) - centre.Y) <= size.Y / 2;
    }

    WalkNode? NodeAt(GridCell cell) => grid.Holds(cell) ? nodeOfCell[grid.IndexOf(cell)] : null;

    Vector3 ClampInto(WalkNode node, Vector3 point)
    {
        var (least, most) = (FlatCorner(node.First), FlatCorner(node.Last + new GridCell(1, 1)));
        return new(Math.Clamp(point.X, least.X + Inset, most.X - Inset), 0, Math.Clamp(point.Z, least.Z + Inset, most.Z - Inset));
    }

    /// <summary>A cell's corner with the least X and Z.</summary>
    Vector3 FlatCorner(GridCell cell) => grid.worldOrigin.Flat + new Vector3(cell.X, 0, cell.Z) * grid.CellSize;
}
