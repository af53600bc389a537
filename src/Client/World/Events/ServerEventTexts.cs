using System.Text.RegularExpressions;

namespace Selvane;

/// <summary>
/// The texts in which players read what the server reports, by the code of the event: "texts/server-events" in the content folder.
/// </summary>
public sealed partial class ServerEventTexts
{
    public Dictionary<string, string> announcements = [], chat = [], refusals = [], guildNews = [], errors = [], guildErrors = [];
    public string otherGuildError = "";

    [GeneratedRegex(@"\[(?<term>[^]]+)\]|\{(?<value>\w+)\}")]
    static partial Regex Parts { get; }

    [GeneratedRegex(@"\{(?<value>\w+)\}")]
    static partial Regex Values { get; }

    /// <summary>
    /// Says a text: its [terms] in the player's language, its {values} as they are. A term about something that the game does not know is left out.
    /// </summary>
    public static string Say(string text, Func<string, string?> valueOf) => Parts.Replace(text, part =>
        part.Groups["term"] is { Success: true } term ? SayTerm(term.Value, valueOf) : valueOf(part.Groups["value"].Value) ?? "");

    static string SayTerm(string term, Func<string, string?> valueOf)
    {
        var isKnown = true;
        var full = Values.Replace(term, value =>
        {
            var known = valueOf(value.Groups["value"].Value);
            isKnown &= known is not null;
            return known ?? "";
        });
        // "Items/Sword" is translated among the items; without a translation the name itself serves.
        return isKnown ? Translations.Find(full) ?? full[(term.IndexOf('/') + 1)..] : "";
    }
}
