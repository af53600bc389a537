namespace Diya.Art;

/// <summary>A country built from its plan: the ground, and all that stands on it. Drawing its plants is left to the scene.</summary>
public sealed class Landscape : Component
{
    const string Trunks = "Trunks";

    public Terrain Terrain { get; private set; } = null!;
    public IReadOnlyList<Stand> Stands { get; private set; } = [];
    /// <summary>The ground's colours from above, as <see cref="GroundPaint"/> lays them. Null without a screen.</summary>
    public Texture? Paint { get; private set; }

    /// <summary>Builds it below an object that stands unturned at the world's origin.</summary>
    public static Landscape Raise(SceneObject land, LandDraft draft)
    {
        var terrain = draft.Terrain;
        var stands = draft.Stands;
        Borders.Raise(land.Child("Borders"), terrain);
        RaiseTrunks(land.Child(Trunks), terrain, stands);
        var buildings = draft.Settle(land);
        var paint = draft.Paint?.Finish(buildings);
        LayGround(land, terrain, paint);
        return land.Add<Landscape>(landscape =>
        {
            landscape.Terrain = terrain;
            landscape.Stands = stands;
            landscape.Paint = paint;
        });
    }

    /// <summary>Whether this is the post in a tree or a boulder. It is higher than any boulder, and one sees the ground through it.</summary>
    public static bool IsTrunk(SceneObject part) => part.Parent?.Name == Trunks;

    static void LayGround(SceneObject land, Terrain terrain, Texture? paint)
    {
        var ground = land.Child("Ground");
        ground.Layer = Layers.Ground;
        ground.LocalPosition = new(terrain.Origin.X, 0, terrain.Origin.Y);
        ground.Add<GroundCollider>(solid => solid.Set(terrain.Heights, Vector2.One * terrain.Side));
        if (paint is null) return;
        var material = new Material("Ondara/Ground") { MainTexture = paint };
        material.Set("_Grain", GroundGrain.Make());
        land.Child("Tiles").Add<GroundTiles>(tiles => (tiles.Terrain, tiles.Material) = (terrain, material));
        land.Child("Fireflies").Add<Fireflies>(swarm => swarm.Terrain = terrain);
    }

    static void RaiseTrunks(SceneObject trunks, Terrain terrain, List<Stand> stands)
    {
        const float High = 4;
        foreach (var stand in stands.Where(static stand => stand.Plant.Girth > 0))
            foreach (var plant in stand.Plants.Where(plant => terrain.Inland.Contains(new(plant.Position.X, plant.Position.Z))))
            {
                var radius = stand.Plant.Girth * plant.Scale;
                trunks.Post(radius, High + 2 * radius).LocalPosition = plant.Position + Vector3.Down * radius;
            }
    }

    /// <summary>All that people have built, each piece by itself.</summary>
    internal static IEnumerable<Action<SceneObject>> Works(Terrain terrain)
    {
        var plan = terrain.Plan;
        foreach (var paving in plan.Pavings) yield return among => Pavements.Lay(new("Paving", among), paving);
        foreach (var wall in plan.Walls)
            yield return among => Ramparts.Raise(new("Wall", among), [.. wall.Through.Select(terrain.Footing)], wall.Height);
        foreach (var lamp in plan.Roads.SelectMany(RoadNet.Lamps))
            yield return among => TempleTown.Put(among, "Lamp", terrain.Footing(lamp), 0, static place => Lamps.Standing(place));
        foreach (var building in plan.Buildings)
            yield return among =>
            {
                var footing = terrain.Footing(new(building.Position.X, building.Position.Z));
                building.PutUp(among, footing.Y < Terrain.WaterLevel ? building.Position : footing);
            };
    }
}
