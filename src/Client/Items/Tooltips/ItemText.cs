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

    readonly TooltipPlace place;

    /// <param name="against">For a card at the side: the item on the main one, which takes the place of what is worn.</param>
    ItemText(SelvaneInventoryItem item, SelvaneInventoryItem? against = null, TooltipPlace place = TooltipPlace.Main)
    {
        var definition = Inventory.Instance?.GetItemByTemplateID(item.templateId);
        this.item = item;
        this.place = place;
        slot = definition?.slot ?? item.slot;
        rivals = against is null ? new(item, definition?.slot) : new(item, [against]);
    }

    bool IsBeside => place != TooltipPlace.Main;
    bool IsWeapon => item.itemType == "Weapon";
    bool IsGear => item.itemType is "Weapon" or "Armor";

    public static TooltipText Of(SelvaneInventoryItem item) => new ItemText(item).Write();

    /// <summary>The canvas also says in words how quick a weapon is.</summary>
    public static TooltipText ForCanvas(SelvaneInventoryItem item)
    {
        var text = Of(item);
        if (item is { itemType: "Weapon", weaponSpeed: > 0 })
            text.Type += $" - {SelvaneInventoryItem.AttackSpeedTier(item.weaponSpeed)} Attack Speed";
        return text;
    }

    /// <summary>In brief, for a card at the side of another item's, against which it is marked.</summary>
    public static TooltipText Beside(SelvaneInventoryItem item, SelvaneInventoryItem against, TooltipPlace place) =>
        new ItemText(item, against, place).Write();

    TooltipText Write()
    {
        Head();
        Kind();
        Stats();
        Enchantment();
        GiftsAsGem();
        Sockets();
        Set();
        Extras();
        Requirements();
        Trade();
        Properties();
        Ending();
        TaughtAbility();
        return text;
    }

    void Head()
    {
        text.Title = item.enchantLeval < 1 ? OfItem(item.name)
            : place == TooltipPlace.SecondBeside ? $"+{item.enchantLeval} {OfItem(item.name)}"
            : $"{OfItem(item.name)} +{item.enchantLeval}";
        text.Quality = item.quality;
        if (IsGear) text.Replaces = rivals.Worn;
        text.Icon = () => item.Icon;
        text.Colour = SelvaneSettings.Instance?.ItemQualityColor(item.quality);
        text.Grade = Say(SelvaneSettings.Instance?.qualityNames.GetValueOrDefault(item.quality) ?? "");
        if (item.weight > 0) text.Weight = $"{Say("Weight")}: {item.weight}({(long)item.weight * item.count})";
    }

    void Kind()
    {
        text.Type = item.itemType switch
        {
            "Armor" when IsBeside => Say(slot),
            "Armor" => $"{Say("Slot")}: {Say(slot)}",
            "Weapon" => " " + Say(item.subType),
            _ => Say(item.itemType),
        };
        if (item.itemType is "Tool" or "Weapon") text.Full(Say(slot));
        if (IsGear && item.gear_score > 0) GearScore();
        if (item.itemType == "Bag" && !IsBeside) text.Full(Say("Number of Slots"), $"{item.stackLimit}");
    }
}
