/*
 * Keeps each player's progress in the missions of mining and gathering. Finished work hands its
 * deeds to Count, which moves every mission of the same kind forward and shows the list again.
 * Claim pays out a mission that has reached its target, and Renew forgets the daily and weekly
 * ones when the day turns. The missions come from the data, while progress is saved with the
 * player under the mission's id, so an id must keep its meaning.
 */
namespace Realm;

/// <summary>Something that missions of a kind count. Of those that name <paramref name="Which"/>, only the different ones count.</summary>
public sealed record MissionDeed(string Kind, int Count = 1, string? Which = null);

/// <summary>The missions of miners and herbalists: for once, for the day and for the week.</summary>
[Feature]
public sealed class MiningMissions : Feature
{
    const string Subtype = "sv.QEL_MINE";

    sealed record Mission(int Id, string Repeat, string Kind, int Target, int Verida, (int Id, int Count)[] Gives, string Name, string Text);

    sealed record Progress
    {
        public int Count { get; set; }
        /// <summary>
        /// The names that have counted so far. They go when Renew removes the whole entry, so a new
        /// day or week starts with none.
        /// </summary>
        public HashSet<string> Counted { get; init; } = [];
        public bool IsClaimed { get; set; }
    }

    [Saved("mining missions")]
    sealed record Book { public Dictionary<int, Progress> Missions { get; init; } = []; }

    readonly Mission[] missions;

    public MiningMissions(World world) : base(world) => missions = [.. Data.Parts("missions").Select(Read)];

    static Mission Read(Definition entry) => new(
        entry.Id, entry.Text("repeat"), entry.Text("kind"), entry.Int("target"), entry.Int("verida"), entry.Amounts("gives", "items"),
        entry.Name, entry.Text("text"));

    /// <summary>Advances the missions that count these deeds, and shows them.</summary>
    public void Count(Player player, IEnumerable<MissionDeed> deeds)
    {
        var book = player.State<Book>().Missions;
        foreach (var deed in deeds)
            foreach (var mission in missions.Where(mission => mission.Kind == deed.Kind))
            {
                // Stored at once, because ProgressOf gives a loose new record for a mission
                // without an entry, and counting on that alone would be lost.
                var progress = book[mission.Id] = ProgressOf(player, mission);
                // Add is false for a name already there: "a", "b", "a" counts 2. The sum is made
                // in long so that it cannot overflow, and stops at the target: 8 and 5 of 10 give
                // 10.
                if (deed.Which is null || progress.Counted.Add(deed.Which))
                    progress.Count = (int)Math.Min((long)progress.Count + deed.Count, mission.Target);
            }
        Show(player);
    }

    /// <summary>
    /// Missions not yet begun are shown with an empty progress, which is not stored by being shown.
    /// </summary>
    [Request(Subtype, "verb", "missions")]
    public void Show(Player player) => player.Tell("qelMine.missions", new()
    {
        ["on"] = 1, ["rows"] = TextRows.Of(missions.Index(), entry => RowOf(entry.Item, entry.Index, ProgressOf(player, entry.Item))),
        ["nextDay"] = StartOf(Clock.Today.AddDays(1)), ["nextWeek"] = StartOf(RealmClock.MondayOf(Clock.Today).AddDays(7)),
    });

    [Request(Subtype, "verb", "claim")]
    void Claim(Player player, Properties request)
    {
        var id = request.Need<int>("id");
        var mission = Array.Find(missions, mission => mission.Id == id) ?? throw Mining.No("mission", "There is no such mission.");
        // This may be a loose record that is saved nowhere. With a target above 0 its count of 0
        // is refused below, before anything is written to it.
        var progress = ProgressOf(player, mission);
        if (progress.IsClaimed) throw Mining.No("mission", "You have claimed that already.");
        if (progress.Count < mission.Target) throw Mining.No("mission", "That mission is not finished yet.");
        // Money and items go into one deal, so they are handed over together.
        var deal = Ledger.Deal().Give(player, "Verida", mission.Verida).OrByMail();
        foreach (var (item, count) in mission.Gives) deal.Give(player, World.Book.Find("items", item)!.Name, count);
        // Set by the outcome of the deal: if it does not close, the mission can be claimed again.
        progress.IsClaimed = deal.CloseOrTell(player);
        Show(player);
    }

    [On]
    void Renew(DayTurned day)
    {
        // "&&" binds first: daily missions go at every turn of the day, weekly ones only when a
        // week turns too, and others stay. Removing the entry clears the count, the names and the
        // claim together.
        foreach (var mission in missions.Where(mission => mission.Repeat == "daily" || mission.Repeat == "weekly" && day.Week))
            day.Player.State<Book>().Missions.Remove(mission.Id);
        Show(day.Player);
    }

    /// <summary>
    /// Count limits the sum only from above, so a negative number is raised to 0 here.
    /// </summary>
    [Practice("mine count", Usage = "KIND [N]")]
    void CountByHand(Player player, string kind, int count = 1) => Count(player, [new(kind, Math.Max(0, count))]);

    static Progress ProgressOf(Player player, Mission mission) => player.State<Book>().Missions.GetValueOrDefault(mission.Id) ?? new();

    static string RowOf(Mission mission, int sort, Progress progress) => TextRows.Row(
        mission.Id, sort, mission.Kind, mission.Target, progress.Count, progress.IsClaimed, mission.Repeat,
        mission.Verida, TextRows.Counts(mission.Gives, '+'), mission.Name, mission.Text);

    static long StartOf(DateOnly day) => TextRows.UnixMs(day.ToDateTime(TimeOnly.MinValue));
}
