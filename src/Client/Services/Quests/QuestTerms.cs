using Qel;

namespace Selvane;

/// <summary>Puts the server's texts of quests and talks into the player's language.</summary>
public static class QuestTerms
{
    /// <summary>The server's text for an objective that asks for nothing.</summary>
    public const string NoObjective = ": 0/0";

    /// <summary>How something is, and not what a button does to it: most languages have another word for that.</summary>
    public static string Complete => Translations.Find("State/Complete") ?? "Complete";

    /// <summary>A title, a task or a line that is spoken. Without a translation it stays as it was sent.</summary>
    public static string Say(string? text) => string.IsNullOrEmpty(text) ? "" : Translations.Find($"Quests/{text}") ?? QelLocalize.T(text);

    /// <summary>The title of a quest, which tells when its objectives are met.</summary>
    public static string TitleOf(QuestLogEntry quest) => quest.Complete ? Completed(quest.Title) : Say(quest.Title);

    /// <summary>The title of a reply. The server writes a tag behind the name of a quest, and each is translated by itself.</summary>
    public static string TitleOf(NpcInteractionEntry reply)
    {
        var title = reply.interactionTitle;
        if (Before("(Repeatable)") is { } errand) return $"{Say(errand)} ({Translations.Say("Repeatable")})";
        return (Before("(Complete)") ?? Before(NpcInteractionEntry.CompleteTag)) is { } quest ? Completed(quest) : Say(title);

        string? Before(string tag) => title.IndexOf(tag, StringComparison.Ordinal) is > 0 and var at ? title[..(at - 1)] : null;
    }

    /// <summary>An objective with how far it has come, of which the server sends "Wolf slain: 3/10" or "Wolves driven off: 3/10".</summary>
    public static string ObjectiveOf(string? line, bool withProgress = true)
    {
        if (string.IsNullOrEmpty(line) || line == NoObjective) return "";
        var colon = line.LastIndexOf(':');
        if (colon < 0) return withProgress ? line : "";
        var progress = withProgress ? " " + line[colon..] : "";
        foreach (var deed in (ReadOnlySpan<string>)["slain", "collect"])
        {
            if (line.IndexOf($" {deed}:", StringComparison.Ordinal) is >= 0 and var at)
                return $"{Translations.Say(deed)} {Say(line[..at])}{progress}";
        }
        return Say(line[..colon]) + progress;
    }

    /// <summary>The same as the server words it, as far as the player speaks its language.</summary>
    public static string AsSent(string? line) =>
        line == NoObjective ? "" : Translations.Current == Translations.English ? line ?? "" : ObjectiveOf(line);

    static string Completed(string title) => $"{Say(title)} {NpcInteractionEntry.CompleteTag}";
}
