/*
 * Builds walk grids and pathfinders for the route tests and measures the routes they return.
 */
using Qel;

namespace Tests.Paths;

/// <summary>Small walk grids with cells of one metre, whose corner is the world's origin.</summary>
static class Grounds
{
    public static OndaraWalkGrid Grid(int side, Func<int, int, bool> isWall, Func<int, int, int>? height = null)
    {
        var grid = new OndaraWalkGrid { gridN = side, worldSize = side, worldOrigin = Vector3.Zero, heightOffset = 0 };
        // One bit per cell, rounded up to whole bytes: 67 by 67 cells are 4489 bits and take 562
        // bytes.
        grid.walkBits = new byte[(side * side + 7) / 8];
        // Row by row, so with a side of 64 index 65 is cell (1, 1); the heights are stored in this
        // order.
        var cells = Enumerable.Range(0, side * side).Select(index => new GridCell(index % side, index / side)).ToList();
        // A set bit means that the cell can be walked on.
        foreach (var cell in cells.Where(cell => !isWall(cell.X, cell.Z))) grid.Set(grid.walkBits, cell);
        if (height is not null) grid.heightsQ = [.. cells.Select(cell => (byte)height(cell.X, cell.Z))];
        return grid;
    }

    /// <summary>A wall along x = 30, with a gate from z = 50 to 55.</summary>
    public static OndaraWalkGrid Gated() => Grid(64, (x, z) => x == 30 && z is < 50 or > 55);

    public static OndaraPathfinder Finder(OndaraWalkGrid grid) => new SceneObject("Pathing").Add<OndaraPathfinder>(finder => finder.grid = grid);

    public static Vector3 At(float x, float z) => new(x, 0, z);

    public static float Length(List<Vector3> route) => route.Zip(route.Skip(1), (one, next) => (next - one).Flat.Length).Sum();

    /// <summary>
    /// Tests a hundred points on each leg, from 0.5 to 99.5 percent, so on legs under 100 metres
    /// they lie closer than one cell.
    /// </summary>
    public static void AssertStaysOn(OndaraWalkGrid grid, List<Vector3> route)
    {
        foreach (var (from, to) in route.Zip(route.Skip(1)))
            for (var share = 0.005f; share < 1; share += 0.01f)
                Assert.True(grid.IsWalkable(grid.WorldToCell(Vector3.Lerp(from, to, share))), $"{from} to {to} leads through a wall");
    }
}
