namespace Selvane;

/// <summary>
/// Reads what everybody may know of a thing that somebody wears: "1002;E9;Bstrength|12" is the template, then the enchantment, sockets,
/// stats and stats of the enchantment. What makes no sense is left out.
/// </summary>
public static class ShownItem
{
    /// <summary>What somebody else wears in a slot.</summary>
    public static SelvaneInventoryItem? WornBy(SelvaneObjectNode? other, string slot)
    {
        var value = $"{slot}DisplayVAL";
        return other?.PropertyExists(value) is true ? Read(other.GetProperty(value).ToString()) : null;
    }

    public static SelvaneInventoryItem? Read(string? value)
    {
        var parts = (value ?? "").Split(';');
        if (parts[0].AsInt() is not { } template || Inventory.Instance?.LoadItemPrefabData(template) is not { } item) return null;
        foreach (var part in parts.Skip(1).Where(static part => part.Length > 1)) Take(item, part[0], part[1..].Split('|'));
        return item;
    }

    static void Take(SelvaneInventoryItem item, char kind, string[] words)
    {
        switch (kind, words)
        {
            case ('E', [var level]) when level.AsInt() is { } reached: item.enchantLeval = reached; break;
            case ('B', [var stat, var amount]) when amount.AsInt() is { } own: item.stats[stat] = own; break;
            case ('T', [var stat, var amount]) when amount.AsInt() is { } added: item.enchantStats[stat] = added; break;
            case ('S', [var type, var place, var gem]) when place.AsInt() is { } socket && gem.AsInt() is { } inIt:
                item.socketSlots.TryAdd(type, []);
                item.socketSlots[type][socket] = inIt;
                break;
        }
    }
}
