using System.Globalization;

namespace Selvane;

/// <summary>A stack that a corpse holds, or that the land has yielded, as a window lists it.</summary>
/// <param name="Key">Tells it from the others of its list.</param>
/// <param name="Item">What it has a card for; null for money.</param>
/// <param name="Take">Asks for all of it. The list changes when the server tells a new one.</param>
public sealed record FoundThing(string Key, string Name, Func<Picture?> Icon, int Count, int Quality, SelvaneInventoryItem? Item, Action Take)
{
    const int QualityOfMoney = 1;

    /// <summary>The items by their places, then the money. Nothing while the player searches nobody.</summary>
    public static List<FoundThing> OnTheCorpse
    {
        get
        {
            if (Inventory.Instance is not { lootTarget: { } corpse } inventory) return [];
            return
            [
                .. inventory.loot.OrderBy(static entry => entry.Key)
                .Select(entry => OfItem($"{entry.Value.itemId}", entry.Value, entry.Value.count, Take)),
                .. inventory.lootCurr.Select(entry => OfMoney(entry.Key, entry.Value, Take)),
            ];

            void Take(string key) => Ask(corpse, $"/lootItem {key}");
        }
    }

    /// <summary>The yields of a herb, a vein or a tree.</summary>
    public static List<FoundThing> InTheLand =>
    [
        .. (Crafting.Instance?.ResourceLoot ?? []).Index().Where(static found => found.Item.item is not null)
            .Select(static found =>
                OfItem($"{found.Index}", found.Item.item!, found.Item.count, _ => Crafting.Instance!.LootResource(found.Item.item!))),
    ];

    public static void TakeAllFromTheCorpse()
    {
        if (Inventory.Instance?.lootTarget is { } corpse) Ask(corpse, "/lootAll");
    }

    /// <summary>For when the window closes.</summary>
    public static void ForgetTheCorpse() => Inventory.Instance?.LootClosed();

    static FoundThing OfItem(string key, SelvaneInventoryItem item, int count, Action<string> take) =>
        new(key, SelvaneInventoryItem.Translate(item.name), () => item.Icon, count, item.quality, item, () => take(key));

    static FoundThing OfMoney(int currency, int count, Action<string> take)
    {
        var key = currency.ToString(CultureInfo.InvariantCulture);
        var inventory = Inventory.Instance!;
        return new(key, inventory.GetCurrencyName(currency), () => inventory.GetCurrency(currency)?.Icon ?? SelvaneSettings.Instance?.defaultItemIcon,
            count, QualityOfMoney, null, () => take(key));
    }

    static void Ask(OID corpse, string command) => NetworkAPI.SendTargetedCommand(corpse.data, command);
}
