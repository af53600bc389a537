namespace Selvane;

public enum ActionType { Ability, Item, None }

/// <summary>One slot of an action bar: an item, an ability or nothing.</summary>
public sealed class SelvaneAction
{
    public ActionType actionType = ActionType.None;
    /// <summary>An ability, or an item that is only spoken of. Null in an empty slot, and for what the game does not know.</summary>
    public Activatable? actionObject;
    public int bar, slot;

    /// <summary>For an item, one that the player really has is used; without one nothing happens.</summary>
    public void Activate()
    {
        if (actionObject is SelvaneInventoryItem item) Inventory.Instance!.GetInventoryItemOrEquip(item.templateId)?.Activate();
        else actionObject?.Activate();
    }
}
