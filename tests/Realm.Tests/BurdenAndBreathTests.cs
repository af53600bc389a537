/*
 * Checks sprinting, shields and the weight of goods by the figures on Ann's sheet. Each test notes
 * a figure, acts, lets time pass where that is needed, and compares the figure with what it was.
 */
namespace Tests;

public sealed class BurdenAndBreathTests : RealmTest
{
    static int Stat(Thing thing, string name) => thing.Properties.Find<int>(name);

    [Fact]
    public void A_sprint_ends_with_the_breath_and_that_comes_back()
    {
        var usual = Stat(Ann, "movement_speed");
        Sprint(1);
        // Asking twice must not add the speed twice, for it has to be back at the usual figure
        // once the breath is gone.
        Sprint(1);
        Pass(2);
        Assert.True(Stat(Ann, "movement_speed") > usual && Stat(Ann, "stamina") is > 50 and < 100);
        Pass(15);
        Assert.Equal(usual, Stat(Ann, "movement_speed"));
        Pass(30);
        Assert.Equal(100, Stat(Ann, "stamina"));
        Sprint(1);
        Sprint(0);
        Assert.Equal(usual, Stat(Ann, "movement_speed"));

        void Sprint(int state) => Ann.Ask("combat.SPRINT", new() { ["state"] = state });
    }

    [Fact]
    public void A_shield_takes_the_wounds_until_it_is_used_up()
    {
        World.Try(Ann, "level 20");
        World.Try(Ann, "effect Veiled");
        var whole = Stat(Ann, "health");
        // Takes what is left, which right after the laying is also the most it can hold.
        var (most, _) = Shield();
        // At the first level it is worth 60.
        Assert.True(most > 100);
        World.Do(world => world.Get<Combat>().Hurt(Ben, Ann, 30));
        var left = Shield().Left;
        Assert.True(left > 0 && left < most);
        Assert.Equal(whole, Stat(Ann, "health"));
        // This is more than the shield has left, so the rest reaches Ann's health and the effect
        // ends.
        World.Do(world => world.Get<Combat>().Hurt(Ben, Ann, 300));
        Assert.Equal(0, Shield().Left);
        Assert.True(Stat(Ann, "health") < whole);
        Assert.False(World.Get<Effects>().Lasts(Ann, "Veiled"));

        (int Left, int Most) Shield() => Ann.Last("shieldUpdate") is { } told ? (told.Need<int>("sCur"), told.Need<int>("sMax")) : default;
    }

    [Fact]
    public void What_is_carried_weighs()
    {
        var before = Stat(Ann, "weight");
        World.Try(Ann, "give Nightwarden");
        Assert.True(Stat(Ann, "weight") > before);
    }
}
