/*
 * Follows timed orbs from the switch on their card to the minutes that QelTimedOrbs keeps. The
 * first test goes through the bags and lets time pass on the realm, while the second sends the
 * qel_orb_state report by hand to see how odd values are read.
 */
using Qel;

namespace Tests.Bags;

public class OrbTests
{
    const int Mending = 508600, MendingLight = 298700, TurningWheel = 298714;

    [Fact]
    public void An_orb_is_switched_on_its_card_and_shows_its_minutes_falling() => Visit.ToTheWorld(async visit =>
    {
        // Takes shown labels alone, since a hidden one would still be found in the cell.
        string[] Marks() => [.. visit.Cell("Orb of Mending").FindAll<Label>().Where(label => label.IsShown).Select(label => label.Text)];
        await visit.Arrange("give Orb of Mending 61");
        await visit.OpenBags();
        await visit.Choose(visit.Cell("Orb of Mending"), "SWITCH ON");
        Assert.Subset(Marks().ToHashSet(), new HashSet<string> { "1h 1m", "ON" });

        // The 61 given are minutes, shown as 1h 1m. Two minutes less makes 59, and the hour drops
        // out of the text.
        visit.InRealm(world => world.Pass(TimeSpan.FromSeconds(120)));
        await visit.Painted();
        Assert.Contains("59m", Marks());
        Assert.True(QelTimedOrbs.TryMinutesForEffect(MendingLight, out var minutes));
        Assert.Equal(59, minutes);

        await visit.Choose(visit.Cell("Orb of Mending"), "SWITCH OFF");
        Assert.DoesNotContain("ON", Marks());
    });

    [Fact]
    public void A_report_is_read_leniently_whatever_it_claims_to_hold() => Visit.ToTheWorld(async visit =>
    {
        await visit.Answered();
        // The count is far beyond the entries. An id may be text or a long, 30.5 minutes become
        // 30, -4 becomes 0, and the entry whose id is a bool is passed over.
        visit.InRealm(_ => visit.Guest.Tell("qel_orb_state", new()
        {
            ["num"] = int.MaxValue, ["t1"] = "508618", ["m1"] = 30.5f, ["t2"] = (long)Mending, ["m2"] = -4, ["t3"] = true,
        }));
        await visit.Answered();
        Assert.True(QelTimedOrbs.TryMinutesForEffect(TurningWheel, out var karma));
        Assert.True(QelTimedOrbs.TryMinutesForEffect(MendingLight, out var mending));
        Assert.Equal((30, 0, false), (karma, mending, QelTimedOrbs.IsOn(1)));

        visit.InRealm(_ => visit.Guest.Tell("qel_orb_state", []));
        await visit.Answered();
        Assert.False(QelTimedOrbs.AnyOn);
    });
}
