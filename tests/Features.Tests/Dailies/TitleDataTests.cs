/*
 * Checks how title data is read and worded: replies from the site, the ladder's table with its
 * corrections, and the perks of a title.
 */
using Qel;
using static Qel.TitleCategories;

namespace Tests.Dailies;

public class TitleDataTests
{
    /// <summary>
    /// A reply counts as a whole or not at all. Without a usable total, be it null, too large for a
    /// double or cut off, r2 is not taken even where it is listed. Key case and white space do not
    /// matter.
    /// </summary>
    [Theory]
    [InlineData("""{"spent":"250.5","claimed":["r1", "r2"]}""", 250.5, true)]
    [InlineData("{\"Spent\":\n\t1e3,\"claimed\":null}", 1000d, false)]
    [InlineData("""{"spent":null,"claimed":["r2"]}""", null, false)]
    [InlineData("""{"spent":1e999}""", null, false)]
    [InlineData("""{"claimed":["r2"],"spent":12""", null, false)]
    [InlineData("<html>Bad gateway</html>", null, false)]
    public void The_total_is_read_as_a_shop_may_write_it(string reply, double? total, bool secondIsTaken)
    {
        var source = new QelCumulativeWindow.WebSource(null!);
        source.Read(reply);
        Assert.Equal((total, secondIsTaken), (source.Synced ? source.Spent : null, source.Taken("r2")));
    }

    [Fact]
    public void A_reply_corrects_the_rungs_that_it_lists_and_resets_the_others() => Play(game =>
    {
        // Only r1 and r2 become rungs. The amount "many" reads as 0, and the line for r3 has too
        // few fields.
        Resources.Add(QelCumulativeWindow.TablePath,
            "CURRENCY|€|Euro\n RUNG|r1|100|First|A banner\nRUNG |x|1|No|No\nRUNG|r2|many|Second|A cape\nRUNG|r3|1|Short");
        // The key "R1 " still finds r1, the blank reward keeps the banner, and the unknown r9 adds
        // nothing.
        QelCumulativeWindow.Overlay("""{"rungs":[{"key":"R1 ","amount":1500,"reward":" "},{"key":"r9","amount":1}]}""");
        Assert.Equal([("€1,500", "A banner"), ("€0", "A cape")], Rungs());
        // Since r1 is not listed now, it falls back from 1,500 to the table's 100. The negative
        // amount for r2 is ignored while its new reward is taken.
        QelCumulativeWindow.Overlay("""{"rungs":[null,{"key":"r2","amount":-5,"reward":"A crown"}]}""");
        Assert.Equal([("€100", "A banner"), ("€0", "A crown")], Rungs());
        return Task.CompletedTask;

        static IEnumerable<(string, string)> Rungs() =>
            QelCumulativeWindow.Ladder.Select(rung => (QelCumulativeWindow.Money(rung.amount), rung.reward));
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None, FirstScene = null });

    [Fact]
    public void Perks_are_listed_one_by_one_and_summed_by_stat()
    {
        var title = new TitleMetadata
        {
            stats =
            [
                new() { statName = "muscle", value = 1500, valuep = 2.5f }, null,
                new() { statName = "muscle", value = -3 }, new() { statName = "heart" },
            ],
            bonuses = [new() { bonusCode = "luck", valuep = 3 }, new() { value = 9 }],
        };
        // The null entry, the stat without values and the bonus without a code are left out.
        Assert.Equal("+1500 Muscle +2.5% Muscle  •  -3 Muscle  •  +3% luck", FormatPerkLine(title));
        // Here entries of one stat are added up: 1500 - 3 gives +1,497, and the percentage is kept
        // beside it.
        Assert.Equal(["+1,497 +2.5%", "+3%"], TitlePerks.Accumulate(title).Select(sum => string.Join(' ', sum.Values)));
    }
}
