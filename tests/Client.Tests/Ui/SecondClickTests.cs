/*
 * Double-clicks controls that close, dismiss or switch something, and checks that the second click
 * has no effect of its own. Each test first brings the world to rest, then compares a state from
 * before with the state after: target, position, replies, orders sent, or a switch. Positions are
 * mostly worked out by Visitor.PlaceOf just before the click, since a control has a place on the
 * screen only once it is laid out.
 */
using Qel;
using Selvane;

namespace Tests.Ui;

/// <summary>Many click twice out of habit: the second click takes nothing back, and falls on nothing that comes up below the first.</summary>
public class SecondClickTests
{
    /// <summary>
    /// A click that got through to the world would make the player walk or change his target, so
    /// both are noted at the start and compared after every closing.
    /// </summary>
    [Fact]
    public void Whoever_closes_the_chats_filters_or_the_list_of_effects_runs_nowhere_and_keeps_his_target() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Fields");
        await visit.Settle();
        await visit.Try("effect Iron Skin");
        var (boss, stands) = (await visit.TargetBoss(), visit.Player.Position);
        QelChatDock.OpenDock();
        await visit.Game.Seconds(0.5);
        var filters = visit.Chat.Need("ch_fscrim");
        // The place is passed as a function because the close button is still hidden here; Close
        // asks for it after the opener has been clicked.
        await Close(visit.Chat.Need("ch_gear"), filters, () => Visitor.PlaceOf(filters.Need("ch_f_close")));
        // The filters are closed a second time without their button, by a point at 85 percent of
        // the width and 45 percent of the height.
        await Close(visit.Chat.Need("ch_gear"), filters, static () => new(Screen.Width * 0.85f, Screen.Height * 0.45f));
        QelChatDock.CloseDock();
        await visit.Game.Seconds(0.5);
        await Close(visit.Hud.Need("hud_ply_fx"), visit.Hud.Need("hud_dispel"), () => Visitor.PlaceOf(visit.Hud.Need("dsp_close")));

        async Task Close(Element opener, Element opened, Func<Vector2> place)
        {
            await visit.Game.Click(opener);
            await visit.Game.Seconds(0.5);
            Assert.True(opened.Displayed);
            await visit.DoubleClick(place());
            await visit.Game.Seconds(0.5);
            // Displayed must be false after both clicks, which also rules out that the second one
            // opened the panel again.
            Assert.Equal((false, boss.Oid), (opened.Displayed, ClientAPI.GetTargetOid()));
            Assert.InRange((visit.Player.Position - stands).Flat.Length, 0, 0.1f);
        }
    });

    /// <summary>
    /// Declining brings the first replies back to where the button was. If the second click chose
    /// one of them, the dialogue would move on and the replies would differ from those noted at the
    /// start.
    /// </summary>
    [Fact]
    public void Who_declines_a_quest_gives_no_reply_that_comes_up_below() => Visit.ToTheWorld(async visit =>
    {
        await visit.Address("Ysme");
        var replies = visit.Replies;
        await visit.Reply("The Steward's Count");
        await visit.DoubleClick(Visitor.PlaceOf(visit.Dialogue.Need("dlg_b2")));
        await visit.DialogueAtRest();
        Assert.Equal(replies, visit.Replies);
    }, new() { Inhabited = true });

    [Fact]
    public void A_pet_is_dismissed_once() => Visit.ToTheWorld(async visit =>
    {
        var bar = visit.Beckon.Need("pb_root");
        await visit.Try("summon");
        await visit.Game.Until(() => bar.IsShown);
        await visit.Game.Seconds(0.5);
        // Listening starts only after the pet is out, so that just the orders from the double
        // click are counted.
        var orders = visit.Overhear(static request => request.Contains("petCommand"));
        await visit.DoubleClick(Visitor.PlaceOf(bar.Need("pb_dismiss")));
        await visit.Game.Until(() => !bar.IsShown);
        Assert.Single(orders);
    });

    /// <summary>
    /// Goes through switches in the tracker, the book and the atlas in one visit. Each is handed to
    /// SwitchTwice with a function that reads its state, taken from what the switch brings about
    /// and not from the button.
    /// </summary>
    [Fact]
    public void What_is_followed_folded_kept_or_left_out_stays_so() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 12");
        var order = QelQuestBook.Line("apva.zurorud")[0];
        QelQuestBook.Accept(order);
        await visit.Game.Until(() => visit.Tracker.Need("qt_tab").IsShown);
        await visit.SwitchTwice(() => visit.Tracker.Need("qt_tab"), () => visit.Tracker.Need("qt_win").Classes.Has("qt--folded"));
        await visit.OpenBook();
        await visit.ClickInBook("qs_tab_apva");
        await visit.TurnTo(order.title);
        await visit.SwitchTwice(() => visit.Book.Need("qs_track"), () => QelQuestBook.Tracked.Contains(order.id));
        await visit.Game.Press(Key.Escape);
        await visit.Game.Seconds(0.5);

        await visit.OpenAtlas();
        await visit.PickDestination("Mire Shore");
        await visit.SwitchTwice(() => visit.Atlas.Need("ak_fav"), static () => IsKept("Mire Shore"));
        // Counted before the filter is touched: a shorter list than this is the sign that the
        // filter is on.
        var all = visit.Destinations.Length;
        await visit.SwitchTwice(() => visit.Atlas.Need("ak_avail"), () => visit.Destinations.Length < all);
        await visit.ClickInAtlas("at_tab_2", "at_pvc_3");
        await visit.SwitchTwice(() => visit.Atlas.Need("at_pvd_fav"), static () => IsKept("World Battle"));

        // Reads the stored favourites, whose key is made for the present character, so the test
        // sees what was kept and not only what is drawn.
        static bool IsKept(string place) => Preferences.GetText(CharacterKey.Of("qel.atlas.fav.", QelSafeClient.PlayerOid)).Contains(place);
    });

    /// <summary>
    /// A guard that merely ignored any click soon after another would pass the first half and fail
    /// the second: two quick clicks on different switches must both count.
    /// </summary>
    [Fact]
    public void The_chats_switches_count_a_double_click_once_and_quick_clicks_on_both() => Visit.ToTheWorld(async visit =>
    {
        await visit.Settle();
        QelChatDock.OpenDock();
        await visit.Game.Seconds(0.5);
        await visit.Game.Click(visit.Chat.Need("ch_gear"));
        await visit.Game.Seconds(0.5);
        foreach (var name in (string[])["ch_pref_prev", "ch_pref_time"]) await visit.SwitchTwice(() => visit.Chat.Need(name), () => IsOn(name));
        // The state is noted after the double clicks, so the comparison does not depend on how
        // they left the switches.
        var before = (IsOn("ch_pref_prev"), IsOn("ch_pref_time"));
        await visit.ClickBoth(visit.Chat.Need("ch_pref_prev"), visit.Chat.Need("ch_pref_time"));
        Assert.Equal((!before.Item1, !before.Item2), (IsOn("ch_pref_prev"), IsOn("ch_pref_time")));

        bool IsOn(string name) => visit.Chat.Need(name).Classes.Has("ch__tog--on");
    });

    /// <summary>
    /// CLEAR hides itself with the journey, leaving the map under the pointer. A second click that
    /// reached the map would choose a new spot, so the journey must stay hidden and the name must
    /// still be The Meadow.
    /// </summary>
    [Fact]
    public void The_maps_CLEAR_sets_no_new_pin() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Fields");
        await visit.WalkTo("Places", "meadow");
        await visit.Game.Seconds(1);
        await visit.OpenWayfinder();
        await visit.DoubleClick(Visitor.PlaceOf(visit.Wayfinder.Need("Btn_Clear")));
        Assert.Equal((false, "The Meadow"), (visit.Wayfinder.Need("Journey").Displayed, visit.Wayfinder.Need<Label>("SelName").Text));
    });
}
