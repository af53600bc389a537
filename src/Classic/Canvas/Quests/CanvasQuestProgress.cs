namespace Selvane;

/// <summary>A quest that the player comes back with, finished or not.</summary>
public sealed class CanvasQuestProgress : CanvasQuestPanel
{
    public CanvasLabel? questProgress, RichQuestProgress;

    protected override void Draw(QuestLogEntry quest, OnItemClicked choose) =>
        (questProgress, RichQuestProgress).Write(QuestTerms.Say(quest.ProgressText));
}
