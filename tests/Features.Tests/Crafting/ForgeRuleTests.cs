/*
 * Checks the forge's pure rules with no world running: what a failed upgrade costs, which donors a
 * transfer accepts, and how waiting times are worded. Items are built by hand with just the fields
 * these tests set.
 */
using Qel;
using Selvane;

namespace Tests.Workshop;

public class ForgeRuleTests
{
    static SelvaneInventoryItem? Aid(string? kind) =>
        kind is null ? null : new() { itemEffectTypes = ["QelAltarAid"], itemEffectNames = [kind], itemEffectValues = ["2"] };

    static SelvaneInventoryItem Gear(int template, int level, string type = "Weapon") =>
        new() { templateId = template, enchantLeval = level, itemType = type };

    /// <summary>
    /// Jade softens a loss without lifting the item: +9 drops to +6 where it would have been
    /// destroyed, and +5 stays. The decrease aid carries the value 2, so +9 becomes +7.
    /// </summary>
    [Theory]
    [InlineData(3, null, "nothing is lost, the item stays +3")]
    [InlineData(5, null, "the item falls to +0")]
    [InlineData(9, null, "THE ITEM IS DESTROYED")]
    [InlineData(9, "jade", "the item falls to +6")]
    [InlineData(5, "jade", "nothing is lost, the item stays +5")]
    [InlineData(9, "decrease", "the item falls to +7")]
    public void A_failure_takes_more_the_higher_the_item_stands(int level, string? aid, string words) =>
        Assert.Equal(words, AltarOdds.FailWords(AltarOdds.ClientFail(level, Aid(aid), null), level));

    /// <summary>
    /// The receiver is 502749 at +6. Its own template must stand higher, so +7 fits and +6 does
    /// not, while 501374 fits at +15 only with the matching item type.
    /// </summary>
    [Theory]
    [InlineData(501374, 15, "Weapon", true)]
    [InlineData(501374, 14, "Weapon", false)]
    [InlineData(501374, 15, "Armor", false)]
    [InlineData(502749, 7, "Weapon", true)]
    [InlineData(502749, 6, "Weapon", false)]
    [InlineData(505210, 15, "Weapon", false)]
    [InlineData(1, 15, "Weapon", false)]
    public void A_donor_is_at_the_top_of_a_lower_tier_or_higher_in_the_same(int template, int level, string type, bool fits) =>
        Assert.Equal(fits, TransferLadder.DonorFits(Gear(template, level, type), Gear(502749, 6), 1));

    /// <summary>
    /// 3725 seconds are 3600 + 120 + 5: the worded form drops the 5, the clock keeps it. Below zero
    /// both forms stop at their lowest value.
    /// </summary>
    [Theory]
    [InlineData(65, "1:05", "1:05"), InlineData(120, "2 min", "2:00")]
    [InlineData(3600, "1 h", "1:00:00")]
    [InlineData(3725, "1 h 2 min", "1:02:05")]
    [InlineData(-4, "now", "0:00")]
    public void Waits_are_written_in_their_largest_units(int seconds, string hours, string clock) =>
        Assert.Equal((hours, clock), (ForgeWords.Hours(seconds), ClockText.Of(seconds)));
}
