namespace Realm;

/// <summary>Rolls for items. A client knows one at a time, so a roll waits until none of its players is in another.</summary>
[Feature]
public sealed class LootDice(World world) : Feature(world)
{
    const string Offered = "sv.GROUP_DICE";
    /// <summary>The grace lets an answer of the last moment arrive.</summary>
    const int Seconds = 15, Grace = 2;

    /// <param name="rivals">Imagined players who roll too.</param>
    sealed class Roll(Item item, Thing source, Player[] players, int rivals, int seconds = Seconds)
    {
        public int Length => seconds;
        public Item Item => item;
        public long Source => source.Id;
        public (Instance Instance, Place Place) Ground { get; } = (source.Instance!, source.Place);
        public Player[] Players => players;
        public int Rivals => rivals;
        /// <summary>The answers so far, and whether each was a roll.</summary>
        public Dictionary<Player, bool> Answers { get; } = [];
    }

    readonly List<Roll> waiting = [], running = [];

    public void Offer(Item item, Thing source, Player[] players) => Add(new(item, source, players, rivals: 0));

    /// <summary>Against one rival who is only imagined.</summary>
    [Practice("dice")]
    void OfferItem(Player player, string item) => Add(new(Ledger.Make(item), player, [player], rivals: 1));

    [Practice("slow dice")]
    void OfferSlowly(Player player, string item) => Add(new(Ledger.Make(item), player, [player], rivals: 1, seconds: 90));

    void Add(Roll roll)
    {
        waiting.Add(roll);
        StartWhatCan();
    }

    void StartWhatCan()
    {
        while (waiting.Find(next => !running.Exists(other => other.Players.Intersect(next.Players).Any())) is { } roll)
        {
            waiting.Remove(roll);
            running.Add(roll);
            foreach (var player in roll.Players)
                player.Tell(Offered, new() { ["itemId"] = roll.Item.Template, ["time"] = roll.Length, ["mob"] = new Oid(roll.Source) });
            World.After(roll.Length + Grace, () => Settle(roll));
        }
    }

    [Request("inventory.LOOT_ROLL")]
    void Answer(Player player, Properties request)
    {
        var source = request.Find<Oid>("loottarget").Value;
        if (running.Find(roll => roll.Source == source && roll.Players.Contains(player)) is not { } roll) return;
        roll.Answers.TryAdd(player, request.Need<int>("roll") == 1);
        if (roll.Players.All(one => one.HasLeft || roll.Answers.ContainsKey(one))) Settle(roll);
    }

    [Manner(Offered)]
    static void Throw(Companion companion, Properties offer) =>
        companion.Ask("inventory.LOOT_ROLL", new() { ["roll"] = Flag(companion.Answers == Answers.Yes), ["loottarget"] = offer["mob"] });

    /// <summary>Gives the item to the winner, or drops it when nobody wants it.</summary>
    void Settle(Roll roll)
    {
        if (!running.Remove(roll)) return;
        var rollers = roll.Players.Where(player => !player.HasLeft && roll.Answers.GetValueOrDefault(player)).ToArray();
        // Each in turn has an equal chance among those who are left.
        var winner = rollers.Where((player, place) => World.Dice.Wins(player, 1.0 / (rollers.Length - place + roll.Rivals))).FirstOrDefault()
            ?? (roll.Rivals == 0 ? rollers.LastOrDefault() : null);
        if (winner is not null) Award(roll, winner);
        else if (roll.Rivals > 0) Array.ForEach(rollers, loser => loser.Inform("Somebody else rolled higher."));
        else if (!roll.Ground.Instance.HasEnded) World.Get<Items>().Scatter(roll.Ground.Instance, roll.Ground.Place, [roll.Item]);
        StartWhatCan();
    }

    void Award(Roll roll, Player winner)
    {
        var item = roll.Item;
        var name = Ledger.DefinitionOf(roll.Item).Name;
        if (!Ledger.Deal().Give(winner, item).OrByMail().CloseOrTell(winner)) return;
        winner.Tell("inventory_event", new() { ["event"] = "ItemLooted", ["itemID"] = item.Template, ["count"] = item.Count, ["data"] = "" });
        foreach (var other in roll.Players.Where(player => player != winner)) other.Inform($"{winner.Name} has won {name}.");
        World.Raise(new Looted(winner, name, item.Count));
    }
}
