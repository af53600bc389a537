using System.Diagnostics;

namespace Bench;

/// <summary>Plays frames, and tells of each that was too long what it spent its time on.</summary>
sealed class FrameDiary
{
    /// <summary>In milliseconds: shorter parts of a frame are not worth a word.</summary>
    const double Mentioned = 4;

    static readonly (FrameStep Ends, string Name)[] parts =
    [
        (FrameStep.Pictures, "input"), (FrameStep.WorldPointer, "clicks"), (FrameStep.Animation, "the game"),
        (FrameStep.Arrangement, "late steps and layout"),
        (FrameStep.WindowLayer, "drawing"), (FrameStep.Upkeep, "showing"),
    ];

    readonly long[] ends = new long[parts.Length];
    readonly List<string> said = [];

    /// <summary>The engine runs already, so the marks come behind all that it does itself in each part of a frame.</summary>
    public FrameDiary()
    {
        Log.Written += line =>
        {
            lock (said) said.Add(line.Text);
        };
        foreach (var (place, part) in parts.Index()) Engine.Each(part.Ends, () => ends[place] = Stopwatch.GetTimestamp());
    }

    /// <summary>Plays one frame, and returns how many milliseconds it took.</summary>
    public double Play(double longest)
    {
        lock (said) said.Clear();
        var start = Stopwatch.GetTimestamp();
        var paused = GC.GetTotalPauseDuration();
        var took = Effort.Of(static () => Engine.Frame());
        if (took.Clock > longest) Tell(took, start, GC.GetTotalPauseDuration() - paused);
        return took.Clock;
    }

    void Tell(Effort took, long start, TimeSpan paused)
    {
        var spent = new List<string>();
        foreach (var (place, part) in parts.Index())
        {
            var ms = Stopwatch.GetElapsedTime(start, ends[place]).TotalMilliseconds;
            if (ms > Mentioned) spent.Add($"{part.Name} {ms:0}");
            start = ends[place];
        }
        if (paused.TotalMilliseconds > Mentioned) spent.Add($"collecting dead objects {paused.TotalMilliseconds:0} of it");
        Console.WriteLine($"    {took}: {string.Join(", ", spent)}");
        lock (said)
            foreach (var line in said.Where(static line => line.StartsWith("The first drawing", StringComparison.Ordinal))) Console.WriteLine($"      {line}");
    }
}
