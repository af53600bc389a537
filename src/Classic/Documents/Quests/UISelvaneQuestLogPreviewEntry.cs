/*
 * Shows one followed quest as a title, a summary and a line for each objective. The entry stores
 * itself in its root's UserData, from where the list that owns the row fetches it to call
 * SetQuestPrev again with new data.
 */
namespace Selvane;

/// <summary>A followed quest with all its objectives.</summary>
public sealed class UISelvaneQuestLogPreviewEntry
{
    readonly Label m_questTitle, m_questObjectivesText;
    readonly Element m_questObjectives;

    public UISelvaneQuestLogPreviewEntry(Element root)
    {
        m_root = root;
        root.UserData = this;
        m_questTitle = root.Need<Label>("quest-preview-title-text");
        m_questObjectivesText = root.Need<Label>("quest-preview-objectives-text");
        m_questObjectives = root.Need("quest-preview-objectives");
    }

    public Element m_root { get; }

    public void SetQuestPrev(QuestLogEntry selectedQuest)
    {
        m_questTitle.Text = QuestTerms.TitleOf(selectedQuest);
        m_questObjectivesText.Text = QuestTerms.Say(selectedQuest.Objective);
        var lines = QuestLogPages.Objectives(selectedQuest);
        // Rows are added when too few and are otherwise hidden, not removed. After a quest with
        // four objectives, one with two leaves four rows, the last two of them hidden.
        while (m_questObjectives.Children.Count < lines.Length)
            m_questObjectives.Add(Layout.Need("framework/followed-objective").CreateOne());
        foreach (var (place, line) in m_questObjectives.Children.Index())
        {
            line.Displayed = place < lines.Length;
            if (place < lines.Length) ((Label)line).Text = lines[place];
        }
    }
}
