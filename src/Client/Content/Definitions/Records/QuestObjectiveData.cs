namespace Selvane;

/// <summary>One thing to do for a quest, so many times.</summary>
public sealed class QuestObjectiveData
{
    public int count { get; set; }
    public string? name { get; set; }
    public string? type { get; set; }
}
