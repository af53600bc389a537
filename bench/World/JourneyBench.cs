/*
 * Takes the main world through baking, planning and walking, in that order, once the minimap is
 * known to show. Bake times the walk grid with its file deleted and again afterwards, Plan times
 * the start of a journey to each place of the map, and Walk follows one journey frame by frame to
 * its end. Their times come from Milliseconds, which runs the work it is given on the spot.
 */
using System.Diagnostics;
using System.Reflection;
using Qel;

namespace Bench;

/// <summary>
/// Baking may add 3 s to a map's first loading and nothing to later ones. A journey across the main world starts within 100 ms, planning
/// lengthens no frame by more than 8 ms, and the walk from the village to the wood keeps 30 frames a second with the minimap on.
/// </summary>
static class JourneyBench
{
    const string World = "Qel_MainWorld";

    [Measures("journey")]
    public static void Run()
    {
        Yard.StartEmpty();
        Yard.Enter(World);
        for (var i = 0; i < 100; i++) Engine.Frame();
        new SceneObject("Minimap").Add<QelMinimap>();
        // Furnish is not public and is found by its name, so renaming it breaks this at run time
        // and not in the build.
        SetupKeeper.Make([typeof(QelHudSystem).GetMethod("Furnish", BindingFlags.Static | BindingFlags.NonPublic)!], Scenes.Active);
        QelMinimap.Toggle();
        for (var i = 0; i < 300; i++) Engine.Frame();
        if (!QelMinimap.Shown) throw new InvalidOperationException("The minimap does not show.");

        var map = MapDescription.Of(World)!;
        Bake(map);
        Plan(map);
        Walk(map.Places["Wood"]);
        Engine.Stop();
    }

    static double Milliseconds(Action work)
    {
        var watch = Stopwatch.StartNew();
        work();
        return watch.Elapsed.TotalMilliseconds;
    }

    static void Bake(MapDescription map)
    {
        // With the file gone the first Fetch has to bake. A file that does not exist is no error
        // to File.Delete.
        File.Delete(WalkGridShelf.PathOf(map));
        Console.WriteLine($"the walk grid is baked in {Milliseconds(() => WalkGridShelf.Fetch(map)):0} ms");
        Console.WriteLine($"and read again in {Milliseconds(() => WalkGridShelf.Fetch(map)):0} ms");
        var grid = WalkGridShelf.Fetch(map);
        var land = Scenes.FindComponent<Diya.Art.Landscape>()!;
        Console.WriteLine($"at each loading the mesh is cut in {Milliseconds(() => _ = new WalkMesh(grid)):0} ms");
        Console.WriteLine($"once in a run the picture is painted in {Milliseconds(() => new Diya.Art.MapPicture(land).Paint()):0} ms");
    }

    static void Plan(MapDescription map)
    {
        // ToArray makes the journeys run here, once. Left lazy, they would start after Stop, and
        // again for each figure drawn from them.
        var journeys = map.Places.Select(place => (place.Key, Took: Milliseconds(() => Journeys.WalkTo(place.Value)))).ToArray();
        Journeys.Stop();
        var slowest = journeys.MaxBy(static journey => journey.Took);
        Console.WriteLine($"a journey from the gate starts after {journeys.Average(static journey => journey.Took):0.0} ms, "
            + $"the slowest ({slowest.Key}) after {slowest.Took:0.0} ms");
    }

    static void Walk(Vector3 goal)
    {
        Scenes.FindComponent<OndaraDayNightCycle>()!.timeOfDay = 21;
        var player = QelSafeClient.Player!.SceneObject!;
        // The room is set aside before the bytes are counted, so the list adds nothing to them
        // unless the walk takes more than 4000 frames.
        var frames = new List<double>(4000);
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        Journeys.WalkTo(goal);
        while (Journeys.Follower!.IsTravelling) frames.Add(Milliseconds(static () => Engine.Frame()));
        // Travelling may also end short of the goal, and the figures would then describe another
        // walk.
        if (Vector3.Distance(player.Position, goal) > 3) throw new InvalidOperationException($"The walk has ended at {player.Position}.");
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        frames.Sort();
        // Of 2000 sorted frames this takes number 1000 for the middle and number 1900, above which
        // lies the slowest twentieth.
        Console.WriteLine($"from the village to the wood: {frames[frames.Count / 2]:0.0} ms a frame in the middle, "
            + $"one in twenty over {frames[frames.Count * 19 / 20]:0.0} ms; {bytes / frames.Count:N0} bytes allocated a frame");
    }
}
