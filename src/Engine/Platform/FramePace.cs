using System.Diagnostics;

namespace Diya;

/// <summary>Lets the game run no faster than it should, so that the processor rests between frames.</summary>
static class FramePace
{
    const int Unseen = 10, World = 30, Highest = 240;

    static readonly Stopwatch watch = Stopwatch.StartNew();
    static TimeSpan due;

    /// <summary>
    /// Frames a second at most. A software renderer shares the processor with the game, so the world gets fewer frames there than menus.
    /// </summary>
    static int Cap
    {
        get
        {
            if (Window.IsMinimised) return Unseen;
            var cap = Quality.FrameCap is > 0 and var set ? Math.Min(set, Highest) : Highest;
            return Quality.IsSoftware && Camera.AnyOnScreen ? Math.Min(cap, World) : cap;
        }
    }

    /// <summary>
    /// Two clocks of nearly one rate beat against each other, so a cap at the display's rate gives way to vertical sync. It only steps a
    /// little aside: a frame that shows nothing new waits for no display.
    /// </summary>
    internal static double Paced(int cap, double syncedAt) => syncedAt > 0 && cap >= syncedAt - 1 ? Math.Max(cap, syncedAt * 1.1) : cap;

    public static void Keep()
    {
        due += TimeSpan.FromSeconds(1 / Paced(Cap, Quality.VerticalSync ? Window.RefreshRate : 0));
        var ahead = due - watch.Elapsed;
        if (ahead > TimeSpan.Zero)
        {
            Screen.ShowFinished(ahead);
            ahead = due - watch.Elapsed;
        }
        if (ahead > TimeSpan.Zero) Thread.Sleep(ahead);
        // What a slow frame lost is not made up for by hurrying afterwards.
        else due = watch.Elapsed;
    }
}
