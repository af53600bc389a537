using System.Globalization;
using System.Text.RegularExpressions;

namespace Qel;

/// <summary>How the skill tree spells names, levels and prices.</summary>
static partial class SkillWording
{
    public const string Dot = "  ·  ", Dash = "—";

    /// <summary>A text that names its requirements this early is about nothing else, and stays whole.</summary>
    const int ShortestDescription = 10;

    [GeneratedRegex("<[^>]+>")]
    static partial Regex Markup { get; }

    [GeneratedRegex(@"^\s*\(Level\s*\d+\)\s*")]
    static partial Regex LevelMark { get; }

    public static string Loc(string text) => Translations.Find("Ability/" + text) is { Length: > 0 } translated ? translated : QelLocalize.T(text);

    public static string LevelWord(int level) => QelLevel.IsRidez(level) ? QelLevel.Word(level) : $"character level {level}";

    /// <summary>The same at the head of a line.</summary>
    public static string LevelHeading(int level) => QelLevel.IsRidez(level) ? QelLevel.Word(level) : $"Character level {level}";

    public static string Sec(float seconds) => seconds.ToString(float.IsInteger(seconds) ? "0" : "0.0", CultureInfo.InvariantCulture) + " s";

    /// <summary>The caption of a button that buys the next rank.</summary>
    public static string Offer(SkillNode node) =>
        $"{(node.Rank > 0 ? "RANK UP" : "LEARN")}{Dot}{Count(node.Cost, node.IsGod ? "GOD POINT" : "POINT").ToUpperInvariant()}";

    public static string Spending(SkillNode node) =>
        $"Spends {Count(node.Cost, node.IsGod ? "God Skill Point" : "skill point")} of {node.Points}. "
        + $"Rank {node.Rank} becomes rank {node.Rank + 1}.";

    /// <summary>A tooltip without its markup, its level and its requirements, which the card shows in its own way.</summary>
    public static string Plain(string tooltip)
    {
        var text = LevelMark.Replace(Markup.Replace(tooltip, "").Replace(@"\n", " "), "");
        var cut = text.IndexOf("Req:", StringComparison.OrdinalIgnoreCase);
        if (cut < 0) cut = text.IndexOf("Requires", StringComparison.OrdinalIgnoreCase);
        return (cut > ShortestDescription ? text[..cut] : text).Trim();
    }

    static string Count(int count, string unit) => count == 1 ? $"1 {unit}" : $"{count} {unit}s";
}
