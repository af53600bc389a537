/*
 * Applies the server's quest messages to the lists in held.Value and raises an event after each
 * change. The offer, progress and history handlers replace a whole list, while the log, state and
 * removal handlers work on the one quest that is the message's subject. Requests sent elsewhere in
 * the class leave ids in accepted and abandoned; the log and removal handlers take them out again,
 * which tells a newly taken quest from one merely listed, and a finished quest from one given up.
 */
using Qel;

namespace Selvane;

// What the server says of the player's quests. A record enters or changes its list only when it was read whole.
public sealed partial class Quests
{
    protected override void Listen(Wiring wiring)
    {
        wiring.Reply("sv.QUEST_OFFER", _HandleQuestOfferResponse);
        wiring.Reply("sv.QUEST_LOG_INFO", OnceDescribed(_HandleQuestLogInfo));
        wiring.Reply("sv.QUEST_HISTORY_LOG_INFO", OnceDescribed(_HandleQuestHistoryLogInfo, isHistory: true));
        wiring.Reply("sv.QUEST_STATE_INFO", OnceDescribed(_HandleQuestStateInfo));
        wiring.Reply("sv.QUEST_PROGRESS", OnceDescribed(_HandleQuestProgressInfo));
        // It needs no definition, but must not overtake the message that logs its quest.
        wiring.Reply("sv.REMOVE_QUEST_RESP", OnceDescribed(_HandleRemoveQuestResponse));
        wiring.Reply("quest_event", _HandleQuestEvent);
        wiring.Event(EVENTS.ITEM_ICON_UPDATE, () => SelvaneEventSystem.DispatchIfHeard(EVENTS.QUEST_ITEM_UPDATE, ""));
    }

    void _HandleQuestOfferResponse(ReplyReader reply)
    {
        var rows = reply.NeedRows("numQuests");
        var npc = reply.NeedOidOrNone("npcID");
        // The new list is built in full before it is assigned, so an exception on any row leaves
        // the earlier offers and npcID as they were.
        held.Value.offered = [.. rows.Select(row => AtNpc(reply, row, npc, DefinitionOf(reply, $"qId{row}")))];
        TurnTo(npc);
        Raise(EVENTS.QUEST_OFFERED_UPDATE);
    }

    void _HandleQuestProgressInfo(ReplyReader reply)
    {
        var rows = reply.NeedRows("numQuests");
        var npc = reply.NeedOidOrNone("npcID");
        held.Value.inProgress = [.. rows.Select(Read)];
        TurnTo(npc);
        Raise(EVENTS.QUEST_PROGRESS_UPDATE);
        UpdateQuestListSelected();

        QuestLogEntry Read(int row)
        {
            var definition = DefinitionOf(reply, $"qId{row}");
            var quest = AtNpc(reply, row, npc, definition);
            // Set after AtNpc has applied the definition, so the message's title and state win
            // over anything that put there.
            quest.Title = reply.Need<string>($"title{row}");
            quest.Complete = reply.Need<bool>($"complete{row}");
            quest.Description = "";
            quest.ProgressText = definition.progress ?? "";
            return quest;
        }
    }

    void _HandleQuestHistoryLogInfo(ReplyReader reply)
    {
        held.Value.history = [.. reply.NeedRows("numQuests").Select(Read)];
        Raise("QUEST_HISTORY_LOG_UPDATE");

        QuestLogEntry Read(int row)
        {
            var definition = DefinitionOf(reply, $"qId{row}");
            return new QuestLogEntry
            {
                QuestId = OID.fromLong(reply.Need<long>($"questId{row}")),
                CompleteText = definition.rewardsGrades.GetValueOrDefault(0)?.completeText ?? "",
                reqLeval = reply.Need<int>($"level{row}"),
            }.Following(definition, (_, grade) => QuestGradeEntry.OfFinished(grade));
        }
    }

    // It does not prune what is followed: at the login the quests come one by one.
    void _HandleQuestLogInfo(ReplyReader reply)
    {
        // The id, definition and completion flag are read before the log is searched, so a message
        // lacking one of them changes no quest.
        var id = QuestOf(reply);
        var definition = DefinitionOf(reply, "qId");
        var isComplete = reply.Need<bool>("complete");
        var known = FindInLog(id);
        var quest = known ?? new() { QuestId = id };
        quest.Following(definition, (number, grade) => QuestGradeEntry.Of(grade, ObjectiveLines(reply, number)));
        quest.Complete = isComplete;
        if (known is null) questLogEntries.Add(quest);
        // Remove is true only for a quest the player has just agreed to, and only once. Quests
        // listed at login or sent again are therefore updated without an announcement.
        if (held.Value.accepted.Remove(id))
        {
            AnnounceTaken(quest);
            QelTitleQuestLine.Taken(quest);
        }
        Raise(EVENTS.QUEST_LOG_UPDATE);
    }

    void _HandleQuestStateInfo(ReplyReader reply)
    {
        var grades = FindInLog(QuestOf(reply))?.gradeInfo ?? [];
        // ToArray reads the lines of every grade before the loop stores any; a lazy query would
        // leave earlier grades changed if a later one failed. A quest that is not in the log
        // yields no grades, and only the event is raised.
        var lines = grades.Select((_, number) => ObjectiveLines(reply, number)).ToArray();
        foreach (var (number, grade) in grades.Index()) grade.objectives = lines[number];
        Raise(EVENTS.QUEST_LOG_UPDATE);
    }

    void _HandleRemoveQuestResponse(ReplyReader reply)
    {
        var id = QuestOf(reply);
        var quest = FindInLog(id);
        var wasAbandoned = held.Value.abandoned.Remove(id);
        // The position is taken before the removal. A quest not in the log gets Count, which lies
        // past every valid index and so leaves a valid selection alone.
        var position = quest is null ? questLogEntries.Count : questLogEntries.IndexOf(quest);
        if (quest is { Complete: true } && !wasAbandoned) QelAnnounceQuestComplete(quest);
        if (quest is not null) questLogEntries.RemoveAt(position);

        // Keeps the selection on the same quest when one above it goes: with index 2 selected,
        // removing position 0 gives 1, while removing position 2 itself goes back to 0.
        if (position == questLogSelectedIndex) questLogSelectedIndex = 0;
        else if (position < questLogSelectedIndex) questLogSelectedIndex--;
        Raise(EVENTS.QUEST_LOG_UPDATE);
        UpdateQuestListSelected();
    }

    void TurnTo(OID? npc)
    {
        held.Value.npc = npc;
        NpcInteraction.Instance!.TurnTo(npc);
    }

    static QuestLogEntry AtNpc(ReplyReader reply, int row, OID? npc, QuestData definition) =>
        new QuestLogEntry { QuestId = reply.NeedOidOrNone($"questID{row}"), NpcId = npc }
            .Following(definition, (_, grade) => QuestGradeEntry.Of(grade));

    /// <summary>
    /// Throws when the subject gives no id, which stops the handler before it has changed anything.
    /// </summary>
    static OID QuestOf(ReplyReader reply) => OID.fromLong(reply.Subject) ?? throw new InvalidDataException("It is about no quest.");

    static List<string> ObjectiveLines(ReplyReader reply, int grade) =>
        [.. reply.NeedRows($"numObjectives{grade}").Select(line => reply.Need<string>($"objective{grade}_{line}"))];
}
