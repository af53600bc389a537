using System.Globalization;

namespace Selvane;

/// <summary>The player's search in the auction house. The server finds, sorts and cuts the list; it is asked anew at each change.</summary>
public sealed class AuctionSearch
{
    /// <summary>The key of the first choice of each list: no filter.</summary>
    public const string Any = "Any";

    public const int LowestLevel = 1, HighestLevel = 999;

    public enum Column { Count, Name, Price }

    readonly HashSet<string> qualities = [];
    IReadOnlyList<menuTree> category = [];

    public string Text { get; set; } = "";
    public string Class { get; set; } = Any;
    public string Race { get; set; } = Any;
    public int MinLevel { get; private set; } = LowestLevel;
    public int MaxLevel { get; private set; } = HighestLevel;
    public Column SortedBy { get; private set; } = Column.Name;
    public bool IsAscending { get; private set; } = true;

    static IEnumerable<KeyValuePair<int, string>> QualityNumbers => SelvaneSettings.Instance?.qualityNames ?? [];

    /// <summary>Allows or bars a quality. With none allowed, all are.</summary>
    public void Allow(string quality, bool isAllowed)
    {
        if (isAllowed) qualities.Add(quality);
        else qualities.Remove(quality);
    }

    /// <summary>The way from the top of the tree to the chosen category.</summary>
    public void Choose(IReadOnlyList<menuTree> path) => category = path;

    /// <summary>A lowest level above the highest one settles at it. What is no level changes nothing.</summary>
    public void SetMinLevel(string typed) => MinLevel = Math.Min(Level(typed, LowestLevel) ?? MinLevel, MaxLevel);

    public void SetMaxLevel(string typed) => MaxLevel = Math.Max(Level(typed, HighestLevel) ?? MaxLevel, MinLevel);

    /// <param name="alwaysTurns">Whether another column turns the order round as well. Else it begins in ascending order.</param>
    public void SortBy(Column column, bool alwaysTurns)
    {
        IsAscending = alwaysTurns || column == SortedBy ? !IsAscending : true;
        SortedBy = column;
    }

    public void Send()
    {
        int[] allowed = [.. QualityNumbers.Where(quality => qualities.Contains(quality.Value)).Select(static quality => quality.Key)];
        var fields = QualityNumbers.Select(quality => allowed.Contains(quality.Key) ? $"{quality.Key}" : "");
        Dictionary<string, EncodedValue> path = [];
        foreach (var step in category.Where(static step => step.value.Length > 0)) path[$"{step.type}"] = step.value;
        var chosen = category.LastOrDefault();
        SelvaneAuction.Instance?.SearchAuction(
            SortedBy == Column.Count, SortedBy == Column.Name, SortedBy == Column.Price, string.Join(';', fields), Race, Class,
            MinLevel, MaxLevel, chosen is null ? "" : $"{chosen.type}", chosen?.value ?? "", Text,
            allowed.Select(static quality => (EncodedValue)quality), IsAscending, path);
    }

    static int? Level(string typed, int ofNothing) =>
        string.IsNullOrWhiteSpace(typed) ? ofNothing
            : int.TryParse(typed, NumberStyles.None, CultureInfo.InvariantCulture, out var level) ? level
            : null;
}
