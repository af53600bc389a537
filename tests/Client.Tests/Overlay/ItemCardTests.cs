/*
 * Checks what an item card says, which actions it offers and where it stands. Stat rows are read
 * back from the labels of a real card in a world. Placement is worked out by CardPlacement from
 * plain sizes, so those tests need no world and compare exact coordinates.
 */
using Qel;
using Selvane;
using static Qel.QelTooltip;

namespace Tests.Overlay;

public class ItemCardTests
{
    static Element Shown => Visit.Card;

    /// <summary>
    /// Four equal chakra stats fold into one row, but an enchantment on one of them keeps them
    /// apart. Critical chance counts in tenths: 55 reads 5.5%, and against the worn 30 it is up by
    /// 2.5. A stat the worn item lacks is NEW, and gearScore gets no row.
    /// </summary>
    [Theory]
    [InlineData("muscle 5,nerve 5,heart 5,mental 5", "", "All Chakra +5 NEW")]
    [InlineData("muscle 5,nerve 5,heart 5,mental 5", "heart 2", "Muscle +5 NEW|Nerve +5 NEW|Heart +5 (+2) NEW|Mental +5 NEW")]
    [InlineData("crit_strike_chance 55,crit_strike_power 20", "", "Critical Strike 5.5% (+20%) ▲2.5")]
    [InlineData("pierce_strike_power 10", "pierce_strike_chance 4", "Pierce Strike Damage +10% NEW|Pierce Strike (+4%)")]
    [InlineData("max_life-bonus -1234", "gearScore 9", "Max Life Bonus −1,234 NEW")]
    public void Stats_are_told_against_the_worn_item(string stats, string enchants, string rows) => Visit.ToTheWorld(async visit =>
    {
        var item = new SelvaneInventoryItem { stats = Read(stats), enchantStats = Read(enchants) };
        ShowItem(item, null, null, compareWith: new() { stats = Read("crit_strike_chance 30") });
        await visit.Game.Seconds(0.1);
        var told = Shown.FindByClass("qel-tt__sect")!.FindAllByClass("qel-tt__row");
        Assert.Equal(rows, string.Join('|', told.Select(row => string.Join(' ', row.FindAll<Label>().Select(label => label.Text)))));
    });

    [Fact]
    public void A_pinned_card_stays_until_escape() => Visit.ToTheWorld(async visit =>
    {
        ShowItem(new(), null);
        await visit.Game.Press(Key.P);
        // Hide is what ends an ordinary card, as when the pointer leaves. The pin withstands it
        // and only Escape gets through.
        Hide();
        Assert.True(Visible);
        await visit.Game.Press(Key.Escape);
        Assert.False(Visible);
    });

    [Fact]
    public void Dangerous_actions_come_last_and_a_click_closes_the_card_first() => Visit.ToTheWorld(async visit =>
    {
        bool? wasVisible = null;
        // DROP is given first but marked as dangerous, so WEAR becomes the first button and the
        // null entry is passed over. The callback notes whether the card was still open when it
        // ran.
        ShowItem(new(), null, [new("DROP", null) { danger = true }, null, new("WEAR", () => wasVisible = Visible)]);
        await visit.Game.Seconds(0.2);
        await visit.Game.Click(Shown.FindByClass("qel-tt__act")!);
        Assert.False(wasVisible);
    });

    /// <summary>
    /// The gaps are 14 to the slot and 12 between cards. For the slot at 100 the main card starts
    /// at 200 + 14 = 214 and the other at 214 + 940 + 12 = 1166. At 2800 both go left: 2800 - 14 -
    /// 940 = 1846, then 1846 - 12 - 800 = 1034. The top is 1440 - 1000 - 14 = 426.
    /// </summary>
    [Theory]
    [InlineData(100, 214, 1166)]
    [InlineData(2800, 1846, 1034)]
    public void The_compare_card_stands_away_from_the_slot(float slot, float main, float compare)
    {
        var placement = new CardPlacement(new(2960, 1440), new(940, 1000), new(800, 600));
        Assert.Equal((new(main, 426), new Vector2(compare, 426), 1), placement.Find(new(slot, 1300, 100, 100), null, false));
    }

    [Fact]
    public void Over_a_wide_window_the_compare_card_is_given_up()
    {
        var placement = new CardPlacement(new(2960, 1440), new(940, 1000), new(800, 600));
        // The window leaves 580 free on either side, too narrow for a card of 940 or 800. The main
        // card therefore stands on the window, 14 in from its left edge, and the other is dropped.
        var (main, compare, _) = placement.Find(new(2000, 300, 100, 100), new(580, 100, 1800, 1200), true);
        Assert.Equal((new(594, 260), null), (main, compare));
    }

    /// <summary>
    /// Turns "heart 2,nerve 5" into a dictionary. An empty text gives an empty one, and a stat
    /// named twice throws.
    /// </summary>
    static Dictionary<string, int> Read(string stats) => stats.Split(',', StringSplitOptions.RemoveEmptyEntries)
        .Select(stat => stat.Split(' ')).ToDictionary(stat => stat[0], stat => int.Parse(stat[1]));
}
