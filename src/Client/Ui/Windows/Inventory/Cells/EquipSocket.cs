/*
 * A cell for one piece of worn equipment. The constructor lays down an outline picked by the
 * slot's name, and the base class's Show stores the place and then calls Paint, which switches the
 * state classes and shows or hides each mark for the item.
 */
using Selvane;

namespace Qel;

/// <summary>The place for one piece of equipment. Empty, it shows the outline of what belongs there.</summary>
sealed class EquipSocket : SlotCell
{
    /// <summary>
    /// Only names whose slug differs from the lower-cased, hyphenated name need an entry: "Off
    /// Ring" falls through to "off-ring", while "Main Ring" becomes "ring". The lookup is
    /// case-sensitive.
    /// </summary>
    static readonly Dictionary<string, string> slugs = new()
    {
        ["Main Earring"] = "earrings", ["Off Earring"] = "off-earrings", ["Charm"] = "charms", ["Main Bracelet"] = "bracelet",
        ["Main Ring"] = "ring", ["Special Avatar"] = "sp-avatar", ["Head Decoration"] = "hair-avatar",
    };

    public EquipSocket(string slot) : base("slotb")
    {
        Slot = slot;
        Add(Pieces.Mark($"slotb__sil slot--{SlugFor(slot)}"));
    }

    public string Slot { get; }

    /// <summary>The slot's name in the style sheet.</summary>
    public static string SlugFor(string slot) => slot.StartsWith("Weapon Skin", StringComparison.OrdinalIgnoreCase)
        ? "main"
        : slugs.GetValueOrDefault(slot) ?? slot.ToLowerInvariant().Replace(' ', '-');

    public static Colour RarityColour(InvRarity rarity) => Rarity.ColourOf(Rarity.Common + (int)rarity);

    protected override void Paint(InvItem? item)
    {
        Classes.Set("slotb--full", item is not null);
        Classes.Set("slotb--worn", item is { IsWorn: true });
        PaintArt("item", item);
        // The right side runs only if Mark returned an element, so item is not null there.
        Mark("q", item is { rarity: not InvRarity.Common })?.Style.BorderColour = RarityColour(item!.rarity);
        Word("plus", item is { enchantLevel: > 0 } ? $"+{item.enchantLevel}" : null);
        Word("warn", item is { IsWorn: true } ? "!" : null);
        Word("count", SelvaneInventorySource.IsAmmo(item) ? $"{item!.count:N0}" : null)?.Classes.Set("slotb__count--out", item!.count < 1);
    }
}
