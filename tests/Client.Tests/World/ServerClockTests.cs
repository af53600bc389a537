/*
 * Checks the clock that runs on from the server's stamps and tells how long remains until the
 * daily and weekly resets. Two tests feed or format values directly, and the last takes the stamps
 * from a running realm. QelServerClock is static, so the stamp fed last is the one that counts.
 */
using Qel;

namespace Tests.Dailies;

public class ServerClockTests
{
    /// <summary>
    /// Fractions are cut off, and a negative time gives a placeholder. The clock does not wrap at a
    /// day: 90,061 seconds are 25:01:01, or one day and one hour.
    /// </summary>
    [Theory]
    [InlineData(-0.5, "--:--:--", "—")]
    [InlineData(3725.9, "01:02:05", "01h 02m")]
    [InlineData(86_399, "23:59:59", "23h 59m")]
    [InlineData(90_061, "25:01:01", "1d 01h")]
    public void Seconds_are_written_as_a_clock_and_as_a_span(double seconds, string clock, string span) =>
        Assert.Equal((clock, span), (QelServerClock.Clock(seconds), QelServerClock.Span(seconds)));

    [Fact]
    public void It_runs_on_from_a_stamp_and_survives_a_senseless_one() => Play(async game =>
    {
        QelServerClock.Feed(0, 480, 0, 0, 0);
        Assert.Equal((false, -1), (QelServerClock.Known, QelServerClock.SecondsToReset));

        // The stamp is midnight and 480 minutes of offset make it 8 o'clock. The reset lies 19,020
        // seconds later, so 19,000 remain after 20 seconds. The weekly one is long past and gives
        // 0, not a negative number.
        QelServerClock.Feed(1788134400000, 480, 0, 1788153420000, 1);
        await game.Seconds(20);
        Assert.Equal(new DateTime(2026, 8, 31, 8, 0, 20), QelServerClock.ServerNow, TimeSpan.FromSeconds(1));
        Assert.InRange(QelServerClock.SecondsToReset, 18_999, 19_001);
        Assert.Equal(0, QelServerClock.SecondsToWeekReset);

        // Values no date can hold must not throw; the day falls back to the earliest there is.
        QelServerClock.Feed(long.MaxValue, int.MinValue, 0, long.MinValue, 0);
        Assert.Equal(DateTime.MinValue, QelServerClock.ServerToday);
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None, FirstScene = null });

    [Fact]
    public void The_realms_day_is_learnt_without_a_window_and_anew_when_it_turns() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => QelServerClock.Known);
        // The day is known although the window is locked and was not built, so the stamp does not
        // depend on opening it.
        Assert.Equal((true, false), (QelDailiesWindow.Instance!.Locked, QelDailiesWindow.Instance.IsBuilt));
        var today = QelServerClock.ServerToday;

        // Nothing is asked for here: the turn of the realm's day must itself bring a new stamp.
        visit.InRealm(world => world.Clock.Calendar += TimeSpan.FromDays(40));
        await visit.Game.Until(() => QelServerClock.ServerToday >= today.AddDays(40));
        Assert.InRange(QelServerClock.SecondsToReset, 0, 86_400);
    });
}
