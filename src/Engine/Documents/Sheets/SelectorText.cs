/*
 * Turns one selector into the Selector that a rule is matched with. Read splits the text into
 * words and ReadPart makes a SelectorPart of each, with State naming its states. A word that
 * cannot be read throws a FormatException, which SheetReader reports for that selector alone.
 */
namespace Diya;

/// <summary>Reads selectors: types, #names, .classes and :states, with a space or ">" between elements.</summary>
static class SelectorText
{
    public static Selector Read(string text)
    {
        var parts = new List<SelectorPart>();
        var direct = new List<bool>();
        foreach (var word in text.Replace(">", " > ").Split((char[])[' ', '\t', '\r', '\n'], StringSplitOptions.RemoveEmptyEntries))
        {
            if (word != ">")
            {
                parts.Add(ReadPart(word));
                direct.Add(false);
            }
            else if (direct.Count > 0)
            {
                // Set on the part before the sign, whose fitting element must then be the direct
                // parent: "a > b c" gives true, false, false. A leading ">" has no such part and
                // is ignored.
                direct[^1] = true;
            }
        }
        return parts.Count > 0 ? new([.. parts], [.. direct]) : throw new FormatException("a rule is for nothing");
    }

    static SelectorPart ReadPart(string word)
    {
        string? type = null, name = null;
        var classes = new List<string>();
        var states = ElementStates.None;
        for (var start = 0; start < word.Length;)
        {
            // Searching one past the start keeps the sign with its step: "Button.big:hover" gives
            // "Button", ".big" and ":hover".
            var end = word.IndexOfAny(['.', '#', ':'], start + 1);
            if (end < 0) end = word.Length;
            var step = word[start..end];
            // Refuses a sign with no name behind it, as in "a..b".
            if (step.Length == 1 && step != "*" && !char.IsAsciiLetter(step[0])) throw new FormatException($"\"{word}\" is no selector");
            if (step[0] == '.') classes.Add(step[1..]);
            else if (step[0] == '#') name = step[1..];
            else if (step[0] == ':') states |= State(step);
            else if (step != "*") type = step;
            start = end;
        }
        return new(type, name, [.. classes], states);
    }

    static ElementStates State(string word) => word switch
    {
        ":hover" => ElementStates.Hover,
        ":pressed" or ":active" => ElementStates.Pressed,
        ":focus" => ElementStates.Focus,
        ":focus-visible" => ElementStates.FocusRing,
        ":empty" => ElementStates.Empty,
        ":disabled" => ElementStates.Disabled,
        _ => throw new FormatException($"there is no state \"{word}\""),
    };
}
