/*
 * Writes the gear score, a weapon's damage and speed, and the stats, with marks from rivals beside
 * the values. The rivals are the worn items, or for a card at the side the one item on the main
 * card. Kind calls GearScore before Write comes to Stats, so the score stands above them.
 */
using static Selvane.Wording;

namespace Selvane;

// The numbers that are compared with what is worn.
public sealed partial class ItemText
{
    /// <summary>
    /// The main card may have no rivals, so IsBeside is tested before Worn[0] is read; a side card
    /// has exactly one.
    /// </summary>
    bool MarksStats => IsGear && (!IsBeside || rivals.Worn[0].itemType == item.itemType);

    void GearScore()
    {
        var isMarked = !IsBeside || item.TellsGearScore;
        text.Full(Say("Gear Score"), item.gear_score + Gain(item.GearScore - item.gear_score), against: isMarked ? rivals.GearScore() : null);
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
        // Gains on stats that the item lacks by itself; Stat adds the others to their own rows.
        foreach (var (name, amount) in item.StatGains.Where(gain => !item.itemEffectNames.Contains(gain.Name)))
            text.Half(Capital(name), $"({SelvaneInventoryItem.Shown(name, amount)})", against: IsBeside ? [Comparison.New] : rivals.Stat(name));
    }

    void WeaponRows()
    {
        var (least, most) = item.OwnDamage;
        // Equal bounds are written once: 10 and 14 give "10 - 14", 10 and 10 give "10".
        text.Full(Capital("Damage"), (most > least ? $"{least} - {most}" : $"{least}") + Gain(item.DamageGain), against: rivals.Damage());
        // A weaponSpeed of 2500 is written as 2.5, while the marks compare the undivided numbers.
        text.Full(Capital("attack_speed"), $"{item.weaponSpeed / 1000f}", against: rivals.AttackSpeed());
    }

    void Stat(ItemLine stat)
    {
        if (stat.Value == "") return;
        var value = stat.Number == 0 ? "" : $"{SelvaneInventoryItem.Shown(stat.Name, stat.Number)} ";
        if (item.GainOf(stat.Name) is not 0 and var gain) value += $"({SelvaneInventoryItem.Shown(stat.Name, gain)})";
        if (value != "") text.Half(Capital(stat.Name), value, against: MarksStats ? rivals.Stat(stat.Name) : null);
    }

    static string Gain(long amount) => amount == 0 ? "" : $" ({amount})";
}
