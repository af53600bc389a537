/*
 * Lays out the equipment page as fixed lists of slot names, one group for each tab, in the order
 * in which the tabs stand. There are two layouts that differ only in the first tab, where WithGod
 * adds the god's slot.
 */
namespace Qel;

/// <summary>The tabs of the equipment page, and the slots on each.</summary>
static class EquipTabs
{
    public const string GodSlot = "God";

    /// <summary>
    /// ARMORS must stay first, because WithGod replaces the first entry and takes over the others.
    /// </summary>
    public static readonly InvEquipGroup[] LiveEquipGroups =
    [
        Tab("ARMORS", ["Helmet", "Armor", "Belt", "Costume", "Ammo"], ["Gloves", "Pants", "Boots", "Main Hand", "Off Hand"]),
        Tab("JEWELS",
            ["Necklace", "Main Earring", "Off Earring", "Main Bracelet", "Off Bracelet"],
            ["Charm", "Main Ring", "Off Ring", "Artifact", "Quest Vellumar"]),
        Tab("MISC", ["Special Avatar", "Face Avatar", "Head Decoration", "Wigs", "Face Specimen"], ["Pickaxe", "Axe", "Knife"]),
        new("PET") { isPetProfile = true },
        Tab("SKINS",
            ["Weapon Skin I", "Weapon Skin II", "Weapon Skin III", "Weapon Skin IV", "Weapon Skin V"],
            ["Weapon Skin VI", "Weapon Skin VII", "Weapon Skin VIII", "Weapon Skin IX", "Weapon Skin X"]),
    ];

    /// <summary>
    /// Static fields are set from top to bottom, so this and LiveEquipGroups must stand above
    /// WithGod, which reads both.
    /// </summary>
    static readonly InvEquipGroup ArmorsWithGod =
        Tab("ARMORS", ["Helmet", "Armor", "Belt", "Costume", "Ammo", GodSlot], ["Gloves", "Pants", "Boots", "Main Hand", "Off Hand"]);

    /// <summary>For the few who wear something in the god's slot; the others never see it.</summary>
    public static readonly InvEquipGroup[] WithGod = [ArmorsWithGod, .. LiveEquipGroups[1..]];

    /// <summary>
    /// Joins both columns into one list and remembers where the left one ends: six left and five
    /// right give eleven slots and a left count of 6.
    /// </summary>
    static InvEquipGroup Tab(string name, string[] left, string[] right) => new(name, left.Length, [.. left, .. right]);
}
