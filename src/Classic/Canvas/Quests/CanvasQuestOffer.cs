/*
 * Fills in the description, objective and rewards of an offered quest, once the base panel's Show
 * has written its title.
 */
namespace Selvane;

/// <summary>A quest that somebody offers.</summary>
public sealed class CanvasQuestOffer : CanvasQuestPanel
{
    public CanvasLabel? questDescription, RichQuestDescription, questObjective, RichQuestObjective;
    public CanvasQuestRewards? rewards;

    protected override void Draw(QuestLogEntry quest, OnItemClicked choose)
    {
        (questDescription, RichQuestDescription).Write(QuestTerms.Say(quest.Description));
        (questObjective, RichQuestObjective).Write(QuestTerms.Say(quest.Objective));
        // choose is not passed on, so the cells get no click action here.
        rewards?.Show(QuestGains.Of(quest));
    }
}
