using Def = Qel.QelDungeonClient.Def;
using Dungeon = Qel.QelDungeonCatalog.Dungeon;
using Place = Qel.QelAtlasWindow.Place;
using static Qel.AtlasKit;
using static Qel.GateRules;
using static Qel.GateSchedules;

namespace Qel;

/// <summary>
/// The dungeon that the player looks at, and the tier of each that they have chosen. A dungeon is entered in one of two ways. Where the
/// server offers it, by its "lane": the party gets a copy of its own, and levels, chest and lock are the server's. Otherwise each of its
/// tiers is a place behind a portal.
/// </summary>
sealed class DungeonChoice(AtlasPlaces places)
{
    /// <summary>By the dungeon's id.</summary>
    readonly Dictionary<string, int> tierSel = [];
    int dgSel;

    public Dungeon Current => QelDungeonCatalog.All[Math.Clamp(dgSel, 0, QelDungeonCatalog.All.Length - 1)];

    /// <summary>The place behind the portal of the selected tier; null where no gate is built.</summary>
    public Place? CurrentPlace => TierPlace(Current, SelectedTier(Current));

    public static int IndexOf(string name) => Array.FindIndex(QelDungeonCatalog.All, dungeon => Same(dungeon.name, name));

    public void Choose(Dungeon d) => dgSel = Array.IndexOf(QelDungeonCatalog.All, d);
    public void ChooseTier(Dungeon d, int tier) => tierSel[d.id] = tier;

    /// <summary>An index into the catalogue's tiers, and the number by which the server knows the tier.</summary>
    public int TierOf(Dungeon d) => Math.Clamp(tierSel.GetValueOrDefault(d.id), 0, Math.Max(0, d.tiers.Length - 1));

    public QelDungeonCatalog.Tier? SelectedTier(Dungeon d) => d.tiers.ElementAtOrDefault(TierOf(d));

    public static Def? LaneDef(Dungeon d) => QelDungeonClient.Known ? QelDungeonClient.DefOf(d.id) : null;

    /// <summary>The lane, unless the server has closed all dungeons.</summary>
    public static Def? LiveLane(Dungeon d) => QelDungeonClient.Enabled ? LaneDef(d) : null;

    public static int FloorOf(Def lane, QelDungeonClient.Tier? tier) => tier is { minLevel: >= 1 } ? tier.minLevel : lane.minLevel;
    public static int EntryFloor(Dungeon d) => LiveLane(d) is { } lane ? FloorOf(lane, lane.tiers.FirstOrDefault()) : d.minLevel;
    public int SelectedFloor(Dungeon d) => LiveLane(d) is { } lane ? FloorOf(lane, lane.TierOf(TierOf(d))) : d.minLevel;

    public static int MinutesOf(Def lane, QelDungeonClient.Tier? tier) => (tier is { timerSec: >= 1 } ? tier.timerSec : lane.timerSec) / 60;
    public static string Rhythm(Def lane) => lane.mode == "ZONE" ? "THE HOUR" : "OPEN DAILY";

    /// <summary>A tier's portal has the tier's rank in its name.</summary>
    public Place? TierPlace(Dungeon d, QelDungeonCatalog.Tier? t)
    {
        return t is null || string.IsNullOrEmpty(d.category) ? null : places.All.Find(IsIt);

        bool IsIt(Place place) =>
            !place.world && Same(place.category, d.category) && place.entry.displayName.ToUpperInvariant().Contains(t.rank);
    }

    public bool DungeonOpenToYou(Dungeon d) => d.tiers.Any(tier => EntryOpen(TierPlace(d, tier)?.entry, out _));

    public bool CountsAsOpen(Dungeon d) => LiveLane(d) is { } lane ? lane.mode == "ZONE" || !IsBelow(EntryFloor(d)) : DungeonOpenToYou(d);

    public string DungeonClock(Dungeon d, out bool open)
    {
        var entry = TierPlace(d, SelectedTier(d))?.entry;
        open = entry?.IsOpenNow() is true;
        return entry is null ? "" : open ? ClockText(entry) : ShortSchedule(entry).ToUpperInvariant();
    }
}
