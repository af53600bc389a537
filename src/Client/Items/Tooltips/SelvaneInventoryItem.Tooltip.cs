using Qel;

namespace Selvane;

public sealed partial class SelvaneInventoryItem
{
    /// <summary>Each snapshot brings new records, so a tooltip that stays open asks for the one that stands for this item now.</summary>
    SelvaneInventoryItem Latest => itemId is not null && Inventory.Instance is { } inventory
        ? inventory.CarriedItems.Concat(inventory.equippedItems.Values).FirstOrDefault(item => item.itemId == itemId) ?? this
        : this;

    /// <summary>Shows the set-up's own card.</summary>
    public void ShowUITooltip(Element? target)
    {
        if (UISelvaneTooltip.Instance is { } card) card.Show(target, ItemText.Of(this), () => ItemText.Of(Latest));
        else QelTooltip.ShowItem(this, target);
    }

    public void HideUITooltip()
    {
        if (UISelvaneTooltip.Instance is { } card) card.Hide();
        else QelTooltip.Hide();
    }
}
