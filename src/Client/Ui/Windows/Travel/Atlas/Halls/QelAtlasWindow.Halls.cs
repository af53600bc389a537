/*
 * Builds and refreshes the dungeon tab: the list of cards and the hall of the selected dungeon.
 * BuildDungeons must run first, since it sets the fields that the refresh uses. A press on a card
 * moves dgSel and refreshes the tab, and RefreshDungeons then paints either the sealed rooms of a
 * placeholder or the tiers, lobby and rewards. Cards and pips take level, lock and rhythm from the
 * live lane where there is one, and from the catalogue and its portals otherwise.
 */
using Def = Qel.QelDungeonClient.Def;
using Dungeon = Qel.QelDungeonCatalog.Dungeon;

namespace Qel;

// The tab DUNGEONS: a card for each, and the hall of the selected one.
public sealed partial class QelAtlasWindow
{
    const int SealedRooms = 6;
    const string BeingCharted = "BEING CHARTED", GatesNotBuilt = "GATES NOT BUILT";

    KeyedList<string, Dungeon> dungeonCards = null!;
    Element dgHall = null!;

    void BuildDungeons(Wiring wiring)
    {
        dgHall = Need("at_dg_hall");
        dungeonCards = new(Need("at_dg_list"), "atlas/dungeon", static d => d.id, BindDungeon)
        {
            SelectedClass = null, Clicked = (d, _) => PressDungeon(d),
        };
        dgGo = WrapGlow(wiring, "at_dg_go", OnDungeonGo);
        // Made once here; a refresh only shows or hides the grid that holds them.
        for (var room = 0; room < SealedRooms; room++) Need("at_dg_roomgrid").Add(Make("atlas/room"));
        BuildTiers();
        BuildRewards();
        BuildLobby(wiring);
        BuildBoard(wiring);
    }

    void PressDungeon(Dungeon d)
    {
        if (d == CurrentDungeon) return;
        QelUIAudio.Tick();
        // The selection is kept as an index into the catalogue, from which CurrentDungeon reads
        // it.
        dgSel = Array.IndexOf(QelDungeonCatalog.All, d);
        // The hall has to hold the new dungeon before it is played in.
        RefreshTab();
        dgHall.PlayIn("k-pane-in", 24, 520);
    }

    void RefreshDungeons()
    {
        // The server's answer can refresh the tab and so lead back here. AskLane's gap of five
        // seconds keeps that from becoming an endless round of requests.
        AskLane();
        if (dgSel < 0 || dgSel >= QelDungeonCatalog.All.Length) dgSel = 0;
        var d = CurrentDungeon;
        dungeonCards.Show(QelDungeonCatalog.All);
        Set(Root, "at_dg_count", $"{QelDungeonCatalog.All.Length}");
        ApplyLargeArt(dgHall.Need("at_dg_art"), d.artKey);
        PaintBackdrop(d.artKey);
        Set(dgHall, "at_dg_kind", d.kind);
        Set(dgHall, "at_dg_n", d.name.ToUpperInvariant());
        Set(dgHall, "at_dg_s", d.blurb);
        RefreshDungeonPips(d);
        // The grid and company are shown exactly when the rooms are not.
        Need("at_dg_grid").Displayed = Need("at_dg_company").Displayed = !d.placeholder;
        Need("at_dg_rooms").Displayed = d.placeholder;
        if (d.placeholder)
        {
            PaintRooms(d);
        }
        else
        {
            PaintTiers(d);
            PaintLobby(d);
            PaintRewards(d);
        }
        PaintDungeonEntry(d);
    }

    void BindDungeon(Element card, Dungeon d)
    {
        var lane = LiveLane(d);
        var isBelow = IsBelow(EntryFloor(d));
        var isLocked = lane is { locked: true };
        // Without a lane, a portal for the first tier is enough to count as built. A placeholder
        // never does, even with a lane.
        var isBuilt = !d.placeholder && (lane is not null || TierPlace(d, d.tiers.FirstOrDefault()) is not null);
        card.Name = $"at_dgc_{Array.IndexOf(QelDungeonCatalog.All, d)}";
        card.Classes.Set("dgc--on", d == CurrentDungeon);
        card.Classes.Set("dgc--locked", isLocked || isBelow || !isBuilt);
        ApplyArt(card.Need("art"), d.artKey);
        Set(card, "name", d.name);
        Set(card, "level", FloorText(EntryFloor(d)));
        // The arms go by rank: a locked lane speaks first, whatever the player's level, then a
        // lane that is not locked, and only then the state of the portals.
        Set(card, "pip", lane switch
        {
            { locked: true } => lane.bypass ? "GM TESTING" : "LOCKED",
            not null => isBelow ? "LOCKED" : Rhythm(lane),
            _ => d.placeholder ? BeingCharted : !isBuilt ? GatesNotBuilt : isBelow ? "LOCKED" : DungeonClock(d, out _),
        });
        // Not built outranks locked or too low, so such a card is gold and not a warning. A built
        // dungeon whose portals are all closed to the player gets no tone.
        var tone = !isBuilt ? "gold" : isBelow || isLocked ? "warn" : lane is not null || DungeonOpenToYou(d) ? "on" : null;
        SetVariant(card.Need("pip"), "k-pip--", tone);
        card.Need("lock").Displayed = isBelow || d.placeholder;
    }

    void RefreshDungeonPips(Dungeon d)
    {
        var pips = dgHall.Need("at_dg_pips");
        var floor = SelectedFloor(d);
        pips.Clear();
        // With the player's level unknown the pip stays neutral, as neither warning nor approval
        // could be given.
        var level = (FloorText(floor), PlayerLevel() < 1 ? null : IsBelow(floor) ? "warn" : "on");
        foreach (var (text, tone) in (LiveLane(d) is { } lane ? LanePips(lane) : PortalPips(d)).Prepend(level))
            pips.Add(Lb(text, tone is null ? "k-pip dg__pip" : $"k-pip k-pip--{tone} dg__pip"));
    }

    static IEnumerable<(string Text, string? Tone)> LanePips(Def lane)
    {
        yield return (Rhythm(lane), "on");
        // A minimum of 1 and a maximum of 8 read PARTY UP TO 8; a minimum of 3 reads PARTY 3–8.
        var party = lane.minRoster < 2 ? $"PARTY UP TO {lane.rosterMax}" : $"PARTY {lane.minRoster}–{lane.rosterMax}";
        yield return (lane.bypass ? party + "   ·   GM MAY GO ALONE" : party, null);
        // Only the mode RUN has a pip for the chest.
        if (lane.mode != "RUN") yield break;
        // The passes matter only once today's chest is claimed: with some left their count is
        // shown, with none the player can only help.
        yield return !lane.RewardedToday ? ("CHEST OPEN TODAY", "gold")
            : lane.PassesLeft ? ($"CHEST CLAIMED   ·   PASSES {lane.passesUsed} / {lane.passCap}", "gold")
            : ("CHEST CLAIMED   ·   HELP ONLY", "warn");
    }

    IEnumerable<(string Text, string? Tone)> PortalPips(Dungeon d)
    {
        if (d.placeholder)
        {
            yield return (BeingCharted, "gold");
            yield break;
        }
        // The first tier stands for the whole dungeon here. If it has a portal but the selected
        // tier has none, neither text applies and only the party's size is shown.
        if (TierPlace(d, d.tiers.FirstOrDefault()) is null)
        {
            yield return (GatesNotBuilt, "gold");
        }
        else if (TierPlace(d, SelectedTier(d)) is { } place)
        {
            yield return (DungeonClock(d, out var open), open ? "on" : null);
            if (FeeFor(place.entry) is > 0 and var fee) yield return ($"ENTRY {QelNum.N(fee)} VERIDA", null);
        }
        yield return ($"PARTY UP TO {LobbySeats}", null);
    }

    void PaintRooms(Dungeon d) => Set(Root, "at_dg_roomnote",
        "The Dragon Grave holds several rooms. Their trials, keys and rewards are still being charted, and each room opens here when it is ready."
        + $" The grave's road opens with its map, for {QelLevel.Word(d.minLevel)} and above.");
}
