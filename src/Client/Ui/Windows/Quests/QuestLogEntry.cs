namespace Selvane;

/// <summary>One quest as the player meets it: offered, under way or finished.</summary>
public sealed class QuestLogEntry
{
    public OID? QuestId { get; set; }
    public string Title { get; set; } = "";
    public string Description { get; set; } = "";
    public string Objective { get; set; } = "";
    public bool Complete { get; set; }
}
