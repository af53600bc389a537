/*
 * Checks the client's picture of a patronage and the chip drawn beside a patron's name. Most cases
 * run inside a visit to the yard and feed QelPatronState either by a console command, which goes
 * through the realm, or by a message told to the client directly. The state is static, so a case
 * that tells messages by hand first waits with Known. The last two cases turn to QelPatronTag,
 * whose chip depends on the tier and whose gleam depends on the tier and the time.
 */
using Qel;
using Selvane;

namespace Tests.Services;

public class PatronageTests
{
    const long Now = 2_000_000_000_000, Day = 86_400_000;

    /// <summary>
    /// Both the player's tier and the answer about the patronage must be in. Otherwise the realm's
    /// own answer could still arrive after a hand-told message, and a tier of 0 could simply mean
    /// that nobody has answered yet.
    /// </summary>
    static async Task Known(Visit visit) => await visit.Game.Until(() => QelPatronState.TierOfOid(visit.Player.Oid) >= 0 && QelPatronState.Answered);

    [Fact]
    public void A_tier_is_held_through_its_grace_and_missing_values_fall_back() => Visit.ToTheYard(async visit =>
    {
        await Known(visit);
        // The tier comes as text and above the highest, and is held as 2. One day and one hour
        // left count as 2 days, so a started day is rounded up. No time for the next chest is
        // given, hence -1.
        await visit.BeTold("qelPatron.state",
            new() { ["tier"] = "7", ["nowMs"] = Now, ["expireMs"] = Now + Day + 3_600_000, ["chestsPaid"] = 3, ["enabled"] = 1 });
        Assert.Equal((2, false, 2L, -1L), (QelPatronState.HeldTier, QelPatronState.InGrace, QelPatronState.DaysLeft, QelPatronState.SecondsToChest));
        // With Now as the clock, the term ended 1 ms ago and the grace runs for another day, so
        // the tier is held with 0 days left. The count of chests is left out and stays 3.
        await visit.BeTold("qelPatron.state", new() { ["tier"] = 2, ["expireMs"] = Now - 1, ["graceMs"] = Now + Day, ["mailSlots2"] = 12 });
        Assert.Equal((2, true, 0L, 3), (QelPatronState.HeldTier, QelPatronState.InGrace, QelPatronState.DaysLeft, QelPatronState.ChestsPaid));
        // Tier 5 is answered with the 12 just told for tier 2, while tier 1, which no message
        // mentioned, falls back to 8.
        Assert.Equal((8, 12), (QelPatronState.MailSlotsFor(1), QelPatronState.MailSlotsFor(5)));
        Assert.False(QelPatronState.UsePass(1, out var refusal));
        Assert.Equal("The patronage is not switched on for anyone yet.", refusal);
        await visit.BeTold("qelPatron.state", new() { ["tier"] = 2, ["expireMs"] = Now - 2, ["graceMs"] = Now - 1 });
        Assert.False(QelPatronState.Holds);
    });

    [Fact]
    public void The_next_character_is_asked_about_anew() => Visit.ToTheYard(async visit =>
    {
        await visit.Try("patron 2");
        await visit.Game.Until(() => QelPatronState.HeldTier == 2);
        await visit.ChangeCharacter("Bela");
        // Checked before the new character's answer is awaited, so the change itself must drop the
        // old tier.
        Assert.False(QelPatronState.Holds);
        await Known(visit);
        Assert.Equal(0, QelPatronState.Tier);
    });

    [Fact]
    public void A_patron_is_remembered_out_of_sight() => Visit.ToTheYard(async visit =>
    {
        var other = await visit.MeetNamed("Harun", new(2, 0, 4), ("qelPatron", 1));
        await visit.Dismiss(other);
        // The node has to be gone first, or the tier could still be read from it rather than from
        // memory.
        await visit.Game.Until(() => ClientAPI.GetObjectNode(other.Oid) is null);
        Assert.Equal(1, QelPatronState.TierOfOid(other.Oid));
    });

    [Fact]
    public void Moving_up_takes_the_pass_only_after_a_yes() => Visit.ToTheYard(async visit =>
    {
        await visit.Receive("VVIP Pass");
        await visit.Try("patron 1 12");
        QelPatronState.UsePass(2, out _);
        await visit.Decline();
        await visit.Answered();
        Assert.Equal(1, QelPatronState.HeldTier);
        // A single pass was received, so this second attempt can succeed only if the declined one
        // left it in the bag.
        QelPatronState.UsePass(2, out _);
        await visit.Agree();
        await visit.Game.Until(() => QelPatronState.HeldTier == 2);
        // The pass sets a fresh term of 30 days; the 12 days of the lower tier are not added to
        // it.
        Assert.Equal(30, QelPatronState.DaysLeft);
    });

    [Fact]
    public void Chests_are_listed_by_tier_and_delivered_without_their_empty_entries() => Visit.ToTheYard(async visit =>
    {
        // Kinds match after trimming and without regard to case, a row of tier 0 counts for both
        // tiers asked about, and the row that is too short is dropped. Row b belongs to tier 2 and
        // comes out before a, although it is written after it.
        Resources.Add("QelPatronChest", "# kind|tier\nCHEST| weekly |0|7|2|0|0|a|5\nCHEST|WEEKLY|2|0|0|3|90|b|1\nCHEST|short");
        Assert.Equal(["b", "a"], QelPatronState.Chest("WEEKLY", 2).Select(line => line.note));
        // An empty manifest leaves the table in force, while the one with an entry below replaces
        // it whole, so that the weekly chest is then empty.
        await visit.BeTold("qelPatron.manifest", new() { ["n"] = 0 });
        Assert.True(Assert.Single(QelPatronState.Chest("WEEKLY", 1)).IsItem);
        await visit.BeTold("qelPatron.manifest", new() { ["n"] = 1, ["kind0"] = "welcome", ["currency0"] = 3, ["amount0"] = 5L });
        Assert.Empty(QelPatronState.Chest("WEEKLY", 1));
        Assert.True(Assert.Single(QelPatronState.Chest("WELCOME", 2)).IsCurrency);

        var delivered = "";
        QelPatronState.OnChest += (kind, tier, items, purses, _) => delivered = $"{kind} {tier} {string.Concat(items)} {string.Concat(purses)}";
        // The count is absurd on purpose: reading must end without walking through all of it.
        // Entry 0 is an item, entry 1 is missing and entry 2 is a purse, so the gap must not end
        // the reading either.
        await visit.BeTold("qelPatron.chest", new()
        {
            ["kind"] = "WEEKLY", ["tier"] = 1, ["n"] = int.MaxValue, ["item0"] = 505388, ["qty0"] = 2, ["currency2"] = 1, ["amount2"] = 40,
        });
        Assert.Equal("WEEKLY 1 (505388, 2) (1, 40)", delivered);
    });

    [Fact]
    public void A_chip_comes_before_its_name_and_leaves_the_row_as_it_was() => Visit.ToTheYard(async visit =>
    {
        var name = new Label { Style = { FontSize = 40 } };
        // A label without a parent has no row to put a chip in, so the tag goes into the text
        // itself. The angle brackets of the player's name are exchanged, so that it cannot act as
        // markup.
        QelPatronTag.Bind(name, 1, "<b>Ana", " ");
        Assert.EndsWith("VIP</color></b> ‹b›Ana", name.Text);

        var row = new Element();
        foreach (var child in (Element[])[new(), name, new()]) row.Add(child);
        visit.Hud.Add(row);
        QelPatronTag.Bind(name, 2, "Ana", " ");
        await visit.Game.Frames(3);
        // The label's place in the row is taken by a holder whose first child is the chip; its
        // size and margin belong to the label's font size of 40.
        var chip = row.Children[1].Children[0];
        Assert.Equal((QelPatronTag.ChipName, 134, 42, 11),
            (chip.Name, chip.Style.Width?.Value, chip.Style.Height?.Value, chip.Style.MarginRight?.Value));

        // Tier 0 removes the holder and puts the label back at index 1, directly under the row.
        QelPatronTag.Bind(name, 0, "Ana", " ");
        Assert.Equal((3, row, 1, "Ana"), (row.Children.Count, name.Parent, name.IndexInParent, name.Text));
    });

    /// <summary>
    /// At tier 1 the gleam is at frame 9 after 0.79 s, rests at 0 by 0.81 s and is back at frame 2
    /// at 4.1 s. At tier 2 it is at frame 29 after 2.49 s, which fits twelve frames a second.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 1), InlineData(1, 0.79, 9), InlineData(1, 0.81, 0), InlineData(1, 4.1, 2), InlineData(2, 0, 0), InlineData(2, 2.49, 29)]
    public void A_gleam_passes_now_and_then_over_one_plate_and_always_over_the_other(int tier, double seconds, int frame) =>
        Assert.Equal(frame, QelPatronTag.FrameAt(tier, seconds));
}
