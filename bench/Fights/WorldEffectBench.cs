using System.Diagnostics;
using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// Thirty creatures that appear in one frame, which may lengthen it by 5 ms; and a fight with as many auras, bursts and flights as there
/// can be, among capes and glowing weapons, which a software renderer with eight cores has to show 30 times a second.
/// </summary>
static class WorldEffectBench
{
    const int Creatures = 30, Rounds = 9;
    const long First = 100, FirstPerson = 200;

    [Measures("signs")]
    public static void Run()
    {
        Log.Output = null;
        var folder = Directory.CreateTempSubdirectory("qel-bench-").FullName;
        Engine.Start(Yard.Options with { FirstScene = null, DataFolder = folder });
        var downloads = Path.Combine(folder, "offered");
        BundleMaker.Make(Path.Combine(Engine.Options.ContentFolder, "downloads"), downloads);
        using var realm = new Realm.PracticeRealm(new() { DataFolder = Path.Combine(folder, "realm"), ContentFolder = downloads });
        Bundles.Address = realm.Content.Address;

        Yard.Enter();
        for (var i = 0; i < Creatures; i++) Yard.Announce(First + i, new(i % 5 - 2, 0, i / 5 * 2), "Creatures/Mire");
        QelMobOndaraFx.Enabled = false;
        Frames(150);
        SceneObject[] bodies = [.. Enumerable.Range(0, Creatures).Select(i => ClientAPI.GetObjectNode(First + i)!.SceneObject!)];
        Pace.Measure($"{Creatures} creatures without effects");

        QelMobOndaraFx.Enabled = true;
        foreach (var body in bodies) body.Name = "Mire";
        MeasureAppearing(bodies);
        Pace.Measure("with 10 auras, 32 bursts and 18 flights", () => Fight(bodies));

        var swing = GearBench.Light(GearBench.Arm(GearBench.Muster(FirstPerson)));
        Pace.Measure("and with 20 capes and 12 weapons that glow and swing", () =>
        {
            Fight(bodies);
            swing();
        });
        Engine.Stop();
    }

    /// <summary>The first round is left out: in it the effects are downloaded and painted.</summary>
    static void MeasureAppearing(SceneObject[] bodies)
    {
        List<double> longer = [];
        for (var round = 0; round <= Rounds; round++)
        {
            Frames(90);
            var usual = Timed(() => Frames(10)) / 10;
            var appearing = Timed(() =>
            {
                foreach (var body in bodies)
                {
                    QelMobIntroFx.OnMobSpawned(body, null);
                    QelMobOndaraFx.OnMobShown(body);
                }
                Engine.Frame();
            });
            if (round > 0) longer.Add(appearing - usual);
        }
        Console.WriteLine($"{Creatures} creatures appear: their frame is {longer.Order().ElementAt(Rounds / 2):0.0} ms longer");
    }

    static void Fight(SceneObject[] bodies)
    {
        var body = bodies[Clock.Frame % bodies.Length];
        for (var i = 0; i < 2; i++) QelMobOndaraFx.PlayOnce(i == 0 ? "MOB_EARTH_IPT" : QelCritFx.Fx, body, 1, 0);
        QelLootFx.Burst(body.Position, [new(0, 300)]);
    }

    static void Frames(int count)
    {
        for (var i = 0; i < count; i++) Engine.Frame();
    }

    static double Timed(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
