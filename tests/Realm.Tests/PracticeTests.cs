/*
 * Plays practice lines against a fresh realm and compares what Ann owns, hears or is afterwards.
 * World.Try runs a line directly and lets a Refusal reach the caller, whereas Ann.Command sends it
 * as chat, so that the answer lands in what she has heard. Lines reads those answers and clears
 * them, so tests that count answers first call ForgetHeard to drop what their own preparation
 * caused.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Tests;

public partial class PracticeTests : RealmTest
{
    [Theory]
    [InlineData("give Moon Iron Ore 70", "Moon Iron Ore", 70, 0)]
    [InlineData("give \"moon iron\"", "Moon Iron", 1, 0)]
    [InlineData("give 1001 2 +7", "Reedcutter", 2, 7)]
    [InlineData("give Reedcutter +3", "Reedcutter", 1, 3)]
    [InlineData("give 4 900", "Dovoz", 900, 0)]
    [InlineData("kit money", "Verida", 1_000_000, 0)]
    public void Things_are_given_by_name_or_number(string line, string name, long count, int level)
    {
        // Except leaves only stacks that are new or altered, so the goods Ann already had need not
        // match the level. For a currency such as Verida no item is left over, and the count alone
        // decides.
        var before = Ann.Belongings.Items;
        World.Try(Ann, line);
        Assert.Equal(count, Ledger.Count(Ann, name));
        Assert.All(Ann.Belongings.Items.Except(before), item => Assert.Equal(level, item.Level));
    }

    [Theory]
    [InlineData("nonsense")]
    [InlineData("level")]
    [InlineData("level 0")]
    [InlineData("level 126")]
    [InlineData("admin 6")]
    [InlineData("god The Drowned Court")]
    [InlineData("give Unobtainium")]
    [InlineData("give Verida -5")]
    [InlineData("give Verida 999999999999999999")]
    [InlineData("kit")]
    [InlineData("go Nowhere")]
    [InlineData("go Yard Nowhere")]
    [InlineData("hour 25")]
    [InlineData("hour NaN")]
    [InlineData("days -2147483648")]
    [InlineData("date 9999-12-31")]
    [InlineData("date tomorrow")]
    [InlineData("spawn Nobody")]
    [InlineData("luck maybe")]
    [InlineData("as Nobody wait")]
    [InlineData("as Ann juggle")]
    public void A_bad_line_gets_one_line_and_changes_nothing(string line)
    {
        // Comes before the snapshot and ForgetHeard, so that neither its effect nor its answer is
        // counted against the bad line.
        World.Try(Ann, "admin 5");
        var before = (Ann.Level, Ann.Belongings, Ann.Place, World.Clock.Calendar);
        Ann.ForgetHeard();
        Ann.Command($"/try {line}");
        Assert.Single(Lines(Ann));
        Assert.Equal(before, (Ann.Level, Ann.Belongings, Ann.Place, World.Clock.Calendar));
    }

    /// <summary>Players copy them from there. Some ask for more than a newcomer has, but none may be unknown or misspelt.</summary>
    [Fact]
    public void Every_short_cut_of_the_guides_is_one()
    {
        World.Inhabit();
        World.Try(Ann, "admin 5");
        // Found from the path of this source file rather than the output folder, so the source
        // tree must still lie where it was compiled.
        var guides = Directory.GetFiles(Path.Combine(Path.GetDirectoryName(Here())!, "../../docs"), "*.md").Select(File.ReadAllText);
        Assert.All(ShortCuts().Matches(string.Concat(guides)).Select(found => found.Groups[1].Value).Distinct(), line =>
        {
            try
            {
                World.Try(Ann, line);
            }
            catch (Refusal refusal)
            {
                // Lacking something is an acceptable refusal; a message that mentions "/try" is
                // not. Any other exception fails the test.
                Assert.DoesNotContain("/try", refusal.Message);
            }
        });

        static string Here([CallerFilePath] string file = "") => file;
    }

    /// <summary>
    /// Captures what follows the command up to the closing backtick: `/try level 45` yields "level
    /// 45", while a bare `/try` does not match.
    /// </summary>
    [GeneratedRegex("`/try ([^`]+)`")]
    private static partial Regex ShortCuts();

    [Fact]
    public void Try_alone_lists_the_words_of_all_features()
    {
        World.Get<Well>();
        World.Try(Ann, "admin 5");
        Ann.Command("/try");
        var list = string.Join('\n', Lines(Ann));
        Assert.All(["go MAP [PLACE]", "give THING [N] [+LEVEL]", "well", "/try as COMPANION accept"], word => Assert.Contains(word, list));
    }

    [Fact]
    public void Full_bags_take_nothing_more()
    {
        World.Try(Ann, "fill");
        Assert.Equal(Hindrance.NoRoom, Deal(deal => deal.Give(Ann, "Lampwort")));
    }

    [Fact]
    public void Luck_decides_one_roll_of_one_player()
    {
        World.Try(Ann, "luck win");
        // With a chance of 0 only the luck can win. Ben's roll comes first and must not use it up;
        // Ann's first roll does, so her second loses.
        Assert.Equal([false, true, false], new[] { Ben, Ann, Ann }.Select(player => World.Dice.Wins(player, chance: 0)));
    }

    [Fact]
    public void A_dropped_answer_is_that_of_the_next_real_request_which_is_carried_out_all_the_same()
    {
        World.Get<Well>();
        World.Try(Ann, "give Verida 10");
        World.Try(Ann, "drop");
        Ann.ForgetHeard();
        // The heartbeat is answered and leaves the drop waiting for the well, whose answer is
        // missing below although its Small Amrita arrives.
        Ann.Ask("sv.heartbeat");
        Ann.Ask("test.WELL", new() { ["verb"] = "draw" });
        Ann.Ask("sv.GET_WEATHER");
        Assert.Equal(["sv.heartbeat", "sv.weather_sync"], Ann.Heard.Select(heard => heard.Subtype));
        Assert.Equal(1, Ledger.Count(Ann, "Small Amrita"));
    }
}
