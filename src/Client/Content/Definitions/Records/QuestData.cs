namespace Selvane;

public sealed class QuestData : IDefinition
{
    public int id { get; set; }
    public string? title { get; set; }
    public string? description { get; set; }
    public string? objective { get; set; }
    /// <summary>The giver's words while the quest is under way.</summary>
    public string? progress { get; set; }
    public List<QuestObjectiveData> objectives { get; set; } = [];
    /// <summary>The rewards, by how well the quest was done; 0 is the least.</summary>
    public Dictionary<int, QuestRewardGradeData> rewardsGrades { get; set; } = [];
    public long date { get; set; }

    public static QuestData Read(DefinitionRow row) => new()
    {
        id = row.Int("id"),
        title = row.Text("name"),
        description = row.Text("description"),
        objective = row.Text("objectiveText"),
        progress = row.Text("progressText"),
        objectives = row.List("objectives", number => QuestObjectiveData.Read(row, number)),
        rewardsGrades = row.List("numGrades", grade => (grade, rewards: QuestRewardGradeData.Read(row, grade))).ToDictionary(),
        date = row.Long("date"),
    };
}
