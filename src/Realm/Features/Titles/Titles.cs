namespace Realm;

/// <summary>Achievements, each earned by doing one kind of deed so many times.</summary>
[Feature]
public sealed class Titles : Feature
{
    [Saved("achievements")]
    sealed record Progress
    {
        /// <summary>By the achievement's id.</summary>
        public Dictionary<int, int> Counts { get; init; } = [];
    }

    sealed record Achievement(int Id, string Name, string Text, Type Deed, int Count);

    readonly Achievement[] achievements;

    public Titles(World world) : base(world) => achievements = [.. Data.Parts("achievements").Select(Read)];

    static Achievement Read(Definition entry)
    {
        var deed = typeof(Deed).Assembly.GetType($"{nameof(Realm)}.{entry.Text("deed")}");
        if (deed?.BaseType != typeof(Deed)) throw entry.Fault("names no kind of deed");
        return new(entry.Id, entry.Name, entry.Text("text"), deed, entry.Int("count", 1));
    }

    [Request("sv.GET_ACHIEVEMENTS")]
    void List(Player player)
    {
        var list = new Properties { ["num"] = achievements.Length };
        foreach (var (row, achievement) in achievements.Index())
        {
            var done = player.State<Progress>().Counts.GetValueOrDefault(achievement.Id);
            (list[$"id{row}"], list[$"name{row}"], list[$"desc{row}"]) = (achievement.Id, achievement.Name, achievement.Text);
            (list[$"value{row}"], list[$"max{row}"], list[$"active{row}"]) = (done, achievement.Count, done >= achievement.Count);
        }
        player.Tell("sv.ACHIEVEMENTS_UPDATE", list);
    }

    [Practice("title")]
    void Earn(Player player, string name)
    {
        var earned = Array.Find(achievements, one => one.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
            ?? throw new Refusal($"These can be earned: {string.Join(", ", achievements.Select(one => one.Name))}.");
        player.State<Progress>().Counts[earned.Id] = earned.Count;
        List(player);
    }

    [On]
    void Count(Deed deed)
    {
        foreach (var achievement in achievements.Where(achievement => achievement.Deed == deed.GetType() && deed.Count > 0))
        {
            var counts = deed.Player.State<Progress>().Counts;
            var before = counts.GetValueOrDefault(achievement.Id);
            var now = counts[achievement.Id] = (int)Math.Min(achievement.Count, before + deed.Count);
            if (before < now && now == achievement.Count) List(deed.Player);
        }
    }
}
