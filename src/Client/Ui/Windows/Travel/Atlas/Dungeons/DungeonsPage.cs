/*
 * Shows the dungeon catalogue as cards, with a hall of panes for the selected dungeon, and keeps
 * both in step with QelDungeonClient. The selection lives in one DungeonChoice, handed to the
 * tiers, rewards, lobby, board and entry panes, so a new choice reaches them at the next paint.
 * Opened subscribes to the client's events and asks for status, while Paint asks for the lobby of
 * the live lane, throttled by LaneAskGap. Lane, reward and run events come back through
 * atlas.PaintSoon, whereas lobby and group events repaint the affected panes directly. Closed
 * shuts both overlays and stops the waiting of the rewards pane.
 */
using Selvane;
using Def = Qel.QelDungeonClient.Def;
using Dungeon = Qel.QelDungeonCatalog.Dungeon;
using static Qel.AtlasKit;
using static Qel.DungeonChoice;
using static Qel.Fares;
using static Qel.GateRules;

namespace Qel;

/// <summary>The tab DUNGEONS: a card for each, and the selected one with its panes.</summary>
sealed class DungeonsPage : IAtlasPage
{
    const int SealedRooms = 6;
    /// <summary>
    /// Least time between two asks made by painting, in the unit of Clock.UnscaledTime.
    /// </summary>
    const float LaneAskGap = 5;
    const string BeingCharted = "BEING CHARTED", GatesNotBuilt = "GATES NOT BUILT";

    readonly Element page, dgHall;
    readonly IAtlas atlas;
    readonly DungeonChoice choice;
    readonly KeyedList<string, Dungeon> dungeonCards;
    readonly TiersPane tiers;
    readonly RewardsPane rewards;
    readonly PartyLobby lobby;
    readonly LobbyBoard board;
    readonly DungeonEntry entry;

    /// <summary>
    /// Negative infinity makes the elapsed time infinite, so the next AskLane passes the gap
    /// whatever the clock says.
    /// </summary>
    double laneAskedAt = double.NegativeInfinity;
    /// <summary>
    /// The value of PlaceRules.RuzizeGmTesting at the last look, kept so that OnLaneChanged can
    /// tell when it flips while this page is hidden.
    /// </summary>
    bool lastRuzizeVeil;

    /// <param name="lobbyCard">Lies over the atlas, as <paramref name="boardCard"/> does.</param>
    public DungeonsPage(Wiring wiring, Element page, Element lobbyCard, Element boardCard, AtlasPlaces places, IAtlas atlas)
    {
        this.page = page;
        this.atlas = atlas;
        choice = new(places);
        dgHall = page.Need("at_dg_hall");
        dungeonCards = new(page.Need("at_dg_list"), "atlas/dungeon", static d => d.id, BindDungeon)
        {
            SelectedClass = null, Clicked = (d, _) => PressDungeon(d),
        };
        // The room tiles are made once here; Paint merely shows or hides the part that belongs to
        // placeholders.
        for (var room = 0; room < SealedRooms; room++) page.Need("at_dg_roomgrid").Add(Make("atlas/room"));
        entry = new(wiring, page, choice, atlas);
        // The order matters from here: tiers takes a method of rewards, and lobby takes one of
        // board, so the giver has to exist first.
        rewards = new(page, choice);
        tiers = new(page, choice, rewards.AskRewards, chosen: () =>
        {
            atlas.PaintSoon();
            rewards.ComeIn();
        });
        board = new(wiring, boardCard, choice);
        lobby = new(wiring, page, lobbyCard, choice, board.OpenInvite);
    }

    public GoButton Go => entry.Go;
    public string Backdrop => choice.Current.artKey;
    public string Tally => $"{QelDungeonCatalog.All.Length} DUNGEONS  ·  {QelDungeonCatalog.All.Count(choice.CountsAsOpen)} OPEN TO YOU";

    public bool LobbyOpen => lobby.LobbyOpen;
    public bool BoardOpen => board.BoardOpen;

    /// <summary>The path that the player has last chosen in a dungeon, whose key is the server's.</summary>
    public int ChosenPath(string key) => Array.Find(QelDungeonCatalog.All, d => LaneDef(d)?.key == key) is { } d ? choice.TierOf(d) : 0;

    public void Choose(Dungeon d) => choice.Choose(d);

    /// <summary>The atlas has opened, at whatever page.</summary>
    public void Opened(Wiring wiring)
    {
        // Asked before the handlers below are attached; AskLane repeats the request once the page
        // is painted.
        QelDungeonClient.RequestStatus();
        // No halls are named before the player looks at them: a server can call his party there.
        QelDungeonClient.RequestLobby(null);
        lastRuzizeVeil = PlaceRules.RuzizeGmTesting;
        QelDungeonClient.Changed += OnLaneChanged;
        QelDungeonClient.RewardsChanged += OnLaneChanged;
        QelDungeonClient.RunChanged += OnLaneChanged;
        QelDungeonClient.LobbyChanged += OnLobbyChanged;
        QelDungeonClient.BoardChanged += board.PaintInvite;
        // The events are static and would keep this page alive and painting after its window
        // ended, so each subscription above needs its counterpart here.
        wiring.AtEnd(() =>
        {
            QelDungeonClient.Changed -= OnLaneChanged;
            QelDungeonClient.RewardsChanged -= OnLaneChanged;
            QelDungeonClient.RunChanged -= OnLaneChanged;
            QelDungeonClient.LobbyChanged -= OnLobbyChanged;
            QelDungeonClient.BoardChanged -= board.PaintInvite;
        });
        // A change in the group alters the seats without any word from the dungeon client, so it
        // has its own way in.
        wiring.Event("GROUP_UPDATE", _ => OnGroupEvent());
        wiring.Every(page, 1000, QelDungeonClient.Tick);
    }

    /// <summary>
    /// Safe to run when neither overlay is open: SetLobby returns if nothing changes, and
    /// CloseInvite allows for a poll that was never started.
    /// </summary>
    public void Closed()
    {
        board.CloseInvite();
        CloseLobby();
        rewards.StopWaiting();
    }

    public void CloseLobby() => lobby.SetLobby(false);

    public void Paint()
    {
        // An answer from the server leads to another paint and so back here; the gap inside
        // AskLane is what breaks that circle.
        AskLane();
        var d = choice.Current;
        dungeonCards.Show(QelDungeonCatalog.All);
        page.Set("at_dg_count", $"{QelDungeonCatalog.All.Length}");
        ApplyLargeArt(dgHall.Need("at_dg_art"), d.artKey);
        dgHall.Set("at_dg_kind", d.kind);
        dgHall.Set("at_dg_n", d.name.ToUpperInvariant());
        dgHall.Set("at_dg_s", d.blurb);
        RefreshDungeonPips(d);
        // The tiers, lobby and rewards panes are painted only for a dungeon that is no
        // placeholder, so their containers are hidden together with that choice.
        page.Need("at_dg_grid").Displayed = page.Need("at_dg_company").Displayed = !d.placeholder;
        page.Need("at_dg_rooms").Displayed = d.placeholder;
        if (d.placeholder)
        {
            PaintRooms(d);
        }
        else
        {
            tiers.Paint();
            lobby.Paint();
            rewards.Paint();
        }
        entry.Paint();
    }

    void PressDungeon(Dungeon d)
    {
        // Pressing the selected card again must not reset the gap below, or repeated clicks would
        // each send a request.
        if (d == choice.Current) return;
        QelUIAudio.Tick();
        choice.Choose(d);
        // Forgets the last ask, so that the coming paint fetches the lobby of the newly chosen
        // dungeon instead of waiting out the gap.
        laneAskedAt = double.NegativeInfinity;
        atlas.PaintSoon();
        dgHall.PlayIn("k-pane-in", 24, 520);
    }

    /// <summary>
    /// Asked at 100, a paint at 103 returns early and one at 105 asks again, since 5 is not below
    /// 5. A dungeon without a live lane sends a null key for the lobby.
    /// </summary>
    void AskLane()
    {
        if (Clock.UnscaledTime - laneAskedAt < LaneAskGap) return;
        laneAskedAt = Clock.UnscaledTime;
        QelDungeonClient.RequestStatus();
        QelDungeonClient.RequestLobby(LiveLane(choice.Current)?.key);
    }

    /// <summary>Whether Ruzize is open shows on the other pages too.</summary>
    void OnLaneChanged()
    {
        // Compares with the old value, so the assignment must stay after it. A hidden page asks
        // for a paint only when the Ruzize state has flipped.
        if (page.Displayed || PlaceRules.RuzizeGmTesting != lastRuzizeVeil) atlas.PaintSoon();
        lastRuzizeVeil = PlaceRules.RuzizeGmTesting;
    }

    /// <summary>Repaints the lobby alone: the whole page would ask the server again.</summary>
    void OnLobbyChanged()
    {
        if (!page.Displayed) return;
        lobby.Paint();
        entry.Paint();
        board.PaintInvite();
    }

    /// <summary>
    /// Repaints at once with the seats as now known, then asks for the lobby directly, past the gap
    /// of AskLane and without restarting it.
    /// </summary>
    void OnGroupEvent()
    {
        if (!page.Displayed) return;
        OnLobbyChanged();
        QelDungeonClient.RequestLobby(LiveLane(choice.Current)?.key);
    }

    void BindDungeon(Element card, Dungeon d)
    {
        var lane = LiveLane(d);
        var isBelow = IsBelow(EntryFloor(d));
        var isLocked = lane is { locked: true };
        // A lane is enough to count as built; without one, the dungeon's first tier must have a
        // place. A placeholder is never built, even if a lane were found for it.
        var isBuilt = !d.placeholder && (lane is not null || choice.TierPlace(d, d.tiers.FirstOrDefault()) is not null);
        card.Name = $"at_dgc_{Array.IndexOf(QelDungeonCatalog.All, d)}";
        // The list is created without a selected class, so the highlight is set here and moves
        // when the cards are bound again.
        card.Classes.Set("dgc--on", d == choice.Current);
        card.Classes.Set("dgc--locked", isLocked || isBelow || !isBuilt);
        ApplyArt(card.Need("art"), d.artKey);
        card.Set("name", d.name);
        card.Set("level", FloorText(EntryFloor(d)));
        // The first matching case wins: a locked lane speaks before the player's level does, and a
        // bypass changes its word to GM TESTING. Without a lane, being charted or unbuilt comes
        // before the level, and the clock is read last.
        card.Set("pip", lane switch
        {
            { locked: true } => lane.bypass ? "GM TESTING" : "LOCKED",
            not null => isBelow ? "LOCKED" : Rhythm(lane),
            _ => d.placeholder ? BeingCharted : !isBuilt ? GatesNotBuilt : isBelow ? "LOCKED" : choice.DungeonClock(d, out _),
        });
        var tone = !isBuilt ? "gold" : isBelow || isLocked ? "warn" : lane is not null || choice.DungeonOpenToYou(d) ? "on" : null;
        SetVariant(card.Need("pip"), "k-pip--", tone);
        card.Need("lock").Displayed = isBelow || d.placeholder;
    }

    /// <summary>
    /// The level pip comes first and has no tone while PlayerLevel is under 1, as there is nothing
    /// to compare with the floor yet. Both pip sources are iterators, so their code runs during the
    /// loop below.
    /// </summary>
    void RefreshDungeonPips(Dungeon d)
    {
        var pips = dgHall.Need("at_dg_pips");
        var floor = choice.SelectedFloor(d);
        pips.Clear();
        var level = (FloorText(floor), PlayerLevel() < 1 ? null : IsBelow(floor) ? "warn" : "on");
        foreach (var (text, tone) in (LiveLane(d) is { } lane ? LanePips(lane) : PortalPips(d)).Prepend(level))
            pips.Add(Lb(text, tone is null ? "k-pip dg__pip" : $"k-pip k-pip--{tone} dg__pip"));
    }

    /// <summary>
    /// A least roster of 3 and a greatest of 5 gives "PARTY 3–5"; a least of 0 or 1 gives "PARTY UP
    /// TO 5". The chest pip follows for lanes in mode RUN alone.
    /// </summary>
    static IEnumerable<(string Text, string? Tone)> LanePips(Def lane)
    {
        yield return (Rhythm(lane), "on");
        var party = lane.minRoster < 2 ? $"PARTY UP TO {lane.rosterMax}" : $"PARTY {lane.minRoster}–{lane.rosterMax}";
        yield return (lane.bypass ? party + "   ·   GM MAY GO ALONE" : party, null);
        if (lane.mode != "RUN") yield break;
        yield return !lane.RewardedToday ? ("CHEST OPEN TODAY", "gold")
            : lane.PassesLeft ? ($"CHEST CLAIMED   ·   PASSES {lane.passesUsed} / {lane.passCap}", "gold")
            : ("CHEST CLAIMED   ·   HELP ONLY", "warn");
    }

    /// <summary>
    /// The first tier decides whether gates exist at all, the selected tier which clock and fee are
    /// shown. If the first has a place and the selected one has none, just the party pip remains.
    /// </summary>
    IEnumerable<(string Text, string? Tone)> PortalPips(Dungeon d)
    {
        if (d.placeholder)
        {
            yield return (BeingCharted, "gold");
            yield break;
        }
        if (choice.TierPlace(d, d.tiers.FirstOrDefault()) is null)
        {
            yield return (GatesNotBuilt, "gold");
        }
        else if (choice.TierPlace(d, choice.SelectedTier(d)) is { } place)
        {
            yield return (choice.DungeonClock(d, out var open), open ? "on" : null);
            if (FeeFor(place.entry) is > 0 and var fee) yield return ($"ENTRY {QelNum.N(fee)} VERIDA", null);
        }
        yield return ($"PARTY UP TO {PartySeats.LobbySeats}", null);
    }

    /// <summary>
    /// Only the level comes from the dungeon; the rest of the text is the same for any placeholder.
    /// </summary>
    void PaintRooms(Dungeon d) => page.Set("at_dg_roomnote",
        "The Dragon Grave holds several rooms. Their trials, keys and rewards are still being charted, and each room opens here when it is ready."
        + $" The grave's road opens with its map, for {QelLevel.Word(d.minLevel)} and above.");
}
