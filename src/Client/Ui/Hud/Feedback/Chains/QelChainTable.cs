using System.Globalization;

namespace Qel;

/// <summary>Which skills deal bonus damage when they follow another on the same target, and how descriptions say so.</summary>
public static partial class QelChainTable
{
    // Lazy, since the order in which the files of a class set their fields is not given.
    static Dictionary<int, (int Skill, int Level)> ByAbility => field ??= skills
        .SelectMany(skill => Enumerable.Range(1, skill.Levels).Select(level => (Ability: skill.AbilityAt(level), skill.Id, level)))
        .ToDictionary(row => row.Ability, row => (row.Id, row.level));

    static Dictionary<int, HashSet<int>> FollowersBySource => field ??= skills.Where(skill => skill.OpenerCode != 0).ToDictionary(
        skill => skill.Id, skill => rules.Where(rule => rule.OpenerCode == skill.OpenerCode).Select(rule => rule.Follower).ToHashSet());

    public static string Secs => QelChainHint.ChainSeconds.ToString("0.#", CultureInfo.InvariantCulture);

    public static bool TryAbility(int abilityId, out int skill, out int level)
    {
        var isKnown = ByAbility.TryGetValue(abilityId, out var row);
        (skill, level) = row;
        return isKnown;
    }

    public static bool IsSource(int skill) => FollowersBySource.ContainsKey(skill);

    public static bool Follows(int follower, int source) => FollowersBySource.GetValueOrDefault(source)?.Contains(follower) ?? false;

    /// <summary>The same for all variants of a skill.</summary>
    public static string DisplayName(int skill) => Array.Find(skills, known => known.Id == skill)?.Name switch
    {
        null => "a linked skill",
        [.. var name, ' ', '(', 'N' or 'V', ')'] => name,
        var name => name,
    };

    /// <summary>One line for a follower, else none.</summary>
    public static List<string> FollowerLines(int skill, int level)
    {
        var openers = (from rule in rules
                       where rule.Follower == skill
                       from opener in skills
                       where opener.OpenerCode == rule.OpenerCode
                       group rule.Percents[Math.Clamp(level, 1, rule.Percents.Length) - 1] by DisplayName(opener.Id) into variants
                       select (Name: variants.Key, Percent: variants.Max())).ToArray();
        if (openers is []) return [];
        if (openers is [var (name, percent)]) return [After(name, $"+{percent}% base damage per {name} rank")];
        var choices = Array.ConvertAll(openers, opener => $"{opener.Name} (+{opener.Percent}%)");
        return [After($"{string.Join(", ", choices[..^1])} or {choices[^1]}", "that much base damage per rank of the opener")];

        static string After(string opener, string bonus) =>
            $"Chain: after {opener} on the same target within {Secs} s: {bonus}, always critical.";
    }

    public static string? SourceLine(int skill)
    {
        if (!FollowersBySource.TryGetValue(skill, out var followers)) return null;
        var names = string.Join(" or ", followers.Select(DisplayName).Distinct().Order(StringComparer.Ordinal));
        return $"Opens a chain: {names} on the same target within {Secs} s deals bonus damage, always critical.";
    }

    /// <summary>Null for a skill that has no part in a chain.</summary>
    public static List<string>? SkillLines(int skill, int level)
    {
        var lines = FollowerLines(skill, level);
        if (SourceLine(skill) is { } opening) lines.Add(opening);
        return lines.Count > 0 ? lines : null;
    }

    public static List<string>? AbilityLines(int abilityId) =>
        TryAbility(abilityId, out var skill, out var level) ? SkillLines(skill, level) : null;

    /// <summary>The lines about chains below the text of a skill's card.</summary>
    public static string CardSuffix(int skill, int level) =>
        SkillLines(skill, level) is { } lines ? $"\n\n<color=#EECE78>{string.Join('\n', lines)}</color>" : "";
}
