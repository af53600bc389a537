namespace Selvane;

/// <summary>A quest that is handed in, with the reward to choose.</summary>
public sealed class CanvasQuestConclude : CanvasQuestPanel
{
    public CanvasLabel? questCompletionText, RichQuestCompletionText;
    public CanvasQuestRewards? rewards;

    protected override void Draw(QuestLogEntry quest, OnItemClicked choose)
    {
        (questCompletionText, RichQuestCompletionText).Write(QuestTerms.Say(quest.gradeInfo.FirstOrDefault()?.completionText));
        rewards?.Show(QuestGains.Of(quest), choose, reward => QuestGains.IsChosen(quest, reward));
    }
}
