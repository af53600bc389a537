using Selvane;
using Def = Qel.QelDungeonClient.Def;
using Dungeon = Qel.QelDungeonCatalog.Dungeon;

namespace Qel;

// A dungeon of the catalogue is entered in one of two ways. Where the server offers it, by its "lane": the party gets a copy of its own, and
// levels, chest and lock are the server's. Otherwise each of its tiers is a place behind a portal.
public sealed partial class QelAtlasWindow
{
    const float LaneAskGap = 5;

    /// <summary>By the dungeon's id.</summary>
    readonly Dictionary<string, int> tierSel = [];
    double laneAskedAt = double.NegativeInfinity;
    bool lastRuzizeVeil = true;
    int dgSel;

    Dungeon CurrentDungeon => QelDungeonCatalog.All[Math.Clamp(dgSel, 0, QelDungeonCatalog.All.Length - 1)];

    /// <summary>An index into the catalogue's tiers, and the number by which the server knows the tier.</summary>
    int TierOf(Dungeon d) => Math.Clamp(tierSel.GetValueOrDefault(d.id), 0, Math.Max(0, d.tiers.Length - 1));
    /// <summary>The path that the player has last chosen in a dungeon, whose key is the server's.</summary>
    public static int ChosenPath(string key) =>
        Instance is { } atlas && Array.Find(QelDungeonCatalog.All, d => LaneDef(d)?.key == key) is { } dungeon ? atlas.TierOf(dungeon) : 0;

    QelDungeonCatalog.Tier? SelectedTier(Dungeon d) => d.tiers.ElementAtOrDefault(TierOf(d));

    static Def? LaneDef(Dungeon d) => QelDungeonClient.Known ? QelDungeonClient.DefOf(d.id) : null;

    /// <summary>The lane, unless the server has closed all dungeons.</summary>
    static Def? LiveLane(Dungeon d) => QelDungeonClient.Enabled ? LaneDef(d) : null;

    static int FloorOf(Def lane, QelDungeonClient.Tier? tier) => tier is { minLevel: >= 1 } ? tier.minLevel : lane.minLevel;
    static int EntryFloor(Dungeon d) => LiveLane(d) is { } lane ? FloorOf(lane, lane.tiers.FirstOrDefault()) : d.minLevel;
    int SelectedFloor(Dungeon d) => LiveLane(d) is { } lane ? FloorOf(lane, lane.TierOf(TierOf(d))) : d.minLevel;

    static int MinutesOf(Def lane, QelDungeonClient.Tier? tier) => (tier is { timerSec: >= 1 } ? tier.timerSec : lane.timerSec) / 60;
    static string Rhythm(Def lane) => lane.mode == "ZONE" ? "THE HOUR" : "OPEN DAILY";

    /// <summary>A tier's portal has the tier's rank in its name.</summary>
    Place? TierPlace(Dungeon d, QelDungeonCatalog.Tier? t) => t is null || string.IsNullOrEmpty(d.category) ? null : allPlaces.Find(place =>
        !place.world && Same(place.category, d.category) && place.entry.displayName.ToUpperInvariant().Contains(t.rank));

    Place? CurrentDungeonPlace() => TierPlace(CurrentDungeon, SelectedTier(CurrentDungeon));

    bool DungeonOpenToYou(Dungeon d) => d.tiers.Any(tier => EntryOpen(TierPlace(d, tier)?.entry, out _));

    bool CountsAsOpen(Dungeon d) => LiveLane(d) is { } lane ? lane.mode == "ZONE" || !IsBelow(EntryFloor(d)) : DungeonOpenToYou(d);

    string DungeonClock(Dungeon d, out bool open)
    {
        var entry = TierPlace(d, SelectedTier(d))?.entry;
        open = entry?.IsOpenNow() is true;
        return entry is null ? "" : open ? ClockText(entry) : ShortSchedule(entry).ToUpperInvariant();
    }

    void AskLane()
    {
        if (Clock.UnscaledTime - laneAskedAt < LaneAskGap) return;
        laneAskedAt = Clock.UnscaledTime;
        QelDungeonClient.RequestStatus();
        QelDungeonClient.RequestLobby();
    }

    void FollowDungeonClient(Wiring wiring)
    {
        QelDungeonClient.Changed += OnLaneChanged;
        QelDungeonClient.RewardsChanged += OnLaneChanged;
        QelDungeonClient.RunChanged += OnLaneChanged;
        QelDungeonClient.LobbyChanged += OnLobbyChanged;
        QelDungeonClient.BoardChanged += PaintInvite;
        wiring.AtEnd(() =>
        {
            QelDungeonClient.Changed -= OnLaneChanged;
            QelDungeonClient.RewardsChanged -= OnLaneChanged;
            QelDungeonClient.RunChanged -= OnLaneChanged;
            QelDungeonClient.LobbyChanged -= OnLobbyChanged;
            QelDungeonClient.BoardChanged -= PaintInvite;
        });
        wiring.Event("GROUP_UPDATE", _ => OnGroupEvent());
    }

    void OnLaneChanged()
    {
        if (tab == TabDungeons || RuzizeGmTesting != lastRuzizeVeil) RefreshTab();
        lastRuzizeVeil = RuzizeGmTesting;
    }

    /// <summary>Not the whole tab, which would ask the server again.</summary>
    void OnLobbyChanged()
    {
        if (!IsOpen || tab != TabDungeons) return;
        PaintLobby(CurrentDungeon);
        PaintDungeonEntry(CurrentDungeon);
        PaintInvite();
    }

    void OnGroupEvent()
    {
        if (!IsOpen || tab != TabDungeons) return;
        OnLobbyChanged();
        QelDungeonClient.RequestLobby();
    }
}
