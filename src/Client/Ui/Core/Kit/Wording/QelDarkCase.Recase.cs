using System.Text.RegularExpressions;

namespace Qel;

// Turns words of any letter case into a title or into sentences.
public static partial class QelDarkCase
{
    /// <summary>Acronyms and numerals, which stay exactly as they were written.</summary>
    static readonly HashSet<string> Keep = new(StringComparer.OrdinalIgnoreCase)
    {
        "VIP", "VVIP", "EXP", "HP", "TP", "GM", "ID", "NPC", "I", "II", "III", "IV", "V", "VI", "VII", "VIII", "IX", "X",
        "XP", "UI", "OK", "PHP", "ESC", "ENTER", "AM", "PM", "UTC", "LV", "MMO", "PVE", "AFK", "HQ", "H.Q.",
    };

    /// <summary>Words that have one form wherever they stand. "May" is missing on purpose: it is more often a verb.</summary>
    static readonly HashSet<string> ProperWords = new(StringComparer.OrdinalIgnoreCase)
    {
        "Verida", "Dovoz", "Zurorud", "Shambala", "Ashram", "Vanamala", "Ridez", "Vuded", "Zivu", "Vedid", "Vellumar", "Ondara", "Tikoy",
        "Anu", "Durga", "Pamir", "Rozoz", "Kalasha", "Chakra", "Sanctum", "Ziroz", "Prana", "Brahma", "Vishnu", "Shiva", "Asura",
        "Rakshasa", "Yaksha", "Gandharva", "Kimnara", "Garuda", "Dru", "Munyang", "Kala", "Bazaar", "Wayfarer", "PvP",
        "Mon", "Tue", "Wed", "Thu", "Fri", "Sat", "Sun", "Monday", "Tuesday", "Wednesday", "Thursday", "Friday", "Saturday", "Sunday",
        "Jan", "Feb", "Mar", "Apr", "Jun", "Jul", "Aug", "Sep", "Sept", "Oct", "Nov", "Dec",
        "January", "February", "March", "April", "June", "July", "August", "September", "October", "November", "December",
    };

    /// <summary>Words that stay small within a title.</summary>
    static readonly HashSet<string> Small = new(StringComparer.OrdinalIgnoreCase)
    {
        "a", "an", "the", "of", "and", "or", "to", "in", "on", "for", "at", "by", "with",
    };

    /// <summary>"The Gate of Zurorud" as a title, else "The gate of Zurorud".</summary>
    public static string Recase(string text, bool title)
    {
        var first = true;
        return Words.Replace(text, word =>
        {
            var recased = Word(word.Value, title, first);
            first = !title && word.ValueSpan[^1] is '.' or '!' or '?' or ':';
            return recased;
        });
    }

    static string Word(string word, bool title, bool first)
    {
        var core = NoWordLetter.Replace(word, "").Trim('.');
        // An acronym such as "H.Q." has lost its last dot.
        if (core.Length == 0 || Keep.Contains(core) || Keep.Contains(core + ".")) return word;
        word = word.ToLowerInvariant();
        if (ProperWords.TryGetValue(core, out var proper)) return word.Replace(core, proper, AnyCase);
        if (!first && (!title || Small.Contains(core))) return word;
        var initial = word.TakeWhile(letter => !char.IsLetter(letter)).Count();
        return initial == word.Length ? word : $"{word[..initial]}{char.ToUpperInvariant(word[initial])}{word[(initial + 1)..]}";
    }

    [GeneratedRegex(@"\S+")]
    static partial Regex Words { get; }

    [GeneratedRegex("[^A-Za-z'.]")]
    static partial Regex NoWordLetter { get; }
}
