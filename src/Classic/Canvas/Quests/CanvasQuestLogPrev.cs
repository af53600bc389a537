/*
 * Fills one card with a followed quest's title, objective and whole list of objectives, each
 * written to a pair of labels, and hides the card's object when there is no quest for its place.
 */
namespace Selvane;

/// <summary>A followed quest with all its objectives.</summary>
public sealed class CanvasQuestLogPrev : CanvasPart
{
    public CanvasLabel? questTitle, RichQuestTitle, questObjective, RichQuestObjective;
    public List<CanvasLabel> objectiveTexts = [], RichObjectiveTexts = [];

    public void SetQuestPrev(QuestLogEntry? quest)
    {
        Object.Active = quest is not null;
        if (quest is null) return;
        (questTitle, RichQuestTitle).WritePlain(QuestTerms.TitleOf(quest));
        (questObjective, RichQuestObjective).Write(QuestTerms.Say(quest.Objective));
        var lines = QuestLogPages.Objectives(quest);
        objectiveTexts.ShowLines(lines);
        RichObjectiveTexts.ShowLines(lines);
    }
}
