namespace Selvane;

/// <summary>One quest as the player meets it: offered, under way or finished.</summary>
public sealed class QuestLogEntry
{
    public OID? QuestId { get; set; }
    /// <summary>The person who offers it or takes it back; none in the log and the history.</summary>
    public OID? NpcId { get; set; }
    public string Title { get; set; } = "";
    public string Description { get; set; } = "";
    public string Objective { get; set; } = "";
    /// <summary>The highest grade, one less than there are.</summary>
    public int gradeCount { get; set; }
    public string ProgressText { get; set; } = "";
    public List<QuestGradeEntry> gradeInfo { get; set; } = [];
    /// <summary>Its objectives are met.</summary>
    public bool Complete { get; set; }
    public int GradeReached { get; set; }
    /// <summary>The template of the reward that the player has picked; -1 for none.</summary>
    public int itemChosen { get; set; } = -1;
    /// <summary>Known only of a finished one.</summary>
    public int reqLeval { get; set; } = 1;
    public string CompleteText { get; set; } = "";

    /// <summary>Takes title, task and grades from the definition.</summary>
    internal QuestLogEntry Following(QuestData definition, Func<int, QuestRewardGradeData, QuestGradeEntry> grade)
    {
        // First, since it may fail, and then nothing is to have changed.
        gradeInfo = [.. definition.rewardsGrades.OrderBy(entry => entry.Key).Select((entry, number) => grade(number, entry.Value))];
        gradeCount = gradeInfo.Count - 1;
        Title = definition.title ?? "";
        Description = definition.description ?? "";
        Objective = definition.objective ?? "";
        return this;
    }
}
