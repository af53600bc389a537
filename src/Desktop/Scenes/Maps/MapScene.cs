using Diya.Art;

namespace Qel;

/// <summary>The scene of every map whose file describes its land, its halls or its caverns.</summary>
static class MapScene
{
    [OnLoad(LoadPhase.BeforeFirstScene)]
    static void Register()
    {
        foreach (var name in MapDescription.SceneNames.Except(Scenes.BuiltIn).ToArray())
            if (MapDescription.Of(name) is not { IsDownloaded: true }) Scenes.Register(name, Build);
    }

    /// <summary>Downloads hold no code, so a downloaded scene places this to be built from its map.</summary>
    [Template("Maps/OfThisScene")]
    static void BuildFromWithin(SceneObject place) => Build(Scenes.Active);

    static void Build(Scene scene)
    {
        if (MapDescription.Of(scene.Name) is not { } map) return;
        var land = map.Land is { } plan ? AddLand(scene, map, plan) : null;
        if (map.Halls.Length > 0) scene.Add("Halls", halls => Undercroft.Raise(halls, map.Halls, map.Look, map.Dressing));
        if (map.Caverns.Length > 0) scene.Add("Caverns", caverns => Caverns.Raise(caverns, map.Caverns));
        scene.Add("Zones", zones =>
        {
            zones.LocalPosition = map.Origin;
            zones.Add<OndaraZoneAnchor>(anchor => anchor.field = MapZones.FieldOf(map));
        });
        Waysides.AddTo(scene, map);
        MapLights.AddTo(scene, map);
        Footways.AddTo(scene, map);
        Truces.AddTo(scene, map);
        Grounds.AddTo(scene, map);
        scene.Add("Chart", place => place.Add<MapChart>(chart => (chart.map, chart.land) = (map, land)));
        scene.Add("Pathing", pathing => pathing.Add<MapPathing>(ways => ways.map = map));
        Arrivals.AddTo(scene);
        PlayersView.AddTo(scene, map.Places["Gate"]);
    }

    static Landscape AddLand(Scene scene, MapDescription map, LandPlan plan)
    {
        var terrain = new Terrain(plan, map.Origin, map.Side);
        var land = scene.Add("Land", land => Landscape.Raise(land, terrain, map.Palette)).Get<Landscape>()!;
        scene.Add("Air", air => MapSky.Build(air, terrain));
        if (Engine.Options.Screen != ScreenKind.None) AddPlants(scene, land);
        return land;
    }

    /// <summary>Undergrowth is dense and ends close by, so it has small cells of its own.</summary>
    static void AddPlants(Scene scene, Landscape land)
    {
        foreach (var (name, isLow, cellSide) in new[] { ("Trees", false, 38.4f), ("Undergrowth", true, 12.8f) })
        {
            var library = PropBaker.Bake(scene.Name, land.Stands.Where(stand => stand.Plant.IsLow == isLow), cellSide);
            var reach = library.EnumerateProps().Select(static prop => prop.lodDistances[^1]).DefaultIfEmpty().Max();
            scene.Add(name, plants => plants.Add<OndaraInstancedMapRenderer>(renderer => (renderer.library, renderer.maxDrawDistance) = (library, reach)));
        }
    }
}
