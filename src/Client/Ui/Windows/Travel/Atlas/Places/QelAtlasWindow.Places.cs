/*
 * Turns the shipped gate configuration into the places that the atlas lists, and decides which of
 * them are shown. BuildCatalog flattens the categories into allPlaces once; the lookups by key and
 * by region read that list, so they find nothing before it has run. The static rules need no
 * catalog: they judge one entry or place by the battlefield, the admin level and what the dungeon
 * client knows, and are worked out anew at each call. The catalog therefore also holds places that
 * Shown hides at the moment.
 */
namespace Qel;

// The destinations, the regions that they form, and which of them a player gets to see.
public sealed partial class QelAtlasWindow
{
    public const string PortalAssetPath = "Settings/PortalConfig";
    const string ForgeRegion = "Forge", ForgePublicDest = "Huge Forge", RuzizeRegion = "Ruzize";
    const string RuzizeTesting = "Under GM testing. The Game Masters are testing Ruzize. It opens soon.";

    /// <summary>A destination under the name of its region, battleground or dungeon.</summary>
    public sealed record Place(string category, PortalEntry entry)
    {
        /// <summary>By this it is kept among the favourites.</summary>
        public string key { get; } = $"{category}::{entry.displayName}";
        public bool world { get; } = IsWorldEntry(entry);
    }

    /// <summary>A region that is announced before any gate leads there.</summary>
    sealed record PendingRegion(string Name, int Floor, string Note);

    /// <summary>
    /// WorldRegions joins these names on with Union, so a region that also has gates in the
    /// configuration, spelled alike, is still listed once.
    /// </summary>
    static readonly PendingRegion[] PendingRegions =
        [new("Dragon Grave", 124, "The road to the Dragon Grave opens when its map does. Its rooms wait under DUNGEONS.")];

    List<Place> allPlaces = [];
    string[] regionNames = [];
    bool catalogBuilt;

    public static bool Battlefield => QelGodWar.InBattlefield;
    /// <summary>
    /// Admin level 3 is the first that counts; level 2 does not.
    /// </summary>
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

    /// <summary>
    /// Either sign is enough: with instanceId 0, "Shambala|gate" still counts by its bar, while a
    /// null name does not.
    /// </summary>
    public static bool IsWorldEntry(PortalEntry entry) => entry.instanceId > 0 || entry.internalName?.Contains('|') is true;

    static bool IsRoom(PortalEntry entry) => Same(entry.kind, "room");
    static bool IsChamber(PortalEntry entry) => Same(entry.kind, "chamber");

    static bool IsRecallEntry(PortalEntry entry) =>
        entry.instanceId == QelGodWar.RecallInstance && Same(entry.displayName, QelGodWar.RecallDestination);

    /// <summary>From a battlefield the way home is a recall, whatever the gate asks elsewhere.</summary>
    static bool IsRecall(PortalEntry entry) => Battlefield && IsRecallEntry(entry);

    /// <summary>
    /// Case is ignored and null is allowed: two nulls are the same, but null and "" are not.
    /// </summary>
    static bool Same(string? one, string? other) => string.Equals(one, other, StringComparison.OrdinalIgnoreCase);

    /// <summary>
    /// Null means that the configuration or its list is missing, which BuildCatalog tells apart
    /// from an empty list. Gaps in the list are dropped.
    /// </summary>
    static IEnumerable<PortalCategory>? Categories() => Resources.Load<PortalConfig>(PortalAssetPath)?.categories?.OfType<PortalCategory>();
    static IEnumerable<PortalEntry> EntriesOf(PortalCategory category) => category.entries?.OfType<PortalEntry>() ?? [];

    void BuildCatalog()
    {
        // While nothing can be loaded, catalogBuilt stays false, so a later call tries again. An
        // empty list counts as built.
        if (catalogBuilt || Categories() is not { } categories) return;
        allPlaces = [.. from category in categories from entry in EntriesOf(category) select new Place(category.categoryName, entry)];
        regionNames = WorldRegions();
        catalogBuilt = true;
    }

    /// <summary>
    /// The key is compared exactly, case included. Two entries with the same category and display
    /// name share a key, and the first in the file's order is found.
    /// </summary>
    Place? PlaceByKey(string key) => allPlaces.Find(place => place.key == key);
    int CountShown(IEnumerable<string> keys) => keys.Count(key => PlaceByKey(key) is { } place && Shown(place));

    /// <summary>
    /// A category may mix gates of the world with others; only the former belong to the region.
    /// </summary>
    static bool RegionMatch(Place place, string? region) => place.world && Same(place.category, region);
    IEnumerable<Place> PlacesOf(string? region) => allPlaces.Where(place => RegionMatch(place, region));
    int CountRegionMatches(string? region) => PlacesOf(region).Count(Shown);

    static PendingRegion? PendingOf(string? region) => Array.Find(PendingRegions, pending => Same(pending.Name, region));
    static bool IsPending(string? region) => PendingOf(region) is not null;

    /// <summary>
    /// An announced region's own floor comes first, so "Dragon Grave" gives 124. Otherwise the
    /// lowest minLevel counts, each raised to at least 1: 0, 20 and 35 give 1, and so does a region
    /// without places. Hidden places count too.
    /// </summary>
    int RegionFloor(string region) =>
        PendingOf(region)?.Floor ?? PlacesOf(region).Select(static place => Math.Max(1, place.entry.minLevel)).DefaultIfEmpty(1).Min();

    static string PlaceKind(Place place) =>
        IsPvpCat(place.category) ? $"{place.category} (battleground)" : Same(place.category, "Vuded Dungeon") ? "Vuded Dungeon" : place.category;

    /// <summary>What a place is said to belong to.</summary>
    static string HomeOf(Place place) => place.world ? place.category : PlaceKind(place);

    static bool Matches(Place place, string text)
    {
        return text.Length == 0 || Holds(place.entry.displayName) || Holds(place.category) || Holds(place.entry.tooltip);

        bool Holds(string? words) => words is not null && QelLocalize.Holds(words, text);
    }

    /// <summary>
    /// All three rules must agree. Game Masters are excepted from the Forge and Ruzize rules, but
    /// not from the battlefield's, which leaves them only the way home as well.
    /// </summary>
    public static bool Shown(Place place) => BattlefieldAllows(place) && ForgeAllows(place) && !RuzizeBlocks(place.category);

    static bool BattlefieldAllows(Place place) => !Battlefield || IsRecallEntry(place.entry);

    /// <summary>
    /// Within the Forge everyone sees "Huge Forge" and the gates that ask for a whole set; the rest
    /// is for Game Masters. Other categories pass at the first test.
    /// </summary>
    static bool ForgeAllows(Place place) =>
        !Same(place.category, ForgeRegion) || Same(place.entry.displayName, ForgePublicDest) || place.entry.allRequired || IsGameMaster;

    static bool RuzizeLocked(string category) => Same(category, RuzizeRegion) && RuzizeGmTesting;
    /// <summary>
    /// RuzizeLocked tells the state of the region for everybody; this tells whether it stops the
    /// present player.
    /// </summary>
    static bool RuzizeBlocks(string category) => RuzizeLocked(category) && !IsGameMaster;
}
