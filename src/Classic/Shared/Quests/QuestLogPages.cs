namespace Selvane;

/// <summary>The quest log of the older windows: the quests in hand or those that are done, of which one can be selected.</summary>
public sealed class QuestLogPages
{
    const int None = -1;

    /// <summary>Shows those that are done. Either page forgets what was selected.</summary>
    public bool History
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Select(None);
        }
    }

    public IReadOnlyList<QuestLogEntry> Listed => (History ? Quests.Instance?.QuestHistoryLogEntries : Quests.Instance?.QuestLogEntries) ?? [];
    public QuestLogEntry? Selected => History ? Quests.Instance?.GetSelectedQuestHistoryLogEntry() : Quests.Instance?.GetSelectedQuestLogEntry();

    public void Select(int pos)
    {
        Quests.Instance?.QuestLogEntrySelected(History ? None : pos);
        Quests.Instance?.QuestHistoryLogEntrySelected(History ? pos : None);
    }

    public void Deselect() => Select(None);

    /// <summary>Asks first. What is given up is no longer selected, and nothing else comes in its place.</summary>
    public void Abandon(Component owner)
    {
        if (!History && Selected is { } quest) Quests.Instance!.AskToAbandon(owner, quest, Deselect);
    }

    /// <summary>The objectives of a quest, a line for each.</summary>
    public static string[] Objectives(QuestLogEntry quest, bool withProgress = true) =>
        [.. quest.gradeInfo.FirstOrDefault()?.objectives?.Select(line => QuestTerms.ObjectiveOf(line, withProgress)) ?? []];
}
