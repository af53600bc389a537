/*
 * Takes the builder through three stages: idle frames without a claim, the arrival of a claim's
 * pieces, and repeated tests of a place with a piece in hand. The order matters, since MeasureIdle
 * needs a world to which no claim has been added, and MeasureHand moves a piece that the arrival
 * has spawned. Pieces yields the floors first and then as many walls.
 */
using System.Diagnostics;
using Selvane;

namespace Bench;

/// <summary>
/// While the 200 pieces of a claim arrive no frame may take 50 ms. To test a place among them may take 0.5 ms. Away from claims the builder
/// allocates nothing.
/// </summary>
static class ClaimBench
{
    const int Across = 10, Floors = Across * Across, Foundation = 33001;

    [Measures("claims")]
    public static void Run()
    {
        Yard.Start();
        SceneObject.Build("Builders", static services =>
        {
            services.Add<SelvanePrefabManager>();
            services.Add<WorldBuilder>();
            services.Add<WorldBuilderInterface>();
        }).Keep();
        Pace.Rest();
        MeasureIdle();

        var builder = WorldBuilder.Instance!;
        var claim = new Claim { id = 1, playerOwned = true, sizeX = 100, sizeY = 100, sizeZ = 100 };
        claim.GenerateBounds();
        builder.Claims.Add(claim);
        Pace.Rest();
        var (frames, making) = (new List<double>(), new List<double>());
        foreach (var piece in Pieces())
        {
            // Two clocks run for a piece: the outer one gives the frame in which it arrives, the
            // inner one the call that makes it.
            frames.Add(Pace.Time(() =>
            {
                var started = Stopwatch.GetTimestamp();
                builder.SpawnClaimObject(piece);
                making.Add(Stopwatch.GetElapsedTime(started).TotalMilliseconds);
            }));
        }
        // Pieces are numbered from 1, like their objectID, so the number printed finds the slowest
        // piece again.
        Console.WriteLine($"{frames.Count} pieces arrive: {frames.Average():0.0} ms a frame, the longest {frames.Max():0.0} ms, when number {frames.IndexOf(frames.Max()) + 1} came; "
            + $"to make one takes {Pace.Median(making):0.00} ms, at most {making.Max():0.0} ms");
        Pace.Measure("a claim of 200 pieces");
        MeasureHand(builder);
        Engine.Stop();
    }

    static void MeasureIdle()
    {
        // Counts what this thread allocates over 200 frames. The division is between whole
        // numbers, so fewer than 200 bytes in all show as 0.
        long Bytes()
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            for (var i = 0; i < 200; i++) Engine.Frame();
            return (GC.GetAllocatedBytesForCurrentThread() - before) / 200;
        }
        var with = Bytes();
        WorldBuilder.Instance!.Enabled = false;
        WorldBuilderInterface.Instance!.Enabled = false;
        Console.WriteLine($"away from claims: {with} bytes a frame with the builder, {Bytes()} without");
        // Both are switched on again because the later stages work with them.
        WorldBuilder.Instance.Enabled = true;
        WorldBuilderInterface.Instance.Enabled = true;
    }

    static IEnumerable<ClaimObjectData> Pieces()
    {
        for (var i = 0; i < 2 * Floors; i++)
        {
            var isWall = i >= Floors;
            // Ten to a row, 4 apart, from -20 to 16. Number 123 is a wall: x is 3 * 4 - 20 = -8,
            // and z is 2 * 4 - 20 = -12, the place of floor 23, from which the wall is then moved
            // by 2 in z and raised by 0.3.
            var place = new Vector3(i % Across * 4 - 20, 0, i % Floors / Across * 4 - 20);
            yield return new()
            {
                claimID = 1, objectID = i + 1, templateID = Foundation,
                modelPath = isWall ? "Buildings/Wall" : "Buildings/Foundation", complete = true,
                loc = isWall ? place + new Vector3(0, 0.3f, 2) : place,
            };
        }
    }

    static void MeasureHand(WorldBuilder builder)
    {
        const int Tests = 1000;
        var hand = WorldBuilderInterface.Instance!;
        hand.StartMove(builder.Claims[0].claimObjects[1]);
        // StartMove has to come first, for this line counts on a reticle being there.
        hand.currentReticle!.Position = Vector3.Up * 20;
        var watch = Stopwatch.StartNew();
        var bytes = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Tests; i++) hand.IsLegalClaimObjectPlacement();
        Console.WriteLine($"a place is tested in {watch.Elapsed.TotalMilliseconds / Tests:0.000} ms and {(GC.GetAllocatedBytesForCurrentThread() - bytes) / Tests} bytes");
    }
}
