namespace Selvane;

/// <summary>What the server writes of quests and in talks, in the player's language.</summary>
public static class QuestTerms
{
    /// <summary>A title, a task or a line that is spoken. Without a translation it stays as it was sent.</summary>
    public static string Say(string? text) => string.IsNullOrEmpty(text) ? "" : Translations.Find($"Quests/{text}") ?? text;

    /// <summary>The title of a quest, which tells when its objectives are met.</summary>
    public static string TitleOf(QuestLogEntry quest) => quest.Complete ? Tagged(quest.Title, "Complete") : Say(quest.Title);

    /// <summary>The title of a reply. The server writes a tag behind the name of a quest, and each is translated by itself.</summary>
    public static string TitleOf(NpcInteractionEntry reply)
    {
        var title = reply.interactionTitle;
        if (Before("(Repeatable)") is { } errand) return Tagged(errand, "Repeatable");
        return (Before("(Complete)") ?? Before(NpcInteractionEntry.CompleteTag)) is { } quest ? Tagged(quest, "Complete") : Say(title);

        string? Before(string tag) => title.IndexOf(tag, StringComparison.Ordinal) is > 0 and var at ? title[..(at - 1)] : null;
    }

    static string Tagged(string title, string tag) => $"{Say(title)} ({Translations.Say(tag)})";
}
