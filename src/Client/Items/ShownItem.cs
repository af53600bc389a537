namespace Selvane;

/// <summary>
/// Reads what others are told of a thing: "1002;E9;D64|88|slash;Tmuscle|7;W40" is the template, then the enchantment, damage, sockets, stats,
/// gains and durability, in any order. What makes no sense is left out.
/// </summary>
public static class ShownItem
{
    /// <summary>The item that somebody else wears in a slot.</summary>
    public static SelvaneInventoryItem? WornBy(SelvaneObjectNode? other, string slot)
    {
        var value = $"{slot}DisplayVAL";
        if (other?.PropertyExists(value) is not true || Read(other.GetProperty(value).ToString()) is not { } item) return null;
        // How worn it is, nobody tells.
        item.maxDurability = 0;
        return item;
    }

    public static SelvaneInventoryItem? Read(string? value)
    {
        var parts = (value ?? "").Split(';');
        if (parts[0].AsInt() is not { } template || Inventory.Instance?.LoadItemPrefabData(template) is not { } item) return null;
        Add(item, parts.Skip(1));
        return item;
    }

    /// <summary>For an item of which the rest is known already.</summary>
    public static void Add(SelvaneInventoryItem item, IEnumerable<string> parts)
    {
        foreach (var part in parts.Where(static part => part.Length > 1)) Take(item, part[0], part[1..].Split('|'));
    }

    static void Take(SelvaneInventoryItem item, char kind, string[] words)
    {
        switch (kind, words)
        {
            case ('E', [var level]) when level.AsInt() is { } reached: item.enchantLeval = reached; break;
            case ('D', [var least, var most, var type]) when least.AsInt() is { } low && most.AsInt() is { } high:
                (item.damageValue, item.damageMaxValue, item.damageType) = (low, high, type);
                break;
            case ('W', [var durability]) when durability.AsInt() is { } left: item.durability = left; break;
            case ('B', [var stat, var amount]) when amount.AsInt() is { } own: item.stats[stat] = own; break;
            case ('T', [var stat, var amount]) when amount.AsInt() is { } added: item.enchantStats[stat] = added; break;
            case ('S', [var type, var place, var gem]) when place.AsInt() is { } socket && gem.AsInt() is { } inIt:
                item.socketSlots.TryAdd(type, []);
                item.socketSlots[type][socket] = inIt;
                break;
        }
    }
}
