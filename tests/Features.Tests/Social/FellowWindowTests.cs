/*
 * Checks the fellowship window: friends, requests, suggestions, blocked names, notes and the
 * ranking boards that share it. Tests arrange companions in the realm, choose a list with
 * ChooseOnTheRail, and press a friend's row before a verb, because the verbs act on the chosen
 * friend. Changes pass through the realm, so results are often awaited with Painted or Game.Until
 * before they are read. The last test feeds RankingBoards by hand and needs neither realm nor
 * window.
 */
using Qel;
using Selvane;

namespace Tests.Social;

public class FellowWindowTests
{
    /// <summary>
    /// Finds a row by the text of its key and gives the value beside it; it throws if no row has
    /// that key.
    /// </summary>
    static string Fact(Visit visit, string key) =>
        visit.Fellows.FindAllByClass("fw__fact").First(row => row.Need<Label>("key").Text == key).Need<Label>("value").Text;

    /// <summary>
    /// The same list holds suggestions on one page and friend requests on another, so the row's
    /// buttons differ: add in the first, accept and decline in the second.
    /// </summary>
    static Element Offer(Visit visit, string name) => visit.Fellows.Need("fw_offers").Children.First(row => row.Need<Label>("name").Text == name);

    [Fact]
    public void An_open_window_speaks_the_chosen_language_at_once_also_beside_a_name() => Visit.ToTheWorld(async visit =>
    {
        await visit.MakeFriends("Ana");
        await visit.OpenFellows();
        Assert.StartsWith("Online now", Line(), StringComparison.Ordinal);
        QelLocalize.SetLanguage(1);
        await visit.Painted();
        Assert.StartsWith(QelLocalize.T("Online now"), Line(), StringComparison.Ordinal);

        // Finds the row again on each call, so the second check does not read a label that the
        // language change has replaced.
        string Line() => visit.FriendRow("Ana").Need<Label>("line").ShownText;
    });

    [Fact]
    public void Friends_are_added_by_name_by_target_and_from_a_suggestion() => Visit.ToTheWorld(async visit =>
    {
        // Devi is in the realm but not in the party, and Ana is merely met, so Belan alone counts
        // as somebody the player plays with.
        visit.InRealm(world => world.Companion("Devi"));
        await visit.GatherParty("Belan");
        var ana = await visit.MeetCompanion("Ana");
        await visit.OpenFellows();
        Assert.Equal("PEOPLE YOU PLAY WITH  ·  1 NOT YET A FRIEND", visit.FellowText("fw_rstat"));
        // With neither a typed name nor a target, the button can only ask for a name.
        await visit.Press(visit.Fellows.Need("fw_addgo"));
        Assert.StartsWith("Type a name above", visit.FellowText("fw_rct"));
        await visit.Press(Offer(visit, "Belan").Need("add"));
        Assert.Equal("1 sent this session, waiting on Belan.", visit.FellowText("fw_addhint"));

        (string, string)[] cases =
            [("Ann", "That is you."), ("Nobody", "There is nobody else of that name."), ("devi", "Friend request sent to devi.")];
        // The player is Ann, so her own name is refused. The lower-case devi still finds Devi, who
        // appears in the roster below.
        foreach (var (typed, said) in cases)
        {
            await visit.FillIn(visit.Fellows.Need("fw_addf"), typed);
            await visit.Press(visit.Fellows.Need("fw_addgo"));
            Assert.StartsWith(said, visit.FellowText("fw_rct"));
        }
        // No name is typed this time, so the button has to take the target.
        ClientAPI.SetTarget(ana.Oid);
        await visit.Press(visit.Fellows.Need("fw_addgo"));
        await visit.ChooseOnTheRail("EVERYONE");
        await visit.Game.Until(() => visit.Roster.SequenceEqual(["Ana", "Belan", "Devi"]));
        // Belan has become a friend, so the hint must no longer count that request as waiting.
        Assert.DoesNotContain("waiting", visit.FellowText("fw_addhint"));
    });

    [Fact]
    public void A_request_is_answered_once_in_the_window_or_above_it() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenFellows();
        await visit.ChooseOnTheRail("REQUESTS");
        await visit.Arrange("as Ana befriend", "as Devi befriend", "as Hira befriend");
        Assert.Equal("REQUESTS  ·  3 WAITING ON YOU", visit.FellowText("fw_rstat"));
        // Answers the question that stands above the window, and the same request must also leave
        // the window's list.
        await visit.Agree();
        await visit.Painted();
        Assert.Equal("REQUESTS  ·  2 WAITING ON YOU", visit.FellowText("fw_rstat"));
        await visit.Press(Offer(visit, "Devi").Need("decline"));
        await visit.Press(Offer(visit, "Hira").Need("accept"));
        Assert.Equal(["Ana", "Hira"], SelvaneSocial.Instance!.Friends.Select(friend => friend.name));
        // The other two were answered in the window, which has to take down their questions as
        // well.
        Assert.False(QelOverlay.IsAsking);

        // An invitation without a name that runs out after 2 seconds: it must first appear as a
        // row and then vanish without an answer.
        await visit.Hear("social.INVITE_FRIENDS", new() { ["inviterOid"] = new Realm.Oid(7), ["inviterName"] = "", ["inviteTimeout"] = 2 });
        await visit.Game.Until(() => visit.Fellows.Need("fw_offers").Children.Count == 1);
        await visit.Game.Until(() => visit.FellowText("fw_rstat") == "REQUESTS  ·  NONE WAITING");
    }, new() { Prepare = static world => Array.ForEach(["Ana", "Devi", "Hira"], name => world.Companion(name)) });

    [Fact]
    public void The_verbs_act_on_the_chosen_friend_and_say_why_not() => Visit.ToTheWorld(async visit =>
    {
        await visit.MakeFriends("Ana", "Belan", "Devi");
        await visit.Arrange("give Verida 5000", "as Belan offline");
        // The ashram of the verbs below is the player's guild, so one has to exist before anybody
        // can be invited to it.
        SelvaneGuild.Instance!.CreateGuild("Herons");
        await visit.OpenFellows();
        // No row has been pressed yet: the window opens with Ana already chosen, and the verbs act
        // on her.
        await visit.Press(visit.FellowVerb("INVITE TO PARTY"));
        await visit.Press(visit.FellowVerb("INVITE TO ASHRAM"));
        await visit.Game.Until(() => (Fact(visit, "IN YOUR PARTY"), Fact(visit, "IN YOUR ASHRAM")) == ("Yes", "Yes"));
        Assert.Equal("ALREADY WITH YOU", visit.FellowVerb("INVITE TO PARTY").Need<Label>("reason").Text);

        await visit.Press(visit.FriendRow("Belan"));
        // Belan is offline, so there is nobody to whisper to.
        Assert.False(visit.FellowVerb("WHISPER").Enabled);
        // REMOVE and BLOCK both ask first, and fw_askgo agrees. A blocked friend leaves the roster
        // just as a removed one does.
        await visit.Press(visit.FellowVerb("REMOVE"));
        await visit.Press(visit.Fellows.Need("fw_askgo"));
        await visit.Press(visit.FriendRow("Devi"));
        await visit.Press(visit.FellowVerb("BLOCK"));
        await visit.Press(visit.Fellows.Need("fw_askgo"));
        Assert.Equal(["Ana"], visit.Roster);
        await visit.ChooseOnTheRail("BLOCKED");
        await visit.Press(visit.FellowVerb("UNBLOCK"));
        Assert.Equal("You have blocked nobody.", visit.FellowText("fw_empty_t"));

        await visit.ChooseOnTheRail("ONLINE");
        await visit.Press(visit.FellowVerb("WRITE A LETTER"));
        Assert.Equal((false, true), (QelFellowWindow.IsOpen, QelMailWindow.IsOpen));
        // The letter took the place of the fellowship window, so Escape must lead back there and
        // not out to the world.
        await visit.Game.Press(Key.Escape);
        Assert.Equal((true, false), (QelFellowWindow.IsOpen, QelMailWindow.IsOpen));
        await visit.Game.Frames(2);
        await visit.Press(visit.FellowVerb("WHISPER"));
        // A whisper, unlike a letter, leaves the window open and puts the typing into the chat
        // field. The next Escape closes only that field.
        Assert.Equal((true, true, true), (QelFellowWindow.IsOpen, Router.IsTyping, visit.Chat.Need("ch_field").IsWithinReach()));
        await visit.Game.Press(Key.Escape);
        await visit.Game.Frames(2);
        Assert.Equal((true, false), (QelFellowWindow.IsOpen, visit.Chat.Need("ch_field").IsShown));
    });

    [Fact]
    public void The_roster_is_sorted_and_searched_and_each_Escape_closes_one_layer() => Visit.ToTheWorld(async visit =>
    {
        await visit.MakeFriends("Ana", "Belan", "Chiro");
        await visit.Arrange("as Belan offline");
        await visit.OpenFellows();
        foreach (var name in (string[])["Belan", "Chiro"]) await visit.Press(visit.FriendRow(name).Need("star"));
        // Being online counts before a star: Chiro has both, Ana is only online, and Belan has a
        // star but is offline.
        Assert.Equal(["Chiro", "Ana", "Belan"], visit.Roster);
        await visit.Press(visit.Fellows.Need("fw_srt_1"));
        // The blanks are trimmed and case is ignored, so the search finds Ana and Belan but not
        // Chiro.
        await visit.FillIn(visit.Fellows.Need("fw_search"), " an ");
        Assert.Equal(("2 NAMES MATCH \"AN\"", "Ana Belan"), (visit.FellowText("fw_rstat"), string.Join(' ', visit.Roster)));

        await visit.Press(visit.FriendRow("Belan"));
        await visit.Press(visit.FellowVerb("REMOVE"));
        // The first Escape takes back the question with Belan still chosen, the second returns the
        // choice to Ana, and the third closes the window.
        foreach (var left in new[] { (true, "Belan"), (true, "Ana"), (false, "Ana") })
        {
            await visit.Game.Press(Key.Escape);
            await visit.Game.Frames(2);
            Assert.Equal(left, (QelFellowWindow.IsOpen, visit.FellowText("fw_whon")));
        }
    });

    [Fact]
    public void Quick_presses_unpin_one_favourite() => Visit.ToTheWorld(async visit =>
    {
        await visit.MakeFriends("Ana", "Belan", "Chiro");
        await visit.OpenFellows();
        foreach (var name in (string[])["Ana", "Belan", "Chiro"]) await visit.Press(visit.FriendRow(name).Need("star"));
        await visit.ChooseOnTheRail("FAVOURITES");
        // All three clicks fall on one place. The first removes Ana's row and the next may slide
        // under the pointer, where the remaining clicks must not unpin Belan.
        await visit.Game.ClickThrice(Visitor.PlaceOf(visit.FriendRow("Ana").Need("star")));
        await visit.Painted();
        Assert.Equal(["Belan", "Chiro"], visit.Roster);
    });

    [Fact]
    public void Stars_and_notes_survive_a_restart_and_news_does_not_disturb_the_typing() => Visit.AcrossARestart(async visit =>
    {
        await visit.MakeFriends("Ana");
        await visit.OpenFellows();
        await visit.Press(visit.FriendRow("Ana").Need("star"));
        await visit.FillIn(visit.Fellows.Need("fw_notef"), "Sells ");
        // The new friend changes the roster in the middle of the note. The field must keep the
        // keyboard and its text, since jade is typed without pressing it again.
        await visit.MakeFriends("Belan");
        // The session ends with the field still in use, so the note has to be stored as it is
        // typed.
        await visit.Game.Type("jade");
    }, async visit =>
    {
        await visit.OpenFellows();
        await visit.ChooseOnTheRail("FAVOURITES");
        Assert.Equal(("Ana", "Sells jade"), (visit.Roster.Single(), visit.Fellows.Need<TextField>("fw_notef").Value));
    });

    [Fact]
    public void A_note_stays_with_a_friend_who_goes_offline_while_it_is_typed() => Visit.ToTheWorld(async visit =>
    {
        await visit.MakeFriends("Ana", "Belan");
        await visit.OpenFellows();
        await visit.ChooseOnTheRail("ONLINE");
        await visit.FillIn(visit.Fellows.Need("fw_notef"), "Sells ");
        // Ana no longer belongs on the ONLINE page, but she must stay chosen while her note is
        // being written.
        await visit.Arrange("as Ana offline");
        await visit.Game.Type("jade");
        await visit.Painted();
        Assert.Equal(("Ana", "Sells jade"), (visit.FellowText("fw_whon"), visit.Fellows.Need<TextField>("fw_notef").Value));

        await visit.Press(visit.FriendRow("Belan"));
        // Once another friend is chosen, Ana leaves the list, and her note must not appear under
        // Belan's name.
        Assert.Equal(("Belan", ""), (visit.Roster.Single(), visit.Fellows.Need<TextField>("fw_notef").Value));
    });

    [Fact]
    public void A_friend_who_is_invited_to_a_run_follows_into_the_private_copy() => Visit.ToTheWorld(async visit =>
    {
        await visit.MakeFriends("Ana");
        // Opens a second copy of the home map and moves the player into it, so that being on the
        // same map is not enough for Ana: she must enter that very copy.
        visit.InRealm(world => world.TakeTo(visit.Guest, world.Open(world.Home.Map)));
        // The pattern also fails while there is no guest, so the wait covers the change of
        // instance.
        await visit.Game.Until(() => visit.Guest is { IsPresent: true, Instance.IsPrivate: true });
        await visit.Painted();
        await visit.OpenFellows();
        await visit.Press(visit.FellowVerb("INVITE TO A RUN"));
        await visit.Game.Until(() => GameServers.OwnRealm!.World.Do(world => world.Companion("Ana").Instance == visit.Guest.Instance));
    });

    [Fact]
    public void The_touch_form_has_a_key_for_friends_mail_and_arena() => Visit.ToTheWorld(async visit =>
    {
        (Key Key, Func<bool> IsOpen)[] doors =
            [(Key.O, () => QelFellowWindow.IsOpen), (Key.N, () => QelMailWindow.IsOpen), (Key.H, () => QelArenaWindow.IsOpen)];
        foreach (var (key, isOpen) in doors)
        {
            // The window of the previous pass has just been closed, so the keys wait until the HUD
            // is back.
            await visit.Game.Until(() => visit.Hud.IsShown);
            await visit.Game.Press(key);
            await visit.Painted();
            Assert.True(isOpen(), $"{key} opens nothing.");
            await visit.Game.Press(key);
            Assert.False(isOpen(), $"{key} does not close.");
        }
    }, new() { Touch = true });

    [Fact]
    public void The_boards_show_the_realms_standings_until_a_game_master_empties_them() => Visit.ToTheWorld(async visit =>
    {
        await visit.Arrange("level 100", "standing 9000", "admin 5");
        await visit.OpenByMenu("mnu_rankings");
        await visit.ChooseOnTheRail("HIGH VEDID");
        Assert.Equal("HIGH VEDID  ·  251 STANDINGS  ·  LEVEL 100 AND ABOVE", visit.FellowText("fw_rstat"));
        // The list holds fewer rows than the 251 standings in the heading, so the player's place
        // is read from the facts beside it.
        Assert.Equal((201, "#6"), (visit.Fellows.Need<ListView>("fwz_list").Items.Count, Fact(visit, "YOUR PLACE")));
        await visit.ChooseOnTheRail("WORLD BATTLE");
        Assert.False(visit.Fellows.Need("fwz_hero").IsShown);

        // Emptying the boards takes a game master, which admin 5 arranged above. The list is then
        // requested again to bring the emptied state to the window.
        NetworkAPI.SendRequest("sv.RESET_PVP_RANKING");
        NetworkAPI.SendRequest("sv.GET_RANKING_LIST");
        await visit.Painted();
        await visit.ChooseOnTheRail("VEDI VEDID");
        Assert.Equal(("Unranked", true), (Fact(visit, "YOUR PLACE"), visit.Fellows.Need("fw_empty").IsShown));
        // Whoever came by the menu is not led into the fellowship.
        await visit.Game.Press(Key.Escape);
        Assert.False(QelFellowWindow.IsOpen);
    }, new() { Prepare = static world => world.Inhabit<Realm.Rankings>() });

    [Fact]
    public void A_board_merges_the_gods_whatever_their_spelling_and_is_cut_to_its_band() => Game.Play(_ =>
    {
        var boards = new RankingBoards();
        // The reply claims two billion entries but carries two, so reading has to stop where the
        // names do. The names differ in case, dash and spacing, yet must give one board per title
        // with two gods. The 3725 seconds are 1 hour, 2 minutes and 5 seconds, shown as 01:02.
        boards.TakeList(new(new()
        {
            ["num"] = 2_000_000_000, ["resetSeconds"] = 3725,
            ["name0"] = "High Vedid — Shiva", ["id0"] = 3, ["name1"] = "high vedid  -  brahma", ["id1"] = 1,
        }));
        // Level 59 falls on the first board, 60 on the second and 100 on the third, while level 0
        // appears on all three. Twice comes under both gods with equal standing but is listed
        // once.
        Take(3, ("Twice", 45), ("Low", 59), ("Middle", 60));
        Take(1, ("Twice", 45), ("Anywhere", 0), ("Top", 100));
        Assert.Equal(
            ["Anywhere/Brahma Low/Shiva Twice/Brahma", "Middle/Shiva Anywhere/Brahma", "Top/Brahma Anywhere/Brahma", "", ""],
            RankingBoards.Boards.Select(board => string.Join(' ', boards.BoardRows(board).Select(row => $"{row.Name}/{row.God}"))));
        Assert.Equal(("in 01:02", "Lotus"), (boards.ResetText(), boards.Ranked("Top")!.Guild));
        return Task.CompletedTask;

        // Builds one god's reply as the realm sends it, with numbered keys. The row number serves
        // as the standing, so later rows rank higher: Middle, at 2, comes before Anywhere, at 1.
        // The colour tag before the guild must be gone when Ranked is read.
        void Take(int id, params (string Name, int Level)[] rows)
        {
            Dictionary<string, EncodedValue> reply = new() { ["id"] = id, ["num"] = rows.Length };
            foreach (var (n, (name, level)) in rows.Index())
            {
                reply[$"name{n}"] = name;
                reply[$"level{n}"] = level;
                reply[$"value{n}"] = n;
                reply[$"guild{n}"] = "<#FFaa00>Lotus";
            }
            boards.TakeRows(new(reply));
        }
    });
}
