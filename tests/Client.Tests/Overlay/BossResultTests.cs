/*
 * Checks a boss result twice: as raw data that must be read within bounds, and as the toast,
 * button and prize window the player sees. The first test calls the parser directly and needs no
 * world. The second slays a boss, opens the prize from the button, travels, and opens it again
 * while the button's time runs on.
 */
using static Qel.QelBossLootPopup;

namespace Tests.Overlay;

public class BossResultTests
{
    [Fact]
    public void A_wild_result_is_read_within_bounds()
    {
        // Negative numbers are raised to 0, or to 1 for the item count, and an unreadable item id
        // becomes 0. The huge splitCount does not drive the loop to its end: entry 96 is beyond
        // the limit and entry 0 has no item, which leaves 1, 2 and 3.
        var result = Parse(new(new()
        {
            ["fightSec"] = -5, ["mvpItem_id"] = "none", ["mvpItem_count"] = -3, ["fightersCount"] = -1, ["fighters_0_player"] = "Cy",
            ["splitCount"] = int.MaxValue, ["split_0_player"] = "skipped", ["split_96_item_id"] = 1,
            ["split_1_item_id"] = 1, ["split_1_player"] = "Ana", ["split_2_item_id"] = 2, ["split_2_player"] = "ana", ["split_3_item_id"] = 3,
        }));
        Assert.Equal(("MINIBOSS SLAIN", 0, new Loot(0, "", 1, 0), 3), (Slain(result), result.fightSec, result.mvpItem, result.split.Count));
        // "Ana" and "ana" are one fighter, taken from the split because fightersCount is negative.
        // The -1 marks figures that were not sent.
        Assert.Equal([new Fighter("Ana", -1, -1, -1, -1)], Fighters(result));
        Assert.Equal((2, 0), (Got(result, "ANA").Count, Got(result, "").Count));
    }

    [Fact]
    public void A_prize_rolls_once_and_the_button_lasts_three_minutes_also_across_a_journey() => Visit.ToTheWorld(async visit =>
    {
        await visit.SlayBoss("The Drowned King");
        var fellAt = Diya.Clock.UnscaledTime;
        Assert.Equal(("You", "Ember Garnet  +3"), (((Label)visit.Above("qel_bossloot_toast").Need("mvp")).Text, visit.Notice("item")));
        await visit.Game.Seconds(4.5);
        var button = visit.Above("qel_bossloot_button");
        await visit.Game.Click(button);
        await visit.Game.Seconds(1);
        // One second after opening, the roll still hides the name. After the journey it is there
        // within half a second, because the prize does not roll again.
        Assert.Equal(("", 1), (visit.Notice("prize_name"), visit.Above("rows").Children.Count));

        await visit.Game.Press(Key.Escape);
        await visit.GoTo("Qel_Vedid");
        await visit.Game.Until(() => button.Resolved.Visibility == Visibility.Visible);
        await visit.Game.Seconds(0.6);
        await visit.Game.Click(button);
        await visit.Game.Seconds(0.5);
        Assert.Equal("Nightwarden", visit.Notice("prize_name"));
        await visit.Game.Press(Key.Escape);
        // Measured from the kill on the unscaled clock, journey included: the button is there at
        // 179 seconds and gone at 181.
        await visit.Game.Seconds(fellAt + 179 - Diya.Clock.UnscaledTime);
        Assert.True(button.IsShown);
        await visit.Game.Seconds(2);
        Assert.False(button.IsShown);
    });
}
