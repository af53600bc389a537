/*
 * Checks the pacing arithmetic with plain numbers, without starting a game.
 */
namespace Tests.Platforms;

public class FramePaceTests
{
    /// <summary>
    /// A result above the cap means that the cap no longer limits, as with 60 on a display of
    /// 59.94.
    /// </summary>
    [Theory]
    [InlineData(60, 0, false)]
    [InlineData(30, 60, false)]
    [InlineData(60, 144, false)]
    [InlineData(60, 59.94, true)]
    [InlineData(60, 60.05, true)]
    public void Only_a_cap_at_the_rate_of_the_display_gives_way_to_vertical_sync(int cap, double syncedAt, bool givesWay) =>
        Assert.Equal(givesWay, FramePace.Paced(cap, syncedAt) > cap);

    /// <summary>In milliseconds, for frames of 40.</summary>
    [Theory]
    [InlineData(30, 40, "in time")]
    [InlineData(55, 40, "a little late: the next one makes up for it")]
    [InlineData(61, 61, "slow: nothing hurries afterwards")]
    [InlineData(500, 500, "a hitch")]
    public void The_rate_holds_over_small_delays_only(int now, int next, string why) =>
        Assert.True(FramePace.Next(TimeSpan.Zero, TimeSpan.FromMilliseconds(40), TimeSpan.FromMilliseconds(now)).TotalMilliseconds == next, why);
}
