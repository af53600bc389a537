/*
 * Checks the board where parties look for members: what a row offers, how many seats a room shows,
 * and how searching, joining, posting and closing work in a running game. The two theories call
 * LobbyList.ActionFor and QelPartyWindow.SeatsFor directly, without a world. The two visits share
 * withRooms, whose companions and dungeon must be in place on arrival because the row and request
 * counts depend on them.
 */
using Qel;
using Lobby = Qel.QelPartyWindow.Lobby;

namespace Tests.Parties;

public class LobbyBoardTests
{
    /// <summary>
    /// The scripts find Ana, Chiro and Hira by name and expect three rows and two requests, so a
    /// change to this list or its names changes what both visits see.
    /// </summary>
    static readonly Arrival withRooms = new()
    {
        Prepare = static world =>
        {
            foreach (var name in (string[])["Ana", "Chiro", "Devi", "Hira"]) world.Companion(name);
            world.Inhabit<Realm.Dungeons>();
        },
    };

    /// <summary>
    /// The order of the checks shows where two reasons meet: an own room with 0 seats says "YOURS"
    /// and not "FULL". Level 51 lies just outside the 30 to 50 set below, yet a seeker is offered
    /// "INVITE" at level 1, so the range does not bind there. Both 0 and 8 seats count as full.
    /// </summary>
    [Theory]
    [InlineData(false, 3, false, 40, false, "JOIN", true), InlineData(false, 3, false, 40, true, "LEAVE YOUR PARTY FIRST", false)]
    [InlineData(false, 0, false, 40, false, "FULL", false), InlineData(false, 8, false, 40, false, "FULL", false)]
    [InlineData(false, 3, false, 51, false, "NOT YOUR LEVEL", false), InlineData(false, 0, true, 40, false, "YOURS", false)]
    [InlineData(true, 0, true, 40, false, "THAT IS YOU", false), InlineData(true, 0, false, 1, false, "INVITE", true)]
    [InlineData(true, 0, false, 40, true, "ONLY THE LEADER", false)]
    public void A_row_offers_what_can_be_done_or_says_why_not(bool seeks, int seats, bool own, int level, bool follows, string text, bool on)
    {
        var lobby = new Lobby(1, "", "Ana", seeks) { seats = seats, minLevel = 30, maxLevel = 50 };
        Assert.Equal((text, on), LobbyList.ActionFor(lobby, own, level, inParty: follows, canLead: !follows));
    }

    /// <summary>
    /// The rows fit a party of 8: with 3 taken, a wish for 7 shrinks to 8 - 3 = 5. A wish of 0
    /// stands for whatever is free, so 2 taken gives 6. The result stays at 1 or more even when 19
    /// are taken.
    /// </summary>
    [Theory]
    [InlineData(4, 0, 4), InlineData(7, 1, 7), InlineData(7, 3, 5), InlineData(0, 2, 6), InlineData(2, 7, 1), InlineData(2, 19, 1)]
    public void A_room_shows_no_more_seats_than_are_free(int wished, int taken, int shown) =>
        Assert.Equal(shown, QelPartyWindow.SeatsFor(wished, taken));

    [Fact]
    public void A_search_finds_a_room_without_a_step_and_its_leader_invites() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenLobbyBoard();
        await visit.Game.Until(() => visit.PartyWindow.Need("lb_rows").Children.Count == 3);
        // Height is set to 0 in both positions, so that settling on the ground does not count as a
        // step.
        var place = visit.Player.Position with { Y = 0 };
        await visit.Game.Click(visit.PartyWindow.Need("lbz_search"));
        // The search field has the focus, so holding the walking key must not move the player.
        await visit.Game.Hold(Key.W, 0.3);
        await visit.Game.Type("WARDENS");
        await visit.Game.Until(() => visit.PartyWindow.Need<Label>("lb_count").Text == "1 LOBBY");
        Assert.Equal(place, visit.Player.Position with { Y = 0 });
        await visit.ClickInParty("lb_act", visit.PartyRowOf("lb_rows", "Chiro"));
        await visit.Game.Until(() => visit.Above("ov_cnf_yes").IsShown);
        await visit.Agree();
        await visit.Game.Until(() => visit.PartyMates is ["Chiro"]);

        // The field gets the focus again so that the window is switched off in the middle of
        // typing. The HUD has to be back at once, and the keyboard must be released soon after.
        await visit.Game.Click(visit.PartyWindow.Need("lbz_search"));
        QelPartyWindow.Instance!.Enabled = false;
        Assert.True(QelHudSystem.Instance!.IsDisplayed);
        await visit.Game.Until(() => !QelSafeClient.UIHasFocus());
    }, withRooms);

    [Fact]
    public void A_room_is_opened_takes_one_asker_puts_off_another_and_is_closed() => Visit.ToTheWorld(async visit =>
    {
        await visit.OpenParty();
        await visit.ClickInParty("pw_nearby");
        Assert.False(QelHudSystem.Instance!.IsDisplayed);
        await visit.Game.Until(() => visit.PartyWindow.Need("lb_post").Enabled);
        await visit.ClickInParty("lb_auto_1");
        await visit.ClickInParty("lb_post");
        Assert.StartsWith("Your room is open at Vuded Dungeon, with 4 slots", visit.PartyWindow.Need<Label>("lb_mine_state").Text);
        await visit.Game.Until(() => visit.PartyWindow.Need("lb_reqs").Children.Count == 2);
        await visit.Game.Frames(2);
        // Hira is put off and Ana accepted, and both rows must be gone from the requests, though
        // Ana alone joins the party.
        await visit.ClickInParty("later", visit.PartyRowOf("lb_reqs", "Hira"));
        await visit.ClickInParty("accept", visit.PartyRowOf("lb_reqs", "Ana"));
        await visit.Game.Until(() => visit.PartyMates is ["Ana"]);
        Assert.Empty(visit.PartyWindow.Need("lb_reqs").Children);
        await visit.ClickInParty("lb_down");
        // Ann is the player's own character, so a missing row means that the closed room has left
        // the list.
        Assert.Null(visit.PartyRowOf("lb_rows", "Ann"));
        Assert.True(visit.PartyWindow.Need("lb_post").Enabled);
        await visit.Game.Press(Key.Escape);
        await visit.Game.Until(() => QelHudSystem.Instance!.IsDisplayed);
    }, withRooms);
}
