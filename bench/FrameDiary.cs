using System.Diagnostics;

namespace Bench;

/// <summary>Tells of each frame that was too long what it spent its time on.</summary>
sealed class FrameDiary
{
    /// <summary>In milliseconds: shorter parts of a frame are not worth a word.</summary>
    const double Mentioned = 4;

    static readonly (FrameMoment Ends, string Name)[] parts =
    [
        (FrameMoment.Input, "input"), (FrameMoment.UiEvents, "clicks"), (FrameMoment.Animation, "the game"), (FrameMoment.UiUpdate, "late steps and layout"),
        (FrameMoment.Draw, "drawing"), (FrameMoment.Present, "showing"),
    ];

    readonly long[] ends = new long[parts.Length];
    readonly List<string> said = [];

    /// <summary>The engine runs already, so the marks come behind everything that it does itself in each part of a frame.</summary>
    public FrameDiary()
    {
        Log.Lowest = LogLevel.Debug;
        Log.Written += line =>
        {
            lock (said) said.Add(line.Text);
        };
        foreach (var (place, part) in parts.Index()) Engine.Each(part.Ends, () => ends[place] = Stopwatch.GetTimestamp());
    }

    /// <summary>Plays a frame, and returns how many milliseconds it took.</summary>
    public double Play(double longest)
    {
        lock (said) said.Clear();
        var (start, collections, paused) = (Stopwatch.GetTimestamp(), GC.CollectionCount(0), GC.GetTotalPauseDuration());
        var took = Effort.Of(static () => Engine.Frame());
        if (took.Clock <= longest) return took.Clock;

        var from = start;
        var spent = new List<string>();
        foreach (var (place, part) in parts.Index())
        {
            var ms = Stopwatch.GetElapsedTime(from, ends[place]).TotalMilliseconds;
            if (ms > Mentioned) spent.Add($"{part.Name} {ms:0}");
            from = ends[place];
        }
        Console.WriteLine($"  frame {Diya.Clock.Frame} at {start}: {took}: {string.Join(", ", spent)}; "
            + $"{GC.CollectionCount(0) - collections} collections of {(GC.GetTotalPauseDuration() - paused).TotalMilliseconds:0} ms");
        lock (said)
            foreach (var line in said.Where(static line => !line.StartsWith("[OFX]", StringComparison.Ordinal)).Take(40)) Console.WriteLine("      " + (line.Length > 400 ? line[..400] : line));
        return took.Clock;
    }
}
