using Diya.Art;
using Selvane;

namespace Qel;

/// <summary>The scene of every map whose file describes its land.</summary>
static class MapScene
{
    [OnLoad(LoadPhase.BeforeFirstScene)]
    static void Register()
    {
        foreach (var name in MapDescription.SceneNames.Except(Scenes.BuiltIn).ToArray()) Scenes.Register(name, Build);
    }

    static void Build(Scene scene)
    {
        if (MapDescription.Of(scene.Name) is not { Land: { } plan } map) return;
        var terrain = new Terrain(plan, map.Origin, map.Side);
        var land = scene.Add("Land", land => Landscape.Raise(land, terrain, map.Palette)).Get<Landscape>()!;
        scene.Add("Air", air => MapSky.Build(air, terrain));
        scene.Add("Zones", zones =>
        {
            zones.LocalPosition = map.Origin;
            zones.Add<OndaraZoneAnchor>(anchor => anchor.field = MapZones.FieldOf(map));
        });
        if (Engine.Options.Screen != ScreenKind.None) AddPlants(scene, land);
        Waysides.AddTo(scene, map);
        MapLights.AddTo(scene, map);
        Footways.AddTo(scene, map);
        Truces.AddTo(scene, map);
        scene.Add("Chart", place => place.Add<MapChart>(chart => (chart.map, chart.land) = (map, land)));
        scene.Add("Pathing", pathing => pathing.Add<MapPathing>(ways => ways.map = map));
        // Whoever waits for a scene's content waits for this, also where there is none.
        scene.Add("Content", static content => content.Add<DownloadablesManager>());
        scene.Add("Arrival", static arrival => arrival.Add<SelvaneSceneLoadedEventSender>());
        PlayersView.AddTo(scene, map.Places["Gate"]);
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
