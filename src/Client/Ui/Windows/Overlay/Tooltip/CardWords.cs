using Selvane;

namespace Qel;

/// <summary>How cards spell numbers and names.</summary>
static class CardWords
{
    public const string Dot = "  ·  ";

    public static string Tr(string term) => term.Length > 0 && Translations.Find(term) is { Length: > 0 } found ? found : term;

    public static string Signed(long value) => $"{value:+#,0;−#,0;0}";

    /// <summary>Without its sign. Percentages are counted as the stat's definition says, which may be in tenths.</summary>
    public static string SizeOf(string stat, long value) =>
        $"{(QelTooltip.IsPercentStat(stat) ? Math.Abs(SelvaneInventoryItem.Shown(stat, value)) : Math.Abs(value)):#,0.##}";

    public static string SignedStat(string stat, long value) => value == 0 ? "0"
        : (value > 0 ? "+" : "−") + SizeOf(stat, value) + (QelTooltip.IsPercentStat(stat) ? "%" : "");

    public static string SpeedWord(int ms) => ms switch
    {
        <= 750 => "Very Fast",
        <= 1000 => "Fast",
        <= 1250 => "Normal",
        <= 1500 => "Slow",
        _ => "Very Slow",
    };

    public static IEnumerable<(string Name, string Count)> Ingredients(SelvaneCraftingRecipe recipe) =>
        from need in recipe.itemsReq.Index()
        where need.Item > 0
        let count = need.Index < recipe.itemsReqCounts.Count ? recipe.itemsReqCounts[need.Index] : 1
        select (ItemEntries.Make(need.Item)?.name ?? $"ITEM #{need.Item}", $"×{count}");

    public static string Initials(string name)
    {
        var letters = name.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(word => word[0]).Where(char.IsLetter).Take(2);
        return string.Concat(letters) is { Length: > 0 } initials ? initials.ToUpperInvariant() : "?";
    }
}

/// <summary>The text at the edge of a row: how it compares with the worn item, or what is amiss.</summary>
readonly record struct Delta(string Text, int Sign)
{
    public static Delta Between(long mine, long? theirs) => Between("", mine, theirs);

    public static Delta Between(string stat, long mine, long? theirs) => theirs switch
    {
        null => new("NEW", 1),
        { } same when same == mine => new("=", 0),
        { } other => new((mine > other ? "▲" : "▼") + CardWords.SizeOf(stat, mine - other), Math.Sign(mine - other)),
    };
}
