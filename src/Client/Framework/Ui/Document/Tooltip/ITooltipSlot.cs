namespace Selvane;

/// <summary>The item slot for which the tooltip's buttons act.</summary>
public interface ITooltipSlot
{
    /// <summary>Where the slot is: "Inventory", "Equip", "Bank", "Merchant" or "Upgrade".</summary>
    string state { get; }
    SelvaneInventoryItem? item { get; }
    /// <summary>Somebody else wants such an item there: the player sells it.</summary>
    bool isWanted => false;

    void OnClick();
    void Divide(int count);
}
