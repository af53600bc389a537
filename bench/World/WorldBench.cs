using System.Diagnostics;
using Selvane;

namespace Bench;

/// <summary>
/// A crowd on the temple's causeway, as the server moves it: 500 walkers may cost 2 ms a frame, and 10,000 changed properties must fit into
/// one frame's 100 ms.
/// </summary>
static class WorldBench
{
    const int Walkers = 500, Changes = 10_000;
    const int Frames = 600;

    static int changed;

    [Measures("world")]
    public static void Run()
    {
        Log.Output = null;
        Engine.Start(new()
        {
            Screen = ScreenKind.None,
            SteppedBy = 1 / 30f,
            Assemblies = [typeof(Diya.Art.ArtMakers).Assembly, typeof(Client).Assembly, typeof(Desktop).Assembly],
            DataFolder = Directory.CreateTempSubdirectory("qel-bench-").FullName,
        });
        // Only what moves them: how bodies are drawn and animated is measured elsewhere.
        Resources.Add("Walker", new Template("Walker", static _ => { }));
        new SceneObject("Client").Add<ClientAPI>(api =>
        {
            api.scriptObject = new("Scripts");
            api.mobLoadFrameSkip = 1;
        });
        Scenes.LoadNow("Yard");
        var client = SelvaneClient.Instance!;
        client.SelvaneState = GameState.World;
        client.WorldManager.PlayerId = 1;
        Yard.Announce(1, default);
        var empty = Measure(static _ => { });

        for (var i = 0; i < Walkers; i++) Yard.Announce(100 + i, Mark(i, 0));
        // They are not known before the next frame, and then get their bodies one by one: none of that is walking.
        do Engine.Frame();
        while (client.WorldManager.GetMobNodes().Exists(static mob => !mob.CreatedGo));
        // Each gets a new way every four seconds.
        var full = Measure(static frame =>
        {
            for (var i = frame % 120; i < Walkers; i += 120) Send(i, frame / 120);
        });
        var places = client.WorldManager.GetMobNodes().ConvertAll(static mob => (mob, mob.Position));
        for (var frame = 0; frame < 30; frame++) Engine.Frame();
        if (places.Count(static place => place.mob.Position != place.Position) < Walkers * 0.9)
            throw new InvalidOperationException("The walkers stand still.");
        Console.WriteLine($"{Walkers} walkers: {full.Milliseconds - empty.Milliseconds:0.00} ms a frame, {full.Bytes:N0} bytes allocated");

        client.WorldManager.RegisterObjectPropertyChangeHandler("health", static (_, _) => changed++);
        var best = double.MaxValue;
        for (var round = 0; round < 5; round++)
        {
            changed = 0;
            for (var i = 0; i < Changes; i++)
            {
                var message = new ObjectPropertyMessage { Oid = 100 + i % Walkers };
                message.Properties["health"] = i;
                MessageDispatcher.Instance.QueueMessage(message);
            }
            var watch = Stopwatch.StartNew();
            Engine.Frame();
            best = Math.Min(best, watch.Elapsed.TotalMilliseconds);
            if (changed != Changes) throw new InvalidOperationException($"Only {changed} of {Changes} changes arrived within the frame.");
        }
        Console.WriteLine($"{Changes:N0} changed properties: {best:0.0} ms in one frame");
        Engine.Stop();
    }

    /// <summary>What one frame costs.</summary>
    static (double Milliseconds, long Bytes) Measure(Action<int> before)
    {
        for (var frame = 0; frame < 120; frame++) Step(frame);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        for (var frame = 0; frame < Frames; frame++) Step(frame);
        return (watch.Elapsed.TotalMilliseconds / Frames, (GC.GetAllocatedBytesForCurrentThread() - allocated) / Frames);

        void Step(int frame)
        {
            before(frame);
            Engine.Frame();
        }
    }

    /// <summary>Where a walker is bound for: to and fro along the causeway.</summary>
    static Vector3 Mark(int walker, int leg) => new(walker % 10 * 0.5f - 2.7f, 0, walker / 10 * 0.8f - 10 + leg % 2 * 8);

    static void Send(int walker, int leg) => MessageDispatcher.Instance.QueueMessage(new MobPathMessage
    {
        Oid = 100 + walker,
        Speed = 2,
        PathPoints = [Mark(walker, leg), (Mark(walker, leg) + Mark(walker, leg + 1)) / 2 + Vector3.Right, Mark(walker, leg + 1)],
    });
}
