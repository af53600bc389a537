using System.Globalization;

namespace Selvane;

/// <summary>A quest's rewards as the older windows list them, with their headings.</summary>
public sealed record QuestGains
{
    public static readonly QuestGains None = new();

    public int Experience { get; private init; }
    public IReadOnlyList<QuestRewardEntry> Items { get; private init; } = [];
    /// <summary>The player takes one of them.</summary>
    public IReadOnlyList<QuestRewardEntry> Choices { get; private init; } = [];
    public IReadOnlyList<QuestRewardEntry> Money { get; private init; } = [];
    public IReadOnlyList<QuestRepRewardEntry> Standings { get; private init; } = [];

    /// <summary>Experience lies among the items.</summary>
    public bool HasThings => Experience > 0 || Items.Count > 0;
    public bool HasTitle => Items.Count + Money.Count > 0;

    /// <summary>Only the first grade of a quest is ever told.</summary>
    public static QuestGains Of(QuestLogEntry? quest) => quest?.gradeInfo is not [var grade, ..] ? None : new()
    {
        Experience = grade.expReward,
        Items = grade.rewardItems,
        Choices = grade.RewardItemsToChoose,
        Money = grade.currencies,
        Standings = grade.rewardRep ?? [],
    };

    /// <summary>All that is still told of a quest that is done.</summary>
    public QuestGains OnlyExperience() => new() { Experience = Experience };

    public static string Digits(int amount) => amount.ToString(CultureInfo.InvariantCulture);
    public static string NameOfExperience(int amount) => $"{Digits(amount)} {Translations.Say("EXP")}";

    /// <summary>Whether the player has picked this one.</summary>
    public static bool IsChosen(QuestLogEntry quest, QuestRewardEntry reward) => reward.item is { } item && item.templateId == quest.itemChosen;
}
