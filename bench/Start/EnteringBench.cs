using Qel;

namespace Bench;

/// <summary>
/// The ways into the world: from the hall into the village, to a map that is new and back again. Each ends when the body goes where its player
/// wants, and the first seconds after that stutter no more than later ones.
/// </summary>
static class EnteringBench
{
    const string Visit = $"{nameof(EnteringBench)}.{nameof(Play)}";
    const int Aim = 4000, FirstAim = 7000;

    [Measures("entering")]
    public static void Run() => RealTime.PlayTwice(Visit);

    public static void Play(string folder, string which)
    {
        Log.Written += static line =>
        {
            if (line.Text.Contains("revealed after", StringComparison.Ordinal)) Console.WriteLine($"    {line.Text}");
        };
        RealTime.Enter(folder, null, way => Tell($"from \"enter\" to walking, {which}", way, which == "first" ? FirstAim : Aim));

        var world = GameServers.OwnRealm!.World;
        var guest = world.Do(static world => world.Players.Single(static player => player is not Realm.Companion));
        foreach (var map in new[] { "Qel_Shambala", "Qel_MainWorld" })
            Tell($"to {map}", Effort.Of(() =>
            {
                world.Try(guest, $"go {map}");
                RealTime.Until(() => Scenes.Active.Name == map);
                RealTime.Walk();
            }), Aim);
        Engine.Stop();
    }

    static void Tell(string way, Effort took, double aim)
    {
        const double Seconds = 6;
        const int Longest = 50, Shown = 8;
        RealTime.Tell(way, took, aim);
        var frames = new List<(double At, double Took)>();
        for (var start = Effort.Now; (Effort.Now - start).Clock < Seconds * 1000;)
            frames.Add(((Effort.Now - start).Clock, Effort.Of(static () => Engine.Frame()).Clock));
        var sorted = frames.OrderByDescending(static frame => frame.Took).ToArray();
        RealTime.Tell($"99 in 100 of the {frames.Count} frames after that", sorted[frames.Count / 100].Took, Longest, "ms");
        Console.WriteLine("    the longest: " + string.Join(", ", sorted.Take(Shown).Select(static frame => $"{frame.Took:0} ms at {frame.At / 1000:0.0} s")));
    }
}
