/*
 * Lists the players who ask for a seat in the player's room and sends back the answer. Paint
 * stores the player's post, shows the source's requests and writes a line on how many wait.
 * BindRequest fills each row and uses the stored post to say which room is meant. Both buttons go
 * through Answer, which passes the decision to the source and asks for a repaint.
 */
using static Qel.QelPartyWindow;

namespace Qel;

/// <summary>The requests for a seat in the player's room.</summary>
sealed class SeatRequests
{
    readonly NamedParts parts;
    readonly Func<ILobbySource> lob;
    readonly Action repaint;
    readonly KeyedList<long, Ask> requests;
    Lobby? ownPost;

    public SeatRequests(Element view, Func<ILobbySource> lob, Action repaint)
    {
        parts = new(view);
        this.lob = lob;
        this.repaint = repaint;
        requests = new(parts["lb_reqs"], "party/request", static ask => ask.id, BindRequest) { SelectedClass = null };
        requests.OnButton("later", ask => Answer(ask, yes: false));
        requests.OnButton("accept", ask => Answer(ask, yes: true));
    }

    void Answer(Ask ask, bool yes)
    {
        // The next person moves up into the row.
        Router.CountOnce();
        QelUIAudio.Tick();
        lob().Answer(ask.id, yes);
        repaint();
    }

    public void Paint(Lobby? mine)
    {
        // Has to be set before Show, since BindRequest reads it for the room's name.
        ownPost = mine;
        requests.Show(lob().Asks);
        // The missing board is tested before the count; otherwise its empty list would read as
        // nobody having asked.
        parts.Set("lb_req_note", requests.Items.Count switch
        {
            _ when !lob().BoardKnown => "Requests arrive here once the lane is live.",
            0 => "Nobody has asked for a slot yet.",
            1 => "1 player is waiting.",
            var count => $"{count} players are waiting.",
        });
    }

    void BindRequest(Element row, Ask ask)
    {
        var portrait = QelPartyFrame.PortraitForOid(ask.id);
        // TrimEnd drops the space that is left when the room has no tier.
        var room = ownPost is null ? "" : $"{QelLocalize.T(ownPost.place)} {QelLocalize.T(ownPost.TierWord)}".TrimEnd();
        var place = ownPost is { place.Length: > 0 } ? "  ·  " + QelLocalize.T("for {0}").Replace("{0}", room) : "";
        row.Need("face").Style.BackgroundImage = portrait;
        // The letter stands in for a missing portrait, with "?" for an empty name.
        row.Need<Label>("initial").Plain = portrait is not null ? "" : ask.who.Length > 0 ? ask.who[..1].ToUpperInvariant() : "?";
        row.Need<Label>("name").Plain = ask.who;
        row.Need<Label>("meta").Plain = QelLocalize.T(QelPartyCore.LevelText(ask.level)) + place;
    }
}
