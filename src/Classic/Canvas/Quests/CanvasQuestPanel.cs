namespace Selvane;

/// <summary>A quest in the dialogue window, at one point of the talk.</summary>
public abstract class CanvasQuestPanel : CanvasPart
{
    public CanvasLabel? questTitle, RichQuestTitle;

    /// <param name="choose">Called with the reward that the player picks, where there is a choice.</param>
    public void Show(QuestLogEntry quest, OnItemClicked choose)
    {
        (questTitle, RichQuestTitle).WritePlain(QuestTerms.Say(quest.Title));
        Draw(quest, choose);
    }

    protected abstract void Draw(QuestLogEntry quest, OnItemClicked choose);
}
