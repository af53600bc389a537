/// <summary>What other players ask.</summary>
static class InvitationStations
{
    [Station]
    static async Task Ana_invites_to_her_party_and_her_friends(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // Ana must be in the realm before any "as Ana" order can be carried out by her.
        visit.InRealm(world => world.Companion("Ana"));
        await visit.Try("as Ana invite");
        await tour.Seconds(2);
        await tour.Save("invitations/party");

        // Taken back before the next request, so that the friend picture is not shared with the
        // party question.
        await visit.Try("as Ana withdraw");
        await visit.Try("as Ana befriend");
        await tour.Seconds(2);
        await tour.Save("invitations/friend");

        await visit.Try("as Ana offline");
        // Delivered straight to the client as a message, with Ana already offline. The name
        // carries a markup tag, so the picture shows how the question writes such a name.
        await visit.Hear("privateInvite", new() { ["inviterOid"] = new Realm.Oid(1), ["inviterName"] = "<b>Ana", ["timeOut"] = 30 });
        await tour.Seconds(2);
        await tour.Save("invitations/instance");
    }

    [Station]
    static async Task Ana_invites_to_her_guild_and_to_a_trade(Tour tour)
    {
        var visit = await tour.EnterWorld();
        visit.InRealm(world => world.Companion("Ana"));
        await visit.Try("as Ana recruit");
        await tour.Seconds(2);
        await tour.Save("invitations/guild");
        // Settles the guild question first, so that the Agree further down answers the trade.
        await visit.Agree();

        await visit.Try("as Ana trade");
        await tour.Seconds(2);
        await tour.Save("invitations/trade");

        await visit.Try("as Ana withdraw trade");
        await tour.Seconds(0.6);
        await tour.Save("invitations/trade-withdrawn");

        // Asked a second time because the first trade was withdrawn; agreeing opens it, and
        // AcceptTrade then gives the player's own consent.
        await visit.Try("as Ana trade");
        await visit.Agree();
        await tour.Seconds(3);
        Selvane.SelvaneTrade.Instance!.AcceptTrade();
        await tour.Seconds(2.8);
        await tour.Save("invitations/trade-completed");
    }
}
