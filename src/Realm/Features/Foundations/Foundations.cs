/*
 * Reads the slots, their families of materials, the fossil and the cap once at the start, and
 * keeps each player's levels in saved state. An upgrade request passes Objection, then Raise,
 * which takes the price in one deal and only then sets the level. SetLevel has Combat restate the
 * player, and AddFoundations puts the stats of all slots into a Weighing. The practice command
 * sets a level without a price.
 */
namespace Realm;

/// <summary>Eight tracks, one for each slot of equipment. A level costs money and crystals, never fails, and raises stats.</summary>
[Feature]
public sealed partial class Foundations : Feature
{
    [Saved("foundations")]
    sealed record Raised
    {
        /// <summary>By slot, from 1.</summary>
        public Dictionary<int, int> Levels { get; init; } = [];
    }

    /// <summary>The price of one level of a foundation.</summary>
    /// <param name="Fossils">0 at most levels.</param>
    sealed record Price(int PlayerLevel, long Money, Definition Material, int Materials, int Fossils);

    const string Currency = "Verida";

    readonly Definition[] slots;
    /// <summary>The items of each family, lowest tier first.</summary>
    readonly Dictionary<string, Definition[]> families;
    readonly Definition fossil;
    readonly int cap;

    public Foundations(World world) : base(world)
    {
        slots = Data.Parts("foundations");
        cap = Data.Int("cap");
        fossil = ItemAt(Data.Link("fossil", "items"));
        var tiers = Data.Part("families");
        families = tiers.Keys.ToDictionary(family => family, family => Array.ConvertAll(tiers.Links(family, "items"), ItemAt));
        // Checked at the start, because PriceOf looks the family up without a test and would
        // otherwise fail in the middle of a request.
        if (Array.Find(slots, slot => !families.ContainsKey(slot.Text("family"))) is { } stray) throw stray.Fault("is of no known family");

        Definition ItemAt(int id) => World.Book.Find("items", id)!;
    }

    /// <summary>
    /// A slot that was never raised has no entry and counts as level 0.
    /// </summary>
    static int LevelOf(Player player, int slot) => player.State<Raised>().Levels.GetValueOrDefault(slot);

    /// <summary>
    /// Expects a level of at least 1 and a valid slot; both callers see to that.
    /// </summary>
    Price PriceOf(int slot, int level)
    {
        var tiers = families[slots[slot - 1].Text("family")];
        var levelsOfATier = Data.Int("levels of a tier");
        // Past the last tier the material stays the same. If a tier had 10 levels and there were 2
        // tiers, level 11 would be the first of the second tier, and level 25 would still be in
        // it.
        var tier = Math.Min((level - 1) / levelsOfATier, tiers.Length - 1);
        // The count starts afresh with each tier but keeps growing in the last: in the same
        // example it is 0 at level 11 and 14 at level 25.
        var withinTier = level - 1 - tier * levelsOfATier;
        var fossilEvery = Data.Int("a fossil every");
        // The money grows with the square, so level 3 costs nine times level 1, which itself asks
        // no player level. With a fossil every 5 levels, level 10 would take 2 and level 11 none.
        return new(
            PlayerLevel: Data.Int("player levels for a level") * (level - 1),
            Money: Data.Long("price of the first level") * level * level,
            Material: tiers[tier],
            Materials: Data.Int("materials at first") + withinTier,
            Fossils: level % fossilEvery == 0 ? level / fossilEvery : 0);
    }

    /// <summary>The reason against the next level; null when there is none.</summary>
    string? Objection(Player player, int slot)
    {
        // Must come first: the slot is the client's number, and PriceOf uses it as an index.
        if (slot < 1 || slot > slots.Length) return "There is no such foundation.";
        if (LevelOf(player, slot) >= cap) return "This foundation is complete.";
        var price = PriceOf(slot, LevelOf(player, slot) + 1);
        if (player.Level < price.PlayerLevel) return $"This foundation needs level {price.PlayerLevel}.";
        // Evaluated lazily, so it names the first good that is short, in the order of GoodsOf, and
        // gives null when none is.
        return GoodsOf(price).Where(goods => Ledger.Count(player, goods.Name) < goods.Count)
            .Select(static goods => $"You do not have enough {goods.Name}.").FirstOrDefault();
    }

    IEnumerable<(string Name, long Count)> GoodsOf(Price price)
    {
        yield return (Currency, price.Money);
        yield return (price.Material.Name, price.Materials);
        if (price.Fossils > 0) yield return (fossil.Name, price.Fossils);
    }

    [Request("foundation.UPGRADE")]
    void Upgrade(Player player, Properties request)
    {
        var slot = request.Need<int>("slot");
        // Raise runs only when there is no objection. The level in the reply is read afterwards,
        // so it is right for either outcome.
        var refusal = Objection(player, slot) ?? Raise(player, slot);
        player.Tell("foundation.UPGRADE_RESULT", new()
        {
            ["success"] = refusal is null, ["slot"] = slot, ["newLevel"] = LevelOf(player, slot), ["error"] = refusal ?? "",
        });
    }

    /// <summary>Null when it has happened.</summary>
    string? Raise(Player player, int slot)
    {
        var level = LevelOf(player, slot) + 1;
        var price = PriceOf(slot, level);
        var deal = Ledger.Deal();
        foreach (var (name, count) in GoodsOf(price)) deal.Take(player, name, count);
        // The level is set only after the deal has closed, so a deal that fails leaves it as it
        // was.
        if (!deal.Close()) return "That cannot be paid.";
        SetLevel(player, slot, level);
        World.Raise(new Spent(player, Currency, price.Money));
        return null;
    }

    void SetLevel(Player player, int slot, int level)
    {
        player.State<Raised>().Levels[slot] = level;
        World.Get<Combat>().Restate(player);
    }

    [On]
    void AddFoundations(Weighing weighing)
    {
        foreach (var (index, slot) in slots.Index())
            weighing.Bonuses.AddRange(slot.NumbersTimes("gives", LevelOf(weighing.Player, index + 1)));
    }

    [Practice("foundation")]
    void TryLevel(Player player, string name, int level)
    {
        // FindIndex gives -1 for an unknown name, which becomes slot 0 here.
        var slot = 1 + Array.FindIndex(slots, known => known.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        if (slot == 0) throw new Refusal($"The foundations are: {string.Join(", ", slots.Select(static known => known.Name))}.");
        SetLevel(player, slot, Math.Clamp(level, 0, cap));
        Report(player);
    }
}
