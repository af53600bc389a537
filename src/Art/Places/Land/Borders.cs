/*
 * Closes a country with four bars along the edges of its inland rectangle and a fence in the
 * water. Raise lays the bars, then has FenceCell go over each cell of the terrain and add to one
 * shared shape, which becomes a single mesh collider. Cells whose middle lies on a crossing get no
 * fence, so the way over stays open.
 */
namespace Diya.Art;

/// <summary>Where a country ends for those on foot: in the foothills, and where the water would reach their knees.</summary>
static class Borders
{
    const float Wading = Terrain.WaterLevel - 0.45f, High = 5;

    public static void Raise(SceneObject borders, Terrain terrain)
    {
        const float Thick = 2, Top = 200;
        var inland = terrain.Inland;
        foreach (var x in (float[])[inland.X - Thick, inland.Right]) borders.Bar(new(x, -High, inland.Y), new(x + Thick, Top, inland.Bottom));
        foreach (var z in (float[])[inland.Y - Thick, inland.Bottom]) borders.Bar(new(inland.X, -High, z), new(inland.Right, Top, z + Thick));

        var fence = new Shape();
        for (var row = 0; row < terrain.Cells; row++)
            for (var column = 0; column < terrain.Cells; column++) FenceCell(fence, terrain, column, row);
        if (fence.Triangles == 0) return;
        var shore = borders.Child("Deep water");
        shore.Layer = Layers.IgnoreRays;
        shore.Add<MeshCollider>(solid => solid.Set(fence.ToMesh("Deep water")));
    }

    /// <summary>Joins the points at which a cell's edges sink below wading depth.</summary>
    static void FenceCell(Shape fence, Terrain terrain, int column, int row)
    {
        ReadOnlySpan<Vector3> corners =
            [terrain.Corner(column, row), terrain.Corner(column + 1, row), terrain.Corner(column + 1, row + 1), terrain.Corner(column, row + 1)];
        Span<Vector3> posts = stackalloc Vector3[4];
        var count = 0;
        for (var i = 0; i < 4; i++)
        {
            Vector3 from = corners[i], to = corners[(i + 1) % 4];
            // Only an edge with just one end below the depth gets a post, so its two heights
            // differ. From 1 m above to 3 m below, the post stands a quarter of the way along.
            if (from.Y < Wading != to.Y < Wading) posts[count++] = Vector3.Lerp(from, to, Maths.InverseLerp(from.Y, to.Y, Wading));
        }
        if (count == 0 || IsCrossed(terrain, (corners[0] + corners[2]) / 2)) return;
        // Once round the cell, the ground changes sides an even number of times, so there are 2 or
        // 4 posts here and each has its partner.
        for (var i = 0; i < count; i += 2)
        {
            Vector3 a = posts[i], b = posts[i + 1], side = Vector3.Cross(b - a, Vector3.Up);
            foreach (var outward in (Vector3[])[side, -side])
                fence.Face(a + Vector3.Down, a + Vector3.Up * High, b + Vector3.Up * High, b + Vector3.Down, outward);
        }
    }

    static bool IsCrossed(Terrain terrain, Vector3 at) => Array.Exists(terrain.Plan.Crossings, crossing => crossing.Distance(at.X, at.Z) < 0);
}
