using Place = Qel.QelAtlasWindow.Place;
using static Qel.AtlasKit;
using static Qel.PlaceRules;

namespace Qel;

/// <summary>All destinations of the portal configuration, by their regions.</summary>
sealed class AtlasPlaces
{
    bool isRead;

    public List<Place> All { get; private set; } = [];
    public string[] Regions { get; private set; } = [];

    /// <summary>Once there is a configuration, it stays.</summary>
    public void Read()
    {
        if (isRead || Categories() is not { } categories) return;
        All = [.. from category in categories from entry in EntriesOf(category) select new Place(category.categoryName, entry)];
        Regions = WorldRegions();
        isRead = true;
    }

    public Place? ByKey(string key) => All.Find(place => place.key == key);
    public int CountShown(IEnumerable<string> keys) => keys.Count(key => ByKey(key) is { } place && Shown(place));

    public IEnumerable<Place> Of(string? region) => All.Where(place => place.world && Same(place.category, region));
    public int CountIn(string? region) => Of(region).Count(Shown);

    /// <summary>The lowest level that a region asks for.</summary>
    public int FloorOf(string region) =>
        PendingOf(region)?.Floor ?? Of(region).Select(static place => Math.Max(1, place.entry.minLevel)).DefaultIfEmpty(1).Min();
}
