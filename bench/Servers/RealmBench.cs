/*
 * Measures the practice realm from two sides: child processes time how long a client's start waits
 * for it, then this process runs it alone, once at rest and once in haste. The child starts share
 * one data folder, and the realms in this process use another below it. Run deletes everything at
 * the end.
 */
using System.Diagnostics;
using Qel;
using Realm;

namespace Bench;

/// <summary>What the inhabited practice realm costs: at most 0.3 s of the client's start, and below 2 % of a core at rest.</summary>
static class RealmBench
{
    const string Start = "realm-start";

    [Measures("realm")]
    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("qel-bench-");
        // The first child finds an empty folder, the later two what the starts before them left
        // there.
        foreach (var which in new[] { "the very first start", "a later start", "a later start" })
        {
            Console.Write($"{which}: ");
            using var child = Process.Start(Environment.ProcessPath!, [Start, folder.FullName]);
            child.WaitForExit();
        }
        var options = new RealmOptions { DataFolder = Path.Combine(folder.FullName, "alone"), Inhabited = true };
        MeasureRest(options);
        // MeasureRest has disposed its realm by now, so this one can take over the same data
        // folder.
        MeasureHaste(options with { Time = new SteppedTime(new(2031, 5, 14)) });
        folder.Delete(recursive: true);
    }

    /// <summary>In a fresh process. The login builds its town before it asks for the servers, as here.</summary>
    [Measures(Start, IsPart = true)]
    public static void MeasureStart(string folder)
    {
        Log.Output = null;
        var watch = Stopwatch.StartNew();
        Engine.Start(Yard.Options with { SteppedBy = null, FirstScene = null, DataFolder = folder });
        Resources.Load<Template>("Places/TempleTown")!.Make(new SceneObject("Town"));
        // Taken here so that only the wait in Find counts, not the engine's start or the building
        // of the town.
        var asked = watch.Elapsed;
        GameServers.Find();
        Console.WriteLine($"after {asked.TotalMilliseconds:0} ms the login waits {(watch.Elapsed - asked).TotalMilliseconds:0} ms for the realm");
        Engine.Stop();
    }

    static void MeasureRest(RealmOptions options)
    {
        var (settling, rest) = (TimeSpan.FromSeconds(20), TimeSpan.FromSeconds(10));
        using var realm = new PracticeRealm(options);
        // Until then the runtime is still compiling.
        Thread.Sleep(settling);
        // This is the processor time of the whole process over all its threads: 0.1 s used in 10 s
        // prints as 1 %.
        var before = Environment.CpuUsage.TotalTime;
        Thread.Sleep(rest);
        Console.WriteLine($"at rest: {(Environment.CpuUsage.TotalTime - before) / rest:0.00 %} of a core");
    }

    static void MeasureHaste(RealmOptions options)
    {
        const int Deals = 20_000;
        using var realm = new PracticeRealm(options);
        var world = realm.World;
        var watch = Stopwatch.StartNew();
        world.Pass(TimeSpan.FromHours(1));
        // No month is longer than 31 days, so this crosses the end of one from whatever day it
        // starts.
        world.Clock.Calendar += TimeSpan.FromDays(31);
        Console.WriteLine($"an hour passes, and day, week and month turn, in {watch.ElapsedMilliseconds} ms");

        Character one = world.Companion("Ana"), other = world.Companion("Belan");
        watch.Restart();
        world.Do(_ =>
        {
            // Each deal pays 1 there and 1 back, so the balances end as they began, however many
            // deals are made.
            for (var i = 0; i < Deals; i++) world.Ledger.Deal().Pay(one, other, "Verida", 1).Pay(other, one, "Verida", 1).Quietly().Close();
        });
        Console.WriteLine($"{Deals / watch.Elapsed.TotalSeconds:N0} deals a second");
    }
}
