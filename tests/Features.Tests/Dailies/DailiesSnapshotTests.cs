/*
 * Checks how DailiesSnapshot turns a loose reply into bounded values and decides whether a
 * calendar day is open, without a world or window.
 */
using Qel;

namespace Tests.Dailies;

public class DailiesSnapshotTests
{
    [Fact]
    public void What_a_reply_leaves_out_or_garbles_has_its_default()
    {
        var snapshot = DailiesSnapshot.Parse(new(new()
        {
            ["utc"] = "1788134400000", ["nextResetEpoch"] = "soon", ["calDays"] = -4, ["numChests"] = -1,
            ["numMissions"] = 2, ["m0Target"] = 0, ["m0Claimed"] = 2, ["m1Slot"] = 10, ["m1Progress"] = 1,
        }));
        // Numbers sent as text are read, while "soon" falls back to 0. That reset lies before utc,
        // yet the remaining time is 0 and not negative.
        Assert.Equal((1788134400000, 0), (snapshot.utc, snapshot.nextResetEpoch));
        Assert.Equal((1, -1, 0), (snapshot.calDays, snapshot.spinPaidItem, snapshot.rerollCurrency));
        Assert.Empty(snapshot.chests);
        Assert.Equal([(false, false), (true, true)], snapshot.daily.Select(mission => (mission.Claimable, mission.Weekly)));
        Assert.Equal(0, snapshot.SecondsToReset());
    }

    /// <summary>
    /// 2047 has its lowest eleven bits set, so day 11 is taken and day 12 open.
    /// </summary>
    [Theory]
    [InlineData(2047, 12, 30, true)]
    [InlineData(2047, 11, 30, false)]
    [InlineData(0, 31, 30, false)]
    [InlineData(-1, 63, 70, true)]
    public void A_day_can_be_claimed_unless_it_is_taken_or_beyond_the_month(long mask, int next, int days, bool isClaimable) =>
        Assert.Equal(isClaimable, new DailiesSnapshot { calendarOn = true, calMask = mask, calNextSlot = next, calDays = days }.CalClaimable);
}
