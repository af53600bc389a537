using static Selvane.Wording;

namespace Selvane;

/// <summary>Describes an item, section by section, for whichever tooltip draws it.</summary>
public sealed partial class ItemText
{
    readonly TooltipText text = new();
    readonly SelvaneInventoryItem item;
    readonly WornRivals rivals;
    /// <summary>Where its definition says that it goes; an item's own slot is where it is worn now.</summary>
    readonly string slot;

    ItemText(SelvaneInventoryItem item)
    {
        var definition = Inventory.Instance?.GetItemByTemplateID(item.templateId);
        this.item = item;
        slot = definition?.slot ?? item.slot;
        rivals = new(item, definition?.slot);
    }

    bool IsWeapon => item.itemType == "Weapon";
    bool IsGear => item.itemType is "Weapon" or "Armor";

    public static TooltipText Of(SelvaneInventoryItem item) => new ItemText(item).Write();

    TooltipText Write()
    {
        Head();
        Kind();
        Stats();
        Enchantment();
        GiftsAsGem();
        Sockets();
        Set();
        Points();
        Bonuses();
        Vip();
        Requirements();
        Trade();
        Properties();
        Ending();
        TaughtAbility();
        return text;
    }

    void Head()
    {
        text.Title = OfItem(item.name) + (item.enchantLeval > 0 ? $" +{item.enchantLeval}" : "");
        text.Icon = () => item.Icon;
        text.Colour = SelvaneSettings.Instance?.ItemQualityColor(item.quality);
        text.Grade = Say(SelvaneSettings.Instance?.qualityNames.GetValueOrDefault(item.quality) ?? "");
        if (item.weight > 0) text.Weight = $"{Say("Weight")}: {item.weight}({(long)item.weight * item.count})";
    }

    void Kind()
    {
        text.Type = item.itemType switch
        {
            "Armor" => $"{Say("Slot")}: {Say(slot)}",
            "Weapon" => " " + Say(item.subType),
            _ => Say(item.itemType),
        };
        if (item.itemType is "Tool" or "Weapon") text.Full(Say(slot));
        if (IsGear && item.gear_score > 0) GearScore();
        if (item.itemType == "Bag") text.Full(Say("Number of Slots"), $"{item.stackLimit}");
    }
}
