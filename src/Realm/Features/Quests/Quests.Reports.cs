/*
 * Turns the journal into messages for the client: the log, its changes, progress and the finished
 * quests. Rows become numbered keys that count from 0, and a message tells the taking's own id
 * apart from the quest's id, which goes under qId. At login the history and the log go out with
 * the saved counts, and the recount after them sends more only where a count has changed.
 */
namespace Realm;

// What a client is told of its quests.
public sealed partial class Quests
{
    [On]
    void TellAll(LoggedIn login)
    {
        TellHistory(login.Player);
        foreach (var taken in InHand(login.Player)) TellLog(login.Player, taken);
        // The bags may have changed while the player was away.
        CountItems(login.Player);
    }

    void TellLog(Player player, Undertaking taken) =>
        player.Tell("sv.QUEST_LOG_INFO", new(ObjectiveLines(taken)) { ["qId"] = taken.Quest, ["complete"] = IsMet(taken) }, about: taken.Id);

    void TellRemoved(Player player, Undertaking taken)
    {
        player.Tell("sv.REMOVE_QUEST_RESP", [], about: taken.Id);
        ShowMarks(player);
    }

    void TellProgress(Player player, Creature npc, Undertaking taken) => player.Tell("sv.QUEST_PROGRESS", new()
    {
        ["numQuests"] = 1, ["npcID"] = new Oid(npc.Id), ["title0"] = quests[taken.Quest].Name,
        ["questID0"] = new Oid(taken.Id), ["qId0"] = taken.Quest, ["complete0"] = IsMet(taken),
    });

    /// <summary>Tells the finished quests, but none that is in hand again.</summary>
    void TellHistory(Player player)
    {
        // Entries whose quest is no longer in the data stay in the journal but are not sent, as
        // InHand does with the log.
        var finished = player.State<Journal>().Done.FindAll(done => quests.ContainsKey(done.Quest) && !IsOn(player, done.Quest));
        var history = new Properties { ["numQuests"] = finished.Count };
        foreach (var (row, done) in finished.Index())
        {
            history[$"questId{row}"] = done.Id;
            history[$"qId{row}"] = done.Quest;
            history[$"level{row}"] = done.Level;
        }
        player.Tell("sv.QUEST_HISTORY_LOG_INFO", history);
    }

    static void Announce(Player player, Quest.Objective objective, int reached) => player.Tell("quest_event", new()
    {
        ["event"] = "QuestProgress", ["val1"] = 0, ["val2"] = reached, ["val3"] = objective.Count,
        ["data"] = $"{objective.Subject} {(objective.IsItem ? "collected" : "killed")}: {reached}/{objective.Count}",
    });

    /// <summary>A client wants them for every grade.</summary>
    Properties ObjectiveLines(Undertaking taken)
    {
        // The same lines are repeated under each grade: two objectives and two grades give
        // objective0_0, objective0_1, objective1_0 and objective1_1.
        var quest = quests[taken.Quest];
        var lines = new Properties();
        for (var grade = 0; grade < quest.Grades; grade++)
        {
            lines[$"numObjectives{grade}"] = quest.Objectives.Length;
            // Begin stores counts for items only, so a kill objective may have no entry yet and
            // then reads as 0.
            foreach (var (row, objective) in quest.Objectives.Index())
                lines[$"objective{grade}_{row}"] = $"{objective.Text}: {taken.Counts.GetValueOrDefault(objective.Subject)}/{objective.Count}";
        }
        return lines;
    }
}
