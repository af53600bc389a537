namespace Selvane;

/// <summary>The worn items that an item could replace, and how its values stand against each of them.</summary>
sealed class WornRivals(SelvaneInventoryItem item, List<SelvaneInventoryItem> worn)
{
    public WornRivals(SelvaneInventoryItem item, string? slot)
        : this(item, slot is null || Inventory.Instance is not { } inventory ? [] : Find(inventory, item, slot)) { }

    public IReadOnlyList<SelvaneInventoryItem> Worn => worn;

    public IEnumerable<Comparison> GearScore()
    {
        foreach (var rival in worn)
        {
            if (rival.gear_score < 1) yield return Comparison.New;
            else if (item.TellsGearScore) yield return Compare(item.GearScore, rival.GearScore);
        }
    }

    public IEnumerable<Comparison> Damage() => worn.Select(rival => Compare(item.AverageDamage, rival.AverageDamage));

    /// <summary>The delays are compared as they are written, so the slower weapon is the higher.</summary>
    public IEnumerable<Comparison> AttackSpeed() => worn.Select(rival => Compare(item.weaponSpeed, rival.weaponSpeed));

    /// <summary>A stat that it has by itself or by its upgrades.</summary>
    public IEnumerable<Comparison> Stat(string name) =>
        worn.Select(rival => rival.StatOf(name) is { } theirs ? Compare(item.StatOf(name) ?? item.GainOf(name), theirs) : Comparison.New);

    static Comparison Compare(long own, long rival) => (Comparison)Math.Sign(own - rival);

    static List<SelvaneInventoryItem> Find(Inventory inventory, SelvaneInventoryItem item, string slot)
    {
        var places = inventory.itemGroupSlots.TryGetValue(slot, out var group) ? group.slots.ConvertAll(member => member.name) : [slot];
        return
        [
            .. from rival in inventory.equippedItems.Values
               where !Equals(rival.itemId, item.itemId)
               from place in places
               where place.Equals(rival.slot, StringComparison.OrdinalIgnoreCase)
               select rival,
        ];
    }
}
