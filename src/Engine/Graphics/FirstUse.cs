using System.Diagnostics;

namespace Diya;

/// <summary>
/// Drivers translate a shader when it is first drawn with, which can take a tenth of a second for each kind of thing.
/// So what has never been drawn waits its turn over several frames instead of holding one up. Stepped frames show everything at once.
/// </summary>
static class FirstUse
{
    /// <summary>In a frame that is seen, and in one that something covers: there a stutter matters less than the time until all is there.</summary>
    const double MostMs = 30, MostMsCovered = 120;
    /// <summary>Of a frame that takes long anyway. On a busy machine things would be missing for seconds.</summary>
    const double Share = 0.3;
    /// <summary>Longer ones are written into the log: somebody may want to rehearse them where nobody waits.</summary>
    const double Notable = 40;

    static readonly HashSet<long> known = [];
    static int frame, waiting, generation;
    static double spent;

    /// <summary>False while a picture is drawn that nobody draws again.</summary>
    public static bool MayWait { get; set; } = true;

    /// <summary>How many things the last whole picture had to do without.</summary>
    public static int Waiting { get; private set; }

    /// <summary>Whether something can be drawn in this frame. The start of its first drawing is given out, for <see cref="End"/>.</summary>
    public static bool MayDraw(uint program, int material, int layout, out long start)
    {
        start = 0;
        if (Clock.Frame != frame) Next();
        var use = (long)program << 40 ^ (long)material << 8 ^ (long)layout;
        if (known.Contains(use)) return true;
        if (!HasTime()) return false;
        known.Add(use);
        start = Stopwatch.GetTimestamp();
        return true;
    }

    /// <summary>Whether something new can still be prepared in this frame; if not, it is missing from the picture.</summary>
    public static bool HasTime()
    {
        if (Clock.Frame != frame) Next();
        var most = Screen.IsCovered ? MostMsCovered : Math.Clamp(Clock.UnscaledStep * 1000 * Share, MostMs, MostMsCovered);
        if (spent <= most || !MayWait || Clock.SteppedBy is not null) return true;
        waiting++;
        return false;
    }

    public static void End(long start, string? what = null)
    {
        if (start == 0) return;
        var took = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        spent += took;
        if (took > Notable && what is not null && Clock.SteppedBy is null) Log.Info($"The first drawing of {what} took {took:0} ms.");
    }

    static void Next()
    {
        frame = Clock.Frame;
        Waiting = waiting;
        waiting = 0;
        spent = 0;
        if (generation == Gpu.Generation) return;
        generation = Gpu.Generation;
        known.Clear();
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        frame = -1;
        Waiting = 0;
        waiting = 0;
        spent = 0;
    }
}
