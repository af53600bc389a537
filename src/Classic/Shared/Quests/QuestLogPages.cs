namespace Selvane;

/// <summary>The quest log of the older windows: the quests in hand or those that are done, of which one can be selected.</summary>
public sealed class QuestLogPages
{
    const int None = -1;

    /// <summary>After each of these events the pages may be out of date.</summary>
    public static readonly string[] News =
    [
        EVENTS.QUEST_LOG_UPDATE, "QUEST_HISTORY_LOG_UPDATE", EVENTS.QUEST_LOG_LIST_UPDATE, EVENTS.QUEST_ITEM_UPDATE, EVENTS.UPDATE_LANGUAGE,
    ];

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
        Quests.Instance!.QuestLogEntrySelected(History ? None : pos);
        Quests.Instance!.QuestHistoryLogEntrySelected(History ? pos : None);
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
