using Selvane;

namespace Qel;

/// <summary>The player's side of any counter: name, level, bags and purse. The source of each window adds its own business to it.</summary>
public interface IHoldings
{
    string PlayerName { get; }
    int PlayerLevel { get; }
    IReadOnlyDictionary<int, Bag> Bags { get; }

    /// <summary>The share of an item's value that a merchant pays.</summary>
    float SellFactor { get; }

    Currency? Currency(int id);
}

/// <summary>The holdings of the character in the world; without one, nothing.</summary>
public abstract class SelvaneHoldings : IHoldings
{
    public string PlayerName => QelSafeClient.Player?.Name ?? "";
    public int PlayerLevel => QelSafeClient.Stat(QelSafeClient.Player, "level");
    public IReadOnlyDictionary<int, Bag> Bags => Inventory.Instance?.bags ?? [];
    public float SellFactor => Inventory.Instance?.sellFactor ?? 0;

    public Currency? Currency(int id) => Inventory.Instance?.GetCurrency(id);

    /// <summary>Empty when the property is missing or no text.</summary>
    protected static string TextOf(SelvaneObjectNode? node, string property) =>
        node is not null && node.Properties.TryGetValue(property, out var value) && value.Is(out string? text) ? text : "";

    protected static string DisplayName(SelvaneObjectNode? node) =>
        TextOf(node, "displayName") is { Length: > 0 } shown ? shown : node?.Name ?? "";
}

/// <summary>A place in a bag, in the vault or in an offer, and what lies there.</summary>
sealed record GoodsSlot(int Bag, int Slot, SelvaneInventoryItem? Item);

static class Holdings
{
    extension(IHoldings player)
    {
        public IEnumerable<SelvaneInventoryItem> BagItems => player.Bags.Items;
        public int FreeBagSlots => player.Bags.Slots.Count(place => place.Item is null);

        public SelvaneInventoryItem? FindInBags(long oid) => player.BagItems.FirstOrDefault(item => item.Oid == oid);
        public long OwnedCount(int templateId) => player.BagItems.Where(item => item.templateId == templateId).Sum(item => (long)item.count);
        public long CurrencyAmount(int id) => player.Currency(id)?.current ?? 0;

        public string CurrencyName(int id, string fallback = "") =>
            player.Currency(id)?.name is { Length: > 0 } name ? Translations.Say(name) : fallback;
    }

    extension(IReadOnlyDictionary<int, Bag> bags)
    {
        public IEnumerable<KeyValuePair<int, Bag>> Ordered => bags.OrderBy(bag => bag.Key);

        public IEnumerable<SelvaneInventoryItem> Items =>
            bags.Ordered.SelectMany(bag => bag.Value.items.OrderBy(slot => slot.Key)).Select(slot => slot.Value);

        public IEnumerable<GoodsSlot> Slots => bags.Ordered.SelectMany(bag => SlotsOf(bag.Key, bag.Value));
    }

    extension(SelvaneInventoryItem item)
    {
        public long Oid => item.itemId?.data ?? 0;
    }

    public static IEnumerable<GoodsSlot> SlotsOf(int number, Bag bag)
    {
        // No bag is that large; a reply that says so must not stop the frame.
        const int MostSlots = 1000;
        return Enumerable.Range(0, Math.Clamp(bag.numSlots, 0, MostSlots))
            .Select(slot => new GoodsSlot(number, slot, bag.items.GetValueOrDefault(slot)));
    }
}
