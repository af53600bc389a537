namespace Selvane;

/// <summary>Repairs by a smith: the items that he can help, and the request to him.</summary>
public static class Mending
{
    public static bool IsWorn(SelvaneInventoryItem item) => item.repairable && item.maxDurability > 0 && item.durability < item.maxDurability;

    /// <summary>Whether an item may be laid before him by hand. He judges himself of a piece that has more than its most.</summary>
    public static bool MayLie(SelvaneInventoryItem item) => item.repairable && item.maxDurability != 0 && item.durability != item.maxDurability;

    /// <summary>The question names the price.</summary>
    public static void Ask(IEnumerable<SelvaneInventoryItem?> items)
    {
        if (items.OfType<SelvaneInventoryItem>().ToList() is { Count: > 0 } worn) NpcInteraction.Instance!.RepairItems(worn);
    }

    /// <summary>The same for all that the player wears and carries.</summary>
    public static void AskForAll()
    {
        if (Inventory.Instance is not { } inventory) return;
        if (inventory.EquippedItems.Values.Concat(inventory.CarriedItems).Any(IsWorn)) NpcInteraction.Instance!.RepairAllItems();
        else SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("You have nothing to mend."));
    }
}
