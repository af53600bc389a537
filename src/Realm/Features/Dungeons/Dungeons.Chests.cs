/*
 * Decides who may still earn a chest today and hands out what a clear pays. Each character keeps a
 * count of chests by hall, forgotten when the day turns; the first is free, and later ones cost a
 * pass. TellRewards shows beforehand what a tier would give. After a clear, OpenChests sends every
 * seat still within a card and goes by the seat's own EarnsChest, while GiveChest rolls, deals and
 * then raises the count.
 */
namespace Realm;

// What a clear pays: one chest a day in each hall, and another for a pass. Whoever has had them can still help.
public sealed partial class Dungeons
{
    const int ChestsADay = 1, PassesADay = 2;
    const string Pass = "Dungeon Pass";

    /// <summary>By the halls' keys.</summary>
    [Saved("dungeon chests")]
    sealed record Chests
    {
        public Dictionary<string, int> Today { get; init; } = [];
    }

    static int ChestsTaken(Character character, Hall hall) => character.State<Chests>().Today.GetValueOrDefault(hall.Key);

    /// <summary>
    /// The free chest is left out: counts of 0 and 1 give 0, 2 gives 1 and 3 gives 2. With two
    /// passes a day, the third chest is the last.
    /// </summary>
    static int PassesUsed(Character character, Hall hall) => Math.Max(0, ChestsTaken(character, hall) - ChestsADay);

    /// <summary>A guild's halls have their own week, and take none.</summary>
    bool HasPassFor(Character character, Hall hall) =>
        !hall.IsForGuilds && PassesUsed(character, hall) < PassesADay && Ledger.Count(character, Pass) > 0;

    /// <summary>
    /// In a guild's hall only the first half can hold, as HasPassFor refuses such halls.
    /// </summary>
    bool MayEarnChest(Character character, Hall hall) => ChestsTaken(character, hall) < ChestsADay || HasPassFor(character, hall);

    [On] static void RenewChests(DayTurned day) => day.Player.Forget<Chests>();

    [Request(Ext, "verb", "rewards")]
    void TellRewards(Player player, Properties request)
    {
        var fields = Fields(request);
        if (HallOf(fields[0]) is not { } hall || TierNamed(hall, fields) is not { } tier)
        {
            Answer(player, "rewards", "Unknown");
            return;
        }
        // They come with the chest, and nobody gets them without one.
        var (experience, verida) = MayEarnChest(player, hall) ? (tier.Experience, tier.Verida) : (0, 0);
        var pool = new Properties
        {
            ["key"] = hall.Key, ["tier"] = tier.Number, ["exp"] = experience, ["verida"] = verida, ["n"] = tier.Chest.Length,
        };
        // Tables are numbered from 0 in their prefixes, as are the rows that Describe adds within
        // each.
        foreach (var (t, table) in tier.Chest.Index()) pool.AddRow($"pl{t}_", Describe(table));
        player.Tell("qelDungeon.rewards", pool);
    }

    static Properties Describe(ChestTable table)
    {
        var described = new Properties
        {
            ["key"] = table.Name.ToLowerInvariant(), ["name"] = table.Name, ["kind"] = "chest",
            ["chance"] = table.Chance, ["rolls"] = table.Rolls, ["n"] = table.Rows.Length,
        };
        foreach (var (r, row) in table.Rows.Index())
            described.AddRow($"r{r}_", new Properties
            {
                ["item"] = row.Item, ["countMin"] = row.Least, ["countMax"] = row.Most, ["pct"] = table.PercentOf(row),
            });
        return described;
    }

    /// <summary>For those who are within the halls at the end.</summary>
    void OpenChests(Run run, int closesIn)
    {
        // Seats whose character is no longer within get neither card nor chest. The lookup below
        // relies on the others being in the world.
        foreach (var seat in run.Seats.FindAll(run.Holds))
        {
            var player = World.FindPlayer(seat.Character.Id)!;
            var card = new Properties
            {
                ["key"] = run.Hall.Key, ["tier"] = run.Tier.Number, ["tierName"] = run.Tier.Name, ["eligible"] = seat.EarnsChest,
                ["seconds"] = (Clock.Now - run.BeganAt) / 1000, ["closeIn"] = closesIn,
            };
            // The empty prefix puts the finds beside the card's own entries. If the deal falls
            // through there are none to add, and the card still goes out.
            if (seat.EarnsChest) card.AddRow("", GiveChest(player, run));
            player.Tell("qelDungeon.clear", card);
            World.Raise(new RunCleared(player, run.Hall.Name));
        }
    }

    /// <returns>What the card says of it.</returns>
    Properties GiveChest(Player player, Run run)
    {
        var tier = run.Tier;
        // Equal items from several rolls or tables are joined: 2 and 3 of one item become a single
        // find of 5, dealt and shown once.
        var finds = tier.Chest.SelectMany(table => table.Roll(World.Dice, player))
            .GroupBy(static find => (find.Row.Item, find.Row.Name),
                static (item, same) => (item.Item, item.Name, Count: same.Sum(one => one.Count)))
            .ToArray();
        var deal = Ledger.Deal().OrByMail(new("The Wayfarer", "Your chest", "There was no room for all of it, so the rest waits here."));
        // The count has not been raised yet, so 0 means that this chest is the free one. The pass
        // goes into the same deal as the finds.
        if (ChestsTaken(player, run.Hall) >= ChestsADay) deal.Take(player, Pass);
        foreach (var find in finds) deal.Give(player, find.Name, find.Count);
        if (!deal.Give(player, "Verida", tier.Verida).CloseOrTell(player)) return [];

        // Only a deal that closed gets here; otherwise the day's count stays as it was and no
        // experience is given.
        player.State<Chests>().Today[run.Hall.Key] = ChestsTaken(player, run.Hall) + 1;
        World.Get<Combat>().GiveExperience(player, tier.Experience);
        var told = new Properties
        {
            ["exp"] = tier.Experience, ["verida"] = tier.Verida, ["mailed"] = deal.WasMailed, ["n"] = finds.Length,
        };
        foreach (var (i, find) in finds.Index()) (told[$"r{i}_item"], told[$"r{i}_count"]) = (find.Item, find.Count);
        return told;
    }
}
