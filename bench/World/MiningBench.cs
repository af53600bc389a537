using System.Diagnostics;
using Qel;
using Realm;
using Selvane;

namespace Bench;

/// <summary>
/// A hollow with twelve veins in view, 180 nodes in the map and four miners keeps 30 frames a second. Neither the libraries' arrival nor a
/// world reply makes a frame longer than 50 ms, and outside mining maps nothing is allocated for mining.
/// </summary>
static class MiningBench
{
    const long Player = 1, FirstMiner = 100;

    [Measures("mining")]
    public static void Run()
    {
        Log.Output = null;
        var folder = Directory.CreateTempSubdirectory("qel-bench-").FullName;
        Engine.Start(Yard.Options with { FirstScene = null, DataFolder = folder });
        BundleMaker.Make(Path.Combine(Engine.Options.ContentFolder, "downloads"), Path.Combine(folder, "downloads"));
        using var realm =
            new PracticeRealm(new() { DataFolder = Path.Combine(folder, "realm"), ContentFolder = Path.Combine(folder, "downloads") });
        Bundles.Address = realm.Content.Address;
        var world = WorldOfRuzize(realm.World);

        Yard.Enter("Qel_Ruzize");
        Yard.ShowHud();
        Longest(5);
        // From the rim, where the whole hollow is in view.
        var middle = MapDescription.Of("Qel_Ruzize")!.Places["Moss Hollow"];
        QelSafeClient.Player!.Position = middle + Vector3.Back * 24;
        // Until the dust in the air has reached its full number.
        Longest(600);
        Pace.Measure("the empty hollow, outside a mining map");
        Component[] idle = [QelMineWorld.Instance!, Scenes.FindComponent<QelMineHud>()!];
        foreach (var part in idle) part.Enabled = false;
        Pace.Measure("the same without the mining world and its HUD");
        foreach (var part in idle) part.Enabled = true;

        NetworkAPI.HandleExtensionMessage(world);
        QelGatherLibrary.Request();
        var arrival = 0.0;
        while (QelMineLibrary.Loaded is null || QelGatherLibrary.Loaded is null) arrival = Math.Max(arrival, Longest(1));
        Console.WriteLine($"the longest frame while the libraries arrive: {Math.Max(arrival, Longest(30)):0.0} ms");
        Console.WriteLine($"the longest frame after a world reply: {Longest(30, () => NetworkAPI.HandleExtensionMessage(world)):0.0} ms");

        foreach (var (number, vein) in QelMineNet.Nodes.Values.Where(static node => node.chamber == 1).Take(4).Index())
        {
            Yard.Announce(FirstMiner + number, vein.pos + Vector3.Back * 1.7f, "Characters/Deva/Man/Traveller");
            var mark = new ObjectPropertyMessage { Oid = FirstMiner + number, Properties = { ["qelMine"] = $"{vein.id}|21001" } };
            MessageDispatcher.Instance.QueueMessage(mark);
        }
        Longest(100);
        if (Scenes.FindComponents<MinerView>().Count(static miner => miner.ShownPick > 0) != 4)
            throw new InvalidOperationException("Not all four mine.");
        Pace.Measure($"four miners among {QelMineNet.States.Keys.Count(QelMineNet.IsLive)} veins");
        Engine.Stop();
    }

    /// <summary>What the realm tells a miner in Ruzize, with every vein awake.</summary>
    static ExtensionMessage WorldOfRuzize(World realm)
    {
        var scout = realm.Companion("Ana");
        realm.Try(scout, "mine go");
        realm.Try(scout, "mine wake");
        scout.Ask(QelMineNet.Subtype, new() { ["verb"] = "hello" });
        var message = new ExtensionMessage(Player, false);
        foreach (var (key, value) in scout.Last("qelMine.world")!) message.Properties[key] = FormattableString.Invariant($"{value}");
        return message;
    }

    /// <summary>Of so many frames, in milliseconds; the first includes what is done before it.</summary>
    static double Longest(int frames, Action? first = null) => Enumerable.Range(0, frames).Max(frame =>
    {
        var start = Stopwatch.GetTimestamp();
        if (frame == 0) first?.Invoke();
        Engine.Frame();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    });
}
