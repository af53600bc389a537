/*
 * Times the making of guild emblems in three passes over the same ids. Their order matters: the
 * white pass meets new parts, the black one finds those parts known but the emblem new, and the
 * last repeats the black one.
 */
using System.Diagnostics;
using Qel;

namespace Bench;

/// <summary>A new emblem may take 5 ms, with the drawing of its parts. One that is known costs a look-up.</summary>
static class EmblemBench
{
    [Measures("emblems")]
    public static void Run()
    {
        Yard.StartEmpty();
        var set = GuildEmblemSet.Active;
        GuildEmblemCompositor.Compose(set, 1, 1, Colour.White);
        Measure("with new parts", id => GuildEmblemCompositor.Compose(set, id, id, Colour.White));
        Measure("of known parts", id => GuildEmblemCompositor.Compose(set, id, id, Colour.Black));
        Measure("known", id => GuildEmblemCompositor.Compose(set, id, id, Colour.Black));
        Engine.Stop();
    }

    static void Measure(string what, Action<int> compose)
    {
        var times = new double[GuildEmblemData.BG_COUNT - 1];
        // Covers the ids 2 to BG_COUNT. Id 1 is left out because Run has composed it beforehand,
        // as a warm-up.
        for (var place = 0; place < times.Length; place++)
        {
            Engine.Frame();
            var start = Stopwatch.GetTimestamp();
            compose(place + 2);
            times[place] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        Console.WriteLine($"an emblem {what}: {times[0]:0.00} ms at best, {times[times.Length / 2]:0.00} in the middle, {times[^1]:0.00} at worst");
    }
}
