/*
 * Walks through the pages of the fellow window, friends in one station and rankings in the other,
 * and saves pictures on the way. The friends are made, invited and blocked in one visit, so the
 * later steps build on the earlier ones. The rankings are looked at first at a low level and again
 * after level and standing are raised.
 */
using Qel;

static class FellowStations
{
    [Station]
    static async Task Friends_are_found_and_kept(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.OpenFellows();
        await tour.Save("friends/nobody-yet");
        await visit.Arrange("guild rank 1");
        await tour.Save("friends/suggestions");

        await visit.MakeFriends("Ana", "Belan", "Devi", "Eshan", "Gopal", "Jaya", "Lomas", "Mavi");
        await visit.ChooseOnTheRail("EVERYONE");
        await visit.Press(visit.FriendRow("Devi").Need("star"));
        await visit.Press(visit.FriendRow("Belan"));
        await visit.FillIn(visit.Fellows.Need("fw_notef"), "Owes me a rematch");
        await visit.Press(visit.FellowVerb("INVITE TO PARTY"));
        // The picture waits until the invited friend has joined the party.
        await tour.Until(() => visit.PartyMates.Length == 1);
        await visit.Painted();
        await tour.Save("friends/everyone");

        await visit.Press(visit.FriendRow("Mavi"));
        await visit.Press(visit.FellowVerb("REMOVE"));
        await tour.Save("friends/remove");
        // Escape drops the question, so that Mavi is still a friend and can be blocked next.
        await tour.Press(Key.Escape);
        await visit.Press(visit.FellowVerb("BLOCK"));
        await visit.Press(visit.Fellows.Need("fw_askgo"));
        await visit.ChooseOnTheRail("BLOCKED");
        await tour.Save("friends/blocked");

        await visit.ChooseOnTheRail("REQUESTS");
        // The requests come in while their page is already open.
        await visit.Arrange("as Hira befriend", "as Chiro befriend");
        await tour.Seconds(2);
        await tour.Save("friends/requests");
    }

    [Station]
    static async Task The_rankings(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("level 20");
        await tour.Seconds(5);
        await visit.OpenFellows();
        await visit.ChooseOnTheRail("rankings");
        await tour.Save("rankings/no-board");
        await visit.ChooseOnTheRail("TOP GUILD");
        await tour.Save("rankings/locked");
        // Closed, so that the menu opens it anew with the higher level.
        QelFellowWindow.Close();

        await visit.Arrange("level 120", "standing 9000");
        await tour.Seconds(5);
        await visit.OpenByMenu("mnu_rankings");
        Selvane.NetworkAPI.SendRequest("sv.GET_RANKING_LIST");
        await visit.Painted();
        await visit.ChooseOnTheRail("HIGH VEDID");
        await tour.Save("rankings/high-vedid");
    }
}
