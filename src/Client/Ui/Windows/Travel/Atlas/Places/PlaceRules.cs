using Place = Qel.QelAtlasWindow.Place;
using static Qel.AtlasKit;

namespace Qel;

/// <summary>A region that is announced before any gate leads there.</summary>
sealed record PendingRegion(string Name, int Floor, string Note);

/// <summary>The regions that the destinations form, and which of them a player gets to see.</summary>
static class PlaceRules
{
    public const string PortalAssetPath = "Settings/PortalConfig";
    public const string RuzizeRegion = "Ruzize";
    public const string RuzizeTesting = "Under GM testing. The Game Masters are testing Ruzize. It opens soon.";
    const string ForgeRegion = "Forge", ForgePublicDest = "Huge Forge";

    /// <summary>The battlegrounds, in the order of their cards.</summary>
    public static readonly string[] PvpCategories = ["Anaka Vedid", "Vedi Vedid", "High Vedid", "World Battle", "Sarvatoda", RuzizeRegion];

    static readonly PendingRegion[] PendingRegions =
        [new("Dragon Grave", 124, "The road to the Dragon Grave opens when its map does. Its rooms wait under DUNGEONS.")];

    public static bool Battlefield => QelGodWar.InBattlefield;
    public static bool IsGameMaster => QelWindowSystem.PlayerAdminLevel() > 2;

    /// <summary>Until the server has said otherwise.</summary>
    public static bool RuzizeGmTesting =>
        !(QelDungeonClient.Known && QelDungeonClient.RuzizeEnabled && QelDungeonClient.DefOf("ruzize") is { locked: false });

    /// <summary>The categories that hold nothing but places of the world, without the battlegrounds; then those that are announced.</summary>
    public static string[] WorldRegions() =>
    [
        .. (from category in Categories() ?? []
            let entries = EntriesOf(category)
            where entries.Any() && entries.All(IsWorldEntry) && !IsPvpCat(category.categoryName)
            select category.categoryName).Union(PendingRegions.Select(static region => region.Name)),
    ];

    public static bool IsPvpCat(string name) => PvpCategories.Contains(name);
    public static bool IsVedid(string name) => name.EndsWith("Vedid", StringComparison.OrdinalIgnoreCase);

    public static bool IsWorldEntry(PortalEntry entry) => entry.instanceId > 0 || entry.internalName?.Contains('|') is true;

    public static bool IsRoom(PortalEntry entry) => Same(entry.kind, "room");
    public static bool IsChamber(PortalEntry entry) => Same(entry.kind, "chamber");

    public static bool IsRecallEntry(PortalEntry entry) =>
        entry.instanceId == QelGodWar.RecallInstance && Same(entry.displayName, QelGodWar.RecallDestination);

    /// <summary>From a battlefield the way home is a recall, whatever the gate asks elsewhere.</summary>
    public static bool IsRecall(PortalEntry entry) => Battlefield && IsRecallEntry(entry);

    public static IEnumerable<PortalCategory>? Categories() =>
        Resources.Load<PortalConfig>(PortalAssetPath)?.categories?.OfType<PortalCategory>();
    public static IEnumerable<PortalEntry> EntriesOf(PortalCategory category) => category.entries?.OfType<PortalEntry>() ?? [];

    public static PendingRegion? PendingOf(string? region) => Array.Find(PendingRegions, pending => Same(pending.Name, region));
    public static bool IsPending(string? region) => PendingOf(region) is not null;

    static string PlaceKind(Place place) =>
        IsPvpCat(place.category) ? $"{place.category} (battleground)"
        : Same(place.category, "Vuded Dungeon") ? "Vuded Dungeon"
        : place.category;

    /// <summary>The region or kind that a place is said to belong to.</summary>
    public static string HomeOf(Place place) => place.world ? place.category : PlaceKind(place);

    public static bool Matches(Place place, string text)
    {
        return text.Length == 0 || Holds(place.entry.displayName) || Holds(place.category) || Holds(place.entry.tooltip);

        bool Holds(string? words) => words is not null && QelLocalize.Holds(words, text);
    }

    public static bool Shown(Place place) => BattlefieldAllows(place) && ForgeAllows(place) && !RuzizeBlocks(place.category);

    static bool BattlefieldAllows(Place place) => !Battlefield || IsRecallEntry(place.entry);

    static bool ForgeAllows(Place place) =>
        !Same(place.category, ForgeRegion) || Same(place.entry.displayName, ForgePublicDest) || place.entry.allRequired || IsGameMaster;

    public static bool RuzizeLocked(string category) => Same(category, RuzizeRegion) && RuzizeGmTesting;
    public static bool RuzizeBlocks(string category) => RuzizeLocked(category) && !IsGameMaster;
}
