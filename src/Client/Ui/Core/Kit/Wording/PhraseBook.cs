using System.Text;
using System.Text.RegularExpressions;

namespace Qel;

/// <summary>
/// One language, looked up by the English text. It also knows "Name:" and "Name…" by "Name", "Level 12" by "Level {0}", "3 Gold" by "Gold",
/// a server's announcement by its pattern, and a text with tags or several lines by its pieces.
/// </summary>
sealed partial class PhraseBook
{
    const int CacheLimit = 6000, MostNumbers = 8, ShortestAnnouncement = 6;

    /// <summary>How deep announcements may stand in one another; a server's text must not decide how long the search takes.</summary>
    const int DeepestAnnouncement = 3;

    /// <summary>As in "1 free bag slot".</summary>
    const int WordsToANoun = 4;

    const string Separator = " · ";

    readonly Dictionary<string, string> table = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<(string Text, bool IsTitle), string?> cache = [];
    readonly List<AnnouncementPattern> patterns = [];
    readonly HashSet<string> never;

    /// <param name="terms">Of two with the same English text the first counts.</param>
    /// <param name="never">Texts that stay as they are.</param>
    public PhraseBook(IEnumerable<(string Term, string English, string Text)> terms, IEnumerable<string> never)
    {
        this.never = new(never, StringComparer.OrdinalIgnoreCase);
        foreach (var (term, written, text) in terms)
        {
            var english = written.Trim();
            if (english.Length == 0 || text.Length == 0 || !table.TryAdd(english, text)) continue;
            if (term.StartsWith("Announce/", StringComparison.Ordinal) && AnnouncementPattern.Of(english, text) is { } pattern) patterns.Add(pattern);
        }
    }

    /// <summary>The translation, or the text itself.</summary>
    /// <param name="isTitle">Whether capitals stand for a title, which each language writes in letters of its own: "¿Dejar el grupo?".</param>
    public string Translate(string text, bool isTitle = false)
    {
        if (!IsInCapitals(text)) isTitle = false;
        if (cache.TryGetValue((text, isTitle), out var known)) return known ?? text;
        if (cache.Count >= CacheLimit) cache.Clear();
        return (cache[(text, isTitle)] = Whole(text, isTitle) ?? Pieces(text, isTitle) ?? Sentences(text)) ?? text;
    }

    string? Whole(string text, bool isTitle, int depth = 0)
    {
        var core = text.Trim();
        if (core.Length < 2 || never.Contains(core) || !core.Any(char.IsLetter)) return null;
        var found = table.GetValueOrDefault(core) ?? Labelled(core) ?? Numbers(core) ?? Counted(core) ?? Announcement(core, isTitle, depth);
        if (found is null) return null;
        if (!isTitle && IsInCapitals(core) && core.Count(char.IsUpper) > 1) found = Caps(found);
        var lead = text.Length - text.AsSpan().TrimStart().Length;
        return string.Concat(text.AsSpan(0, lead), found, text.AsSpan(lead + core.Length));
    }

    /// <summary>"Name:" and "Mining…".</summary>
    string? Labelled(string text) => text[^1] is ':' or '…' && table.TryGetValue(text[..^1].TrimEnd(), out var found) ? found + text[^1] : null;

    string? Numbers(string text)
    {
        if (Number.Count(text) is 0 or > MostNumbers) return null;
        var numbers = new List<string>();
        var key = Number.Replace(text, number =>
        {
            numbers.Add(number.Value);
            return $"{{{numbers.Count - 1}}}";
        });
        return (table.GetValueOrDefault(key) ?? Several(key, numbers)) is { } found ? Fill(found, numbers.ElementAtOrDefault) : null;
    }

    /// <summary>One of a thing, for a language that has words only for several: "1 slot left" by "{0} slots left".</summary>
    string? Several(string key, List<string> numbers)
    {
        foreach (var (place, _) in numbers.Index().Where(static number => number.Item == "1"))
        {
            foreach (var word in Word.Matches(key, key.IndexOf($"{{{place}}}", StringComparison.Ordinal)).Take(WordsToANoun))
                if (table.TryGetValue(key.Insert(word.Index + word.Length, "s"), out var found)) return found;
        }
        return null;
    }

    /// <summary>"5 Small Amrita", "5 x Small Amrita", "Slash III" and "Slash +3", by what is counted.</summary>
    string? Counted(string text)
    {
        var (first, last) = (text.IndexOf(' '), text.LastIndexOf(' '));
        if (first < 1) return null;
        if (Number.Replace(text[..first], "").Length == 0)
        {
            var thing = text[first..].TrimStart();
            var times = thing.StartsWith("x ", StringComparison.Ordinal) || thing.StartsWith("× ", StringComparison.Ordinal) ? 2 : 0;
            return table.TryGetValue(thing[times..].TrimStart(), out var counted) ? $"{text[..first]} {thing[..times]}{counted}" : null;
        }
        var rank = text[(last + 1)..];
        var isRanked = rank[0] == '+' ? rank.Skip(1).All(char.IsDigit) : rank.All(static c => c is 'I' or 'V' or 'X');
        return isRanked && table.TryGetValue(text[..last], out var ranked) ? ranked + text[last..] : null;
    }

    string? Announcement(string text, bool isTitle, int depth)
    {
        if (text.Length < ShortestAnnouncement || depth >= DeepestAnnouncement) return null;
        foreach (var pattern in patterns)
        {
            // No name has a separator or a line feed in it: such a text is several, of which each is translated by itself.
            if (pattern.Match(text) is not { } values || values.Any(static value => value?.Contains(Separator) == true || value?.Contains('\n') == true))
                continue;
            // Nor do names hold sentences: those which stand behind the pattern's own are told by themselves, where they can be.
            if (values.Any(static value => value is not null && Gap.IsMatch(value)) && Sentences(text) is { } told) return told;
            return Fill(pattern.Say, slot => values[slot] is { } value ? Whole(value, isTitle, depth + 1) ?? Left(value, isTitle) : null);
        }
        return null;
    }

    /// <summary>In one pass, so that a value which looks like a placeholder stays what it is.</summary>
    static string Fill(string text, Func<int, string?> valueOf) =>
        AnnouncementPattern.Placeholder.Replace(text, slot => valueOf(slot.ValueSpan[1] - '0') ?? slot.Value);

    /// <summary>Translates what stands between tags, line feeds and separators, each by itself.</summary>
    string? Pieces(string text, bool isTitle)
    {
        var built = new StringBuilder();
        var start = 0;
        var lastClose = text.LastIndexOf('>');
        for (var at = 0; at < text.Length; at++)
        {
            var divider = text[at] == '\n' ? 1
                : text[at] == '<' && at < lastClose ? text.IndexOf('>', at) + 1 - at
                : text.AsSpan(at).StartsWith(Separator) ? Separator.Length
                : 0;
            if (divider == 0) continue;
            built.Append(Run(text[start..at])).Append(text, at, divider);
            start = at + divider;
            at = start - 1;
        }
        return start == 0 ? null : built.Append(Run(text[start..])).ToString();

        string Run(string run) => Whole(run, isTitle) ?? Sentences(run) ?? Left(run, isTitle);
    }

    /// <summary>Several sentences, when each has a translation.</summary>
    string? Sentences(string text)
    {
        var sentences = Gap.Split(text);
        if (sentences.Length < 2) return null;
        var said = sentences.Select(sentence => Whole(sentence, isTitle: false)).ToList();
        return said.Contains(null) ? null : string.Join(said[0]!.EndsWith('。') ? "" : " ", said);
    }

    /// <summary>The way to write a text without a translation, beside others that have one.</summary>
    static string Left(string text, bool isTitle) => isTitle ? QelDarkCase.Recase(text, title: true) : text;

    static bool IsInCapitals(string text)
    {
        for (var at = 0; at < text.Length; at++)
            if (char.IsLower(text[at]) && !IsTimes(text, at)) return false;
        return true;
    }

    /// <summary>The sign in "x3", which stays small among capitals.</summary>
    static bool IsTimes(ReadOnlySpan<char> text, int at) => text[at] == 'x'
        && (at == 0 || !char.IsLetter(text[at - 1])) && (at == text.Length - 1 || !char.IsLetter(text[at + 1]));

    /// <summary>Capitals, but not in tags.</summary>
    static string Caps(string text)
    {
        var letters = text.ToCharArray();
        var lastClose = text.LastIndexOf('>');
        for (var at = 0; at < letters.Length; at++)
        {
            if (letters[at] == '<' && at < lastClose) at = text.IndexOf('>', at);
            else if (!IsTimes(letters, at)) letters[at] = char.ToUpperInvariant(letters[at]);
        }
        return new(letters);
    }

    [GeneratedRegex("[0-9]+(?:[.,][0-9]+)*")]
    static partial Regex Number { get; }

    [GeneratedRegex(@"\p{L}+")]
    static partial Regex Word { get; }

    [GeneratedRegex(@"(?<=[.!?]) +(?=[\p{Lu}\p{Nd}])")]
    static partial Regex Gap { get; }
}
