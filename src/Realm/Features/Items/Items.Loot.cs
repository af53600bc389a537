using System.Globalization;
using System.Runtime.CompilerServices;

namespace Realm;

// What the slain leave, and taking it out of their corpses.
public sealed partial class Items
{
    /// <summary>In metres, beyond the loot distance: the realm hears of a step a moment after it was taken.</summary>
    const float Leeway = 3;
    const int DigitsOfAnId = 16;
    /// <summary>A player under this effect gets his loot from wherever it lies. His client asks for every corpse that it sees.</summary>
    const string Detector = "Auto Loot Detector";

    /// <param name="Heir">Who alone may take it; null for anybody.</param>
    sealed record Remains(List<Item> Items, Dictionary<string, int> Money, Player? Heir = null, Player? Slayer = null)
    {
        public bool IsEmpty => Items.Count == 0 && Money.Count == 0;
        public bool IsOf(Player player) => (Heir ?? Slayer) == player;
        /// <summary>Who has looked into it last.</summary>
        public Player? Searcher { get; set; }
    }

    readonly ConditionalWeakTable<Thing, Remains> corpses = [];

    /// <summary>
    /// Rolls the "loot" of a creature's name, while it still lies in the world. Drops fly out of it,
    /// and it is "lootable" until it has been emptied or somebody takes that property back. The rules of the slayer's party hold for both.
    /// </summary>
    public void DropLoot(Thing slain, Player slayer)
    {
        var share = World.Get<Party>().Share(slain, slayer);
        var remains = new Remains([], [], share.Heir, slayer);
        var flying = new List<Item>();
        foreach (var (entry, count) in Roll(slain.Name, slayer))
        {
            if (Ledger.FindCurrency(entry.Name) is { } currency) remains.Money[currency.Name] = count;
            else if (share.RollsFor(World.Book.Find("items", entry.Name)!))
                World.Get<LootDice>().Offer(Ledger.Make(entry.Name, count), slain, share.Rollers);
            else (entry.Flag("stays") ? remains.Items : flying).Add(Ledger.Make(entry.Name, count) with { Id = World.NextId() });
        }
        corpses.AddOrUpdate(slain, remains);
        slain.Set("lootable", !remains.IsEmpty);
        Scatter(slain.Instance!, slain.Place, flying, heir: share.Heir);
    }

    /// <summary>Whether something is left in a corpse, and whoever looked into it last is still there.</summary>
    public bool IsSearched(Thing corpse) => corpses.TryGetValue(corpse, out var remains) && !remains.IsEmpty
        && remains.Searcher is { HasLeft: false } searcher && searcher.Instance == corpse.Instance
        && corpse.IsNear(searcher, Data.Float("loot distance") + Leeway);

    /// <summary>Whether a player may take loot. That of an heir who has gone is anybody's.</summary>
    static bool MayTake(Player player, Player? heir) => heir is null || heir == player || heir.HasLeft || heir.Instance != player.Instance;

    [Practice("roll")]
    void RollAhead(Player player, string creature)
    {
        const float Ahead = 3;
        if (World.Book.Find("loot", creature) is null)
            throw new Refusal($"These leave loot: {string.Join(", ", World.Book["loot"].Select(static table => table.Name))}.");
        var items = Roll(creature, player).Where(roll => Ledger.FindCurrency(roll.Entry.Name) is null);
        Scatter(player.Instance, player.Place + player.Turn.Forward * Ahead, items.Select(roll => Ledger.Make(roll.Entry.Name, roll.Count)));
    }

    [Command("/getLootList")]
    void ListLoot(Player player, Target target) => Search(player, target.Id, static _ => { });

    /// <summary>Sixteen hexadecimal digits name an item, fewer decimal ones a currency.</summary>
    [Command("/lootItem")]
    void LootOne(Player player, Target target, string id) => Search(player, target.Id, remains =>
    {
        if (id.Length == DigitsOfAnId) TakeItems(player, remains, item => item.Id == ReadId(id));
        else TakeMoney(player, remains, currency => currency.Id.ToString(CultureInfo.InvariantCulture) == id);
    });

    [Command("/lootAll")]
    void LootAll(Player player, Target target) => Search(player, target.Id, remains =>
    {
        TakeMoney(player, remains, static _ => true);
        TakeItems(player, remains, static _ => true);
    }, isSweep: true);

    [Request("inventory.LOOT_ALL_F")]
    void LootAround(Player player, Properties request)
    {
        Refusal? refusal = null;
        // One that has vanished meanwhile is not missed.
        foreach (var id in NamedIds(request).Where(id => player.Instance.Find(id) is not null))
        {
            try
            {
                LootAll(player, new(id));
            }
            catch (Refusal because)
            {
                // A friend's corpse keeps nobody from the next one.
                refusal = because;
            }
        }
        if (refusal is not null) throw refusal;
    }

    static IEnumerable<long> NamedIds(Properties request) =>
        Enumerable.Range(0, Math.Clamp(request.Need<int>("num"), 0, request.Count)).Select(n => request.Need<long>($"o{n}"));

    /// <summary>The loot that a creature can leave today; some things only during an event.</summary>
    public IEnumerable<Definition> LootOf(string creature) => (World.Book.Find("loot", creature)?.Parts("leaves") ?? [])
        .Where(entry => !entry.Has("during") || World.Get<Events>().IsOn(entry.Text("during")));

    IEnumerable<(Definition Entry, int Count)> Roll(string creature, Player player) =>
        from entry in LootOf(creature)
        where !entry.Has("chance") || World.Dice.Wins(player, entry.Float("chance"))
        let least = entry.Int("least", 1)
        select (entry, World.Dice.Between(least, Math.Max(least, entry.Int("most"))));

    /// <summary>Lets the player at a corpse, and then lists what is left, also when that is nothing.</summary>
    /// <param name="isSweep">Asked of every corpse around, as the detector's bearer does: each that is not his would bring him a refusal.</param>
    void Search(Player player, long id, Action<Remains> take, bool isSweep = false)
    {
        var hasDetector = World.Get<Effects>().Lasts(player, Detector);
        if (player.Instance.Find(id) is not { } corpse)
        {
            if (isSweep && hasDetector) return;
            // Without a number there is no window of its own to empty.
            if (id != 0) ShowLoot(player, id, new([], []));
            throw new Refusal("That is gone, with all that it held.");
        }
        var isLootable = corpse.Properties.Find<bool>("lootable");
        var remains = isLootable && corpses.TryGetValue(corpse, out var left) ? left : new([], []);
        var isInReach = corpse.IsNear(player, Data.Float("loot distance") + Leeway) || hasDetector && remains.IsOf(player);
        if (isSweep && hasDetector && !(isInReach && MayTake(player, remains.Heir))) return;
        if (!isInReach)
        {
            player.Report("error_event", "TooFarAway");
            return;
        }
        if (!MayTake(player, remains.Heir)) throw new Refusal($"That loot belongs to {remains.Heir!.Name}.");
        remains.Searcher = player;
        take(remains);
        ShowLoot(player, corpse.Id, remains);
        if (isLootable && remains.IsEmpty) corpse.Set("lootable", false);
    }

    void TakeItems(Player player, Remains remains, Func<Item, bool> wanted)
    {
        foreach (var item in remains.Items.Where(wanted).ToArray())
            if (Pocket(player, item)) remains.Items.Remove(item);
    }

    void TakeMoney(Player player, Remains remains, Func<Definition, bool> wanted)
    {
        foreach (var (name, amount) in remains.Money.Where(money => wanted(Ledger.Currency(money.Key))).ToArray())
        {
            if (!Ledger.Deal().Give(player, name, amount).CloseOrTell(player)) continue;
            remains.Money.Remove(name);
            World.Raise(new Looted(player, name, amount));
        }
    }

    /// <summary>Puts something that was found into the bags. What was thrown away counts as nobody's find.</summary>
    bool Pocket(Player player, Item item, bool isFind = true)
    {
        if (!Ledger.Deal().Give(player, item).CloseOrTell(player)) return false;
        player.Tell("inventory_event", new() { ["event"] = "ItemLooted", ["itemID"] = item.Template, ["count"] = item.Count, ["data"] = "" });
        if (isFind) World.Raise(new Looted(player, Ledger.DefinitionOf(item).Name, item.Count));
        return true;
    }

    void ShowLoot(Player player, long corpse, Remains remains)
    {
        var list = new Properties { ["lootTarget"] = new Oid(corpse), ["numItems"] = remains.Items.Count, ["numCurr"] = remains.Money.Count };
        foreach (var (n, item) in remains.Items.Index()) list.AddRow($"item_{n}", Ledger.Describe(item));
        foreach (var (n, money) in remains.Money.Index())
            list.AddRow($"curr_{n}", new() { ["Id"] = Ledger.Currency(money.Key).Id, ["Count"] = money.Value });
        player.Tell("LootList", list);
    }
}
