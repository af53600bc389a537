/*
 * Checks the notices laid over the game: errors, item cards, level-ups, boss toasts, crawling
 * lines and names. Some tests push a notice directly, others send a server message or change the
 * guest in the realm and wait for the client to hear of it. Texts are read back by element name,
 * where null means that nothing is on show. The layout tests compare panel areas, and the timing
 * tests let game time pass to see what waits, merges or expires.
 */
using Qel;
using Selvane;
using static Qel.QelOverlay;

namespace Tests.Overlay;

public class NoticeTests
{
    /// <summary>
    /// Reads the six slots in order and leaves out the empty ones, so the position in the result is
    /// the slot only while no slot before it is empty.
    /// </summary>
    static string[] Errors(Visit visit) => [.. Enumerable.Range(0, 6).Select(slot => visit.Notice($"ov_err_t_{slot}")).OfType<string>()];

    [Fact]
    public void Errors_are_counted_and_the_oldest_refusal_makes_room() => Visit.ToTheWorld(async visit =>
    {
        PushError(EKind.Block, "red");
        foreach (var text in new[] { "a", "b", "c", "d", "red", "a", "e" })
        {
            await visit.Game.Seconds(0.1);
            PushError(EKind.Refusal, text);
        }
        await visit.Game.Seconds(0.5);
        // The six slots fill with the blocked "red", a, b, c, d and the refused "red", which stays
        // apart because its kind differs. The second "a" counts up and renews its line, so "b" is
        // now the oldest refusal and "e" takes its slot. The older "red" in front is no refusal
        // and stays.
        Assert.Equal(["red", "a  ×2", "e", "c", "d", "red"], Errors(visit));
        await visit.Game.Seconds(3);
        Assert.Empty(Errors(visit));
    });

    [Fact]
    public void The_servers_refusals_are_put_into_words() => Visit.ToTheWorld(async visit =>
    {
        await visit.Hear("ability_error", new() { ["ErrorText"] = 5, ["data"] = "Mana" });
        // An unknown code is passed over, so five reports make four lines.
        await visit.Hear("ability_error", new() { ["ErrorText"] = 99 });
        await visit.Hear("error_message", new() { ["ErrorText"] = "PET_TYPE_LIMIT" });
        visit.InRealm(_ =>
        {
            visit.Guest.Set("world.nomove", true);
            visit.Guest.Set("effects", new List<object> { "220285,1,False" });
        });
        // The client must know the guest's new state before the next error comes, because that
        // state decides how code 4 is worded.
        await visit.Answered();
        await visit.Hear("ability_error", new() { ["ErrorText"] = 4 });
        // The server's sentence names no item. The key noted here beforehand is what puts a name
        // into it.
        GateAttempt.Note("Ember Key");
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, "You dont have required item");
        await visit.Game.Seconds(0.3);
        Assert.Equal(
            ["Not enough Mana", "Pet limit has been reached", "You are currently asleep", "You need an Ember Key for this journey."], Errors(visit));
    });

    [Fact]
    public void What_comes_in_one_burst_shares_a_card() => Visit.ToTheWorld(async visit =>
    {
        // More than an int can hold, so the count stops at 2,147,483,647 and the one added below
        // does not make it wrap round.
        ReceivedAmount("Verida", 5_000_000_000, null);
        await visit.Game.Seconds(0.3);
        // The first name repeats the one on the card and raises its count; the other six are new.
        // Of the 7 items, 5 get a row and 2 are only counted.
        foreach (var name in new[] { "Verida", "b", "c", "d", "e", "f", "g" }) ReceivedAmount(name, 1, null);
        await visit.Game.Seconds(0.7);
        Assert.Equal(
            ("7 ITEMS", "×2,147,483,647", "+ 2 more in your bag"),
            (visit.Notice("ov_card_n"), visit.Notice("ov_it_c_0"), visit.Notice("ov_card_more")));

        await visit.Hear("announcement", new() { ["AnnouncementText"] = "<b>Dawn" });
        await visit.Game.Seconds(0.4);
        // The announcement replaces the items, leaving no second row behind. Its angle brackets
        // are swapped for similar signs, so the tag is shown and not obeyed.
        Assert.Equal(("ANNOUNCEMENT", "‹b›Dawn", null), (visit.Notice("ov_card_t"), visit.Notice("ov_it_n_0"), visit.Notice("ov_it_n_1")));
        await visit.Game.Seconds(3);
        Assert.Null(visit.Notice("ov_card_t"));
    });

    [Fact]
    public void The_first_level_after_a_login_is_celebrated() => Visit.ToTheWorld(async visit =>
    {
        // The level that arrives with the login must not be celebrated, only a change after it.
        Assert.Null(visit.Notice("ov_lvl_num"));
        visit.InRealm(_ => visit.Guest.Set("level", 100));
        await visit.Answered();
        await visit.Game.Seconds(0.5);
        Assert.Equal(("RIDEZ", "1"), (visit.Notice("ov_lvl_word"), visit.Notice("ov_lvl_num")));
        await visit.Game.Seconds(2);
        Assert.Null(visit.Notice("ov_lvl_num"));
    });

    [Fact]
    public void What_floats_lies_on_nothing_else_that_floats() => Visit.ToTheWorld(async visit =>
    {
        await visit.TargetPlayer();
        // The click on the target's bar brings up the social buttons, which are one of the four
        // things compared below.
        await visit.Game.Click(visit.Hud.FindByClass("hbar--tgt")!);
        Admin("Dawn");
        LevelUp(30);
        PushError(EKind.Block, "Interrupted");
        await visit.Game.Seconds(0.6);
        Element[] floating = [visit.Hud.Need("hud_tgt_social"), visit.Above("ov_ticker"), visit.Above("ov_lvl_box"), visit.Above("ov_err_0")];
        // Something hidden would pass the overlap test without proving anything, so visibility
        // comes first.
        Assert.All(floating, static one => Assert.True(one.IsShown));
        // Compares an element with those before it only, which covers each pair once.
        foreach (var (place, one) in floating.Index())
            Assert.All(floating[..place], other => Assert.False(one.PanelArea.Overlaps(other.PanelArea), $"{one} lies on {other}"));
    });

    [Fact]
    public void Notices_leave_the_buttons_of_an_open_window_free() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenBags();
        Admin("Dawn");
        PushError(EKind.Refusal, "You have no target");
        await visit.Game.Seconds(0.6);
        foreach (var notice in new[] { visit.Above("ov_ticker"), visit.Above("ov_err_0") })
        {
            Assert.True(notice.IsShown);
            // Hidden buttons are left out, since their areas could overlap a notice without the
            // player losing anything.
            var covered = QelInventoryWindow.Instance!.Root!.FindAll<Button>().Where(button => button.IsShown && button.PanelArea.Overlaps(notice.PanelArea));
            Assert.Empty(covered);
        }
    });

    [Fact]
    public void What_a_window_says_lies_on_none_of_its_words_and_buttons() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => GameWindow.IsWorldReady);
        var book = QelChronicleWindow.Instance!;
        QelChronicleWindow.Open();
        await visit.Game.Seconds(0.6);
        book.Say("The villager has not answered yet.");
        await visit.Game.Seconds(0.5);
        var notice = book.Root!.Need("qs_toast");
        // An area without width overlaps nothing, so the check below would pass for a notice that
        // was not laid out yet.
        Assert.True(notice.IsShown && notice.PanelArea.Width > 0);
        Assert.DoesNotContain(book.Root!.FindAll<Button>(), button => button.IsShown && button.PanelArea.Overlaps(notice.PanelArea));
    });

    [Fact]
    public void What_the_bags_would_cut_of_the_HUD_comes_back_when_they_close() => Visit.ToTheWorld(async visit =>
    {
        var seal = visit.Hud.Need("hud_seal");
        await visit.OpenBags();
        await visit.Game.Seconds(0.5);
        // The seal is only made invisible while the bags are open, and the key that closes them
        // must bring it back.
        Assert.Equal(Visibility.Hidden, seal.Resolved.Visibility);
        await visit.Game.Press(Key.I);
        await visit.Game.Until(() => seal.Resolved.Visibility == Visibility.Visible);
    });

    [Fact]
    public void Large_words_take_turns() => Visit.ToTheWorld(async visit =>
    {
        LevelUp(30);
        await visit.Hear("qel_boss_result", new() { ["bossName"] = "The Drowned King", ["mvpName"] = "Ann" });
        await visit.Game.Seconds(0.5);
        Assert.Equal("30", visit.Notice("ov_lvl_num"));
        // The pattern is false both for a toast that does not exist yet and for one that is
        // hidden.
        Assert.False(visit.Above("ov_top").Find("qel_bossloot_toast") is { IsShown: true });
        await visit.Game.Until(() => visit.Above("ov_top").Find("qel_bossloot_toast") is { IsShown: true });
        // Now the order is reversed: the toast is on show, so the new level has to wait until it
        // is over.
        LevelUp(31);
        Assert.Null(visit.Notice("ov_lvl_num"));
        await visit.Game.Until(() => visit.Notice("ov_lvl_num") == "31");
    });

    [Fact]
    public void The_minimap_pushes_no_quest_under_the_game_masters_line() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut();
        Admin("Dawn");
        await visit.Game.Seconds(1);
        var line = visit.Above("ov_ticker");
        var quests = visit.Tracker.Need("qt_win");
        // All three must be in view, or the missing overlap would say nothing about the layout.
        Assert.True(QelMinimap.Shown && quests.IsShown && line.IsShown);
        Assert.False(line.PanelArea.Overlaps(quests.PanelArea), $"{line.PanelArea} {quests.PanelArea}");
    });

    [Fact]
    public void Crawls_and_names_wait_their_turn() => Visit.ToTheWorld(async visit =>
    {
        // Fills two separate queues, one for crawling lines and one for names.
        foreach (var text in new[] { "First", "Second" })
        {
            Admin(text);
            NameBound(text, null, null);
        }
        await visit.Game.Seconds(3);
        Assert.Equal(("First", "« First »"), (visit.Notice("ov_tick_text"), ((Label)visit.Above("ov_nb_name")).Text));
        // After 4.5 seconds the second name has come, while the crawl takes longer and is checked
        // for its second line at 7.5.
        await visit.Game.Seconds(1.5);
        Assert.Equal("« Second »", visit.Notice("ov_nb_name"));
        await visit.Game.Seconds(3);
        Assert.Equal("Second", visit.Notice("ov_tick_text"));
    });
}
