namespace Realm;

/// <summary>A quest as its file describes it. Of its grades the realm gives the first.</summary>
sealed class Quest
{
    public sealed record Objective(string Text, string Subject, int Count, bool IsItem);

    public Quest(Definition entry)
    {
        Id = entry.Id;
        Name = entry.Name;
        Giver = entry.Text("giver");
        Level = entry.Int("level", 1);
        IsRepeatable = entry.Flag("repeatable");
        Objectives = [.. entry.Parts("objectives").Select(Read)];
        After = entry.Link("after", "quests");
        During = entry.Link("during", "global-events");
        Fee = entry.Goods("fee");
        var grades = entry.Parts("rewards");
        Grades = grades.Length;
        Reward = grades.FirstOrDefault(Definition.Empty);
        // So that a name that nobody has stops the start.
        _ = (entry.Link("giver", "creatures"), Reward.Amounts("reputation", "factions"));
    }

    public int Id { get; }
    public string Name { get; }
    /// <summary>Empty for one that nobody offers.</summary>
    public string Giver { get; }
    public int Level { get; }
    public bool IsRepeatable { get; }
    /// <summary>The quest that must have been finished, and the global event that must be running; -1 for none.</summary>
    public int After { get; }
    public int During { get; }
    /// <summary>The goods that the giver takes for it.</summary>
    public (string Name, long Count)[] Fee { get; }
    public Objective[] Objectives { get; }
    public int Grades { get; }
    public Definition Reward { get; }

    static Objective Read(Definition entry)
    {
        var isItem = entry.Text("type") == "item";
        if (entry.Link("counts", isItem ? "items" : "creatures") < 0) throw entry.Fault("does not say what it \"counts\"");
        return new(entry.Text("text"), entry.Text("counts"), entry.Int("count", 1), isItem);
    }
}
