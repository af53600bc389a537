/*
 * Handles the window's form for posting a room and taking it down. WireForm connects the buttons
 * once and stores the choices in lbBand, lbSeats and lbHalls, while the chosen place lives in the
 * keyed list. PaintForm then rebuilds the place list, the marks, the explaining lines and the
 * enabled state from those fields and the player's current post. PostLobby sends the same choices
 * to the lobby source. WireForm has to run before PaintForm, because it creates the place list.
 */
namespace Qel;

// Opening a room, and closing it again.
public sealed partial class QelPartyWindow
{
    static readonly int[] AutoSeats = [2, 4, 7];
    /// <summary>0 lets anybody ask.</summary>
    static readonly (string Button, int Band)[] LobbyBands = [("lb_band_a", 0), ("lb_band_b", 5), ("lb_band_c", 10), ("lb_band_d", 20)];

    /// <summary>
    /// Null until WireForm has run.
    /// </summary>
    KeyedList<string, Place> places = null!;
    /// <summary>
    /// The form starts with any level and the largest seat wish, 7.
    /// </summary>
    int lbBand, lbSeats = AutoSeats[^1];
    bool lbHalls = true;

    static int MyLevel => QelSafeClient.Stat(QelSafeClient.Player, "level");
    static bool CanLead => PartySize == 0 || Leads;

    void WireForm(Wiring wiring)
    {
        places = new(Need("lb_places"), "party/place", static place => place.key, BindPlace)
        {
            SelectedClass = "pw__opt--on", Picked = QelUIAudio.Tick,
        };
        Choose(wiring, "lb_kind_hall", () => lbHalls = true);
        Choose(wiring, "lb_kind_world", () => lbHalls = false);
        // Each pass of the loop has its own seats variable, so each button keeps its own number.
        foreach (var (index, seats) in AutoSeats.Index()) Choose(wiring, $"lb_auto_{index}", () => lbSeats = seats);
        foreach (var (button, band) in LobbyBands) Choose(wiring, button, () => lbBand = band);
        Choose(wiring, "lb_post", PostLobby);
        Choose(wiring, "lb_down", () => Lob.TakeDown());

        static void BindPlace(Element option, Place place) => ((Button)option).Plain = QelLocalize.T(place.name).ToUpperInvariant();
    }

    void PostLobby()
    {
        // The wished seats are sent as chosen, not as the smaller number that SeatsLine may show.
        // A place with an empty key is treated like no choice.
        if (places.Selected is { key.Length: > 0 } place) Lob.Post(place.key, lbBand, Need<TextField>("lb_note").Value.Trim(), lbSeats);
        else QelPartyCore.Toast("Pick a place first.");
    }

    void PaintForm(Lobby? mine)
    {
        places.Show(AllPlaces().Where(place => place.hall == lbHalls));
        // Picks the first place when none is chosen, and must come before StateLine and the post
        // button, as both look at the selection.
        if (places is { Selected: null, Items: [var first, ..] }) places.Select(first.key);
        Mark("lb_kind_hall", lbHalls);
        Mark("lb_kind_world", !lbHalls);
        foreach (var (index, seats) in AutoSeats.Index()) Mark($"lb_auto_{index}", seats == lbSeats);
        foreach (var (button, band) in LobbyBands) Mark(button, band == lbBand);
        Need("lb_form").Displayed = CanLead;
        Set("lb_range", RangeLine());
        Set("lb_auto_note", SeatsLine());
        Set("lb_mine_state", StateLine(mine));
        Set("lb_say_hint", mine is { note.Length: > 0 }
            ? $"On the board now: “{RichText.Escape(mine.note)}”"
            : "Up to 60 letters, and everyone reading the board sees it. Leave it empty and your room still shows.");
        // One post at a time: a player already on the board, even as a seeker, has to take that
        // post down first.
        Need("lb_post").Enabled = mine is null && CanLead && places.Selected is not null && Lob.BoardKnown;
        Need("lb_down").Enabled = mine is not null;
    }

    /// <summary>
    /// The lower end stops at 1: level 3 with a band of 5 gives 1 to 8, not -2 to 8. A level below
    /// 1 counts as not known, so the text falls back to the bare distance.
    /// </summary>
    string RangeLine() =>
        lbBand < 1 ? "Anyone may ask, whatever their level."
        : MyLevel < 1 ? $"Players within {lbBand} levels of you may ask."
        : $"Players from {QelLevel.Text(Math.Max(1, MyLevel - lbBand), upper: true)} to {QelLevel.Text(MyLevel + lbBand, upper: true)} may ask.";

    /// <summary>
    /// SeatsFor cuts the wish to what the party leaves free, and the extra words appear only when
    /// it did. With a cap of 8 and 5 taken, a wish of 4 shows 3.
    /// </summary>
    string SeatsLine()
    {
        var shown = SeatsFor(lbSeats, PartySize);
        var why = shown < lbSeats ? " — your party already fills the rest" : "";
        return $"Your room will show {shown} open {Slots(shown)}{why}. Players ask to join and you say yes — nobody is dropped into your party.";
    }

    /// <summary>
    /// The first case that fits wins, so a missing board hides all else and a member who cannot
    /// lead hears about the leader before any post is described. The place is escaped once up front
    /// because the line is shown as markup.
    /// </summary>
    string StateLine(Lobby? mine)
    {
        var place = RichText.Escape(mine?.place ?? "");
        return mine switch
        {
            _ when !Lob.BoardKnown => "This server has no lobby board yet, so nothing can be posted or read. Everything below is the form it will use.",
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
