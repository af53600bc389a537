/*
 * Builds the whole card of one item. The caller sets the init properties and then calls Fill, or
 * FillAsWorn for the same card with a banner. Fill writes the head and the core, sets body, fills
 * the body section by section, and ends with the orb's clock, the foot and the buttons. The
 * methods for the body share that field, so none of them may run before Fill has set it.
 * FindEquipped stands apart: it finds an item fit to be given as Worn.
 */
using Selvane;
using static Qel.CardWords;
using static Qel.QelTooltip;

namespace Qel;

/// <summary>All that is known of one item, written on a card.</summary>
sealed partial class ItemCard(SelvaneInventoryItem item)
{
    /// <summary>
    /// These are values of item.binding; any other gets neither a row nor a chip.
    /// </summary>
    const int BindsOnEquip = 1, BindsOnPickup = 2;

    /// <summary>
    /// Null until Fill sets it. Section, Sockets, Set and the lessons all write to it.
    /// </summary>
    Element body = null!;

    /// <summary>
    /// Leaves out durability and price, and marks the card as a preview.
    /// </summary>
    public bool TemplateOnly { get; init; }
    /// <summary>The worn item that this one is compared with.</summary>
    public SelvaneInventoryItem? Worn { get; init; }
    /// <summary>
    /// Entries may be null or lack a label; ActionBar skips those.
    /// </summary>
    public IReadOnlyList<CardAction?> Actions { get; init; } = [];
    public string ExtraTitle { get; init; } = "";
    public IReadOnlyList<KeyValuePair<string, string?>> ExtraRows { get; init; } = [];

    bool IsGear => item.itemType is "Weapon" or "Armor";

    /// <summary>The item that the player wears where this one would go.</summary>
    public static SelvaneInventoryItem? FindEquipped(SelvaneInventoryItem item)
    {
        if (Inventory.Instance is not { } inventory) return null;
        // The definition's slot goes first. The item's own serves only where there is no
        // definition or its slot is empty.
        var slot = Definition(item.templateId)?.slot is { Length: > 0 } defined ? defined : item.slot;
        if (slot.Length == 0) return null;
        // The slot may also name a group. If it holds slots A and B, an item worn in either will
        // do, and the first one found is returned.
        var group = inventory.itemGroupSlots.GetValueOrDefault(slot)?.slots ?? [];
        // The item must not be compared with itself, so it is ruled out by reference and, where it
        // has an id, by that as well.
        return inventory.equippedItems.Values.FirstOrDefault(worn =>
            worn != item && (item.itemId is null || worn.itemId != item.itemId)
            && (worn.slot == slot || group.Exists(member => member.name == worn.slot)));
    }

    public void Fill(Card card)
    {
        var enchant = item.enchantLeval > 0 ? $"+{item.enchantLeval}" : "";
        // The icon is handed over as a function, so it is read when the head calls for it.
        new CardHead(item.ShownName, TypeLine(), () => item.Icon, item.quality) { Enchant = enchant, Chips = [.. Chips()] }.Begin(card);
        Core(card.Piece("core"));

        body = card.AddBody();
        Section(ExtraTitle, Gold, Extras);
        // The check must stay outside Companion, which writes a row even when no pet is found and
        // has the server asked for one.
        if (IsPet) Section("Companion", Gold, Companion);
        Section(Worn is null ? "Stats" : $"Stats{Dot}vs worn", null, Stats);
        Gifts();
        Sockets();
        Set();
        Grants();
        Section("Requirements", null, Requirements);
        Section("Details", null, Details);
        Lessons();
        if (item.tooltip.Length > 0) body.Words("desc", SelvaneInventoryItem.Translate(item.tooltip));

        OrbTime(card);
        Footer(card.Piece("foot"));
        ActionBar(card);
    }

    public void FillAsWorn(Card card)
    {
        Fill(card);
        // Fill must come first, as position 1 is counted among the elements that it has put on the
        // card.
        card.Insert(1, card.Words("worn", $"WORN{Dot}{Tr(item.slot).ToUpperInvariant()}"));
    }

    static SelvaneInventoryItem? Definition(int templateId) => ItemEntries.Make(templateId);

    /// <summary>It is left out when nothing goes into it.</summary>
    void Section(string title, Colour? colour, Action<Element> fill)
    {
        // The section exists before it is filled, so fill must write into the one it is given, or
        // it will be dropped as bare.
        var section = body.Section(title, colour);
        fill(section);
        section.DropIfBare();
    }

    void Extras(Element section)
    {
        foreach (var (key, value) in ExtraRows) section.Row(key, value ?? "", Gold);
    }

    string TypeLine()
    {
        // A weapon tells its speed in words: 1100 ms is "Normal attack speed". In the last case a
        // subtype equal to the type becomes an empty word, so that it is not said twice.
        string[] words = item.itemType switch
        {
            "Weapon" => [Tr(item.subType), $"{SpeedWord(item.weaponSpeed)} attack speed", Tr(item.slot)],
            // It is all that such a thing is: a weapon's skin is no armour, and worn where skins are.
            "Armor" or "Tool" when item.subType == item.slot => [Tr(item.slot)],
            "Armor" or "Tool" => [Tr(item.itemType), Tr(item.subType), Tr(item.slot)],
            _ => [Tr(item.itemType), item.subType == item.itemType ? "" : Tr(item.subType)],
        };
        return InWords.Joined(Dot, words);
    }

    IEnumerable<(string Text, bool IsBad)> Chips()
    {
        // A level of 0 or less gets no chip. The chip is bad only if the player's level is known
        // and too low.
        if (RequiredLevel is > 0 and var level) yield return (QelLevel.Text(level, upper: true), IsAbovePlayer(level));
        // As in Details, being bound comes before the way of binding, so at most one of these
        // three chips appears.
        if (item.isBound) yield return ("SOULBOUND", true);
        else if (item.binding == BindsOnPickup) yield return ("BINDS ON PICKUP", false);
        else if (item.binding == BindsOnEquip) yield return ("BINDS ON EQUIP", false);
        if (item.unique) yield return ("UNIQUE", false);
        if (TemplateOnly) yield return ("PREVIEW", false);
    }
}
