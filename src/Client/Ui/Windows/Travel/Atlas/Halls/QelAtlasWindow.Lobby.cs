/*
 * Paints the lobby of the dungeon tab: eight chairs with the party's members in them, and who is
 * ready. PaintLobby joins the player's own seat and the group's members into chairs, and BindChair
 * draws each one from the group's data, the level floor of the selected tier and the server's
 * lobby. Readiness is asked only in a live lane; elsewhere members enter through the gate one by
 * one. A press on an open chair looks for company, and one on the player's own switches readiness
 * where it is asked.
 */
using Selvane;
using Def = Qel.QelDungeonClient.Def;
using Dungeon = Qel.QelDungeonCatalog.Dungeon;

namespace Qel;

// The party's eight seats, and who in them is ready.
public sealed partial class QelAtlasWindow
{
    const int LobbySeats = 8;

    /// <param name="level">Below 1 when it is not known, as <paramref name="oid"/> is 0.</param>
    sealed record Seat(string name, int level, bool me, bool leader, long oid);

    /// <param name="Taken">Null for an open seat.</param>
    /// <param name="IsNext">The first of the open ones.</param>
    sealed record Chair(int Position, Seat? Taken, bool IsNext);

    /// <summary>
    /// Keyed by position, so a chair keeps its key when somebody else sits down in it.
    /// </summary>
    KeyedList<int, Chair> seatCards = null!;

    /// <summary>
    /// SetLobby changes this together with the class that shows the lobby; the two must not drift
    /// apart.
    /// </summary>
    public bool LobbyOpen { get; private set; }

    static IReadOnlyList<GroupMember> Members => SelvaneGroup.Instance?.Members ?? [];
    static long? LeaderOid => SelvaneGroup.Instance?.LeaderOid?.ToLong();
    /// <summary>
    /// A list with a single member does not count as a party.
    /// </summary>
    static bool InAParty => Members.Count > 1;
    /// <summary>
    /// A player without a group leads himself. In a group whose leader is not known this is false.
    /// </summary>
    static bool IAmLeader => Members.Count == 0 || LeaderOid == QelSafeClient.PlayerOid;
    /// <summary>
    /// The player takes a seat even when the member list is empty: no members leave 7 open, 3 leave
    /// 5, and 8 or more leave none.
    /// </summary>
    static int OpenSeats => Math.Max(0, LobbySeats - Math.Max(Members.Count, 1));

    void BuildLobby(Wiring wiring)
    {
        seatCards = new(Need("at_dg_seats"), "atlas/seat", static chair => chair.Position, BindChair)
        {
            SelectedClass = null, Clicked = (chair, _) => PressChair(chair),
        };
        wiring.Click(Need("at_dg_lobopen"), () =>
        {
            QelUIAudio.Open();
            SetLobby(true);
        });
        wiring.Tap(Need("at_dg_lobx"), () => SetLobby(false));
        wiring.Click(Need("at_dg_lobveil"), () => SetLobby(false));
        wiring.Tap(Need("atz_dg_find"), FindCompany);
    }

    void SetLobby(bool on)
    {
        // Without this, opening a lobby that is already open would play its entrance again.
        if (on == LobbyOpen) return;
        LobbyOpen = on;
        var wrap = Need("at_dg_lobwrap");
        wrap.Classes.Set("dg__lobwrap--on", on);
        if (on) wrap.FindByClass("dg__lobcard")!.PlayIn("k-pane-in", 0, 360);
    }

    void FindCompany()
    {
        // A lane takes its party through the invitation; a portal dungeon uses the party window's
        // list of those nearby, and nothing happens if there is no such window.
        if (LiveLane(CurrentDungeon) is not null) OpenInvite();
        else Door<IPartyDoor>.Window?.OpenNearby();
    }

    /// <summary>The player's own comes first.</summary>
    static IEnumerable<Seat> PartySeats()
    {
        var me = QelSafeClient.PlayerOid;
        var name = QelSafeClient.Player?.Name is { Length: > 0 } own ? own : "You";
        // Made from the client's own data, so there is a seat even without a group. It also gets
        // the crown when no leader is known.
        var mine = new Seat(name, PlayerLevel(), me: true, IAmLeader || LeaderOid is null, me);
        // The player is left out by oid, as the own seat is put in front separately and would
        // otherwise appear twice.
        var others = from member in Members
                     let oid = member.oid.ToLong()
                     where oid != me
                     select new Seat(member.name, member.properties.GetValueOrDefault("level").ToInt(), me: false, oid == LeaderOid, oid);
        return others.Prepend(mine);
    }

    void PaintLobby(Dungeon d)
    {
        Seat[] seats = [.. PartySeats().Take(LobbySeats)];
        // There are eight chairs whatever the party's size. With three seated, chairs 0 to 2 are
        // taken, 3 is the next and 4 to 7 are merely open; with eight, none is the next.
        seatCards.Show(Enumerable.Range(0, LobbySeats).Select(at => new Chair(at, seats.ElementAtOrDefault(at), at == seats.Length)));
        foreach (var (at, dot) in Need("at_dg_dots").Children.Index()) dot.Classes.Set("dg__dot--taken", at < seats.Length);
        Set(Root, "at_dg_party", $"{seats.Length} / {LobbySeats}");
        Set(Root, "at_dg_lobtally", $"{seats.Length} / {LobbySeats}");
        Set(Root, "at_dg_lobfor", d.name.ToUpperInvariant());
        Set(Root, "at_dg_lobnote", LobbyNote(LiveLane(d), isAlone: seats.Length < 2));
    }

    static string LobbyNote(Def? lane, bool isAlone)
    {
        if (lane is null)
            return (isAlone ? "Bring a party: tap an open slot to invite the players around you." : "Your party is seated.")
                + " Each member enters through the gate on their own.";
        var company = isAlone
            ? "Bring a party, or go alone: the leader's ENTER carries everyone seated into one private copy. "
            : "Your party is seated. The leader's ENTER carries everyone into one private copy. ";
        // The same order as in LanePips: an unclaimed chest first, then a pass that can still buy
        // one, then help only.
        return company + (!lane.RewardedToday ? FirstClearPays
            : lane.PassesLeft ? $"Your chest is claimed today; a Dungeon Pass buys another ({lane.passesUsed} / {lane.passCap} used)."
            : "Your chest is claimed today - you can still help.");
    }

    /// <summary>Only a lane asks for it, and never of the leader.</summary>
    bool MustGetReady(Seat? seat) => seat is { leader: false } && LiveLane(CurrentDungeon) is not null;

    static bool IsReady(Seat seat)
    {
        var lobby = QelDungeonClient.CurrentLobby;
        // The oid is the surer match, but it can be 0 for unknown; then, or if the lobby has no
        // seat for it, the name decides. Somebody whom the lobby does not list counts as not
        // ready.
        var told = (seat.oid != 0 ? lobby?.Of(seat.oid) : null) ?? lobby?.seats.Find(other => other.name == seat.name);
        // The player's own word counts at once, before the server has repeated it.
        return seat.me ? QelDungeonClient.MyReady : told is { ready: true };
    }

    void BindChair(Element card, Chair chair)
    {
        var seat = chair.Taken;
        var isUnder = seat is not null && IsBelow(seat.level, SelectedFloor(CurrentDungeon));
        // Three states: null means that readiness is not asked of this seat, which is not the same
        // as false. The classes, the status text and its colour all depend on the difference.
        bool? isReady = MustGetReady(seat) ? IsReady(seat!) : null;
        card.Name = $"at_seat_{chair.Position}";
        card.Classes.Set("seat--open", seat is null);
        card.Classes.Set("seat--next", chair.IsNext);
        card.Classes.Set("seat--me", seat is { me: true });
        card.Classes.Set("seat--tap", seat is { me: true } && isReady is not null);
        card.Classes.Set("seat--under", isUnder);
        card.Classes.Set("seat--ready", isReady is true);
        card.Need("crown").Displayed = seat is { leader: true };
        // An open seat goes through the same painting with oid 0 and a plus sign as its name,
        // whose first letter is the sign itself.
        if (seat is null) PaintFace(card, 0, "+");
        else PaintFace(card, seat.oid, seat.name);
        // The text is set plain, so that a player's name is shown as it is; the words for an open
        // seat are therefore translated here.
        card.Need<Label>("name").Plain = seat?.name ?? QelLocalize.T("OPEN SEAT");
        Set(card, "status", seat is null ? "Tap to invite" : LevelText(seat.level) + StandingOf(seat, isReady));
        // A level below the floor outranks readiness, so a member who is ready but too low still
        // shows as no.
        SetVariant(card.Need("status"), "seat__s--", isUnder ? "no" : isReady switch { true => "ok", false => "wait", null => null });
    }

    /// <summary>
    /// The order of the arms matters: the player's own seat comes first, so a leader sees YOU on it
    /// and the others see LEADER. Other members get no words where readiness is not asked.
    /// </summary>
    static string StandingOf(Seat seat, bool? isReady) => (seat, isReady) switch
    {
        ({ me: true }, null) => "   ·   YOU",
        ({ me: true }, true) => "   ·   READY ✓",
        ({ me: true }, false) => "   ·   TAP TO READY",
        ({ leader: true }, _) => "   ·   LEADER",
        (_, true) => "   ·   READY",
        (_, false) => "   ·   NOT READY",
        _ => "",
    };

    static string LevelText(int level) => level < 1 ? "LV ?" : QelLevel.Text(level, upper: true);

    /// <summary>The portrait of somebody in sight; of others, the first letter.</summary>
    static void PaintFace(Element card, long oid, string name)
    {
        var portrait = PortraitManager.ForOid(oid);
        // Set even when there is no portrait, so that a card used again for somebody else loses
        // the old picture.
        card.Need("face").Style.BackgroundImage = portrait;
        // Takes a whole rune and not a char, which could cut a character outside the basic plane
        // in half.
        var letter = name.Length == 0 ? "?" : name.EnumerateRunes().First().ToString().ToUpperInvariant();
        SetPlain(card, "initial", portrait is null ? letter : "");
    }

    void PressChair(Chair chair)
    {
        // Seats of others do nothing, and neither does the player's own where no readiness is
        // asked, such as the leader's. Past this line the chair is either open or the player's
        // own.
        if (chair.Taken is { } seat && !(seat.me && MustGetReady(seat))) return;
        QelUIAudio.Tick();
        // Readiness is switched from MyReady, the same value that IsReady shows for the player's
        // own seat.
        if (chair.Taken is null) FindCompany();
        else QelDungeonClient.SetReady(!QelDungeonClient.MyReady);
    }
}
