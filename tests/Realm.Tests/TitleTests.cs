/*
 * Checks how titles are bought, worn and earned. Each test brings Ann into a state with a command
 * line, sends the client's message or raises kills directly, and then reads her properties, the
 * reply or her purse. A refusal has to name its reason and leave the purse as it was.
 */
namespace Tests;

public class TitleTests : RealmTest
{
    const int Lionheart = 28011, Stonebreaker = 28012, OfBrahma = 28013, OfVishnu = 28014;

    /// <summary>
    /// Each row breaks one condition; the first is a single coin short of the 1500 that the next
    /// two rows hold, so those are refused for other reasons than money.
    /// </summary>
    [Theory]
    [InlineData(Lionheart, "level 1", 1499, "NotEnough")]
    [InlineData(Lionheart, "title Lionheart", 1500, "AlreadyOwned")]
    [InlineData(Lionheart, "quest Lionheart", 1500, "AlreadyRunning")]
    [InlineData(Stonebreaker, "level 50", 5000, "NeedsTitle")]
    [InlineData(OfBrahma, "level 19", 10_000, "NeedsLevel")]
    [InlineData(OfVishnu, "level 50", 10_000, "NotYourGod")]
    [InlineData(1, "level 50", 1, "Disabled")]
    public void A_quest_that_is_refused_costs_nothing(int title, string line, int purse, string reason)
    {
        World.Try(Ann, line);
        World.Try(Ann, $"give Verida {purse}");
        Ann.Ask("sv.QEL_TITLE", new() { ["verb"] = "begin", ["data"] = $"{title}" });
        Assert.Equal((reason, purse), (Ann.Last("qelTitle.result")!["reason"], Ledger.Count(Ann, "Verida")));
    }

    [Theory]
    [InlineData(18001, true)]
    [InlineData(18102, false)]
    public void The_journal_has_no_quest_that_a_title_is_bought_with(int quest, bool isOffered)
    {
        Ann.Ask("sv.QUEST_OFFER_REQUEST", new() { ["questID"] = quest });
        Assert.Equal(isOffered, Ann.Last("sv.QUEST_OFFER") is not null);
    }

    [Fact]
    public void Only_a_held_title_is_worn_and_its_bonus_needs_no_wearing()
    {
        Ann.Ask("sv.SET_ACHIEVEMENTS_TITLE", new() { ["id"] = Lionheart });
        // Asking for a title that she does not hold leaves the worn one empty.
        Assert.Equal("", Ann.Properties["title"]);

        var muscle = Ann.Properties.Find<int>("muscle");
        World.Try(Ann, "title Lionheart");
        // The three points come with holding the title, before it is worn.
        Assert.Equal(muscle + 3, Ann.Properties["muscle"]);
        Ann.Ask("sv.SET_ACHIEVEMENTS_TITLE", new() { ["id"] = Lionheart });
        Assert.Equal("Lionheart", Ann.Properties["title"]);
    }

    [Fact]
    public void A_chain_counts_on_and_pays_each_prize_once()
    {
        World.Raise(new Killed(Ann, "Temple lion", 39));
        Assert.Equal(0, Ledger.Count(Ann, "Verida"));
        World.Try(Ann, "title Warden of the Road");
        // Read after the title is given, so that whatever the title itself brings is left out of
        // the sums.
        var before = Ledger.Count(Ann, "Verida");
        World.Raise(new Killed(Ann, "Temple lion", 200));
        Assert.Equal(before + 6000, Ledger.Count(Ann, "Verida"));
        World.Raise(new Killed(Ann, "Temple lion"));
        World.Raise(new Killed(Ann, "Temple lion"));
        // The kills raised add up to 39, 239, 240 and 241. The first 6000 is there after 239; the
        // last two kills add 30,000 between them, and no prize comes twice.
        Assert.Equal(before + 36_000, Ledger.Count(Ann, "Verida"));
    }
}
