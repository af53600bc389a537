/*
 * Turns the text of one style value into its typed form, with a method for each kind of value.
 * Compound values are cut by Split, functions such as blur(4px) are opened by Call, and the pieces
 * go down to small readers such as Length, Units and Colour, which end in Number or a lookup. A
 * failure is thrown as the exception that Not builds, from whichever reader meets it, so the
 * message may quote a piece and not the whole value. Nothing is kept between calls except the word
 * tables of the enumerations.
 */
using System.Globalization;
using System.Text;

namespace Diya;

/// <summary>
/// Reads the values of style properties as sheets write them. What cannot be read is a <see cref="FormatException"/> that says why.
/// </summary>
static class StyleText
{
    /// <summary>
    /// The invariant culture keeps the point as the decimal sign, so "0.5" reads alike on every
    /// machine.
    /// </summary>
    public static float Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw Not(text, "a number");

    /// <summary>A length in layout units: 12px, or 0.</summary>
    public static float Units(string text) => text == "0" ? 0 : text == "normal" ? 0 : Number(Without(text, "px", "a length such as 12px"));

    /// <summary>
    /// Percentages keep their written scale: "50%" becomes Percent(50), not 0.5 as in Share.
    /// </summary>
    public static Length Length(string text) => text is "auto" or "none" ? Diya.Length.Auto
        : text.EndsWith('%') ? Diya.Length.Percent(Number(text[..^1]))
        : Diya.Length.Units(Units(text));

    /// <summary>0.5 or 50%.</summary>
    public static float Share(string text) => text.EndsWith('%') ? Number(text[..^1]) / 100 : Number(text);

    /// <summary>
    /// "0.25turn" gives 0.25 * 360 = 90. A bare number other than 0 is refused.
    /// </summary>
    public static float Degrees(string text) =>
        text is "0" or "none" ? 0 : text.EndsWith("turn") ? Number(text[..^4]) * 360 : Number(Without(text, "deg", "an angle such as 45deg"));

    /// <summary>
    /// "ms" must be tested before "s", because "120ms" ends with both. It gives 120 / 1000 = 0.12.
    /// </summary>
    public static float Seconds(string text) =>
        text == "0" ? 0 : text.EndsWith("ms") ? Number(text[..^2]) / 1000 : Number(Without(text, "s", "a time such as 120ms"));

    public static Colour Colour(string text) =>
        text == "transparent" ? default : Diya.Colour.TryParse(text, out var colour) ? colour : throw Not(text, "a colour such as #EECE78");

    /// <summary>A word of an enumeration, written with hyphens.</summary>
    public static T Word<T>(string text) where T : struct, Enum
    {
        var words = Words<T>.All;
        return words.TryGetValue(text, out var value) ? value : throw Not(text, $"one of {string.Join(", ", words.Keys)}");
    }

    /// <summary>
    /// A single length is the horizontal one and the vertical is 0: "12px" gives (12px, 0).
    /// </summary>
    public static LengthPair Pair(string text)
    {
        if (text == "none") return new(0, 0);
        var parts = Split(text);
        return parts.Length switch
        {
            1 => new(Length(parts[0]), 0),
            2 => new(Length(parts[0]), Length(parts[1])),
            _ => throw Not(text, "two lengths"),
        };
    }

    /// <summary>Two lengths or words: "left 12px", "center", "50% 18%".</summary>
    public static LengthPair Position(string text)
    {
        var parts = Split(text);
        if (parts.Length is 0 or > 2) throw Not(text, "a position such as \"left top\" or \"50% 18%\"");
        // Puts the horizontal word first, so "top left" becomes "left top" and "12px left" becomes
        // "left 12px". && binds tighter than ||, so the length test guards only parts[1].
        if (parts[0] is "top" or "bottom" || parts.Length == 2 && parts[1] is "left" or "right") Array.Reverse(parts);
        // A lone "top" is vertical, so it becomes "center top", or (50%, 0%). A lone "left" falls
        // through to the next line and gives (0%, 50%).
        if (parts is ["top" or "bottom"]) parts = ["center", parts[0]];
        return new(Side(parts[0]), parts.Length == 2 ? Side(parts[1]) : Diya.Length.Percent(50));

        static Length Side(string word) => word switch
        {
            "left" or "top" => Diya.Length.Percent(0),
            "center" => Diya.Length.Percent(50),
            "right" or "bottom" => Diya.Length.Percent(100),
            _ => Length(word),
        };
    }

    public static Vector2 Scale(string text)
    {
        if (text == "none") return Vector2.One;
        var parts = Split(text);
        return parts.Length switch
        {
            1 => Vector2.One * Share(parts[0]),
            2 => new(Share(parts[0]), Share(parts[1])),
            _ => throw Not(text, "a scale such as 0.97"),
        };
    }

    /// <summary>
    /// A single length leaves the other side Auto: "120px" gives (120px, Auto).
    /// </summary>
    public static BackgroundSize BackgroundSize(string text) => text switch
    {
        "cover" => Diya.BackgroundSize.Cover,
        "contain" => Diya.BackgroundSize.Contain,
        "stretch" => Diya.BackgroundSize.Stretch,
        _ => Split(text) is { Length: 1 or 2 } parts
            ? Diya.BackgroundSize.Of(Length(parts[0]), parts.Length == 2 ? Length(parts[1]) : Diya.Length.Auto)
            : throw Not(text, "a size"),
    };

    public static int Weight(string text) => text switch { "normal" => 400, "bold" => 700, _ => (int)Number(text) };

    /// <summary>A family's name, or "display".</summary>
    public static string Font(string text) => text.Trim('"', '\'');

    /// <summary>left, center or right, and before it upper, middle or lower.</summary>
    public static TextAnchor Anchor(string text)
    {
        // Without a hyphen LastIndexOf gives -1, so the slice starts at 0 and takes the whole
        // word.
        var across = text[(text.LastIndexOf('-') + 1)..] switch { "left" => 0, "center" => 1, "right" => 2, _ => -1 };
        var down = text.Contains('-') ? text[..text.IndexOf('-')] switch { "upper" => 0, "middle" => 3, "lower" => 6, _ => -1 } : 0;
        // Relies on TextAnchor running left to right in rows of three, from the top:
        // "middle-center" is 3 + 1 = 4, and a bare "right" is 0 + 2 = 2, in the upper row.
        return across < 0 || down < 0 ? throw Not(text, "left, center or right, or such as middle-center") : (TextAnchor)(across + down);
    }

    /// <summary>Its width and colour, and how far from the box it lies: "3px #FFEBB8 5px".</summary>
    public static BoxOutline BoxOutline(string text) => text == "none" ? default : Split(text) switch
    {
        [var width, var colour] => new(Units(width), 0, Colour(colour)),
        [var width, var colour, var distance] => new(Units(width), Units(distance), Colour(colour)),
        _ => throw Not(text, "an outline such as \"3px #FFEBB8 5px\""),
    };

    public static TextOutline Outline(string text) => text == "none" ? default
        : Split(text) is [var width, var colour] ? new(Units(width), Colour(colour)) : throw Not(text, "an outline such as \"2px #000000\"");

    /// <summary>
    /// Reuses the box shadow's reader, so a fifth part is accepted only when the spread it gives is
    /// 0.
    /// </summary>
    public static TextShadow TextShadow(string text) => text == "none" ? default
        : Shadow(text) is { Spread: 0 } shadow
            ? new(shadow.X, shadow.Y, shadow.Blur, shadow.Colour)
            : throw Not(text, "a text's shadow, which has no spread");

    public static BoxShadow[] Shadows(string text) => text == "none" ? [] : [.. Split(text, ',').Select(Shadow)];

    /// <summary>Shift across, shift down, blur, spread, colour; blur and spread may be missing.</summary>
    static BoxShadow Shadow(string text)
    {
        var parts = Split(text);
        if (parts.Length is < 3 or > 5) throw Not(text, "a shadow such as \"0 2px 6px #000000EB\"");
        // The colour is always last and the lengths fill up from the left: three parts mean no
        // blur and no spread, and a fourth brings the blur before it brings a spread.
        return new(Units(parts[0]), Units(parts[1]), parts.Length > 3 ? Units(parts[2]) : 0, parts.Length > 4 ? Units(parts[3]) : 0,
            Colour(parts[^1]));
    }

    public static Filter Filter(string text)
    {
        var filter = new Filter();
        if (text == "none") return filter;
        foreach (var part in Split(text))
        {
            // Each function changes its own field and keeps the others, so their order is free and
            // a repeated one replaces the earlier. brightness(0.75) is kept as a Darkness of 0.25.
            filter = Call(part) switch
            {
                ("brightness", var share) => filter with { Darkness = 1 - Share(share) },
                ("grayscale", var share) => filter with { Greyness = Share(share) },
                ("blur", var radius) => filter with { Blur = Units(radius) },
                _ => throw Not(part, "brightness(), grayscale() or blur()"),
            };
        }
        return filter;
    }

    public static float Backdrop(string text) => text == "none" ? 0 : Call(text) is ("blur", var radius) ? Units(radius) : throw Not(text, "blur()");

    public static Picture Picture(string text)
    {
        if (text == "none") return Diya.Picture.None;
        var (name, inside) = Call(text);
        if (name != "url") return GradientText.Read(name, inside) ?? throw Not(text, "url(), linear-gradient() or radial-gradient()");
        var path = inside.Trim('"', '\'');
        // The picture is loaded while the value is read, so a missing one surfaces here as a
        // FormatException.
        return Resources.Load<Picture>(path) ?? throw new FormatException($"there is no picture \"{path}\"");
    }

    /// <summary>
    /// Split passes over commas in brackets, so the four numbers of cubic-bezier() stay in one
    /// transition.
    /// </summary>
    public static Transition[] Transitions(string text) => text == "none" ? [] : [.. Split(text, ',').Select(Transition)];

    static Transition Transition(string text)
    {
        var parts = Split(text);
        if (parts.Length < 2) throw Not(text, "a transition such as \"opacity 320ms ease-out\"");
        // Covers also knows shorthands, so "margin" passes; "all" is no property and needs its own
        // exception.
        if (parts[0] != "all" && Shorthands.Covers(parts[0]).IsEmpty) throw new FormatException($"there is no property \"{parts[0]}\"");
        // Null means not seen yet, which tells the first time from the second: "opacity 320ms
        // 100ms" lasts 0.32 and waits 0.1.
        float? duration = null, delay = null;
        Easing.Curve? curve = null;
        foreach (var part in parts[1..])
        {
            // Easings are tried first, so a part that still starts with a letter is a misspelt one
            // and not a time. part[0] exists because Split drops empty parts.
            if (Easing.Named(part) is { } named) curve = named;
            else if (Call(part) is ("cubic-bezier", var handles) && Split(handles, ',') is [var x1, var y1, var x2, var y2])
                curve = Easing.Bezier(Number(x1), Number(y1), Number(x2), Number(y2));
            else if (char.IsAsciiLetter(part[0])) throw Not(part, "an easing");
            else if (duration is null) duration = Seconds(part);
            else delay = Seconds(part);
        }
        return new(parts[0], duration ?? 0, curve, delay ?? 0);
    }

    /// <summary>The name and the inside of "name(inside)"; without brackets the inside is empty.</summary>
    public static (string Name, string Inside) Call(string text)
    {
        var open = text.IndexOf('(');
        // Pairs the first opening bracket with the last character, so callers with several
        // functions split them apart first.
        return open > 0 && text.EndsWith(')') ? (text[..open], text[(open + 1)..^1].Trim()) : (text, "");
    }

    /// <summary>The parts between spaces, or between commas, that do not lie in brackets.</summary>
    public static string[] Split(string text, char at = ' ')
    {
        var parts = new List<string>();
        int depth = 0, start = 0;
        // Runs one step past the end so that the last part is closed like the others.
        for (var i = 0; i <= text.Length; i++)
        {
            if (i < text.Length)
            {
                if (text[i] == '(') depth++;
                if (text[i] == ')') depth--;
                // Inside brackets nothing separates. With the default space, any white space does.
                if (depth > 0 || !(text[i] == at || at == ' ' && char.IsWhiteSpace(text[i]))) continue;
            }
            // Empty pieces are dropped, so doubled spaces or a trailing comma add no part.
            if (text[start..i].Trim() is { Length: > 0 } part) parts.Add(part);
            start = i + 1;
        }
        return [.. parts];
    }

    static string Without(string text, string unit, string wanted) =>
        text.EndsWith(unit, StringComparison.Ordinal) ? text[..^unit.Length] : throw Not(text, wanted);

    /// <summary>
    /// Returns the exception and leaves the throw to the caller, which lets it stand in switch arms
    /// and conditional expressions.
    /// </summary>
    public static FormatException Not(string text, string wanted) => new($"\"{text}\" is not {wanted}");

    static class Words<T> where T : struct, Enum
    {
        /// <summary>
        /// Built once for each enumeration, on first use. Two members with the same value would
        /// give the same key and make ToDictionary throw.
        /// </summary>
        public static readonly Dictionary<string, T> All = Enum.GetValues<T>().ToDictionary(value => Hyphenated(value.ToString()));

        static string Hyphenated(string name)
        {
            var word = new StringBuilder();
            foreach (var letter in name)
            {
                // A hyphen goes before each capital but the first: "SpaceBetween" becomes
                // "space-between".
                if (char.IsUpper(letter) && word.Length > 0) word.Append('-');
                word.Append(char.ToLowerInvariant(letter));
            }
            return word.ToString();
        }
    }
}
