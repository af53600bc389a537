using System.Diagnostics;

namespace Diya;

/// <summary>Lets the game run no faster than it should, so that the processor rests between frames.</summary>
static class FramePace
{
    /// <summary>The world aims at thirty: a little more makes up for the frames that take too long.</summary>
    const int Unseen = 10, World = 32, Highest = 240;

    static readonly TimeSpan Glance = TimeSpan.FromMilliseconds(3);

    static readonly Stopwatch watch = Stopwatch.StartNew();
    static readonly AutoResetEvent wanted = new(false);
    static TimeSpan due;

    static TimeSpan Left => due - watch.Elapsed;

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

    /// <summary>
    /// When the next frame is due. One that was a little late is made up for, so that the rate holds; what a slow one lost is gone, as hurrying
    /// afterwards would show.
    /// </summary>
    internal static TimeSpan Next(TimeSpan last, TimeSpan length, TimeSpan now) => now - (last + length) < length / 2 ? last + length : now;

    public static void Wake() => wanted.Set();

    public static void Keep()
    {
        due = Next(due, TimeSpan.FromSeconds(1 / Paced(Cap, Quality.VerticalSync ? Window.RefreshRate : 0)), watch.Elapsed);
        while (!wanted.WaitOne(0))
        {
            if (Left <= TimeSpan.Zero) return;
            // Nothing wakes whoever waits for a picture to be finished, so he looks up now and then.
            if (!Screen.ShowFinished(within: Left < Glance ? Left : Glance)) continue;
            if (Left <= TimeSpan.Zero || !wanted.WaitOne(Left)) return;
            break;
        }
        due = watch.Elapsed;
    }
}
