using static Selvane.Wording;

namespace Selvane;

// The numbers that are compared with what is worn.
public sealed partial class ItemText
{
    bool MarksStats => IsGear && (!IsBeside || rivals.Worn[0].itemType == item.itemType);

    void GearScore()
    {
        var enchanted = item.enchantStats.GetValueOrDefault(WornRivals.GearScoreKey, item.gear_score);
        var isMarked = !IsBeside || item.enchantStats.ContainsKey(WornRivals.GearScoreKey);
        text.Full(Say("Gear Score"), item.gear_score + Gain((long)enchanted - item.gear_score), against: isMarked ? rivals.GearScore() : null);
    }

    void Stats()
    {
        var stats = item.EffectsOf("Stat");
        if (IsWeapon || stats.Count > 0)
        {
            text.Separator();
            text.Heading(Say("Stats"));
        }
        if (IsWeapon) WeaponRows();
        stats.ForEach(Stat);
        foreach (var (name, amount) in item.enchantStats)
        {
            if (IsOnlyEnchanted(name)) text.Half(Capital(name), $"({amount})", against: IsBeside ? [Comparison.New] : rivals.Stat(name, own: 0));
        }
    }

    void WeaponRows()
    {
        var range = item.damageMaxValue > item.damageValue ? $"{item.damageValue} - {item.damageMaxValue}" : $"{item.damageValue}";
        var gain = WornRivals.AverageDamage(item) - WornRivals.PlainAverageDamage(item);
        text.Full(Capital("Damage"), range + Gain(gain), against: rivals.Damage());
        text.Full(Capital("attack_speed"), $"{item.weaponSpeed / 1000f}", against: rivals.AttackSpeed());
    }

    void Stat(ItemLine stat)
    {
        if (stat.Value == "") return;
        var value = stat.Number == 0 ? "" : stat.Value + " ";
        if (item.enchantStats.TryGetValue(stat.Name, out var enchanted) && enchanted != stat.Number) value += $"({enchanted})";
        if (value != "") text.Half(Capital(stat.Name), value, against: MarksStats ? rivals.Stat(stat.Name, stat.Number) : null);
    }

    bool IsOnlyEnchanted(string stat) =>
        stat is not (WornRivals.GearScoreKey or WornRivals.LeastDamageKey or WornRivals.MostDamageKey) && !item.itemEffectNames.Contains(stat);

    static string Gain(long amount) => amount == 0 ? "" : $" ({amount})";
}
