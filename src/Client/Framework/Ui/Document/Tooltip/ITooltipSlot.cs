namespace Selvane;

/// <summary>The item slot for which the tooltip's buttons act.</summary>
public interface ITooltipSlot
{
    /// <summary>Where the slot is: "Inventory", "Equip", "Bank", "Merchant" or "Upgrade".</summary>
    string state { get; }
    SelvaneInventoryItem? item { get; }

    void OnClick();
    void Divide(int count);
}
