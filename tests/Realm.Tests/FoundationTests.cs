/*
 * Checks the paid levels of foundations and the ranks of the chakra that /skillIncrease 23 raises.
 * Each test brings Ann to a known state with World.Try lines, sends her request, and compares the
 * last reply with her properties and goods. A paid step must show in all three at once, and a
 * refused one in none but the reply.
 */
namespace Tests;

public class FoundationTests : RealmTest
{
    const int Weapon = 1;

    Properties Upgrade(int slot)
    {
        Ann.Ask("foundation.UPGRADE", new() { ["slot"] = slot });
        return Ann.Last("foundation.UPGRADE_RESULT")!;
    }

    void Prepare(params string[] lines)
    {
        foreach (var line in lines) World.Try(Ann, line);
    }

    int Stat(string name) => Ann.Properties.Find<int>(name);

    [Theory]
    [InlineData(Weapon, 7, 2500, 6, 1, "This foundation needs level 8.")]
    [InlineData(Weapon, 8, 2499, 6, 1, "You do not have enough Verida.")]
    [InlineData(Weapon, 8, 2500, 5, 1, "You do not have enough Rough Jade.")]
    [InlineData(Weapon, 8, 2500, 6, 0, "You do not have enough Lake Fossil.")]
    [InlineData(9, 8, 2500, 6, 1, "There is no such foundation.")]
    [InlineData(Weapon, 8, 2500, 6, 1, "")]
    public void A_level_is_paid_in_full_or_not_at_all(int slot, int level, int money, int jade, int fossils, string error)
    {
        // The foundation stands at 4 before each attempt, so the rows are about one price: level
        // 8, 2500 Verida, 6 Rough Jade and 1 Lake Fossil. Each refused row misses just one of
        // these or names slot 9.
        Prepare($"level {level}", "foundation Weapon 4");
        (string Name, long Count)[] goods = [("Verida", money), ("Rough Jade", jade), ("Lake Fossil", fossils)];
        // A row with 0 fossils gives none at all, so a deal for zero goods is never asked.
        foreach (var (name, count) in goods.Where(static one => one.Count > 0)) Assert.True(Ledger.Deal().Give(Ann, name, count).Close());
        var muscle = Stat("muscle");

        var isPaid = error == "";
        var result = Upgrade(slot);
        Assert.Equal((isPaid, error), (result.Find<bool>("success"), result.Find<string>("error")));
        // The reply alone would not prove a refusal: muscle has to stay as it was and the goods
        // have to be whole. After payment muscle is 2 higher and each kind of goods is at 0.
        Assert.Equal(muscle + (isPaid ? 2 : 0), Stat("muscle"));
        Assert.All(goods, one => Assert.Equal(isPaid ? 0 : one.Count, Ledger.Count(Ann, one.Name)));
    }

    [Fact]
    public void Who_has_asked_is_told_of_a_new_verdict_and_a_complete_foundation_ends()
    {
        Prepare("kit foundations");
        Assert.Null(Ann.Last("foundation.INFO"));
        // Only now does a report exist, since the kit alone sent none. Weapon 1 is not yet ready
        // for its next level, which the rise to level 120 alone turns to true.
        Prepare("foundation Weapon 1", "foundation Chest 50");
        Assert.False(Ann.Last("foundation.INFO")!.Find<bool>("s1_ok"));
        Prepare("level 120");
        var report = Ann.Last("foundation.INFO")!;
        Assert.Equal((true, true, false), (report.Find<bool>("s1_ok"), report.Find<bool>("s4_max"), report.Find<bool>("s4_ok")));
        Assert.Equal("This foundation is complete.", Upgrade(4)["error"]);
    }

    [Fact]
    public void A_chakra_gives_its_stats_and_ends_with_the_points_or_its_last_level()
    {
        var (muscle, defence) = (Stat("muscle"), Stat("defense"));
        Prepare("level 2");
        // Six presses are more than the points of level 2 pay for, so the sums show where the rank
        // stopped.
        for (var press = 0; press < 6; press++) Ann.Command("/skillIncrease 23");
        Assert.Equal((muscle + 5, defence + 1), (Stat("muscle"), Stat("defense")));

        Prepare("level 3");
        // 999 lies far beyond the last rank. The grant has to stop there, and the press after it
        // must leave the 5 points unspent.
        World.Get<Realm.Skills>().Grant(Ann, World.Book.Find("skills", "Muscle")!, 999);
        Ann.Command("/skillIncrease 23");
        Assert.Equal((muscle + 400, 5), (Stat("muscle"), Ann.Last("skills")!.Find<int>("talentPoints")));
    }
}
