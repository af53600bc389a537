/*
 * Fills the page on which a quest is handed in: the title, the completion text and the rewards,
 * which QuestRewardLists draws. A click on a reward goes to the caller's choose, and
 * QuestGains.IsChosen tells which row is marked.
 */
namespace Selvane;

/// <summary>A quest that is handed in, with the reward to choose.</summary>
public sealed class UISelvaneQuestConclude
{
    readonly Label m_questTitle, m_questDescription;
    readonly QuestRewardLists rewards;

    public UISelvaneQuestConclude(Element page)
    {
        m_questTitle = page.Need<Label>("quest-offer-title");
        m_questDescription = page.Need<Label>("quest-offer-description");
        rewards = new(page);
        // What there was to do is done.
        foreach (var label in page.FindAll<Label>().Where(static label => label.Name.StartsWith("quest-offer-objective-", StringComparison.Ordinal)))
            label.Displayed = false;
    }

    public void UpdateQuestConcludeDetails(QuestLogEntry quest, OnItemClicked choose)
    {
        m_questTitle.Text = QuestTerms.Say(quest.Title);
        // Takes the first grade's text; the pattern does not match a null or empty list, so
        // neither throws.
        if (quest.gradeInfo is [var grade, ..]) m_questDescription.Text = QuestTerms.Say(grade.completionText);
        rewards.Show(QuestGains.Of(quest), choose, reward => QuestGains.IsChosen(quest, reward));
    }
}
