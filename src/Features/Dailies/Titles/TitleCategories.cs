namespace Qel;

/// <summary>Sorts titles into the chapters of the title windows, and says what each one grants. A title's id is its achievement's.</summary>
public sealed class TitleCategories
{
    public const string Path = "Titles/TitleCategories", Between = "  •  ";

    public enum Category { None = -1, ScrollQuest, Event, Special, Conqueror }

    public sealed class TitleStat
    {
        public string? statName;
        public int value;
        /// <summary>In per cent.</summary>
        public float valuep;
    }

    public sealed class TitleBonus
    {
        public string? bonusName, bonusCode;
        public int value;
        /// <inheritdoc cref="TitleStat.valuep"/>
        public float valuep;

        public string Label => string.IsNullOrEmpty(bonusName) ? bonusCode ?? "" : bonusName;
    }

    public sealed class TitleMetadata
    {
        public int titleId;
        public string? description;
        public List<TitleStat?> stats = [];
        public List<TitleBonus?> bonuses = [];
    }

    /// <summary>In the order in which they are listed. Conquerors stand in pairs: the second of a pair needs the first.</summary>
    public List<int> scrollQuestTitleIds = [], eventTitleIds = [], specialTitleIds = [], conquerorTitleIds = [];
    public List<TitleMetadata?> metadata = [];

    Dictionary<int, TitleMetadata>? byId;
    int entriesWhenBuilt;

    public IReadOnlyList<int> GetIds(Category category) => category switch
    {
        Category.ScrollQuest => scrollQuestTitleIds,
        Category.Event => eventTitleIds,
        Category.Special => specialTitleIds,
        Category.Conqueror => conquerorTitleIds,
        _ => [],
    };

    /// <summary>An id that two categories list belongs to the earlier one.</summary>
    public Category Categorize(int titleId)
    {
        for (var category = Category.ScrollQuest; category <= Category.Conqueror; category++)
            if (GetIds(category).Contains(titleId)) return category;
        return Category.None;
    }

    public TitleMetadata? GetMetadata(int titleId)
    {
        if (byId is null || entriesWhenBuilt != metadata.Count) RebuildMetadataCache();
        return byId!.GetValueOrDefault(titleId);
    }

    /// <summary>Reads the entries into their table. Of two with one id the first counts.</summary>
    public void RebuildMetadataCache()
    {
        byId = metadata.OfType<TitleMetadata>().DistinctBy(static entry => entry.titleId).ToDictionary(static entry => entry.titleId);
        entriesWhenBuilt = metadata.Count;
    }

    /// <summary>A title's perks as the older windows write them: amount and percentage each with the name of the stat.</summary>
    public static string FormatPerkLine(TitleMetadata? metadata)
    {
        if (metadata is null) return "";
        var stats = metadata.stats.OfType<TitleStat>()
            .Select(static stat => FormatValue(stat.value, stat.valuep, QelTooltip.StatName(stat.statName)));
        var bonuses = metadata.bonuses.OfType<TitleBonus>().Select(static bonus => FormatValue(bonus.value, bonus.valuep, bonus.Label));
        return InWords.Joined(Between, stats.Concat(bonuses));
    }

    public static string FormatValue(int flat, float percent, string? label) => (flat, percent) switch
    {
        _ when string.IsNullOrEmpty(label) => "",
        (0, 0) => "",
        (_, 0) => $"{flat:+0;-0} {label}",
        (0, _) => $"{Percent(percent)} {label}",
        _ => $"{flat:+0;-0} {label} {Percent(percent)} {label}",
    };

    /// <summary>"+2.5%".</summary>
    public static string Percent(float percent) => $"{(percent > 0 ? "+" : "")}{percent:0.##}%";
}
