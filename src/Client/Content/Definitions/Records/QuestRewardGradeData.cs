namespace Selvane;

/// <summary>A quest's rewards for one grade of success.</summary>
public sealed class QuestRewardGradeData
{
    public int exp { get; set; }
    public string? completeText { get; set; }
    /// <summary>Items and how many of each, all of them given.</summary>
    public Dictionary<int, int> rewardsItems { get; set; } = [];
    /// <summary>Items and how many of each, of which the player takes one kind.</summary>
    public Dictionary<int, int> rewardsToChooseItems { get; set; } = [];
    /// <summary>Names of factions, and the reputation gained with each.</summary>
    public Dictionary<string, int> rewardsReputation { get; set; } = [];
    /// <summary>Currencies and amounts.</summary>
    public Dictionary<int, int> rewardsCurrency { get; set; } = [];

    /// <summary>Reads the rewards of a grade from the row of its quest.</summary>
    public static QuestRewardGradeData Read(DefinitionRow quest, int grade) => new()
    {
        exp = quest.Int($"experience{grade}"),
        completeText = quest.Text($"completionText{grade}"),
        rewardsCurrency = Amounts(quest, $"currencies{grade}", $"currency{grade}_", $"currencyC{grade}_"),
        rewardsItems = Amounts(quest, $"rewards{grade}", $"reward{grade}_", $"rewardc{grade}_"),
        rewardsToChooseItems = Amounts(quest, $"rewardsC{grade}", $"rewardCh{grade}_", $"rewardChc{grade}_"),
        rewardsReputation = Sum(quest.List($"factions{grade}", number =>
            (quest.Text($"faction{grade}_{number}"), quest.Int($"factionR{grade}_{number}")))),
    };

    static Dictionary<int, int> Amounts(DefinitionRow quest, string count, string id, string amount) =>
        Sum(quest.List(count, number => (quest.Int($"{id}{number}"), quest.Int($"{amount}{number}"))));

    /// <summary>Adds up rewards, since a quest's author may have named the same one twice.</summary>
    static Dictionary<T, int> Sum<T>(List<(T Reward, int Amount)> given) where T : notnull
    {
        var sums = new Dictionary<T, int>();
        foreach (var (reward, amount) in given) sums[reward] = sums.GetValueOrDefault(reward) + amount;
        return sums;
    }
}
