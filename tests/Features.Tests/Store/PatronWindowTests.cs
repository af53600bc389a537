/*
 * Follows a patron's month through its window: passes used, weekly chests, the move to the higher
 * tier, the wings and the end of the month. InTheWindow prepares the character, adds what a test
 * arranges on top and opens the window, whose Counter reads and presses its elements. The \"days\"
 * commands move the realm on, and the tests then wait for the text that the window draws from the
 * realm's answer. The last tests need no world and check how offers, times and rewards are worked
 * out.
 */
using Qel;

namespace Tests.Store;

public class PatronWindowTests
{
    static void InTheWindow(Func<Visit, Counter, Task> body, params string[] arranged) => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange(["level 45", "kit patron", .. arranged]);
        await body(visit, await visit.OpenPatronage());
    });

    [Fact]
    public void A_month_brings_its_chests_week_by_week_and_ends_after_its_grace() => InTheWindow(async (visit, window) =>
    {
        await visit.UsePass(window, "pt_use_vip");
        await window.Says("pt_rct", "Your month has started. Welcome!");
        Assert.Equal(("30 DAYS LEFT", "ADD 30 DAYS", "1 IN YOUR BAG"),
            (window.Text("pt_pillt"), window.Text("pt_use_vip_t"), window.Text("pt_use_vip_s")));
        Assert.Equal((3, 120), (visit.CountOf("Lamp Orb"), visit.CountOf("Orb of Mending")));

        await visit.Arrange("days 7");
        await window.Says("pt_rct", "Your weekly chest arrived: 4 stacks and 1 purse.");
        // Seven and 24 days make 31, one more than the month has, so the month is over but its
        // grace still runs. Two more days end that too.
        await visit.Arrange("days 24");
        await window.Says("pt_footv", "IN GRACE");
        // Five chests, one at the start and one for each full week up to day 28, with 3 Lamp Orbs
        // in each, make 15. The jump of 24 days must therefore pay out the weeks it skipped.
        Assert.Equal(("5", 15), (window.Text("pt_stat_paid_v"), visit.CountOf("Lamp Orb")));
        await visit.Arrange("days 2");
        await window.Says("pt_heros", "Your month ended. What you got stays yours.");
        Assert.Equal(0, visit.Guest.Properties.Find<int>("qelPatron"));
    });

    [Fact]
    public void A_chest_that_comes_while_another_window_lies_in_front_is_told_there_too() => InTheWindow(async (visit, window) =>
    {
        // The other window hides the line in the patron window, so the news has to appear in the
        // ticker of the overlay as well.
        await visit.Game.Press(Key.U);
        await visit.Game.Seconds(0.5);
        await visit.Arrange("days 7");
        await window.Says("pt_rct", "Your weekly chest arrived");
        Assert.Contains(visit.Above("ov_ticker").FindAll<Label>(), static line => line.Text.StartsWith("Your weekly chest arrived"));
    }, "patron 1");

    [Fact]
    public void Moving_up_is_asked_twice_and_unlocks_the_wings() => InTheWindow(async (visit, window) =>
    {
        await visit.UsePass(window, "pt_use_vvip");
        await visit.Game.Seconds(0.5);
        // Escape answers the question with no. It must close the question alone, leave the patron
        // window open and use up neither of the two passes.
        await visit.Game.Press(Key.Escape);
        Assert.Equal(("", true, 2), (window.Text("pt_rct"), QelPatronWindow.IsOpen, visit.CountOf("VVIP Pass")));

        await visit.Game.Seconds(0.6);
        await visit.UsePass(window, "pt_use_vvip");
        await window.Agree();
        await window.Says("pt_rct", "Your VVIP month has started.");
        Assert.Equal((false, "VVIP IS RUNNING"), (window["pt_use_vip"].Enabled, window.Text("pt_use_vip_s")));
        await window.Click("pt_wings");
        await window.Click("pt_glow");
        // The choices are read from the character's properties and not from the window, so it is
        // awaited that they have been stored there.
        await visit.Game.Until(() => visit.Guest.Properties is var shown
            && shown.Find<string>("qelWingSkin") == "1" && shown.Find<int>("qelGlowHide") == 1);
    }, "patron 1 12");

    [Fact]
    public void The_wings_turn_again_after_a_reopening_but_not_for_who_wants_calm() => InTheWindow(async (visit, window) =>
    {
        // Measures whether the wings move by comparing their place at two moments half a second
        // apart. The first wait lets a reopened window or a changed setting take effect before the
        // first reading.
        async Task<bool> Turn()
        {
            var wings = window["pt_grid"].FindByClass("pt__wingimg")!.Style;
            await visit.Game.Seconds(0.3);
            var before = (wings.Left, wings.Top);
            await visit.Game.Seconds(0.5);
            return before != (wings.Left, wings.Top);
        }

        window["pt_tiers"].Children[1].Send(new Click());
        await window.Click("pt_x");
        QelPatronWindow.Open();
        await visit.Answered();
        Assert.True(await Turn());
        CalmMotion.IsOn = true;
        Assert.False(await Turn());
    });

    [Fact]
    public void The_next_character_sees_nothing_of_the_last_ones_month() => InTheWindow(async (visit, window) =>
    {
        // Makes sure that there is a month to be forgotten; without it the empty window of the
        // next character would prove nothing.
        Assert.Equal("YOU ARE VVIP", window.Text("pt_herot"));
        await window.Click("pt_x");
        await visit.ChangeCharacter("Bela");
        await visit.Arrange("level 45");
        var next = await visit.OpenPatronage();
        Assert.Equal(("NO VIP YET", "0", false), (next.Text("pt_herot"), next.Text("pt_stat_pass_v"), QelWingSkin.Allowed));
    }, "patron 2 12");

    [Fact]
    public void The_games_own_list_of_chests_is_the_realms() => Visit.ToTheWorld(async visit =>
    {
        static QelPatronState.ChestLine[] All() =>
            [.. from kind in (string[])["WEEKLY", "WELCOME"] from tier in (int[])[1, 2] from line in QelPatronState.Chest(kind, tier) select line];

        // Taken before the request, because the same lookup gives the realm's lines once the
        // manifest has arrived.
        var own = All();
        QelPatronState.RequestManifest();
        await visit.Game.Until(() => QelPatronState.ManifestFromServer);
        Assert.Equal(own, All());
    });

    /// <summary>
    /// The vip line has one field too few and is dropped, while vvip stays as number 2 with an
    /// empty price. The bare bar and the perk in small letters are passed over too. Perk b is a
    /// rule because it follows the group named rules, and a stands before it.
    /// </summary>
    [Fact]
    public void An_offer_passes_over_broken_lines()
    {
        var offer = new PatronOffer(
            "TIER|vip|V|V|30 days\nTIER|vvip|W|W|30 days|b\r\nPERK|a|i|A|1|2\n|\nGROUP|rules|R\nPERK|b|i|B|8|10|note\nperk|c|i|C|1|2");
        Assert.Equal((2, ""), (Assert.Single(offer.Tiers).Number, offer.Tiers[0].price));
        Assert.Equal([("a", false), ("b", true)], offer.Perks.Select(perk => (perk.key, perk.IsRule)));
    }

    /// <summary>
    /// 90,061 seconds are 1 day, 1 hour, 1 minute and 1 second, of which the brief form keeps the
    /// two largest units. Less than a minute still counts as one, so 59 does not look like nothing
    /// left, and a time already past gives 0.
    /// </summary>
    [Theory]
    [InlineData(90_061, "1d 1h", "1 DAY"), InlineData(7260, "2h 1m", "2 HOURS"), InlineData(59, "1m", "1 MIN"), InlineData(-1, "0", "0")]
    public void Times_are_rounded_down(long seconds, string brief, string days) =>
        Assert.Equal((brief, days), (PatronWords.Short(seconds), PatronWords.Days(seconds)));

    /// <summary>
    /// The result is an index into the qualities. In 1, 3, 3, 2 the first of the two highest wins,
    /// at index 1. Where all are equal, or there is one reward alone, none stands out and the
    /// result is -1.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 3, 3, 2), InlineData(-1, 4, 4, 4), InlineData(-1, 1, 1)]
    public void Only_a_reward_that_stands_out_is_the_best(int best, params int[] qualities) => Assert.Equal(best, ChestReward.BestOf(qualities));
}
