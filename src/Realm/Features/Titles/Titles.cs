namespace Realm;

/// <summary>Achievements, whose names are the titles. Each that is held gives its bonus, worn or not.</summary>
[Feature]
public sealed partial class Titles : Feature
{
    const string Worn = "title";

    [Saved("achievements")]
    sealed record Progress
    {
        /// <summary>By the achievement's id.</summary>
        public Dictionary<int, int> Counts { get; init; } = [];
        /// <summary>How each gift of a title went, by the title's id and the gift's name.</summary>
        public Dictionary<string, string> Delivered { get; init; } = [];
    }

    readonly Title[] titles;
    readonly Definition currency;

    public Titles(World world) : base(world)
    {
        titles = [.. Data.Parts("achievements").Select(entry => new Title(entry, World.Book))];
        currency = World.Book.Find("currencies", Data.Text("currency")) ?? throw Data.Fault("names no currency");
        if (Array.Find(titles, title => title.After.Length > 0 && Before(title) is null) is { } orphan)
            throw Data.Fault($"lets {orphan.Name} come after a title that it does not have");
    }

    /// <summary>The number of deeds that a title takes.</summary>
    public int CountOf(string title) => Named(title).Count;

    /// <summary>Binds a title to a character, present or not. One who is away gets no gifts.</summary>
    public void Grant(Character to, string title)
    {
        var granted = Named(title);
        if (World.FindPlayer(to.Id) is { } player) SetCounts(player, [granted], _ => granted.Count);
        else to.State<Progress>().Counts[granted.Id] = granted.Count;
    }

    Title Named(string name) => Array.Find(titles, one => one.Name.Equals(name, StringComparison.OrdinalIgnoreCase))
        ?? throw new Refusal($"These can be earned: {string.Join(", ", titles.Select(one => one.Name))}.");

    Title? Before(Title title) => Array.Find(titles, other => other.Name == title.After);

    static int Counted(Player player, Title title) => player.State<Progress>().Counts.GetValueOrDefault(title.Id);
    static bool Holds(Player player, Title title) => Counted(player, title) >= title.Count;

    [On]
    static void Arrive(Arriving arrival) => arrival.Player.Properties.TryAdd(Worn, "");

    [On]
    void HonourVeteran(Welcomed welcome)
    {
        if (!IsInhabited || !welcome.Player.Character.IsVeteran) return;
        foreach (var title in Data.Texts("veteran's titles").Select(Named)) welcome.Player.State<Progress>().Counts[title.Id] = title.Count;
    }

    /// <summary>A client shows cards for what is new since its first list. In the bare realm nothing pops up, so there it has to ask.</summary>
    [On]
    void Greet(LoggedIn login)
    {
        if (IsInhabited) List(login.Player);
    }

    [Request("sv.GET_ACHIEVEMENTS")]
    void List(Player player)
    {
        var list = new Properties { ["num"] = titles.Length };
        foreach (var (row, title) in titles.Index())
        {
            var isClimbing = title.IsRung && !Holds(player, title);
            var done = isClimbing ? (int)Math.Min(title.Count, World.Get<TopUps>().TotalOf(player.Account)) : Counted(player, title);
            list[$"id{row}"] = title.Id;
            list[$"name{row}"] = title.Name;
            list[$"desc{row}"] = title.Text;
            list[$"value{row}"] = done;
            list[$"max{row}"] = title.Count;
            list[$"active{row}"] = Holds(player, title);
        }
        player.Tell("sv.ACHIEVEMENTS_UPDATE", list);
    }

    [Request("sv.SET_ACHIEVEMENTS_TITLE")]
    void Wear(Player player, Properties request)
    {
        var id = request.Find<int>("id");
        var title = Array.Find(titles, one => one.Id == id && Holds(player, one));
        if (title is not null || id == 0) player.Keep(Worn, title?.Name ?? "");
        else player.Inform("That title is not yours.");
        List(player);
    }

    [On]
    void AddBonuses(Weighing weighing) =>
        weighing.Bonuses.AddRange(titles.Where(title => Holds(weighing.Player, title)).SelectMany(static title => title.Gives));

    [On]
    void Count(Deed deed) => SetCounts(deed.Player, titles.Where(title => deed.Count > 0 && title.Counts(deed) && IsInSeason(title)),
        title => Counted(deed.Player, title) + Math.Min(deed.Count, title.Count));

    bool IsInSeason(Title title) => title.During is null || World.Get<Events>().IsRunning(title.During.Id);

    /// <summary>All are counted before any is reported. A title that is held stays so.</summary>
    void SetCounts(Player player, IEnumerable<Title> counted, Func<Title, long> count)
    {
        var open = counted.Where(title => !Holds(player, title)).ToArray();
        foreach (var title in open) player.State<Progress>().Counts[title.Id] = (int)Math.Clamp(count(title), 0, title.Count);
        if (Array.FindAll(open, title => Holds(player, title)) is not [_, ..] earned) return;

        List(player);
        if (Array.Exists(earned, static title => title.Gives.Length > 0)) World.Get<Combat>().Restate(player);
        foreach (var title in earned)
        {
            PayPrize(player, title);
            PayRewards(player, title);
        }
    }

    [Practice("title")]
    void Earn(Player player, string name) => Grant(player, name);

    [Practice("title count")]
    void CountTowards(Player player, int count, string name)
    {
        SetCounts(player, [Named(name)], _ => count);
        List(player);
    }
}
