/*
 * Holds the playlists of each scene and chooses among them. A caller finds the scene's entry with
 * Find and the season with CurrentSeason, then passes both to OutsideTracks or TracksForRegion.
 * These prefer the seasonal tracks and fall back on the entry's own. A null entry is allowed
 * throughout and yields null.
 */
using System.Globalization;

namespace Qel;

/// <summary>Which music plays in which scene: in the open, in the safe area and its regions, and in a season.</summary>
public sealed class QelMusicTable
{
    public enum Season { None, Christmas }

    public enum SeasonPolicy { Auto, ForceOff, ForceChristmas }

    public sealed class Entry
    {
        public string[] scenes = [];
        public Clip?[] outside = [], safe = [];
        public RegionMusic[] regions = [];
        public Seasonal[] seasonal = [];
    }

    public sealed class Clip
    {
        public ContentReference track;
        public string? label;
    }

    public sealed class RegionMusic
    {
        public string? region;
        public Clip?[] tracks = [];
    }

    public sealed class Seasonal
    {
        public Season season = Season.Christmas;
        public Clip?[] outside = [], safe = [];
    }

    public Entry[] entries = [];
    public SeasonPolicy seasonPolicy;
    /// <summary>Month and day; both days count.</summary>
    public string christmasFrom = "09-01", christmasTo = "12-25";
    public float volume = 0.85f, fadeMetres = 14, changeSeconds = 1.5f, duckSeconds = 0.6f;

    /// <summary>
    /// Where several entries list the scene, the first one counts.
    /// </summary>
    public Entry? Find(string? sceneName) =>
        string.IsNullOrEmpty(sceneName) ? null : Array.Find(entries, entry => entry.scenes.Contains(sceneName, StringComparer.OrdinalIgnoreCase));

    public Season CurrentSeason() =>
        seasonPolicy == SeasonPolicy.ForceChristmas || seasonPolicy == SeasonPolicy.Auto && InWindow(Clock.Now, christmasFrom, christmasTo)
            ? Season.Christmas : Season.None;

    /// <summary>A window that ends before it begins runs over the year's end.</summary>
    public static bool InWindow(DateTime now, string? from, string? to)
    {
        // A bound that cannot be read closes the window altogether.
        if (!Parse(from, out var firstMonth, out var firstDay) || !Parse(to, out var lastMonth, out var lastDay)) return false;
        // Month and day become one number that sorts by date: 25 December is 1225. From 12-20 to
        // 01-06 is 1220 to 106, so 3 January, 103, passes as not later than the last day.
        int today = now.Month * 100 + now.Day, first = firstMonth * 100 + firstDay, last = lastMonth * 100 + lastDay;
        return first <= last ? today >= first && today <= last : today >= first || today <= last;
    }

    public static bool Parse(string? mmdd, out int month, out int day)
    {
        // Anything but two numbers round one dash fails, and then the out values mean nothing.
        month = day = 0;
        return mmdd?.Split('-') is [var first, var second]
            && int.TryParse(first, CultureInfo.InvariantCulture, out month) && int.TryParse(second, CultureInfo.InvariantCulture, out day);
    }

    public static Seasonal? Dress(Entry? entry, Season season) =>
        season == Season.None ? null : entry?.seasonal.FirstOrDefault(dress => dress.season == season);

    /// <summary>
    /// A season may dress only the safe area; with no outside tracks of its own it leaves the usual
    /// ones playing.
    /// </summary>
    public static Clip?[]? OutsideTracks(Entry? entry, Season season) =>
        Dress(entry, season) is { outside.Length: > 0 } dress ? dress.outside : entry?.outside;

    /// <summary>
    /// Seasonal safe tracks displace those of every region, whatever its name.
    /// </summary>
    public static Clip?[]? TracksForRegion(Entry? entry, string? region, Season season) =>
        Dress(entry, season) is { safe.Length: > 0 } dress ? dress.safe : TracksForRegion(entry, region);

    /// <summary>
    /// MapZones.MusicOf lists each zone, with or without music, so a region with no tracks is
    /// passed over and the safe list plays there.
    /// </summary>
    public static Clip?[]? TracksForRegion(Entry? entry, string? region) => string.IsNullOrEmpty(region) ? entry?.safe
        : entry?.regions.FirstOrDefault(own => own.tracks.Length > 0
            && region.Equals(own.region, StringComparison.OrdinalIgnoreCase))?.tracks ?? entry?.safe;
}
