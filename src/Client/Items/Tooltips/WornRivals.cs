namespace Selvane;

/// <summary>What the player wears where an item would go, and how the item's values stand against each of them.</summary>
sealed class WornRivals(SelvaneInventoryItem item, List<SelvaneInventoryItem> worn)
{
    public const string GearScoreKey = "gearScore", LeastDamageKey = "dmg-base", MostDamageKey = "dmg-max";

    public WornRivals(SelvaneInventoryItem item, string? slot)
        : this(item, slot is null || Inventory.Instance is not { } inventory ? [] : Find(inventory, item, slot)) { }

    public IReadOnlyList<SelvaneInventoryItem> Worn => worn;

    public IEnumerable<Comparison> GearScore()
    {
        foreach (var rival in worn)
        {
            if (rival.gear_score < 1) yield return Comparison.New;
            else if (item.enchantStats.TryGetValue(GearScoreKey, out var score))
                yield return Compare(score, rival.enchantStats.GetValueOrDefault(GearScoreKey, rival.gear_score));
        }
    }

    public IEnumerable<Comparison> Damage() => worn.Select(rival => Compare(AverageDamage(item), AverageDamage(rival)));

    /// <summary>The delays are compared as they are written, so the slower weapon is the higher.</summary>
    public IEnumerable<Comparison> AttackSpeed() => worn.Select(rival => Compare(item.weaponSpeed, rival.weaponSpeed));

    /// <summary>On both sides the enchantment is added to what the item has by itself.</summary>
    public IEnumerable<Comparison> Stat(string name, int own)
    {
        foreach (var rival in worn)
        {
            var place = rival.itemEffectNames.IndexOf(name);
            if (place < 0) yield return Comparison.New;
            else yield return Compare(Enchanted(item, name, own), Enchanted(rival, name, rival.Effects.ElementAtOrDefault(place).Number));
        }
    }

    /// <summary>An enchantment gives a weapon's whole damage, not what is added.</summary>
    public static long AverageDamage(SelvaneInventoryItem weapon) => weapon.enchantStats.TryGetValue(LeastDamageKey, out var least)
        ? ((long)least + weapon.enchantStats.GetValueOrDefault(MostDamageKey, least)) / 2
        : PlainAverageDamage(weapon);

    public static long PlainAverageDamage(SelvaneInventoryItem weapon) => ((long)weapon.damageValue + weapon.damageMaxValue) / 2;

    static long Enchanted(SelvaneInventoryItem item, string stat, long own) => own + item.enchantStats.GetValueOrDefault(stat);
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
