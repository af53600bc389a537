namespace Diya.Art;

/// <summary>Shows a terrain in square tiles, each with as many triangles as its distance from the camera is worth.</summary>
sealed class GroundTiles : Component
{
    const int TileCells = 16;
    /// <summary>How far the camera may move before the tiles are looked at again, in metres.</summary>
    const float Slack = 4;
    /// <summary>A hem hangs down from each tile's edge and hides the gap to a coarser neighbour.</summary>
    const float Hem = 3;

    /// <summary>Up to which distance every height is used, and every second one. Beyond, it is every fourth.</summary>
    static readonly float[] reaches = [45, 150];

    sealed record Tile(int Column, int Row, MeshRenderer Renderer, Bounds Bounds, Mesh?[] Forms);

    readonly List<Tile> tiles = [];
    Vector3? chosenFrom;

    public Terrain Terrain = null!;
    public Material Material = null!;

    protected override void OnCreated()
    {
        // Plants look up the lamplight at their roots.
        Shader.Globals.Set("_Country", Material.MainTexture!);
        Shader.Globals.Set("_CountrySquare", new Vector4(Terrain.Origin.X, Terrain.Origin.Y, Terrain.Side, 0));
        for (var row = 0; row < Terrain.Cells; row += TileCells)
            for (var column = 0; column < Terrain.Cells; column += TileCells)
            {
                var bounds = Measure(column, row);
                if (bounds.Max.Y < Terrain.WaterLevel) continue;
                var renderer = Object.Child($"Tile {column} {row}").Add<MeshRenderer>(renderer => renderer.Material = Material);
                renderer.Object.Layer = Layers.Ground;
                // Nothing lies below it, and low light would draw stripes on its slopes.
                renderer.CastsShadow = false;
                tiles.Add(new(column, row, renderer, bounds, new Mesh?[reaches.Length + 1]));
            }
    }

    protected override void OnLateFrame()
    {
        if (Camera.Main?.Object.Position is not { } eye || chosenFrom is { } last && Vector3.Distance(last, eye) < Slack) return;
        chosenFrom = eye;
        foreach (var tile in tiles)
        {
            var away = MathF.Sqrt(tile.Bounds.SquaredDistance(eye));
            var form = 0;
            while (form < reaches.Length && away > reaches[form]) form++;
            tile.Renderer.Mesh = tile.Forms[form] ??= Weave(tile, 1 << form);
        }
    }

    protected override void OnDestroyed()
    {
        foreach (var form in tiles.SelectMany(static tile => tile.Forms)) form?.Destroy();
        Material.MainTexture?.Destroy();
    }

    Vector3 Corner(int column, int row) => Terrain.Corner(Math.Min(column, Terrain.Cells), Math.Min(row, Terrain.Cells));

    Bounds Measure(int column, int row)
    {
        var bounds = new Bounds(Corner(column, row), Vector3.Zero);
        for (var z = 0; z <= TileCells; z++)
            for (var x = 0; x <= TileCells; x++) bounds = bounds.Including(Corner(column + x, row + z));
        return bounds;
    }

    Mesh Weave(Tile tile, int stride)
    {
        var side = TileCells / stride + 1;
        List<Vector3> places = [];
        List<int> triangles = [];
        for (var i = 0; i < side * side; i++)
        {
            int x = i % side, z = i / side;
            places.Add(Corner(tile.Column + x * stride, tile.Row + z * stride));
            if (x + 1 < side && z + 1 < side) triangles.AddRange([i, i + side, i + 1, i + 1, i + side, i + side + 1]);
        }
        // Along each edge so that its outside lies to the right.
        foreach (var (start, step) in new[] { (0, 1), (side - 1, side), (side * side - 1, -1), (side * (side - 1), -side) })
            for (var i = 0; i < side; i++)
            {
                int top = start + i * step, foot = places.Count;
                places.Add(places[top] + Vector3.Down * Hem);
                if (i > 0) triangles.AddRange([top - step, top, foot, top - step, foot, foot - 1]);
            }
        return new("Ground")
        {
            Positions = [.. places],
            Normals = [.. places.Select(place => Terrain.NormalAt(place.X, place.Z))],
            Uv = [.. places.Select(place => (new Vector2(place.X, place.Z) - Terrain.Origin) / Terrain.Side)],
            Triangles = [.. triangles],
        };
    }
}
