using Qel;
using static System.FormattableString;

namespace Selvane;

// What the player asks for. Nothing changes here before the server has answered.
public sealed partial class Quests
{
    public void AcceptQuest(int questPos) => Answer(questPos, accepted: true);
    public void DeclineQuest(int questPos) => Answer(questPos, accepted: false);

    /// <summary>Gives up the quest that is selected in the log.</summary>
    public void AbandonQuest() => AbandonQuest(GetSelectedQuestLogEntry());

    public void AbandonQuest(QuestLogEntry? quest)
    {
        if (quest?.QuestId is not { } id) return;
        held.Value.abandoned.Add(id);
        NetworkAPI.SendTargetedCommand(QelSafeClient.PlayerOid, $"/abandonQuest {id}");
        UpdateQuestListSelected();
    }

    /// <summary>Asks the player first. A yes gives up the quest that the question names, whatever is selected by then.</summary>
    /// <param name="done">Called when the player has agreed.</param>
    public void AskToAbandon(Component owner, QuestLogEntry quest, Action? done = null)
    {
        var title = RichText.Escape(QuestTerms.Say(quest.Title.Length > 0 ? quest.Title : "this quest"));
        Question.Put(owner, $"{Translations.Say("Are you sure you want abandon")} {title}?",
            still: () => FindInLog(quest.QuestId) == quest, yes: () =>
        {
            AbandonQuest(quest);
            done?.Invoke();
        });
    }

    /// <summary>Hands in to the one who has just asked after it. False, and nothing is sent, while a reward is still to be chosen.</summary>
    public bool CompleteQuest()
    {
        if (GetQuestProgressInfo(0) is not { QuestId: { } id, NpcId: { } npc } quest) return false;
        if (QuestHasRewardChoice(quest) && quest.itemChosen == -1) return false;
        NetworkAPI.SendTargetedCommand(npc.ToLong(), Invariant($"/completeQuest {id} {quest.itemChosen}"));
        NoteHandedIn(id);
        return true;
    }

    /// <summary>Hands in from wherever the player is. A reward can only be chosen face to face.</summary>
    public bool TurnInFromJournal(QuestLogEntry? quest)
    {
        if (quest is not { QuestId: { } id, Complete: true } || QuestHasRewardChoice(quest)) return false;
        NetworkAPI.SendRequest("qel.TURNIN_QUEST", new() { ["questOID"] = id, ["reward"] = quest.itemChosen });
        NoteHandedIn(id);
        return true;
    }

    public static bool QuestHasRewardChoice(QuestLogEntry? quest) => quest?.gradeInfo is [{ RewardItemsToChoose.Count: > 0 }, ..];

    void Answer(int position, bool accepted)
    {
        if (npcID is not { } giver || GetQuestOfferedInfo(position)?.QuestId is not { } id) return;
        if (accepted) held.Value.accepted.Add(id);
        NetworkAPI.SendQuestResponseMessage(giver.ToLong(), id.ToLong(), accepted);
    }

    void NoteHandedIn(OID id)
    {
        // The server may have refused to let it be given up.
        held.Value.abandoned.Remove(id);
        UpdateQuestListSelected();
    }
}
