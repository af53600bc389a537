/*
 * Pictures the party from three sides: the frames on the HUD, the party window and the lobby
 * board. The stations gather companions, or let them ask to join, and then change the realm behind
 * the client's back with InRealm or Try. Since the client learns of this later, waits on rows,
 * labels and party size stand between a change and its picture. Leadership matters to the order:
 * what a leader may do comes first, then the lead is handed on and the member's view is shown.
 */
using Qel;
using Selvane;

/// <summary>The party's frames, its window and the lobby board.</summary>
static class PartyStations
{
    static readonly string[] seven = ["Ana", "Belan", "Chiro", "Devi", "Eshan", "Fara", "Hira"];

    [Station]
    static async Task Seven_frames_tell_how_the_party_stands(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.GatherParty(seven);
        visit.InRealm(static world => world.Try(world.Companion("Belan"), "patron 2"));
        SelvaneGroup.Instance!.PromoteToLeader(SelvaneGroup.Instance.Members[0].oid);
        await visit.Try("as Hira offline");
        // Sends Fara away early, as the walk takes time; the wait on the distance label further
        // down depends on it.
        await visit.Try("as Fara walk 72");
        foreach (var effect in (string[])["Blinded", "Turning Wheel", "Clear Water", "Mending Light"]) await visit.Try($"as Chiro effect {effect}");
        visit.InRealm(world =>
        {
            // Takes up to six effects in the book's order, leaving out those that hide, bring
            // sleep or hurt. The query is lazy and runs in the loop below, so it must stay inside
            // this call.
            var ills = world.Book["effects"].Where(effect => !effect.Flag("hidden") && !effect.Flag("sleep") && !effect.Has("hurts")).Take(6);
            foreach (var effect in ills) world.Get<Realm.Effects>().Lay(visit.Guest, world.Companion("Devi"), effect.Name);
        });
        await tour.Click(visit.PartyFrames.Need("pf_row_2"));
        await tour.Press(Key.Return);
        await tour.Seconds(1);
        // Fara is number 5 of `seven` counted from 0. The wait ends once the label gives a text
        // ending in m, as a distance does.
        await tour.Until(() => visit.PartyFrames.Need<Label>("pf_far_5").Text.EndsWith('m'));
        visit.InRealm(world =>
        {
            // Health is a share of the companion's own maximum, cut to a whole number: 0.15 of
            // 1,230 is 184.5 and becomes 184. It is set late, so that little time passes before
            // the picture.
            foreach (var (name, share) in new[] { ("Ana", 0.8), ("Belan", 0.4), ("Eshan", 0.15) })
                world.Companion(name).Set("health", (int)(world.Companion(name).Properties.Find<int>("health-max") * share));
        });
        await visit.Answered();
        await tour.Frames(2);
        await tour.Save("frames");
        await visit.Try("summon");
        await tour.Seconds(1.5);
        await tour.Save("frames-and-pet");
    }

    [Station]
    static async Task The_window_alone_as_leader_and_as_member(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenParty();
        await tour.Save("window/alone");
        await visit.GatherParty(seven);
        await visit.ClickInParty("pw_loot_dice");
        await visit.ClickInParty("pw_grade_3");
        await tour.Save("window/leader");
        await visit.ClickInParty("remove", visit.PartyRowOf("pw_roster", "Devi"));
        await tour.Save("window/remove");
        await visit.ClickInParty("pw_confirm_ok");
        // Giving the lead away comes after the loot, grade and removal steps, since the player is
        // a mere member once this is confirmed.
        await visit.ClickInParty("promote", visit.PartyRowOf("pw_roster", "Ana"));
        await tour.Save("window/promote");
        await visit.ClickInParty("pw_confirm_ok");
        await visit.ClickInParty("whisper", visit.PartyRowOf("pw_roster", "Belan"));
        await tour.Save("window/member");
        await visit.ClickInParty("pw_leave");
        await tour.Save("window/leave");
    }

    [Station]
    static async Task The_lobby_board_finds_company(Tour tour)
    {
        // Calls up the seven companions without making a party of them, so the player starts alone
        // and they are there to ask for a place.
        var visit = await tour.EnterWorld(new() { Prepare = static world => Array.ForEach(seven, name => world.Companion(name)) });
        await visit.Try("level 40");
        await tour.Seconds(6);
        await visit.OpenLobbyBoard();
        await tour.Save("board/empty");
        visit.InRealm(static world => world.Inhabit<Realm.Dungeons>());
        // The count has to match the rooms that Realm.Dungeons puts on the board; if their number
        // changes, this wait is never met.
        await tour.Until(() => visit.PartyWindow.Need("lb_rows").Children.Count == 6);
        await tour.Seconds(0.2);
        await tour.Save("board/rooms");

        // Posts through the client class instead of the form, which has its own turn further down.
        QelDungeonClient.PostBoard("MAP_ZURORUD", 0, "SEEK", on: true, seats: 0, note: "", band: 0);
        await visit.ClickInParty("lbz_f_seek");
        await tour.Until(() => visit.PartyRowOf("lb_rows", "Ann") is not null);
        await tour.Seconds(0.2);
        await tour.Save("board/seekers");
        await visit.ClickInParty("lb_down");
        await visit.ClickInParty("lb_f_all");

        await visit.ClickInParty("lb_kind_world");
        await visit.ClickInParty("lb_band_c");
        await tour.Click(visit.PartyWindow.Need("lb_note"));
        await tour.Type("Lions at the temple, then the wood");
        await visit.ClickInParty("lb_post");
        // Both requests must have come in before one is accepted; Ana's is taken, and the party
        // then counts one mate.
        await tour.Until(() => visit.PartyWindow.Need("lb_reqs").Children.Count == 2);
        await tour.Seconds(0.2);
        await tour.Save("board/own-room");
        await visit.ClickInParty("accept", visit.PartyRowOf("lb_reqs", "Ana"));
        await tour.Until(() => visit.PartyMates.Length == 1);
        await visit.ClickInParty("lb_f_fit");
        await tour.Save("board/fitting");

        QelPartyWindow.LobbySource = new QelPartyWindow.DarkLobbies();
        await tour.Seconds(1);
        await tour.Save("board/dark");
        // The source is static and would outlast this station, so the dark one is taken out again
        // before the board is used further.
        QelPartyWindow.LobbySource = null;

        await visit.ClickInParty("lb_f_all");
        await visit.ClickInParty("lb_down");
        // Needs the mate accepted above, as there must be someone to take the lead.
        SelvaneGroup.Instance!.PromoteToLeader(SelvaneGroup.Instance.Members[0].oid);
        // Eshan posts his room by sending the message himself. It has seven fields parted by bars,
        // as many as PostBoard takes above, and the wait below looks for the FULL button that
        // results.
        visit.InRealm(static world =>
            world.Companion("Eshan").Ask("sv.QEL_DUNGEON", new() { ["verb"] = "lfg", ["data"] = "vuded|0|LEAD|1|0|We are eight|0" }));
        await tour.Until(() => visit.PartyWindow.Need("lb_rows").FindAll<Button>().Exists(static act => act.Text == "FULL"));
        await tour.Seconds(2);
        await tour.Save("board/as-member");
    }
}
