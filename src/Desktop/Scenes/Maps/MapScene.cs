using Diya.Art;

namespace Qel;

/// <summary>The scene of every map whose file describes its land, its halls or its caverns.</summary>
static class MapScene
{
    [OnLoad(LoadPhase.BeforeFirstScene)]
    static void Register()
    {
        foreach (var name in MapDescription.SceneNames.Except(Scenes.BuiltIn).ToArray())
            if (MapDescription.Of(name) is not { IsDownloaded: true }) Scenes.Register(name, () => Begin(name));
    }

    /// <summary>Downloads hold no code, so a downloaded scene places this to be built from its map.</summary>
    [Template("Maps/OfThisScene")]
    static void BuildFromWithin(SceneObject place) => Begin(Scenes.Active.Name)(Scenes.Active);

    /// <summary>Half of the work has been done when the loading screen has closed.</summary>
    static Action<Scene> Begin(string name)
    {
        if (MapDescription.Of(name) is not { } map) return static _ => { };
        var country = map.Land is { } plan ? Task.Run(() => Country.Of(map, plan)) : null;
        var paths = MapPathing.Begin(map);
        return scene => Build(scene, map, country?.GetAwaiter().GetResult(), paths);
    }

    /// <summary>A country of which nothing stands yet.</summary>
    sealed record Country(LandDraft Land, (string Name, Stand[] Stands, OndaraPropLibrary Library)[] Plants)
    {
        public static Country Of(MapDescription map, LandPlan plan)
        {
            var land = new LandDraft(plan, map.Palette, map.Origin, map.Side);
            if (Engine.Options.Screen == ScreenKind.None) return new(land, []);
            // Undergrowth is dense and ends close by, so it has small cells of its own.
            return new(land, [Bake("Trees", isLow: false, cellSide: 38.4f), Bake("Undergrowth", isLow: true, cellSide: 12.8f)]);

            (string, Stand[], OndaraPropLibrary) Bake(string name, bool isLow, float cellSide)
            {
                Stand[] stands = [.. land.Stands.Where(stand => stand.Plant.IsLow == isLow)];
                return (name, stands, PropBaker.Bake(map.Scene, stands, cellSide));
            }
        }
    }

    static void Build(Scene scene, MapDescription map, Country? country, Task<WalkMesh?> paths)
    {
        var land = country is not null ? AddLand(scene, map, country) : null;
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
        scene.Add("Pathing", pathing => pathing.Add<MapPathing>(ways => (ways.map, ways.begun) = (map, paths)));
        Arrivals.AddTo(scene);
        PlayersView.AddTo(scene, map.Places["Gate"]);
    }

    static Landscape AddLand(Scene scene, MapDescription map, Country country)
    {
        var land = scene.Add("Land", land => Landscape.Raise(land, country.Land)).Get<Landscape>()!;
        scene.Add("Air", air => MapSky.Build(air, land.Terrain));
        foreach (var (name, stands, library) in country.Plants)
        {
            PropBaker.Dress(library, stands);
            var reach = library.EnumerateProps().Select(static prop => prop.lodDistances[^1]).DefaultIfEmpty().Max();
            scene.Add(name, plants => plants.Add<OndaraInstancedMapRenderer>(renderer => (renderer.library, renderer.maxDrawDistance) = (library, reach)));
        }
        return land;
    }
}
