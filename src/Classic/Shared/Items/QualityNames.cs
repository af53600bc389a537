namespace Selvane;

/// <summary>The qualities of things as players read them. The server has more numbers for them than players can tell apart.</summary>
public static class QualityNames
{
    /// <summary>Each once, the poorest first.</summary>
    public static string[] All => [.. Alike.Select(static alike => alike.Key)];

    /// <summary>The place of a quality among <see cref="All"/>; -1 for one that has no name.</summary>
    public static int PlaceOf(int quality) => Array.FindIndex(Alike, alike => alike.Contains(quality));

    /// <summary>The first quality of a name; null where there is no such place.</summary>
    public static int? At(int place) => Alike.ElementAtOrDefault(place)?.Min();

    static IGrouping<string, int>[] Alike =>
        [.. (SelvaneSettings.Instance?.qualityNames ?? []).GroupBy(static quality => quality.Value, static quality => quality.Key)
            .OrderBy(static alike => alike.Max(Rarity.OfQuality))];
}
