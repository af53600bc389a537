namespace Selvane;

/// <summary>A quest that somebody offers.</summary>
public sealed class CanvasQuestOffer : CanvasQuestPanel
{
    public CanvasLabel? questDescription, RichQuestDescription, questObjective, RichQuestObjective;
    public CanvasQuestRewards? rewards;

    public void UpdateQuestOfferDetails(int pos = 0) => Show(pos);

    public void AcceptQuest()
    {
        Quests.Instance?.AcceptQuest(0);
        Leave();
    }

    public void DeclineQuest()
    {
        Quests.Instance?.DeclineQuest(0);
        Leave();
    }

    protected override QuestLogEntry? QuestAt(int pos) => Quests.Instance?.GetQuestOfferedInfo(pos);

    protected override void Draw(QuestLogEntry quest)
    {
        (questDescription, RichQuestDescription).Write(QuestTerms.Say(quest.Description));
        (questObjective, RichQuestObjective).Write(QuestTerms.Say(quest.Objective));
        rewards?.Show(quest.gradeInfo.FirstOrDefault());
    }

    protected override void Listen(Wiring wiring)
    {
        base.Listen(wiring);
        wiring.Event(EVENTS.QUEST_ITEM_UPDATE, Redraw);
    }
}
