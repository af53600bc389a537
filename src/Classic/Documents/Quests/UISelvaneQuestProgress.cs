namespace Selvane;

/// <summary>A quest that the player comes back with, finished or not.</summary>
public sealed class UISelvaneQuestProgress(Element page)
{
    readonly Label m_questTitle = page.Need<Label>("quest-progress-title"), m_questProgress = page.Need<Label>("quest-progress-description");

    public void UpdateQuestProgressDetails(QuestLogEntry quest)
    {
        m_questTitle.Text = QuestTerms.Say(quest.Title);
        m_questProgress.Text = QuestTerms.Say(quest.ProgressText);
    }
}
