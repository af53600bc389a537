/*
 * Feeds the client messages with endless texts, negative counts and long.MaxValue, and saves what
 * the mail, fellow and arena windows make of them. The messages are written by hand and heard
 * through visit.Hear; the local Hear adds a wait of 0.6 seconds and a picture. Between messages
 * the windows' own questions, such as the price or the removal of a friend, are opened and
 * pictured too.
 */
using Qel;

/// <summary>What a server might send that fits no window: endless texts with markup, and the largest numbers.</summary>
static class OverfullStations
{
    /// <summary>
    /// Ten characters a thousand times over: 10,000 in all, with a thousand b tags that are never
    /// closed.
    /// </summary>
    static readonly string endless = string.Concat(Enumerable.Repeat("<b>Long wo", 1000));

    [Station]
    static async Task Endless_letters_names_and_sides(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenMail();
        // Half of the attachments have no definition.
        tour.Meant(Flaw.StandIn, "ml_cols");
        Realm.Properties letter = new()
        {
            ["numMail"] = 1, ["mail_0ID"] = 1, ["mail_0SenderOid"] = new Realm.Oid(7), ["mail_0SenderName"] = endless,
            ["mail_0Subject"] = endless, ["mail_0Message"] = endless, ["mail_0NumItems"] = 10, ["mail_0CoD"] = true, ["mail_0Read"] = false,
            ["mail_0CurrencyType"] = 1, ["mail_0CurrencyAmount"] = long.MaxValue, ["mail_0Expiry"] = 1L,
        };
        // Even places get template 1301 and odd ones 987654, which has no definition. Place 0 has
        // the count -1, the others 9999.
        for (var place = 0; place < 10; place++)
            (letter[$"mail_0ItemTemplate{place}"], letter[$"mail_0ItemCount{place}"]) = (place % 2 == 0 ? 1301 : 987654, place == 0 ? -1 : 9999);
        await Hear("MailList", letter, "letter");
        await visit.OpenCard(visit.Mail.FindAllByClass("att")[1]);
        await tour.Save("overfull/unknown-item");
        await tour.Press(Key.Escape);
        await visit.Press(visit.Mail.Need("ml_takecoin"));
        await tour.Save("overfull/price");
        // Declined, so that the letter stays as it is for the reply.
        await visit.Decline();
        await visit.Press(visit.Mail.Need("ml_reply"));
        await tour.Save("overfull/reply");
        QelMailWindow.Close();

        await visit.OpenFellows();
        await visit.ChooseOnTheRail("EVERYONE");
        await Hear("sv.friedList", new()
        {
            ["friendsCount"] = 2, ["blockCount"] = 0,
            ["friendOid0"] = new Realm.Oid(7), ["friendName0"] = endless, ["friendOnline0"] = true,
            ["friendOid1"] = new Realm.Oid(8), ["friendName1"] = "", ["friendOnline1"] = false,
        }, "friends");
        await visit.Press(visit.FellowVerb("REMOVE"));
        await tour.Save("overfull/remove");
        QelFellowWindow.OpenRankings();
        await Hear("sv.RANKING_UPDATE", new()
        {
            ["id"] = 26001, ["num"] = 1, ["name0"] = endless, ["guild0"] = endless, ["race0"] = endless, ["value0"] = long.MaxValue,
        }, "rankings");
        QelFellowWindow.Close();

        // This goes through visit.Hear, not the local one, because the score is pictured only
        // after arena_end.
        await visit.Hear("arena_setup", ArenaBoards.Of((endless, 500_000, [endless]), (endless, -1, [.. Enumerable.Repeat("Many", 12)])));
        await Hear("arena_end", [], "score");

        async Task Hear(string subtype, Realm.Properties values, string picture)
        {
            await visit.Hear(subtype, values);
            await tour.Seconds(0.6);
            await tour.Save($"overfull/{picture}");
        }
    }
}
