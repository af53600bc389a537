namespace Selvane;

/// <summary>A quest that the player comes back with, finished or not.</summary>
public sealed class CanvasQuestProgress : CanvasQuestPanel
{
    public CanvasLabel? questProgress, RichQuestProgress;

    public void UpdateQuestProgressDetails(int pos = 0) => Show(pos);

    public void Continue()
    {
        dialoguePanel?.ShowConcludeQuestPanel();
        questPos = None;
    }

    public void Cancel() => Leave();

    protected override QuestLogEntry? QuestAt(int pos) => Quests.Instance?.GetQuestProgressInfo(pos);
    protected override void Draw(QuestLogEntry quest) => (questProgress, RichQuestProgress).Write(QuestTerms.Say(quest.ProgressText));
}
