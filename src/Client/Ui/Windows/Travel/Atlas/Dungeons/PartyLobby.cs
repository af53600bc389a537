/*
 * Seats the party in numbered chairs and shows who is ready, on a card over the atlas and as dots
 * and a tally on the page. Paint turns the list of party members into one Chair per position, and
 * the keyed list binds each to its card. Readiness matters only where the selected dungeon has a
 * live lane; MustGetReady decides that for both the look of a seat and what a press does. An open
 * seat leads through FindCompany to the board or to the window of nearby players, and the player's
 * own seat toggles his word through QelDungeonClient.
 */
using Def = Qel.QelDungeonClient.Def;
using Dungeon = Qel.QelDungeonCatalog.Dungeon;
using static Qel.AtlasKit;
using static Qel.DungeonChoice;
using static Qel.GateRules;
using static Qel.PartySeats;

namespace Qel;

/// <summary>The party's eight seats, and who in them is ready: a tally on the page, and a card over the atlas.</summary>
sealed class PartyLobby
{
    readonly Element page, wrap;
    readonly DungeonChoice choice;
    readonly Action openBoard;
    readonly KeyedList<int, Chair> seatCards;

    /// <param name="Taken">Null for an open seat.</param>
    /// <param name="IsNext">The first of the open ones.</param>
    sealed record Chair(int Position, PartySeat? Taken, bool IsNext);

    /// <param name="wrap">The card, with the veil behind it.</param>
    /// <param name="openBoard">Shows who else wants to go where a lane leads.</param>
    public PartyLobby(Wiring wiring, Element page, Element wrap, DungeonChoice choice, Action openBoard)
    {
        this.page = page;
        this.wrap = wrap;
        this.choice = choice;
        this.openBoard = openBoard;
        // Keyed by position and not by player, so a card keeps its place when somebody joins or
        // leaves.
        seatCards = new(wrap.Need("at_dg_seats"), "atlas/seat", static chair => chair.Position, BindChair)
        {
            SelectedClass = null, Clicked = (chair, _) => PressChair(chair),
        };
        wiring.Click(page.Need("at_dg_lobopen"), () =>
        {
            QelUIAudio.Open();
            SetLobby(true);
        });
        wiring.Tap(wrap.Need("at_dg_lobx"), () => SetLobby(false));
        wiring.Click(wrap.Need("at_dg_lobveil"), () => SetLobby(false));
        wiring.Tap(wrap.Need("atz_dg_find"), FindCompany);
    }

    public bool LobbyOpen { get; private set; }

    public void SetLobby(bool on)
    {
        // Lets the close buttons and the page's Closed call this freely, and keeps the opening
        // animation from replaying on a card already open.
        if (on == LobbyOpen) return;
        LobbyOpen = on;
        wrap.Classes.Set("dg__lobwrap--on", on);
        if (on) wrap.FindByClass("dg__lobcard")!.PlayIn("k-pane-in", 0, 360);
    }

    /// <summary>
    /// The board lists posts by lane, so a dungeon without a live lane offers the players nearby
    /// instead. If no party window is registered, nothing happens.
    /// </summary>
    void FindCompany()
    {
        if (LiveLane(choice.Current) is not null) openBoard();
        else Door<IPartyDoor>.Window?.OpenNearby();
    }

    public void Paint()
    {
        var d = choice.Current;
        // Members beyond the number of seats are cut off, which keeps the tally from exceeding its
        // total.
        PartySeat[] seats = [.. Seats().Take(LobbySeats)];
        // With 3 seated, positions 0 to 2 are taken, 3 is the next one and the rest are plain open
        // seats. In a full party the length matches no position, so none is marked as next.
        seatCards.Show(Enumerable.Range(0, LobbySeats).Select(at => new Chair(at, seats.ElementAtOrDefault(at), at == seats.Length)));
        foreach (var (at, dot) in page.Need("at_dg_dots").Children.Index()) dot.Classes.Set("dg__dot--taken", at < seats.Length);
        page.Set("at_dg_party", $"{seats.Length} / {LobbySeats}");
        wrap.Set("at_dg_lobtally", $"{seats.Length} / {LobbySeats}");
        wrap.Set("at_dg_lobfor", d.name.ToUpperInvariant());
        wrap.Set("at_dg_lobnote", LobbyNote(LiveLane(d), isAlone: seats.Length < 2));
    }

    /// <summary>
    /// Without a lane the members enter one by one, so neither the leader's ENTER nor a chest is
    /// mentioned. A party of one counts as alone.
    /// </summary>
    static string LobbyNote(Def? lane, bool isAlone)
    {
        if (lane is null)
            return (isAlone ? "Bring a party: tap an open slot to invite the players around you." : "Your party is seated.")
                + " Each member enters through the gate on their own.";
        var company = isAlone
            ? "Bring a party, or go alone: the leader's ENTER carries everyone seated into one private copy. "
            : "Your party is seated. The leader's ENTER carries everyone into one private copy. ";
        return company + (!lane.RewardedToday ? DungeonEntry.FirstClearPays
            : lane.PassesLeft ? $"Your chest is claimed today; a Dungeon Pass buys another ({lane.passesUsed} / {lane.passCap} used)."
            : "Your chest is claimed today - you can still help.");
    }

    /// <summary>Whether somebody has to get ready: only a lane asks for it, and never of the leader.</summary>
    bool MustGetReady(PartySeat? seat) => seat is { leader: false } && LiveLane(choice.Current) is not null;

    static bool IsReady(PartySeat seat)
    {
        var lobby = QelDungeonClient.CurrentLobby;
        // Looks for the seat by id first, and by name if the id is 0 or the lobby does not know
        // it. With no lobby or no match the result is null, which counts as not ready.
        var told = (seat.oid != 0 ? lobby?.Of(seat.oid) : null) ?? lobby?.seats.Find(other => other.name == seat.name);
        // The player's own word counts at once, before the server has repeated it.
        return seat.me ? QelDungeonClient.MyReady : told is { ready: true };
    }

    void BindChair(Element card, Chair chair)
    {
        var seat = chair.Taken;
        var isUnder = seat is not null && IsBelow(seat.level, choice.SelectedFloor(choice.Current));
        // Three states: null means that nobody is waiting for this seat's word, as with an open
        // seat, the leader or a dungeon without a live lane. MustGetReady is true only for a taken
        // seat, which makes the null-forgiving mark sound.
        bool? isReady = MustGetReady(seat) ? IsReady(seat!) : null;
        card.Name = $"at_seat_{chair.Position}";
        card.Classes.Set("seat--open", seat is null);
        card.Classes.Set("seat--next", chair.IsNext);
        card.Classes.Set("seat--me", seat is { me: true });
        // Marks the one taken seat that PressChair answers to; the two conditions have to change
        // together.
        card.Classes.Set("seat--tap", seat is { me: true } && isReady is not null);
        card.Classes.Set("seat--under", isUnder);
        card.Classes.Set("seat--ready", isReady is true);
        card.Need("crown").Displayed = seat is { leader: true };
        if (seat is null) PaintFace(card, 0, "+");
        else PaintFace(card, seat.oid, seat.name);
        card.Need<Label>("name").Plain = seat?.name ?? QelLocalize.T("OPEN SEAT");
        card.Set("status", seat is null ? "Tap to invite" : LevelText(seat.level) + StandingOf(seat, isReady));
        // Being below the floor outranks readiness: a ready member under the level is still shown
        // as "no".
        SetVariant(card.Need("status"), "seat__s--", isUnder ? "no" : isReady switch { true => "ok", false => "wait", null => null });
    }

    /// <summary>
    /// The player's own cases stand before the leader's, so a leader sees YOU on his own seat,
    /// where isReady is null, and the others see LEADER on it.
    /// </summary>
    static string StandingOf(PartySeat seat, bool? isReady) => (seat, isReady) switch
    {
        ({ me: true }, null) => "   ·   YOU",
        ({ me: true }, true) => "   ·   READY ✓",
        ({ me: true }, false) => "   ·   TAP TO READY",
        ({ leader: true }, _) => "   ·   LEADER",
        (_, true) => "   ·   READY",
        (_, false) => "   ·   NOT READY",
        _ => "",
    };

    /// <summary>
    /// A taken seat ignores the press unless it is the player's own and has to get ready. What
    /// passes the guard is either an open seat or that one, so the last branch needs no further
    /// check.
    /// </summary>
    void PressChair(Chair chair)
    {
        if (chair.Taken is { } seat && !(seat.me && MustGetReady(seat))) return;
        QelUIAudio.Tick();
        if (chair.Taken is null) FindCompany();
        else QelDungeonClient.SetReady(!QelDungeonClient.MyReady);
    }
}
