using Diya.Art;

namespace Qel;

/// <summary>The scene of every map whose file describes its land, its halls or its caverns.</summary>
static class MapScene
{
    [OnLoad(StartStep.BeforeFirstScene)]
    static void Register()
    {
        ahead = null;
        foreach (var name in MapDescription.SceneNames.Except(Scenes.BuiltIn).ToArray())
            if (MapDescription.Of(name) is not { IsDownloaded: true }) Scenes.Register(name, () => Begin(name));
    }

    /// <summary>Downloads hold no code, so a downloaded scene places this to be built from its map.</summary>
    [Template("Maps/OfThisScene")]
    static void BuildFromWithin(SceneObject place) => Begin(Scenes.Active.Name)(Scenes.Active);

    /// <summary>A map that somebody may enter soon, as far as it has been worked out.</summary>
    sealed record Draft(MapDescription Map, Task<Country>? Country, Task<WalkMesh?> Paths)
    {
        public static Draft? Of(string name) => MapDescription.Of(name) is not { } map ? null
            : new(map, map.Land is { } plan ? Task.Run(() => MapScene.Country.Of(map, plan)) : null, MapPathing.Begin(map));
    }

    static Draft? ahead;

    /// <summary>
    /// Works on a map that its player is likely to enter next, for at most so many milliseconds; false when there is nothing left to do.
    /// </summary>
    public static bool WorkAhead(string name, double milliseconds)
    {
        // Whoever is on the way has taken what there was, and a second one would only hold him up.
        if (Scenes.IsLoading) return false;
        if (ahead?.Map.Scene != name)
        {
            // Who goes through the characters must not begin a country with each.
            if (ahead?.Country is { IsCompleted: false }) return true;
            ahead = Draft.Of(name);
        }
        if (ahead?.Country is not { } country) return false;
        if (!country.IsCompleted) return true;
        if (!country.IsCompletedSuccessfully) return false;
        var start = Clock.RealTime;
        while (country.Result.Land.BuildOn())
            if ((Clock.RealTime - start) * 1000 >= milliseconds) return true;
        return false;
    }

    /// <summary>Half of the work has been done when the loading screen has closed, and most of it when the player was expected.</summary>
    static Action<Scene> Begin(string name)
    {
        var draft = ahead?.Map.Scene == name ? ahead : Draft.Of(name);
        // What it holds can stand in one scene only.
        ahead = null;
        return draft is null ? static _ => { } : scene => Build(scene, draft.Map, draft.Country?.GetAwaiter().GetResult(), draft.Paths);
    }

    /// <summary>A country of which nothing stands yet.</summary>
    sealed record Country(LandDraft Land, (string Name, bool IsLow, Stand[] Stands, OndaraPropLibrary Library)[] Plants)
    {
        public static Country Of(MapDescription map, LandPlan plan)
        {
            var land = new LandDraft(plan, map.Palette, map.Origin, map.Side);
            if (Engine.Options.Screen == ScreenKind.None) return new(land, []);
            // Undergrowth is dense and ends close by, so it has small cells of its own.
            return new(land, [Bake("Trees", isLow: false, cellSide: 38.4f), Bake("Undergrowth", isLow: true, cellSide: 12.8f)]);

            (string, bool, Stand[], OndaraPropLibrary) Bake(string name, bool isLow, float cellSide)
            {
                Stand[] stands = [.. land.Stands.Where(stand => stand.Plant.IsLow == isLow)];
                return (name, isLow, stands, PropBaker.Bake(map.Scene, stands, cellSide));
            }
        }
    }

    static void Build(Scene scene, MapDescription map, Country? country, Task<WalkMesh?> paths)
    {
        var land = country is not null ? AddLand(scene, country) : null;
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

    static Landscape AddLand(Scene scene, Country country)
    {
        var land = scene.Add("Land", land => Landscape.Raise(land, country.Land)).Get<Landscape>()!;
        scene.Add("Air", air => MapSky.Build(air, land.Terrain));
        foreach (var (name, isLow, stands, library) in country.Plants)
        {
            PropBaker.Dress(library, stands);
            var reach = library.EnumerateProps().Select(static prop => prop.lodDistances[^1]).DefaultIfEmpty().Max();
            scene.Add(name, plants =>
                plants.Add<OndaraInstancedMapRenderer>(renderer =>
                {
                    renderer.library = library;
                    renderer.maxDrawDistance = reach;
                    renderer.isUndergrowth = isLow;
                }));
        }
        return land;
    }
}
