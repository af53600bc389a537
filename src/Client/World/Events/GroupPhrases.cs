/*
 * Replaces known English group phrases in a chat text with their translations and returns other
 * texts unchanged. SelvaneScriptEvent sends the chat of its default channels through Translate,
 * which tries four tables of phrases in turn.
 */
namespace Selvane;

/// <summary>The server speaks English about groups, in the chat. This says it in the player's language.</summary>
static class GroupPhrases
{
    /// <summary>
    /// The phrases serve both as search text and as translation keys. The search is exact, case
    /// included, so they must match the server's wording.
    /// </summary>
    static readonly string[] afterName =
        ["has joined the group", "has left the group", "has disbanded the group", "is now the group leader",
            "has muted the group", "has un-muted the group"];
    static readonly string[] whole = ["Only the group leader can invite new members", "Your group is full"];
    static readonly string[] aboutName = ["is already grouped", "is already considering a group invite"];
    static readonly (string Before, string After)[] aroundName =
        [("You have invited", "to your group"), ("Invitation for", "was cancelled"), ("Invitation from", "was cancelled")];

    public static string Translate(string text)
    {
        foreach (var phrase in afterName) text = Ending(text, phrase);
        foreach (var phrase in whole)
            if (text.Contains(phrase, StringComparison.Ordinal)) text = Translations.Say(phrase) + ".";
        foreach (var phrase in aboutName) text = Ending(text, phrase);
        // "You have invited Bob to your group" keeps " Bob " with both spaces, from index 16 up to
        // 21. The length check also rejects a missing second phrase, for which IndexOf gives -1.
        foreach (var (before, after) in aroundName)
            if (text.Contains(before, StringComparison.Ordinal) && text.IndexOf(after, StringComparison.Ordinal) is var end && end >= before.Length)
                text = $"{Translations.Say(before)}{text[before.Length..end]}{Translations.Say(after)}.";
        return text;
    }

    /// <summary>The text with its phrase translated, and without anything behind it.</summary>
    static string Ending(string text, string phrase) =>
        text.IndexOf(phrase, StringComparison.Ordinal) is >= 0 and var at ? $"{text[..at]}{Translations.Say(phrase)}." : text;
}
