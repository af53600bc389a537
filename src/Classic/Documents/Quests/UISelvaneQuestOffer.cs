namespace Selvane;

/// <summary>A quest that somebody offers, or that stands in the log: what is to be done, and what it gives.</summary>
public sealed class UISelvaneQuestOffer
{
    const int MostObjectives = 9;

    readonly Label m_questTitle, m_questDescription, m_questObjective;
    readonly Label[] objectiveTexts;
    readonly QuestRewardLists rewards;

    public UISelvaneQuestOffer(Element page)
    {
        m_questTitle = page.Need<Label>("quest-offer-title");
        m_questDescription = page.Need<Label>("quest-offer-description");
        m_questObjective = page.Need<Label>("quest-offer-objective-text");
        var numbers = Enumerable.Range(1, MostObjectives);
        objectiveTexts = [.. numbers.Select(number => page.Find<Label>($"quest-offer-objective-{number}")).OfType<Label>()];
        rewards = new(page);
    }

    /// <param name="hostorical">Of a quest that is done only the experience is still told.</param>
    public void UpdateQuestOfferDetails(QuestLogEntry quest, bool hostorical = false)
    {
        m_questTitle.Text = QuestTerms.Say(quest.Title);
        m_questDescription.Text = QuestTerms.Say(quest.Description);
        m_questObjective.Text = QuestTerms.Say(quest.Objective);
        var lines = QuestLogPages.Objectives(quest);
        foreach (var (place, label) in objectiveTexts.Index())
        {
            label.Displayed = place < lines.Length;
            label.Text = lines.ElementAtOrDefault(place) ?? "";
        }
        var gains = QuestGains.Of(quest);
        rewards.Show(hostorical ? gains.OnlyExperience() : gains);
    }
}
