using Qel;

namespace Selvane;

public enum QuestStatus { Available, InProgress, ReadyToTurnIn, Completed, LevelLocked, PrerequisiteLocked }

/// <summary>Looks the journal's quests up in the server's log and history.</summary>
static class QuestRecords
{
    static List<QuestLogEntry> Log => Quests.Instance?.questLogEntries ?? [];
    static List<QuestLogEntry> History => Quests.Instance?.questHistoryLogEntries ?? [];

    extension(QuestEntry entry)
    {
        /// <summary>The quest in hand, or else as it was finished.</summary>
        public QuestLogEntry? Record => entry.FindIn(Log) ?? entry.FindIn(History);

        public QuestStatus Status =>
            entry.FindIn(Log) is { } taken ? taken.Complete ? QuestStatus.ReadyToTurnIn : QuestStatus.InProgress
            : entry.FindIn(History) is not null ? QuestStatus.Completed
            : Math.Max(1, QelSafeClient.Stat(QelSafeClient.Player, "level")) < entry.minLevel ? QuestStatus.LevelLocked
            : entry.prerequisiteQuestID > 0 && !IsDone(entry.prerequisiteQuestID) ? QuestStatus.PrerequisiteLocked
            : QuestStatus.Available;

        public bool IsSameQuest(QuestEntry? other) => entry == other
            || other is not null
            && (entry.questID > 0 && other.questID > 0 ? entry.questID == other.questID : entry.displayName == other.displayName);

        /// <summary>Whether this is the quest of a record.</summary>
        public bool Describes(QuestLogEntry record) => entry.FindIn([record]) is not null;

        /// <summary>The log names quests by their titles; its ids are those of the player's own copies.</summary>
        QuestLogEntry? FindIn(List<QuestLogEntry> records) =>
            records.Find(record => Matches(record.Title, TitleOf(entry.questID))) ?? records.Find(record => Matches(record.Title, entry.displayName));
    }

    /// <summary>The server's title of a quest; null for one that is not known.</summary>
    public static string? TitleOf(int questID) => SelvanePrefabManager.Instance?.GetQuestByID(questID)?.title;

    static bool IsDone(int questID) => History.Exists(record => Matches(record.Title, TitleOf(questID)));

    static bool Matches(string title, string? other) => title.Length > 0 && title.Equals(other, StringComparison.OrdinalIgnoreCase);
}
