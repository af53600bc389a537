/*
 * Maps the item type codes of weapons to display names, through a table that is filled once and a
 * lookup that tolerates unknown codes.
 */
namespace Qel;

/// <summary>The kinds of weapon by their codes in the tables of items.</summary>
public static class OndaraWeaponTypes
{
    public static IReadOnlyDictionary<int, string> QelName { get; } = new OrderedDictionary<int, string>
    {
        [901] = "One Hand Sword",
        [902] = "Dagger",
        [903] = "One Hand Axe",
        [904] = "Dull Weapon — Mace/Hammer (둔기)",
        [905] = "Battle Weapon — Claw (갈퀴)",
        [906] = "Spear",
        [907] = "Two Hand Axe",
        [909] = "Two Hand Sword",
        [911] = "One Hand Staff",
        [913] = "Battle Weapon — Claw (Iron)",
        [914] = "Two Hand Staff",
        [915] = "Bow",
        [916] = "Dual Weapon",
    };

    /// <summary>
    /// A code without an entry, such as 908, gives an empty string rather than an exception.
    /// </summary>
    public static string Name(int itemType) => QelName.GetValueOrDefault(itemType, "");
}
