namespace Selvane;

/// <summary>
/// The things in the player's bags that the auction house takes. Pieces that nothing tells apart are a group, and sold from one entry, however many
/// stacks they lie in.
/// </summary>
public static class AuctionGoods
{
    /// <summary>An entry for each group, and one for each thing that does not stack.</summary>
    public static List<Auction> InBags()
    {
        List<Auction> entries = [];
        if (Inventory.Instance is not { } inventory) return entries;
        var groups = new HashSet<string>();
        foreach (var item in Goods)
        {
            var stacks = item.stackLimit > 1;
            if (stacks && !groups.Add(GroupOf(item))) continue;
            inventory.ConvertCurrencyToBaseCurrency(item.currencyType, item.cost, out var currency, out var worth);
            entries.Add(new()
            {
                item = item, count = stacks ? Held(item) : 0, currency = currency, buyout = worth,
                groupId = stacks ? GroupOf(item) : "",
            });
        }
        return entries;
    }

    /// <summary>How many of its group can be auctioned, in all stacks together.</summary>
    public static int Held(SelvaneInventoryItem item)
    {
        var group = GroupOf(item);
        return int.CreateSaturating(Goods.Where(other => other.templateId == item.templateId && GroupOf(other) == group)
            .Sum(static other => (long)other.count));
    }

    /// <summary>For a row of a search.</summary>
    public static string NameOf(Auction found) => NameOf(found.item) + (found.IsOnlyWanted ? $" ( {Translations.Say("wanted")} )" : "");

    /// <summary>The item's name as players say it: "+3 Reedcutter".</summary>
    public static string NameOf(SelvaneInventoryItem item) =>
        $"{(item.enchantLeval > 0 ? $"+{item.enchantLeval} " : "")}{SelvaneInventoryItem.Translate(item.name)}";

    /// <summary>"1520_E2_S77_S900" is the template 1520, enchanted to level 2, with the things 77 and 900 in its sockets.</summary>
    public static string GroupOf(SelvaneInventoryItem item)
    {
        var socketed = item.socketSlotsOid.Values.SelectMany(static sockets => sockets.Values).Where(static thing => thing > 0).Order();
        return $"{item.templateId}{(item.enchantLeval > 0 ? $"_E{item.enchantLeval}" : "")}{string.Concat(socketed.Select(static thing => $"_S{thing}"))}";
    }

    /// <summary>The player's goods, in the order of the bags and their places.</summary>
    static IEnumerable<SelvaneInventoryItem> Goods
    {
        get
        {
            if (Inventory.Instance is not { } inventory) return [];
            var coins = inventory.GetCurrencyGroup(SelvaneAuction.Instance?.GetCurrencyType ?? 0);
            return inventory.bags.OrderBy(static bag => bag.Key).SelectMany(static bag => bag.Value.items.OrderBy(static place => place.Key))
                .Select(static place => place.Value)
                .Where(item => item is { isBound: false, auctionHouse: true } && inventory.GetCurrencyGroup(item.currencyType) == coins);
        }
    }
}
