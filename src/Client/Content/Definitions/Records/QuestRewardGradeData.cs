namespace Selvane;

/// <summary>What a quest gives for one grade of success.</summary>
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
}
