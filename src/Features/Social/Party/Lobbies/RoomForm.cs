/*
 * Runs the player's own room form: choosing a place, a level band and a number of seats, then
 * posting or taking down the notice. The constructor wires everything, and the chips write the
 * choices into lbBand, lbSeats and lbHalls. Paint takes the player's current post and derives the
 * lists, texts and enabled buttons from it, the choices and the party state. Posting and closing
 * go to the lobby source and end with the repaint callback, through which the owner is expected to
 * call Paint again.
 */
using static Qel.OwnParty;
using static Qel.QelPartyWindow;

namespace Qel;

/// <summary>The player's own room: opening it, and closing it again.</summary>
sealed class RoomForm
{
    static readonly int[] AutoSeats = [2, 4, 7];
    /// <summary>0 lets anybody ask.</summary>
    static readonly (string Button, int Band)[] LobbyBands = [("lb_band_a", 0), ("lb_band_b", 5), ("lb_band_c", 10), ("lb_band_d", 20)];

    readonly NamedParts parts;
    /// <summary>
    /// Called at each use, so the form follows whichever source is current and does not hold on to
    /// an old one.
    /// </summary>
    readonly Func<ILobbySource> lob;
    readonly PartyChips chips;
    /// <summary>
    /// Holds the chosen place as well as the list; there is no separate field for the selection.
    /// </summary>
    readonly KeyedList<string, Place> places;
    int lbBand, lbSeats = AutoSeats[^1];
    bool lbHalls = true;

    public RoomForm(Wiring wiring, Element view, Func<ILobbySource> lob, Action repaint)
    {
        parts = new(view);
        this.lob = lob;
        places = new(parts["lb_places"], "party/place", static place => place.key, BindPlace)
        {
            SelectedClass = "pw__opt--on", Picked = QelUIAudio.Tick,
        };
        chips = new(wiring, parts, repaint);
        // Each chip pairs a test for being on with the action that turns it on. The two kinds
        // share one bool, so exactly one of them is on.
        chips.Add("lb_kind_hall", () => lbHalls, () => lbHalls = true);
        chips.Add("lb_kind_world", () => !lbHalls, () => lbHalls = false);
        foreach (var (index, seats) in AutoSeats.Index()) chips.Add($"lb_auto_{index}", () => seats == lbSeats, () => lbSeats = seats);
        foreach (var (button, band) in LobbyBands) chips.Add(button, () => band == lbBand, () => lbBand = band);
        // Post and close have no on state, so they are wired directly and must call repaint
        // themselves.
        wiring.Tap(parts["lb_post"], () =>
        {
            PostLobby();
            repaint();
        });
        wiring.Tap(parts["lb_down"], () =>
        {
            lob().TakeDown();
            repaint();
        });

        static void BindPlace(Element option, Place place) => ((Button)option).Plain = QelLocalize.T(place.name).ToUpperInvariant();
    }

    bool BoardKnown => lob().BoardKnown;

    void PostLobby()
    {
        // An empty key is refused like a missing selection, and nothing is sent. The note is
        // trimmed, so one of spaces only is posted as empty.
        if (places.Selected is { key.Length: > 0 } place) lob().Post(place.key, lbBand, parts.Get<TextField>("lb_note").Value.Trim(), lbSeats);
        else QelPartyCore.Toast("Pick a place first.");
    }

    public void Paint(Lobby? mine)
    {
        // Only one kind of place is listed at a time, halls or world regions, and the list is
        // fetched again at each paint, so halls that arrive late show up.
        places.Show(AllPlaces().Where(place => place.hall == lbHalls));
        // Must precede StateLine and the post button below, which both read the selection. An
        // empty list leaves it null, and posting stays off.
        if (places is { Selected: null, Items: [var first, ..] }) places.Select(first.key);
        chips.Paint();
        parts.Show("lb_form", CanLead);
        parts.Set("lb_range", RangeLine());
        parts.Set("lb_auto_note", SeatsLine());
        parts.Set("lb_mine_state", StateLine(mine));
        parts.Set("lb_say_hint", mine is { note.Length: > 0 }
            ? $"On the board now: “{RichText.Escape(mine.note)}”"
            : "Up to 60 letters, and everyone reading the board sees it. Leave it empty and your room still shows.");
        // All four conditions are needed: no post yet, the right to lead, a place, and a board to
        // post on.
        parts["lb_post"].Enabled = mine is null && CanLead && places.Selected is not null && BoardKnown;
        parts["lb_down"].Enabled = mine is not null;
    }

    /// <summary>
    /// Band 10 at level 30 gives 20 to 40. Near the bottom the range is cut at 1, and with no known
    /// level only the distance is named.
    /// </summary>
    string RangeLine() =>
        lbBand < 1 ? "Anyone may ask, whatever their level."
        : MyLevel < 1 ? $"Players within {lbBand} levels of you may ask."
        : $"Players from {QelLevel.Text(Math.Max(1, MyLevel - lbBand), upper: true)} to {QelLevel.Text(MyLevel + lbBand, upper: true)} may ask.";

    /// <summary>
    /// The reason is added only when SeatsFor returned less than was wished. It never returns less
    /// than 1, so a full party still reads "1 open slot".
    /// </summary>
    string SeatsLine()
    {
        var shown = SeatsFor(lbSeats, PartySize);
        var why = shown < lbSeats ? " — your party already fills the rest" : "";
        return $"Your room will show {shown} open {Slots(shown)}{why}. Players ask to join and you say yes — nobody is dropped into your party.";
    }

    /// <summary>
    /// Order matters here: the board, then the right to lead, then the player's own post, and last
    /// the lack of places. A leader name of "-" stands for none and leads to the general sentence.
    /// </summary>
    string StateLine(Lobby? mine)
    {
        var place = RichText.Escape(mine?.place ?? "");
        return mine switch
        {
            _ when !BoardKnown => "This server has no lobby board yet, so nothing can be posted or read. Everything below is the form it will use.",
            _ when !CanLead => QelPartyCore.LeaderName(Group) is not "-" and var name
                ? $"Only the leader opens the room. {RichText.Escape(name)} can."
                : "Only the leader opens the room. Your leader can.",
            { seeking: true } => $"You are on the board as looking for a group{(place.Length > 0 ? $" at {place}" : "")}."
                + " Leaders can see you and invite you. Tap CLOSE IT if you would rather open a room.",
            not null => $"Your room is open at {(place.Length > 0 ? place : "anywhere")}, with {mine.seats} {Slots(mine.seats)} still open."
                + " Closing it only takes down the notice — your party stays exactly as it is.",
            _ when places.Selected is null => "The halls have not arrived from the server yet. A moment.",
            _ => "Nothing posted yet. Tap OPEN A ROOM and players will see it.",
        };
    }

    static string Slots(int count) => count == 1 ? "slot" : "slots";
}
