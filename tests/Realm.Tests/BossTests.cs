/*
 * Lets three companions share a boss fight and checks who is counted, who is named as the best and
 * where the drops go. The whole fight runs in one World.Do, and the result is read from the
 * message that Cy hears after it.
 */
namespace Tests;

public class BossTests : RealmTest
{
    [Fact]
    public void The_drops_go_to_those_who_did_their_part_and_the_prize_to_who_did_the_most()
    {
        var ann = Ann;
        var ben = Ben;
        var cy = World.Companion("Cy");
        World.Do(world =>
        {
            var combat = world.Get<Combat>();
            var boss = world.Spawn("Mire Mother", ann.Instance, ann.Place);
            boss.Set(new Properties { ["health"] = 750, ["health-max"] = 750 });
            combat.Hurt(cy, boss, 5);
            combat.Hurt(ann, boss, 495);
            // Ann has to be wounded first, or Ben would have nothing to heal.
            combat.Hurt(boss, ann, 30);
            combat.Heal(ben, ann, 20);
            combat.Hurt(ann, boss, 250);
        });
        Pass(2);

        var result = cy.Last("qel_boss_result")!;
        Assert.Equal(("Ann", "miniboss", 2), (result["mvpName"], result["kind"], result["eligible"]));
        // Cy did 5 of 750, about 0.7 percent and shown as 1, and Ann did 745, about 99.3 and shown
        // as 99.
        Assert.Equal(["Cy 1 0", "Ann 99 0", "Ben 0 100"], Enumerable.Range(0, 3).Select(n => Fighter(result, $"fighters_{n}_")));
        Assert.Equal(1, Carried(ann, "Heron's Bow"));
        foreach (var n in (int[])[0, 1])
        {
            // Cy may be no heir: his share was too small to be among the two eligible.
            var heir = Assert.Single([ann, ben], one => one.Name == (string)result[$"split_{n}_player"]!);
            Assert.Equal(1, Carried(heir, (string)result[$"split_{n}_item_name"]!));
        }
    }

    static string Fighter(Properties result, string row) => $"{result[row + "player"]} {result[row + "pct"]} {result[row + "healPct"]}";

    long Carried(Player player, string item) => World.Do(_ => Ledger.Count(player, item));
}
