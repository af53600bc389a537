using Qel;

namespace Selvane;

/// <summary>
/// An item that is let go over the world falls to the ground. Where nothing may lie there, or with Shift, it is destroyed after a question.
/// </summary>
public static class ThrownAway
{
    public static void Take(SelvaneInventoryItem? item)
    {
        if (item is null || Inventory.Instance is not { } inventory) return;
        if (inventory.itemsOnGround && !SelvaneInputSystemManager.Instance.Shift)
        {
            inventory.DropItemOnGround(item);
            return;
        }
        Ask(item);
    }

    /// <summary>The question goes with the item.</summary>
    public static void Ask(SelvaneInventoryItem item)
    {
        if (Inventory.Instance is not { } inventory) return;
        var what = $"{Translations.Say("DeleteItemPopup")} {RichText.Escape(SelvaneInventoryItem.Translate(item.name))}?";
        new Question { Message = what, Danger = true, Yes = () => inventory.DeleteItemStack(item), Still = () =>
            IsStillOwned(inventory, item) }.Put(null);
    }

    static bool IsStillOwned(Inventory inventory, SelvaneInventoryItem item) => inventory.IsItemInInventory(item) || inventory.IsItemInStorage(item);
}
