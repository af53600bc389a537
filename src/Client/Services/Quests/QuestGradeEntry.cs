namespace Selvane;

/// <summary>A quest's demands and rewards at one grade of success.</summary>
public sealed class QuestGradeEntry
{
    public string? completionText;
    /// <summary>Lines such as "Lampwort gathered: 3/6"; only a quest of the log has them.</summary>
    public List<string>? objectives;
    public List<QuestRewardEntry> rewardItems = [], RewardItemsToChoose = [], currencies = [];
    /// <summary>None for a finished quest.</summary>
    public List<QuestRepRewardEntry>? rewardRep;
    public int expReward;

    internal static QuestGradeEntry Of(QuestRewardGradeData grade, List<string>? objectives = null) => new()
    {
        completionText = grade.completeText,
        objectives = objectives,
        rewardItems = [.. grade.rewardsItems.Select(QuestRewardEntry.OfItem)],
        RewardItemsToChoose = [.. grade.rewardsToChooseItems.Select(QuestRewardEntry.OfItem)],
        currencies = [.. grade.rewardsCurrency.Select(money => new QuestRewardEntry { id = money.Key, count = money.Value })],
        rewardRep = [.. grade.rewardsReputation.Select(standing => new QuestRepRewardEntry { name = standing.Key, count = standing.Value })],
        expReward = grade.exp,
    };

    internal static QuestGradeEntry OfFinished(QuestRewardGradeData grade)
    {
        var entry = Of(grade);
        entry.RewardItemsToChoose = [];
        entry.rewardRep = null;
        foreach (var reward in entry.rewardItems) (reward.count, reward.name) = (grade.rewardsItems[reward.id], reward.item?.ShownName ?? "");
        return entry;
    }
}

/// <summary>An item or an amount of money.</summary>
public sealed class QuestRewardEntry
{
    public string name = "";
    /// <summary>The item's template, or the currency.</summary>
    public int id = -1;
    /// <summary>The amount of money. Of items it is the <see cref="item"/> that knows how many.</summary>
    public int count = 1;
    /// <summary>None for money, and for a template that is not known.</summary>
    public SelvaneInventoryItem? item;

    internal static QuestRewardEntry OfItem(KeyValuePair<int, int> reward)
    {
        var item = Inventory.Instance?.GetItemByTemplateID(reward.Key);
        item?.count = reward.Value;
        return new() { id = reward.Key, item = item };
    }
}

/// <summary>Reputation won or lost with a faction.</summary>
public sealed class QuestRepRewardEntry
{
    public string name = "";
    public int count = 1;
}
