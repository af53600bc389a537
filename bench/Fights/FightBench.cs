/*
 * Measures a fight in the running world, with automatic play fighting for the guest. Fight moves
 * him to the fields, waits, fills the place with creatures, and then plays 600 frames through a
 * FrameDiary while Effort takes the cost of the whole loop. Time, triangles, draws and bytes are
 * summed and divided by the frames at the end.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>In the fields before the village, where creatures attack on sight, with the whole HUD.</summary>
static class FightBench
{
    const int Frames = 600, Bodies = 40;
    /// <summary>In milliseconds. Twice the aim: where each frame takes long, only those that stand out are told of.</summary>
    const double LongestTold = 100;

    [Measures("fight")]
    public static void Run() => RealTime.Visit(Fight);

    /// <summary>For whoever stands in the world already. Creatures that fall are replaced.</summary>
    public static void Fight()
    {
        var realm = GameServers.OwnRealm!.World;
        // Throws unless exactly one player is not a companion.
        var guest = realm.Do(static world => world.Players.Single(static player => player is not Realm.Companion));
        realm.Try(guest, "go Qel_MainWorld Fields");
        RealTime.Pass(seconds: 8);
        Fill();
        Scenes.FindComponent<AutoPlayHandler>()!.StartAutoPlay();
        RealTime.Pass(seconds: 5);

        var frames = new List<double>();
        var diary = new FrameDiary();
        var (triangles, draws) = (0L, 0L);
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        var paused = GC.GetTotalPauseDuration();
        var effort = Effort.Of(() =>
        {
            for (var i = 0; i < Frames; i++)
            {
                // Twenty times in the run, and within what is measured, so its cost is part of the
                // result.
                if (i % 30 == 0) Fill();
                frames.Add(diary.Play(LongestTold));
                triangles += Camera.Main!.DrawnTriangles;
                draws += Camera.Main.Draws;
            }
        });
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        paused = GC.GetTotalPauseDuration() - paused;
        frames.Sort();
        RealTime.Tell($"a frame of a fight of {Bodies}", new Effort(effort.Clock / Frames, 1, effort.Own / Frames, effort.All / Frames, 0), 33.4);
        // Index 594 of the sorted 600, with five longer frames after it.
        RealTime.Tell("99 in 100 of them", frames[Frames * 99 / 100], 50, "ms");
        Console.WriteLine($"  each with {triangles / Frames} triangles in {draws / Frames} draws and {bytes / Frames / 1024} KB allocated; collections took {paused.TotalMilliseconds:0} ms in all");

        void Fill() => realm.Do(world =>
        {
            // Renewed at each filling, so that the guest outlasts the crowd.
            guest.Set("health", 1_000_000);
            var near = guest.Instance.Things.Count(thing => thing is Realm.Creature && (thing.Place - guest.Place).Length < 25);
            // Up to 39, the guest being the fortieth body. The count alone decides kind and place:
            // with 10 near, the next is a Stonewarden at -4, -3 from him. Creatures 25 or more
            // away do not count and are replaced.
            for (; near < Bodies - 1; near++) world.Spawn(near % 3 == 0 ? "Temple lion" : "Stonewarden", guest.Instance, guest.Place + new Realm.Place(near % 8 * 2 - 8, 0, near / 8 * 2 - 5));
        });
    }
}
