/*
 * Turns one table of weapons into the two lists of the skill database. Bits names a bit for each
 * row, and All builds the full definition with its combo, sounds and effect. Both take the bit
 * from the row's index, so the two lists agree only while they read the same table in the same
 * order.
 */
using static Qel.OndaraSkillCaster;

namespace Qel;

/// <summary>The weapons of the skill database, each with its three plain blows.</summary>
static class SkillWeapons
{
    /// <summary>
    /// A row's place is its bit: 902 stands at index 2 and gets 1 &lt;&lt; 2 = 4. A row inserted or
    /// moved shifts the bits of those after it, so new ones belong at the end.
    /// </summary>
    static readonly (int ItemType, WeaponSet Column, string Hit, string[] Blows)[] weapons =
    [
        (0, WeaponSet.Fist, "punch", ["Jab", "Cross", "Kick"]),
        (901, WeaponSet.OneHand, "cut", ["Attack1", "Attack2", "Attack3"]),
        (902, WeaponSet.OneHand, "pierce", ["Thrust", "Attack2", "RisingThrust"]),
        (903, WeaponSet.OneHand, "cut", ["Attack1", "Attack2", "Attack3"]),
        (904, WeaponSet.OneHand, "hit2", ["Attack1", "Attack2", "Attack3"]),
        (906, WeaponSet.TwoHandAxe, "pierce", ["Thrust", "RisingThrust", "Sweep"]),
        (907, WeaponSet.TwoHandAxe, "cut", ["Attack3", "Attack1", "Attack2"]),
        (909, WeaponSet.TwoHandSword, "cut", ["Attack3", "Attack1", "Attack2"]),
        (911, WeaponSet.OneHand, "hit2", ["Bolt", "Bolt", "Bolt"]),
        (914, WeaponSet.TwoHandSword, "hit2", ["Bolt", "Bolt", "Bolt"]),
        (915, WeaponSet.Bow, "arrowHit", ["Shoot", "Shoot", "Shoot"]),
    ];

    public static List<WeaponBit> Bits() => [.. weapons.Select((weapon, i) => new WeaponBit { bit = 1 << i, name = NameOf(weapon.ItemType) })];

    public static List<WeaponDef> All() => [.. weapons.Select((weapon, i) => new WeaponDef
    {
        itemType = weapon.ItemType,
        name = NameOf(weapon.ItemType),
        column = WeaponSetColumn[(int)weapon.Column],
        weaponBits = 1 << i,
        impactFxName = "Hit",
        impactPrefabAsset = Resources.Load<Template>("Effects/Hit"),
        combo = [.. weapon.Blows.Select(Blow)],
        swingAssets = [SkillSheet.Sound("swing"), SkillSheet.Sound("swing2"), SkillSheet.Sound("swing3")],
        attackOkAssets = [SkillSheet.Sound(weapon.Hit)],
    })];

    /// <summary>
    /// Select passes the index from 0, while hits count from 1: "Kick", at index 2, becomes hit 3.
    /// </summary>
    static WeaponCombo Blow(string clip, int step) => new() { sex = "Man", hit = step + 1, clip = clip, clipAsset = SkillGesture.Clip(clip) };

    static string NameOf(int itemType) => itemType == 0 ? "Fists" : OndaraWeaponTypes.Name(itemType);
}
