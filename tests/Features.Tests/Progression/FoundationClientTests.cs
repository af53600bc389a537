/*
 * Feeds reports straight into the foundation client and checks the slots, cap and material
 * registry it keeps, and then its formatting of labels, stats and prices. The report test sends
 * two reports, since only a second one shows what an omitted or unreadable value leaves standing.
 */
using Selvane;
using static Qel.QelFoundationClient;

namespace Tests.Progression;

public class FoundationClientTests
{
    [Fact]
    public void A_report_changes_only_what_it_names_and_reads_values_of_any_kind() => Play(_ =>
    {
        // Numbers may come as text or as long: "1.5e2" is read as 150, and 2^32 + 5 keeps only its
        // low 32 bits, which is 5. Registry entry 0 is dropped because its template is 0.
        DebugInfo(new()
        {
            ["cap"] = 60, ["matRegistryCount"] = 2, ["reg0_template"] = 0, ["reg1_template"] = 7, ["reg1_family"] = "Jade",
            ["s1_ok"] = "1", ["s2_ok"] = " TRUE ", ["s3_ok"] = true, ["s4_ok"] = true,
            ["s4_level"] = (1L << 32) + 5, ["s4_cost"] = "12", ["s4_st2_cur"] = "1.5e2",
        });
        // Unreadable numbers leave the old value, so the cap stays 60 and the stat 150, but an
        // unreadable flag becomes false.
        DebugInfo(new() { ["cap"] = 2.5, ["s3_ok"] = "yes", ["s4_ok"] = default, ["s4_st2_cur"] = "NaN" });

        Assert.Equal([true, true, false, false], Slots.Take(4).Select(static slot => slot.serverSaysOk));
        Assert.Equal((true, 60, 5, 12L, 150.0), (Ready, Cap, Slots[3].level, Slots[3].cost, Slots[3].statCurrent[1]));
        Assert.Equal([new(7, new("Jade", 0, ""))], MaterialRegistry);
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData("dodge_rate", 0, "Avoid")]
    [InlineData("crit_chance", 0, "Crit Chance")]
    [InlineData("", 2, "Health Recovery")]
    [InlineData(null, 3, "")]
    public void Stats_have_labels(string? code, int row, string label) => Assert.Equal(label, StatLabel(code, row, slotIndex: 7));

    [Theory]
    [InlineData("cost", -5, "5%", "+5%")]
    [InlineData("cost", 0, "0%", "+0%")]
    [InlineData("damage_rec", -2.5, "2.5%", "+2.5%")]
    [InlineData("muscle", -3, "-3", "-3")]
    [InlineData("health-max", 1234, "1,234", "+1,234")]
    public void Stats_of_which_less_is_better_read_as_gains(string code, double value, string total, string gain) =>
        Assert.Equal((total, gain), (FormatStatTotal(code, value), FormatStatGain(code, value)));

    /// <summary>
    /// The unit is chosen before rounding, so 999,999,999 is still counted in millions and reads
    /// 1000M.
    /// </summary>
    [Theory]
    [InlineData(999_999, "999,999")]
    [InlineData(2_500_000, "2.5M")]
    [InlineData(999_999_999, "1000M")]
    [InlineData(1_234_567_890, "1.23B")]
    public void Large_prices_are_short(long price, string text) => Assert.Equal(text, FormatNumber(price));
}
