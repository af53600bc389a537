namespace Selvane;

/// <summary>One thing to do for a quest, so many times.</summary>
public sealed class QuestObjectiveData
{
    public int count { get; set; }
    public string? name { get; set; }
    public string? type { get; set; }

    /// <summary>Reads an objective by its number from the row of its quest.</summary>
    public static QuestObjectiveData Read(DefinitionRow quest, int number) => new()
    {
        type = quest.Text($"objectiveT{number}"),
        name = quest.Text($"objectiveTe{number}"),
        count = quest.Int($"objectiveC{number}"),
    };
}
