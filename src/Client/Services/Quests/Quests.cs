namespace Selvane;

/// <summary>The quests that the server offers, logs and takes back. The story and the orders are the quest book's.</summary>
[Service]
public sealed partial class Quests : SoleService<Quests>
{
    sealed class Held
    {
        public List<QuestLogEntry> offered = [], inProgress = [], history = [];
        public readonly List<QuestLogEntry> log = [];
        public int logIndex, historyIndex;
        public OID? npc;
        /// <summary>Quests that the player has agreed to, and the server has not logged yet.</summary>
        public readonly HashSet<OID> accepted = [];
        /// <summary>Quests that the player has asked to give up, which the server removes like those handed in.</summary>
        public readonly HashSet<OID> abandoned = [];
        /// <summary>Messages that have come before the definitions.</summary>
        public readonly List<Action> questMsgQueue = [], questHistoryMsgQueue = [];
    }

    readonly PerCharacter<Held> held = new();

    public List<QuestLogEntry> questsOffered => held.Value.offered;
    /// <summary>The quests that the last one spoken to takes back.</summary>
    public List<QuestLogEntry> questsInProgress => held.Value.inProgress;
    public List<QuestLogEntry> questLogEntries => held.Value.log;
    public List<QuestLogEntry> questHistoryLogEntries => held.Value.history;
    public List<QuestLogEntry> QuestLogEntries => questLogEntries;
    public List<QuestLogEntry> QuestHistoryLogEntries => questHistoryLogEntries;

    /// <summary>-1 for none.</summary>
    public int questLogSelectedIndex { get => held.Value.logIndex; set => held.Value.logIndex = value; }
    public int questHistoryLogSelectedIndex { get => held.Value.historyIndex; set => held.Value.historyIndex = value; }

    /// <summary>The person who has last offered a quest or asked after one.</summary>
    public OID? npcID => held.Value.npc;

    public QuestLogEntry? GetQuestOfferedInfo(int pos) => questsOffered.ElementAtOrDefault(pos);
    public QuestLogEntry? GetQuestProgressInfo(int pos) => questsInProgress.ElementAtOrDefault(pos);
    public QuestLogEntry? GetSelectedQuestLogEntry() => questLogEntries.ElementAtOrDefault(questLogSelectedIndex);
    public QuestLogEntry? GetSelectedQuestHistoryLogEntry() => questHistoryLogEntries.ElementAtOrDefault(questHistoryLogSelectedIndex);

    public QuestLogEntry? FindInLog(OID? questId) => questId is null ? null : questLogEntries.Find(quest => quest.QuestId == questId);

    public void QuestLogEntrySelected(int pos)
    {
        questLogSelectedIndex = pos;
        Raise(EVENTS.QUEST_LOG_UPDATE);
    }

    public void QuestHistoryLogEntrySelected(int pos)
    {
        questHistoryLogSelectedIndex = pos;
        Raise(EVENTS.QUEST_LOG_UPDATE);
    }

    static void Raise(string name, string argument = "") => SelvaneEventSystem.DispatchEvent(name, argument);
}
