/*
 * Checks the dungeon side of the atlas: the terms of a hall, the party's readiness, the board of
 * rooms, the entry itself and the list of loot. A visit opens the halls, clicks elements by name
 * and reads the button's caption and the note beside it. The other side is played by companions in
 * the realm, or by messages given straight to the client. Since the realm answers later, steps
 * that need an answer wait for a caption, a scene or a question before they go on.
 */
using Qel;
using Selvane;

namespace Tests;

public class AtlasHallTests
{
    /// <summary>
    /// The tags are there to be shown as text. A label that read markup would swallow them.
    /// </summary>
    const string Marked = "<b>Ana</b>";

    /// <summary>
    /// Caption and note are read together, so that a wait or an assertion cannot pass with one from
    /// the new state and one from the old.
    /// </summary>
    static (string Caption, string Note) EntryOf(Visit visit) => (visit.AtlasText("at_dg_go_t"), visit.AtlasText("at_dg_note"));

    /// <summary>
    /// Each row changes one value of the offer for the first hall, or for the whole server, and
    /// leaves the rest. A maximum of 0 is taken as a real limit, hence "LV 1 to LV 0", while 0
    /// tiers close the hall without a reason.
    /// </summary>
    [Theory]
    [InlineData("enabled", false, "The dungeon gates are closed on this server for now.")]
    [InlineData("d0_locked", true, "The Game Masters are testing these halls. They open soon.")]
    [InlineData("d0_min", 5, "This hall is for LV 5 and above.")]
    [InlineData("d0_max", 0, "This hall is for LV 1 to LV 0.")]
    [InlineData("d0_tiers", 0, "")]
    public void A_hall_that_cannot_be_entered_says_why_and_leaves_nothing_behind_in_the_next(string key, object value, string note) =>
        Visit.ToTheWorld(async visit =>
        {
            await visit.OpenHalls();
            await visit.BeOffered((key, value));
            Assert.Equal(("NOT NOW", note), EntryOf(visit));
            Assert.Equal(key == "d0_locked", visit.Atlas.Need("at_dg_lock").IsShown);

            // The next hall has nothing to offer. Its note, gates and lock must be empty or hidden
            // even though the hall before has just filled them.
            await visit.Game.Click(visit.Atlas.Need("at_dgc_2"));
            await visit.Game.Frames(1);
            Assert.Equal(("NOT OPEN YET", ""), EntryOf(visit));
            Assert.Empty(visit.Atlas.Need("at_dg_gates").Children);
            Assert.False(visit.Atlas.Need("at_dg_lock").IsShown || visit.Atlas.Need("at_dg_go").Enabled);
        });

    [Fact]
    public void The_leader_waits_for_the_party_and_then_takes_it_to_the_chosen_terrace() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 10");
        // Ana must not answer by herself, or the waiting state could be over before it is read.
        // Her READY is sent by hand below.
        visit.InRealm(world => world.Companion("Ana").Answers = Realm.Answers.Never);
        await visit.GatherParty("Ana");
        await visit.OpenHalls();
        await visit.ClickInAtlas("at_tr_1");
        Assert.Equal(("WAITING FOR 1", "Waiting for Ana to press READY."), EntryOf(visit));
        visit.InRealm(world => world.Companion("Ana").Ask(QelDungeonClient.Ext, new() { ["verb"] = "ready", ["data"] = "1" }));
        await visit.Game.Until(() => EntryOf(visit) == ("ENTER   ·   MEDIUM", ""));
        await visit.JourneyTo("Qel_VudedDungeon", "at_dg_go");
        // The tier counts from 0, so the terrace at_tr_1, captioned MEDIUM, is tier 1. The two
        // seats are the leader and Ana.
        Assert.Equal((1, 2), (QelDungeonClient.CurrentRun!.tier, QelDungeonClient.CurrentRun.seats.Count));
        await visit.OpenAtlas();
        Assert.Equal("You are already inside a run.", EntryOf(visit).Note);
    });

    [Fact]
    public void A_leader_calls_his_party_by_looking_at_the_halls_and_not_by_opening_the_atlas() => Visit.ToTheWorld(async visit =>
    {
        await visit.Try("level 10");
        Realm.Companion? ana = null;
        // The companion is kept outside the realm's callback, so that what she has heard can be
        // compared before and after the halls are looked at.
        visit.InRealm(world => (ana = world.Companion("Ana")).Answers = Realm.Answers.Never);
        await visit.GatherParty("Ana");
        await visit.OpenAtlas();
        Assert.DoesNotContain(ana!.Heard, IsCall);
        await visit.ClickInAtlas("at_tab_1");
        Assert.Contains(ana.Heard, IsCall);

        static bool IsCall(Realm.Heard heard) => heard.Text.StartsWith("Ann waits for you at ", StringComparison.Ordinal);
    });

    [Fact]
    public void The_leader_of_two_is_in_a_party_and_too_young_for_the_hardest_terrace() => Visit.ToTheWorld(async visit =>
    {
        await visit.GatherParty("Ana");
        await visit.OpenHalls();
        // This player has not been raised in level, so the minimum of 20 speaks before any waiting
        // for Ana does.
        await visit.ClickInAtlas("at_tr_2");
        Assert.Equal(("NOT NOW", "This hall is for LV 20 and above."), EntryOf(visit));
        await visit.ClickInAtlas("at_dg_lobopen", "atz_dg_find");
        // Someone who already leads a party cannot seek one, so the board hides that button and
        // leaves only the opening of a room.
        Assert.False(visit.Atlas.Need("inv_seek").Displayed);
        await visit.ClickInAtlas("inv_toggle");
        Assert.StartsWith("Your room is open. 6 slots left", visit.AtlasText("inv_note"));
    });

    [Fact]
    public void A_room_is_joined_from_the_board_and_ready_lets_its_leader_go_down() => Visit.ToTheWorld(async visit =>
    {
        // Eshan's post reaches the board through the realm, as another player's would. The listing
        // has to name the hall and tier that are being looked at, or the row would not appear.
        visit.InRealm(world => world.Companion("Eshan").Ask(QelDungeonClient.Ext, new() { ["verb"] = "lfg", ["data"] = "vuded|0|LEAD|1|2||0" }));
        await visit.OpenHalls();
        await visit.ClickInAtlas("at_dg_lobopen", "atz_dg_find");
        var join = visit.AtlasRow("inv_rooms", "Eshan").Need<Button>("go");
        await visit.ClickInAtlas(join);
        // The same button is read after the click: it must stay in its row, changed and disabled,
        // so that the request is not sent twice.
        Assert.Equal(("ASKED", false), (join.Text, join.Enabled));
        // Eshan's consent comes back as a question to the player. After it is accepted the board
        // has to be closed, because the seat to be pressed lies in the hall view.
        await visit.Game.Until(() => QelOverlay.IsAsking);
        await visit.Agree();
        await visit.Game.Seconds(0.5);
        await visit.ClickInAtlas("inv_x");
        await visit.Game.Until(() => EntryOf(visit).Caption == "PRESS READY ON YOUR SEAT");
        await visit.Game.Click(visit.Atlas.Need("at_seat_0"));
        Assert.Equal("READY   ·   WAITING FOR THE LEADER", EntryOf(visit).Caption);
        // The player does nothing more here. Eshan, as the leader, starts the run, and the player
        // is taken along.
        await visit.Game.Until(() => Scenes.Active.Name == "Qel_VudedDungeon");
    });

    [Fact]
    public void An_entry_that_gets_no_answer_frees_the_button_again() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenHalls();
        // Only the realm knows that the player is too young.
        await visit.BeOffered(("d0_t2_min", 1));
        await visit.ClickInAtlas("at_tr_2", "at_dg_go");
        await visit.Game.Seconds(0.5);
        // The drop is ordered before the question is confirmed, so that the entry sent by the
        // confirmation is the one left without an answer.
        visit.InRealm(world => world.Try(visit.Guest, "drop"));
        await visit.Game.Click(visit.Above("ov_cnf_yes"));
        await visit.Game.Until(() => EntryOf(visit) == ("OPENING…", "Opening the halls…"));
        await visit.Game.Until(() => EntryOf(visit).Caption != "OPENING…");
        // The offer is made again because the realm's own terms may have come in meanwhile. With
        // them the terrace would read NOT NOW for this player's level, and the button would say
        // nothing about the missing answer.
        await visit.BeOffered(("d0_t2_min", 1));
        Assert.True(visit.Atlas.Need("at_dg_go").Enabled);
        Assert.Equal(("ENTER   ·   HARD", "The halls did not answer. Nothing was spent; try again."), EntryOf(visit));
    });

    [Fact]
    public void The_board_shows_only_its_own_listing_and_reads_no_markup() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenHalls();
        await visit.ClickInAtlas("at_dg_lobopen", "atz_dg_find");
        // Another hall's key and another tier are both turned away. The third listing fits and
        // yields one row of its two, since the player's own post is left out.
        Assert.Empty(RoomsAfterListing("MAP_ZURORUD", 0));
        Assert.Empty(RoomsAfterListing("vuded", 1));
        Assert.Equal([Marked], RoomsAfterListing("vuded", 0));
        Feed("qelDungeon.lobby", new() { ["leader"] = QelSafeClient.PlayerOid, ["n"] = 2, ["p0_leader"] = true, ["p1_name"] = Marked });
        // One name has come in by two ways, as a room with a note and as a party member. The
        // search covers the labels of the whole atlas, and each one that holds the name must be
        // plain.
        var naming = visit.Atlas.FindAll<Label>().FindAll(label => label.Text.Contains(Marked));
        Assert.Equal(["at_dg_note", "line", "name"], naming.Select(label => label.Name).Order());
        Assert.All(naming, label => Assert.True(label.IsPlain));

        IEnumerable<string> RoomsAfterListing(string key, int tier)
        {
            Feed("qelDungeon.lfg", new()
            {
                ["key"] = key, ["tier"] = tier, ["n"] = 2, ["e0_oid"] = 7, ["e0_name"] = Marked, ["e0_note"] = Marked, ["e0_role"] = "LEAD",
                ["e1_oid"] = QelSafeClient.PlayerOid, ["e1_role"] = "LEAD",
            });
            // The names are read only when the result is walked through, so each listing must be
            // checked before the next is fed.
            return visit.Atlas.Need("inv_rooms").Children.Select(row => row.Need<Label>("name").Text);
        }

        // Within the frame, so that the board's own poll cannot come between.
        static void Feed(string subtype, Dictionary<string, EncodedValue> values)
        {
            var message = new ExtensionMessage(0, false) { Properties = { ["ext_msg_subtype"] = subtype } };
            foreach (var (key, value) in values) message.Properties[key] = value;
            NetworkAPI.HandleExtensionMessage(message);
        }
    });

    [Fact]
    public void Escape_closes_the_lobby_before_the_atlas_and_a_post_outlives_both() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenHalls();
        await visit.ClickInAtlas("at_dg_lobopen", "atz_dg_find", "inv_seek");
        Assert.Equal("STOP WAITING", visit.AtlasText("inv_toggle"));
        // The board is open inside the lobby, and the first press closes the lobby only. The
        // second closes the atlas, and the board may not stay open behind it.
        await visit.Game.Press(Key.Escape);
        Assert.Equal((true, false), (QelAtlasWindow.IsOpen, QelAtlasWindow.Instance!.LobbyOpen));
        await visit.Game.Press(Key.Escape);
        Assert.Equal((false, false), (QelAtlasWindow.IsOpen, QelAtlasWindow.Instance.BoardOpen));

        await visit.OpenAtlas();
        // The toggle withdraws a post if there is one and opens a room if there is none. Ending
        // with an empty post therefore shows that the post had outlived the closed windows.
        await visit.ClickInAtlas("at_dg_lobopen", "atz_dg_find", "inv_toggle");
        Assert.Equal(("OPEN A ROOM", ""), (visit.AtlasText("inv_toggle"), QelDungeonClient.MyPost));
    });

    [Theory]
    [InlineData("inv_seek", "SEEK")]
    [InlineData("inv_toggle", "LEAD")]
    public void Quick_presses_post_once_and_do_not_take_it_back(string button, string role) => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenHalls();
        await visit.ClickInAtlas("at_dg_lobopen", "atz_dg_find");
        List<string> posts = [];
        QelDungeonClient.BoardChanged += () => posts.Add(QelDungeonClient.MyPost);
        await visit.Game.ClickThrice(Visitor.PlaceOf(visit.Atlas.Need(button)));
        await visit.Painted();
        // Empty posts before the first press are skipped. A later empty one would stay in the list
        // and fail: "SEEK", then "", gives two distinct values where one is expected.
        Assert.Equal([role], posts.SkipWhile(static post => post.Length == 0).Distinct());
    });

    [Fact]
    public void A_chest_list_that_the_server_refuses_is_not_asked_for_at_every_refusal() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenHalls();
        // The client is told of 4 tiers, and the realm answers its question about the chests with
        // a refusal, which the next assertion confirms.
        await visit.BeOffered(("d0_tiers", 4));
        var asked = visit.Overhear(subtype => subtype.StartsWith(QelDungeonClient.Ext, StringComparison.Ordinal));
        var since = Clock.UnscaledTime;
        for (var round = 0; round < 20; round++) await visit.Answered();
        Assert.Equal(("rewards", "Unknown"), (QelDungeonClient.LastVerb, QelDungeonClient.LastReason));
        // The bound grows with real time and not with the number of answers: 3 messages at once
        // and one more for each second. If the twenty rounds take 2 seconds, 5 messages are
        // allowed.
        Assert.InRange(asked.Count, 0, 3 + Clock.UnscaledTime - since);
    });

    [Fact]
    public void Loot_that_names_unknown_items_or_none_is_still_shown() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenHalls();
        // The first pool has no name, chance or rows: its key stands in for the name and fixed
        // words for the others. Only the first five texts are compared, since the second pool's
        // follow.
        Assert.Equal(["FIRST", "NOT SET", "the keeper's list", "Nothing listed yet.", "SECOND"], (await Shown([])).Take(5));
        Assert.Equal(
            ["SECOND", "80% CHANCE", "one of 1", "I4", "2–3", "2.5%"],
            await Shown(new() { ["pl1_n"] = 1, ["pl1_r0_item"] = 404, ["pl1_r0_countMin"] = 2, ["pl1_r0_countMax"] = 3, ["pl1_r0_pct"] = 2.5f }));

        async Task<IEnumerable<string>> Shown(Realm.Properties rows)
        {
            await visit.Hear("qelDungeon.rewards", new(rows)
            {
                ["key"] = "vuded", ["tier"] = 0, ["n"] = 2, ["pl0_key"] = "first", ["pl1_name"] = "Second", ["pl1_chance"] = 80,
            });
            await visit.Game.Frames(2);
            return visit.Atlas.Need("at_dg_rw").FindAll<Label>().Select(label => label.Text).Where(text => text.Length > 0);
        }
    });
}
