/*
 * Drives the battle pass through the requests a client would send and checks its answers, its
 * state and Ann's goods. Prepare sets the scene with commands, Ask sends a verb with its data and
 * returns the reason and detail of the result, and State reads the last state that Ann was told.
 * The order matters, since each answer depends on the points, levels and claims left by the steps
 * before it.
 */
namespace Tests;

public class BattlePassTests : RealmTest
{
    /// <summary>
    /// xUnit makes a new instance for each test, so this runs before every case.
    /// </summary>
    public BattlePassTests() => World.Inhabit<BattlePass>();

    Properties State => Ann.Last("qelBattlePass.state")!;

    (string? Reason, string? Detail) Ask(string verb, string data = "")
    {
        Ann.Ask("sv.QEL_BATTLEPASS", new() { ["verb"] = verb, ["data"] = data });
        // This is the last result heard, whichever request it answered, and both parts are null if
        // there has been none.
        var result = Ann.Last("qelBattlePass.result");
        return (result?.Find<string>("reason"), result?.Find<string>("detail"));
    }

    void Prepare(params string[] lines)
    {
        foreach (var line in lines) World.Try(Ann, line);
    }

    /// <summary>
    /// The data is level and track for a claim, count and expected price for levels, and currency
    /// and expected price for the pass. A level costs 60, so "1|59" is a stale price, and "2|120"
    /// is a right one that the 100 Dovoz cannot pay. A count of 2000000000 times 60 would overflow
    /// an int, yet must end as BadCount.
    /// </summary>
    [Theory]
    [InlineData("claim", "5|free", "NotReached", "5")]
    [InlineData("claim", "1|emp", "NotEmpowered", "1")]
    [InlineData("claim", "-1|free", "NoReward", "-1")]
    [InlineData("claim", "2000000000|free", "NoReward", "2000000000")]
    [InlineData("claim", "free", "NoReward", "0")]
    [InlineData("buylevels", "1|59", "PriceChanged", "")]
    [InlineData("buylevels", "0|0", "BadCount", "")]
    [InlineData("buylevels", "-3|-180", "BadCount", "")]
    [InlineData("buylevels", "2000000000|0", "BadCount", "")]
    [InlineData("buylevels", "2|120", "NoDovoz", "120")]
    [InlineData("empower", "", "NoPass", "")]
    [InlineData("empower", "dovoz|1", "PriceChanged", "")]
    [InlineData("empower", "dovoz|900", "NoDovoz", "900")]
    [InlineData("buylevels", "1|60", "SeasonOver", "", "pass end")]
    [InlineData("empower", "", "SeasonOver", "", "pass end")]
    [InlineData("buylevels", "1|60", "PriceChanged", "", "pass price 70")]
    public void A_refusal_changes_nothing(string verb, string data, string reason, string detail, string prepared = "give Dovoz 100")
    {
        Prepare(prepared);
        var before = Ann.Belongings;
        Assert.Equal((reason, detail), Ask(verb, data));
        // Compares the reference and not the contents, so even an equal copy put in its place
        // would fail.
        Assert.Same(before, Ann.Belongings);
    }

    [Fact]
    public void Each_reward_is_given_once_and_a_pass_opens_those_that_were_reached()
    {
        Prepare("pass points 2500", "kit pass");
        Ask("status");
        Assert.Equal((3, 800L, 3), (State["level"], State["points"], State["waiting"]));
        Assert.Equal(("Ok", "AlreadyClaimed"), (Ask("claim", "1|free").Reason, Ask("claim", "1|free").Reason));
        Assert.Equal(10, Ledger.Count(Ann, "Small Amrita"));

        Assert.Equal(("Ok", "AlreadyEmpowered"), (Ask("empower").Reason, Ask("empower").Reason));
        // One of the three free rewards is claimed, which leaves 2, and the pass adds those of the
        // 3 levels already reached: 5 in all.
        Assert.Equal((0L, 1L, 5), (Ledger.Count(Ann, "Event Pass"), Ledger.Count(Ann, "Wings of the Sunbird"), State["waiting"]));
        Assert.Equal(("Ok", "NothingReady"), (Ask("claimall").Reason, Ask("claimall").Reason));
        Assert.Equal((2000L, 5L, 10L), (Ledger.Count(Ann, "Verida"), Ledger.Count(Ann, "Great Amrita"), Ledger.Count(Ann, "Small Amrita")));
    }

    [Fact]
    public void Levels_and_the_pass_can_be_paid_for_and_claims_outlast_the_season()
    {
        Prepare("give Dovoz 2800", "pass points 400");
        Assert.Equal("Ok", Ask("buylevels", "29|1740").Reason);
        Assert.Equal("MaxLevel", Ask("buylevels", "1|60").Reason);
        Assert.Equal(("Ok", "dovoz"), Ask("empower", "dovoz|900"));
        // 2800 less 29 levels at 60 (1740) and less 900 for the pass leaves 160.
        Assert.Equal((30, 160L), (State["level"], Ledger.Count(Ann, "Dovoz")));

        Prepare("pass end");
        // Thirty levels with a free and a paid reward each make 60, all of them still to be
        // claimed after the end.
        Assert.Equal(("CLAIM", 60), (State["phase"], State["waiting"]));
        Assert.Equal("Ok", Ask("claimall").Reason);
        Assert.Equal((0, 1), (State["waiting"], Ann.Belongings.Items.Count(item => item.Template == Ledger.Make("Kala Ratri").Template)));
        Prepare("pass anew");
        Assert.Equal(("OPEN", 1, 0), (State["phase"], State["level"], State["empowered"]));
    }

    [Fact]
    public void Missions_raise_the_pass_and_are_dealt_anew_each_day()
    {
        World.Raise(new Killed(Ann, "Mire", 14));
        Assert.Null(Ann.Last("qelBattlePass.missionDone"));
        Prepare("pass points 600");
        // Fourteen kills were too few and these five suffice, so kills add up from one event to
        // the next. The 600 points given before let the mission carry Ann over the edge of level
        // 2.
        World.Raise(new Killed(Ann, "Mire", 5));
        var done = Ann.Last("qelBattlePass.missionDone")!;
        Assert.Equal((500L, 2, 1), (done["points"], done["level"], done["levelUp"]));

        World.Clock.Calendar += TimeSpan.FromDays(3);
        Pass(1);
        Ask("missions");
        var missions = Ann.Last("qelBattlePass.missions")!;
        Assert.Equal((8, 0L, 1), (missions["n"], missions["progress2"], missions["catchup7"]));
    }
}
