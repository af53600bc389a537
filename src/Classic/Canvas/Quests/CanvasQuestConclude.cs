namespace Selvane;

/// <summary>A quest that is handed in, with the reward to choose.</summary>
public sealed class CanvasQuestConclude : CanvasQuestPanel
{
    public CanvasLabel? questCompletionText, RichQuestCompletionText;
    public CanvasQuestRewards? rewards;

    public void UpdateQuestConcludeDetails(int pos = 0) => Show(pos);

    public void ItemChosen(SelvaneInventoryItem? item)
    {
        if (item is null) return;
        Quests.Instance?.GetQuestProgressInfo(0)?.itemChosen = item.templateId;
        rewards?.MarkChosen(item);
    }

    public void CompleteQuest()
    {
        if (Quests.Instance?.CompleteQuest() is true) Leave();
        else SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE,
            Translations.Say("You must select an item reward before completing this Quest."));
    }

    public void Cancel() => Leave();

    protected override QuestLogEntry? QuestAt(int pos) => Quests.Instance?.GetQuestProgressInfo(pos);

    protected override void Draw(QuestLogEntry quest)
    {
        (questCompletionText, RichQuestCompletionText).Write(QuestTerms.Say(quest.gradeInfo.FirstOrDefault()?.completionText));
        rewards?.Show(quest.gradeInfo.FirstOrDefault(), ItemChosen);
        rewards?.MarkChosen(null);
    }
}
