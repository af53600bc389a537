/*
 * Checks the daily missions, calendar, chests and wheel through the one request "sv.QEL_DAILY",
 * told apart by its verb. Prepare brings Ann into a state with commands, Ask sends a verb and
 * returns the reason in the answer, and Snapshot reads the latest state she was sent. PassDays
 * moves the calendar, on which the resets depend.
 */
namespace Tests;

public class DailiesTests : RealmTest
{
    Properties Snapshot => Ann.Last("qelDaily.snapshot")!;

    string Ask(string verb, object? data = null)
    {
        // Data travels as text: null becomes an empty one and the number 1 becomes "1". The wheel
        // answers under a subtype of its own, so the verb decides where to look.
        Ann.Ask("sv.QEL_DAILY", new() { ["verb"] = verb, ["data"] = $"{data}" });
        return Ann.Last(verb == "spin" ? "qelDaily.spinResult" : "qelDaily.result")!.Find<string>("reason")!;
    }

    void Prepare(params string[] lines)
    {
        foreach (var line in lines) World.Try(Ann, line);
    }

    void PassDays(int days)
    {
        World.Clock.Calendar += TimeSpan.FromDays(days);
        // The tests read Snapshot right after this without asking for it, so the new day has to be
        // noticed and told within this second.
        Pass(1);
    }

    [Theory]
    [InlineData("level 4", "claimMission", "0", "LevelLocked")]
    [InlineData("level 4", "spin", "free", "LevelLocked")]
    [InlineData("mission page calendar", "claimCalendar", "", "Disabled")]
    [InlineData("level 5", "claimMission", "1", "NotComplete")]
    [InlineData("level 5", "claimMission", "seven", "BadSlot")]
    [InlineData("level 5", "reroll", "10", "BadSlot")]
    [InlineData("give Verida 499", "reroll", "1", "NoFunds")]
    [InlineData("mission points 9", "claimChest", "10", "NotComplete")]
    [InlineData("mission days 30", "claimCalendar", "", "AlreadyClaimed")]
    [InlineData("level 5", "spin", "paid", "NoSpinItem")]
    public void A_refusal_changes_nothing(string line, string verb, string data, string reason)
    {
        // The order matters: the row's own command comes last and may overrule the first, as
        // "level 4" does.
        Prepare("level 5", line);
        var before = Ann.Belongings;
        Assert.Equal(reason, Ask(verb, data));
        // Same asks for the very same object; a new one with equal contents would fail.
        Assert.Same(before, Ann.Belongings);
    }

    [Theory]
    [InlineData("claimMission", "0", "AlreadyClaimed", 1)]
    [InlineData("reroll", "1", "AlreadyRerolled", 1)]
    [InlineData("claimCalendar", "", "NotToday", 1)]
    [InlineData("spin", "free", "AlreadyClaimed", 1)]
    [InlineData("claimChest", "10", "AlreadyClaimed", 7)]
    public void Each_thing_is_granted_once_until_its_reset(string verb, string data, string second, int days)
    {
        Prepare("level 50", "give Verida 1000", "mission points 10");
        // The first Ask runs before the second, so the same request is granted and then refused.
        Assert.Equal(("Ok", second), (Ask(verb, data), Ask(verb, data)));
        PassDays(days);
        // Chest 10 needs ten points, so they are given again after the week.
        Prepare("mission points 10", "mission");
        Assert.Equal("Ok", Ask(verb, data));
    }

    [Fact]
    public void A_mission_is_reported_when_it_is_complete_and_not_at_every_kill()
    {
        Prepare("level 50");
        Ann.ForgetHeard();
        // Nine kills leave mission 1 one short of ten, so nothing is sent. Five more make 14: the
        // daily count stops at 10, while the weekly one goes on to 14.
        World.Raise(new Killed(Ann, "Mire", 9));
        Assert.Null(Ann.Last("qelDaily.snapshot"));
        World.Raise(new Killed(Ann, "Mire", 5));
        Assert.Equal((10, 14, 4), (Snapshot["m1Progress"], Snapshot["w0Progress"], Snapshot["badgeCount"]));

        Ask("claimMission", 1);
        Assert.Equal((1800, 400, 2), (Ledger.Count(Ann, "Verida"), Ann.Properties["experience"], Snapshot["weekPoints"]));
    }

    [Fact]
    public void A_missed_day_breaks_the_streak_and_a_new_month_begins_the_ladder_anew()
    {
        Prepare("level 5", "mission days 3");
        Ask("claimCalendar");
        // Three days set and one claimed make a streak of 4 and the four lowest bits of the mask:
        // 1 + 2 + 4 + 8 = 15. The mask is a long, hence the L.
        Assert.Equal((4, 15L), (Snapshot["calStreak"], Snapshot["calMask"]));
        // Two days on, one was missed: the streak falls to 0, but the best streak and the next
        // slot stay. The clock has to start where 2 days remain in the month and 22 leave it.
        PassDays(2);
        Assert.Equal((0, 4, 5), (Snapshot["calStreak"], Snapshot["calBestStreak"], Snapshot["calNextSlot"]));
        PassDays(20);
        Assert.Equal((0L, 1, 4), (Snapshot["calMask"], Snapshot["calNextSlot"], Snapshot["calTotal"]));
    }

    [Fact]
    public void The_tenth_token_is_legendary_and_the_free_turn_does_not_count()
    {
        // The count starts at nine. The free turn leaves it there, the paid one is the tenth, wins
        // and sets it back to 0.
        Prepare("level 5", "give Fortune Token 1", "wheel 9");
        Ask("spin", "free");
        Assert.Equal(9, Snapshot["spinPityCount"]);
        Ask("spin", "paid");
        var result = Ann.Last("qelDaily.spinResult")!;
        Assert.Equal((1, "legendary", 0), (result["pityHit"], result["prizeTier"], result["pityCount"]));
        Assert.Equal(0, Ledger.Count(Ann, "Fortune Token"));
    }

    [Fact]
    public void The_odds_add_up_and_none_reads_as_nothing()
    {
        Ann.Ask("sv.QEL_DAILY", new() { ["verb"] = "spinPrizes" });
        var odds = Ann.Last("qelDaily.spinPrizes")!.Where(one => one.Key.EndsWith("OddsBp")).Select(one => (int)one.Value!).ToArray();
        // The odds are in hundredths of a percent: 10,000 is the whole, and the least allowed, 10,
        // is 0.1 %.
        Assert.Equal((10_000, true), (odds.Sum(), odds.Min() >= 10));
    }
}
