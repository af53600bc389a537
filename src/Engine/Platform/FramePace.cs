using System.Diagnostics;

namespace Diya;

/// <summary>Lets the game run no faster than it should, so that the processor rests between frames.</summary>
static class FramePace
{
    const int Unseen = 10, World = 30, Highest = 240;

    static readonly Stopwatch watch = Stopwatch.StartNew();
    static TimeSpan due;

    /// <summary>Frames a second at most. A software renderer shares the processor with the game, so the world gets fewer frames there than menus.</summary>
    static int Cap
    {
        get
        {
            if (Window.IsMinimised) return Unseen;
            var cap = Quality.FrameCap is > 0 and var set ? Math.Min(set, Highest) : Highest;
            return Quality.IsSoftware && Camera.AnyOnScreen ? Math.Min(cap, World) : cap;
        }
    }

    public static void Keep()
    {
        due += TimeSpan.FromSeconds(1.0 / Cap);
        var ahead = due - watch.Elapsed;
        if (ahead > TimeSpan.Zero) Thread.Sleep(ahead);
        // What a slow frame lost is not made up for by hurrying afterwards.
        else due = watch.Elapsed;
    }
}
