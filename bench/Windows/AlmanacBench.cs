/*
 * Times the almanac window over a made-up feed of 40 events and one pass. Run sets the clock and
 * the feed before it builds the window, measures openings, then frames at rest, the cost of
 * choosing an entry, and frames once the window is closed. Happening and Pass make the entries,
 * and the choices name them by the ids given there.
 */
using Qel;
using static Qel.QelEventFeed;

namespace Bench;

/// <summary>
/// Choosing an event, also a pass of 60 levels, is to be on screen within 50 ms, and the open almanac to keep 30 frames a second with its
/// embers and its beat.
/// </summary>
static class AlmanacBench
{
    const int Events = 40, Levels = 60, Goods = 8;

    [Measures("almanac")]
    public static void Run()
    {
        Yard.StartWithItems(Levels);
        var now = DateTime.UnixEpoch.AddYears(60);
        QelServerClock.FeedForProbe(now, tzOffsetMin: 0, resetHour: 0);
        ProbeFeed = new() { theme = "lanterns", themeName = "Lantern Week", events = [.. Enumerable.Range(1, Events).Select(Happening), Pass()] };
        SceneObject.Build("Almanac", static owner => owner.Add<QelAlmanacWindow>());
        Pace.MeasureOpenings(QelAlmanacWindow.OpenEvents, QelAlmanacWindow.Close);
        // The figures below are for an open almanac, so a window left closed ends the run here.
        if (!QelAlmanacWindow.IsOpen) throw new InvalidOperationException("The almanac has not opened.");

        Pace.Measure("the almanac at rest, but for embers and beat");
        Pace.Cost("nothing", _ => { });
        // Stays within the ids 1 to 40 of Happening: round 39 gives 40 and round 40 gives 1 again.
        Pace.Cost("another event", static round => QelAlmanacWindow.OpenFeed($"{round % Events + 1}"));
        Pace.Cost("a pass of 60 levels in turn with an event", static round => QelAlmanacWindow.OpenFeed(round % 2 == 0 ? "pass" : "1"));
        QelAlmanacWindow.Close();
        Pace.Rest();
        Pace.Measure("the closed almanac");
        Engine.Stop();
    }

    static Ev Happening(int number) => new()
    {
        id = $"{number}", name = $"Event {number}", tagline = "A line about it.", kind = "loot", group = $"Group {number % 4}",
        steps = ["Go there.", "Fight.", "Come back."],
        rewards = [.. Enumerable.Range(1, Goods).Select(static item => new Reward { item = item, count = 5 })],
    };

    /// <summary>
    /// Paid items run against the free ones: level 1 has item 1 free and item 60 paid, level 60 the
    /// reverse.
    /// </summary>
    static Ev Pass() => new()
    {
        id = "pass", name = "Season", kind = "pass",
        track = [.. Enumerable.Range(1, Levels).Select(static level => new Milestone
        {
            level = level, free = new() { item = level, count = 1 }, paid = new() { item = Levels + 1 - level, count = level },
        })],
    };
}
