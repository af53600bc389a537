using Qel;
using static Bench.RealTime;

namespace Bench;

/// <summary>How long each window of the game's own set-up takes from its key to the screen, the first time and afterwards.</summary>
static class OpeningsBench
{
    /// <summary>What the player does in the next frame, at the moment when the game hears of keys and clicks.</summary>
    static Action? deed;

    [Measures("openings")]
    public static void Run() => Open("");

    /// <summary>Only the windows whose names hold one of these words, such as "Mail,Guild".</summary>
    [Measures("openings-of", IsPart = true)]
    public static void Open(string names) => Visit(() => OpenAll(names.Split(',', StringSplitOptions.RemoveEmptyEntries)));

    public static void OpenAll(string[] names)
    {
        const int Times = 3;
        List<(string Name, Effort First, Effort Later)> all = [];
        Engine.Each(FrameStep.Input, static () =>
        {
            deed?.Invoke();
            deed = null;
        });
        // The mode for screenshots shows nothing but the world.
        foreach (var window in GameWindow.All.Where(static window => window is not ScreenshotMode).ToArray())
        {
            var name = window.GetType().Name;
            if (names.Length > 0 && !names.Any(name.Contains)) continue;
            List<Effort> times = [];
            var open = OpeningReasons.Of(window);
            for (var i = 0; i < Times; i++)
            {
                Pass(seconds: 0.7);
                times.Add(Effort.Of(() => UntilSeen(window, open)));
                if (!window.IsOpen) break;
                Pass(seconds: 0.7);
                window.Close();
            }
            if (times.Count == Times) all.Add((name, times[0], times.Skip(1).MinBy(static one => one.Clock)));
        }
        Console.WriteLine($"{all.Count} windows, {all.Count(static one => one.First.Clock <= 100)} on the screen within 100 ms the first time, "
            + $"{all.Count(static one => one.Later.Clock <= 35)} within 35 ms afterwards:");
        foreach (var (name, first, later) in all.OrderByDescending(static window => window.First.Own))
        {
            Tell($"  {name}, first", first, 100);
            Tell($"  {name}, later", later, 35);
        }
    }

    static void UntilSeen(GameWindow window, Action open)
    {
        const double LongestWait = 5000;
        var start = Effort.Now;
        deed = open;
        do Engine.Frame();
        while (!(window.IsOpen && IsSeen(window.Root)) && (Effort.Now - start).Clock < LongestWait);
    }

    /// <summary>Whether anything of some size has been painted.</summary>
    static bool IsSeen(Element element)
    {
        const float Size = 100;
        if (!element.IsShown || element.Resolved.Opacity <= 0) return false;
        var hasGround = element.Resolved is { BackgroundImage: not null } or { BackgroundColour.A: > 0 };
        return element.Box is { Width: > Size, Height: > Size } && hasGround || element.Children.Any(IsSeen);
    }
}
