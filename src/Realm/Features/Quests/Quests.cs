namespace Realm;

/// <summary>The quests that people give and that titles ask for. The story and the orders are kept by the client's own book.</summary>
[Feature]
public sealed partial class Quests : Feature
{
    [Saved("quests")]
    sealed record Journal
    {
        public List<Undertaking> InHand { get; init; } = [];
        public List<Finished> Done { get; init; } = [];
    }

    /// <param name="Id">Of this one taking of the quest.</param>
    /// <param name="Counts">How far each objective has come, by what it counts.</param>
    sealed record Undertaking(long Id, int Quest, Dictionary<string, int> Counts);

    sealed record Finished(long Id, int Quest, int Level)
    {
        /// <summary>Whether it was paid with what it has been "given since", too.</summary>
        public bool WasPaidInFull { get; init; }
    }

    readonly Dictionary<int, Quest> quests;
    /// <summary>By quest.</summary>
    readonly Dictionary<int, (string Name, long Count)[]> givenSince;

    public Quests(World world) : base(world)
    {
        quests = World.Book["quests"].ToDictionary(entry => entry.Id, entry => new Quest(entry));
        var added = Data.Part("given since");
        givenSince = added.Keys.ToDictionary(name => Named(name).Id, added.Goods);
    }

    /// <summary>Puts a quest into a player's log without an offer.</summary>
    public void Begin(Player player, string name)
    {
        var quest = Named(name);
        NeedOpen(player, quest);
        Begin(player, quest, World.NextId());
    }

    public static bool IsOn(Player player, int quest) => player.State<Journal>().InHand.Exists(taken => taken.Quest == quest);
    public static bool HasFinished(Player player, int quest) => player.State<Journal>().Done.Exists(done => done.Quest == quest);

    Quest Named(string name) => World.Book.Find("quests", name) is { } entry && quests.TryGetValue(entry.Id, out var quest) ? quest
        : throw new Refusal($"The quests are: {string.Join(", ", quests.Values.Select(one => one.Name))}.");

    /// <summary>The player's quests in hand. One that the files have lost is kept unseen.</summary>
    Undertaking[] InHand(Player player) => [.. player.State<Journal>().InHand.Where(taken => quests.ContainsKey(taken.Quest))];

    Undertaking InHand(Player player, long id) =>
        Array.Find(InHand(player), taken => taken.Id == id) ?? throw new Refusal("You are not on that quest.");

    bool IsOpen(Player player, Quest quest) =>
        player.Level >= quest.Level && !IsOn(player, quest.Id) && (quest.IsRepeatable || !HasFinished(player, quest.Id))
        && (quest.After < 0 || HasFinished(player, quest.After)) && (quest.During < 0 || World.Get<Events>().IsRunning(quest.During));

    bool IsMet(Undertaking taken) =>
        quests[taken.Quest].Objectives.All(objective => taken.Counts.GetValueOrDefault(objective.Subject) >= objective.Count);

    void Begin(Player player, Quest quest, long id)
    {
        var carried = quest.Objectives.Where(objective => objective.IsItem)
            .ToDictionary(objective => objective.Subject, objective => Carried(player, objective, id));
        var taken = new Undertaking(id, quest.Id, carried);
        player.State<Journal>().InHand.Add(taken);
        CountItems(player);
        if (HasFinished(player, quest.Id)) TellHistory(player);
        TellLog(player, taken);
        // The player hears at once what is wanted, whichever windows are in use.
        foreach (var objective in quest.Objectives) Announce(player, objective, taken.Counts.GetValueOrDefault(objective.Subject));
        ShowMarks(player);
    }

    /// <summary>
    /// Nothing can be handed over twice. What is carried goes to quests that it finishes, the smallest first, and the rest to the one that was
    /// taken first.
    /// </summary>
    int Carried(Player player, Quest.Objective objective, long taking)
    {
        List<(long Taking, int Count)> wishes =
        [
            .. from taken in InHand(player)
               from other in quests[taken.Quest].Objectives
               where other.IsItem && other.Subject == objective.Subject
               select (taken.Id, other.Count),
        ];
        if (!wishes.Exists(wish => wish.Taking == taking)) wishes.Add((taking, objective.Count));
        var left = Ledger.Count(player, objective.Subject);
        var finished = new HashSet<long>();
        foreach (var wish in wishes.OrderBy(static wish => wish.Count).TakeWhile(wish => wish.Count <= left))
        {
            left -= wish.Count;
            finished.Add(wish.Taking);
        }
        if (finished.Contains(taking)) return objective.Count;
        var earlier = wishes.TakeWhile(wish => wish.Taking != taking).Where(wish => !finished.Contains(wish.Taking)).Sum(static wish => wish.Count);
        return (int)Math.Clamp(left - earlier, 0, objective.Count);
    }

    [On]
    void CountKills(Killed deed) => Recount(deed.Player, (_, objective, before) =>
        !objective.IsItem && objective.Subject == deed.Subject ? (int)Math.Min(objective.Count, before + deed.Count) : before);

    [On]
    void CountItems(Dealt dealt)
    {
        if (World.FindPlayer(dealt.Character.Id) is { } player) CountItems(player);
    }

    void CountItems(Player player) => Recount(player, (taken, objective, before) => objective.IsItem ? Carried(player, objective, taken.Id) : before);

    void Recount(Player player, Func<Undertaking, Quest.Objective, int, int> count)
    {
        foreach (var taken in InHand(player))
        {
            var wasMet = IsMet(taken);
            foreach (var objective in quests[taken.Quest].Objectives)
            {
                var before = taken.Counts.GetValueOrDefault(objective.Subject);
                var now = taken.Counts[objective.Subject] = count(taken, objective, before);
                if (now != before) player.Tell("sv.QUEST_STATE_INFO", ObjectiveLines(taken), about: taken.Id);
                if (now > before) Announce(player, objective, now);
            }
            if (IsMet(taken) == wasMet) continue;
            TellLog(player, taken);
            ShowMarks(player);
        }
    }

    [Practice("quest")]
    void Try(Player player, string name) => Begin(player, name);

    /// <summary>Meets the objectives of all quests in hand.</summary>
    [Practice("quest done")]
    void MeetAll(Player player)
    {
        var deal = Ledger.Deal();
        foreach (var taken in InHand(player))
            foreach (var objective in quests[taken.Quest].Objectives.Where(objective => objective.IsItem))
                deal.Give(player, objective.Subject, objective.Count - Carried(player, objective, taken.Id));
        deal.CloseOrTell(player);
        Recount(player, (_, objective, before) => objective.IsItem ? before : objective.Count);
    }
}
