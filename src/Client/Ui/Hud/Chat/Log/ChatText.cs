using System.Text;
using System.Text.RegularExpressions;

namespace Qel;

/// <summary>Makes a line's text fit to be read. Nothing that another player wrote is ever taken as markup.</summary>
public static partial class ChatText
{
    /// <summary>Twice what can be typed, and about as much as the log can show of one line.</summary>
    const int Longest = 400;
    const string LinkStart = "<link=", LinkEnd = "</link>";

    public static string Escape(string? text) => RichText.Escape(text ?? "");

    public static string StripMarkup(string text) => text.Contains('<') ? Tags.Replace(text, "") : text;

    /// <summary>Cuts an endless line, and blanks what cannot be printed.</summary>
    public static string Tame(string text)
    {
        if (text.Length > Longest) text = $"{text[..(char.IsHighSurrogate(text[Longest - 1]) ? Longest - 1 : Longest)]}…";
        return ControlCharacters.Replace(text, " ");
    }

    /// <summary>Markup in which links to items and abilities can be tapped, and all else shows as it was written.</summary>
    public static string Render(string text)
    {
        if (!text.Contains('<')) return text;
        var shown = new StringBuilder();
        var at = 0;
        while (text.IndexOf(LinkStart, at, StringComparison.Ordinal) is >= 0 and var start
            && text.IndexOf(LinkEnd, start, StringComparison.Ordinal) is >= 0 and var end)
        {
            shown.Append(Escape(text[at..start])).Append(RenderLink(text[(start + LinkStart.Length)..end]));
            at = end + LinkEnd.Length;
        }
        return shown.Append(Escape(text[at..])).ToString();
    }

    static string RenderLink(string idAndLabel)
    {
        var split = idAndLabel.IndexOf('>');
        var id = idAndLabel[..Math.Max(split, 0)].Trim().Trim('"');
        var words = idAndLabel[(split + 1)..];
        var label = Escape(StripMarkup(words));
        var colour = OwnColour.Match(words) is { Success: true } own ? own.Groups[1].Value : "#F0CE8A";
        return label.Length > 0 && LinkId.IsMatch(id) ? $"<link=\"{id}\"><color={colour}><u>{label}</u></color></link>" : label;
    }

    [GeneratedRegex("<[^>]*>|>", RegexOptions.NonBacktracking)]
    static partial Regex Tags { get; }

    [GeneratedRegex(@"\p{Cc}")]
    static partial Regex ControlCharacters { get; }

    /// <summary>The colour at the beginning of a link: that of the item's quality.</summary>
    [GeneratedRegex("^<(#[0-9A-F]{6})>")]
    static partial Regex OwnColour { get; }

    [GeneratedRegex(@"^(item|ability)#[0-9]+\z")]
    static partial Regex LinkId { get; }
}
