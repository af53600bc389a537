namespace Selvane;

public sealed partial class SelvaneInventoryItem
{
    /// <summary>Each snapshot brings new records, so a tooltip that stays open asks for the one that stands for this item now.</summary>
    SelvaneInventoryItem Latest => itemId is not null && Inventory.Instance is { } inventory
        ? inventory.CarriedItems.Concat(inventory.equippedItems.Values).FirstOrDefault(item => item.itemId == itemId) ?? this
        : this;

    public void ShowUITooltip(Element? target) => UISelvaneTooltip.Instance?.Show(target, ItemText.Of(this), () => ItemText.Of(Latest));
    public void HideUITooltip() => UISelvaneTooltip.Instance?.Hide();
}
