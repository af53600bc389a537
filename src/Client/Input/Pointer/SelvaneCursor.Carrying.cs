/*
 * Keeps what the player has picked up with the pointer and lays it down in the inventory, in a bag
 * slot or on the ground. The Set methods fill the three fields, the Place and Delete methods pass
 * the content to Inventory, and ResetCursor empties all three. Emptying the pointer changes
 * nothing in the inventory: the item is only referred to here. SetCursor in this class reads
 * CarriesSomething and CarriedIcon, and lets them go before any other picture.
 */
namespace Selvane;

// An item, a bag or an ability that hangs on the pointer. Its picture shows from the next frame on.
public sealed partial class SelvaneCursor
{
    const string NotOnItems = "Cannot currently use abilities on items";

    /// <summary>
    /// Item and ability displace each other in their setters, but SetBag touches neither, so a bag
    /// can be set beside one of them.
    /// </summary>
    SelvaneInventoryItem? _cursorItem;
    SelvaneAbility? _cursorAbility;
    Bag? _cursorBag;

    public bool CursorHasItem() => _cursorItem is not null;
    public bool CursorHasAbility() => _cursorAbility is not null;
    public bool CursorHasBag() => _cursorBag is not null;
    public SelvaneInventoryItem? GetCursorItem() => _cursorItem;
    public SelvaneAbility? GetCursorAbility() => _cursorAbility;

    bool CarriesSomething => CursorHasItem() || CursorHasAbility() || CursorHasBag();
    /// <summary>
    /// The item comes first, then the ability, then the bag; one without an icon lets the next
    /// show.
    /// </summary>
    Picture? CarriedIcon => _cursorItem?.Icon ?? _cursorAbility?.Icon ?? _cursorBag?.icon;

    public void ResetCursor()
    {
        _cursorItem = null;
        _cursorAbility = null;
        _cursorBag = null;
    }

    public void SetCursorItem(SelvaneInventoryItem? item)
    {
        // Null changes nothing, so taking up from an empty slot doesn't drop what is carried.
        // SetCursorAbility differs: null there clears both item and ability.
        if (item is null) return;
        _cursorItem = item;
        _cursorAbility = null;
        SelvaneLogger.LogDebugMessage($"Setting cursor to item icon: {item.Icon?.Name}");
        SelvaneLogger.LogDebugMessage($"Set cursor item: {item.name},{item.Icon?.Name}");
    }

    public void SetCursorAbility(SelvaneAbility? ability)
    {
        _cursorItem = null;
        _cursorAbility = ability;
        SelvaneLogger.LogDebugMessage($"Set cursor ability: {ability?.name},{ability?.Icon?.Name}");
    }

    public void SetBag(Bag? bag) => _cursorBag = bag;

    public void PlaceCursorItemInInventory(int bagNum, int slotNum)
    {
        // The whole stack goes, by its count. The pointer is emptied even when there is no
        // inventory to take it.
        if (_cursorItem is { } item) Inventory.Instance?.PlaceItemInBag(bagNum, slotNum, item, item.count);
        ResetCursor();
    }

    public void PlaceCursorItemAsBag(int slotNum)
    {
        // An empty pointer fails this test too and gets the same message. A refused item stays
        // carried.
        if (_cursorItem is not { itemType: "Bag" } item)
        {
            ClientAPI.Write(Translations.Say("Only Bag items can be placed in Bag slots"));
            return;
        }
        Inventory.Instance!.PlaceItemAsBag(item, slotNum);
        ResetCursor();
    }

    public void DeleteCursorItem()
    {
        // Deletes without a question, whereas StartItemThrowaway leaves the call to the
        // confirmation box.
        if (_cursorItem is { } item) Inventory.Instance?.DeleteItemStack(item, accepted: true);
        ResetCursor();
    }

    public void PlaceCursorBag(int slotNum)
    {
        if (_cursorBag is { } bag) Inventory.Instance?.MoveBag(bag.slotNum, slotNum);
        ResetCursor();
    }

    public void PlaceCursorBagAsItem(int containerNum, int slotNum)
    {
        if (_cursorBag is { } bag) Inventory.Instance?.PlaceBagAsItem(bag.slotNum, containerNum, slotNum);
        ResetCursor();
    }

    /// <summary>Lays down what is carried, and takes up what lay there.</summary>
    public void PickupOrPlaceBagItem(int bagNum, int slotNum, SelvaneInventoryItem? itemInSlot)
    {
        if (CursorHasItem() || CursorHasBag())
        {
            SelvaneLogger.LogDebugMessage($"Drop item to: {bagNum},{slotNum}");
            SelvaneLogger.LogDebugMessage($"Old item: {itemInSlot?.name}");
            // Both calls end in ResetCursor, so the code below finds the pointer empty and can
            // take up itemInSlot, which the caller read before the exchange. If the slot was
            // empty, SetCursorItem ignores the null and nothing is carried.
            if (CursorHasItem()) PlaceCursorItemInInventory(bagNum, slotNum);
            else PlaceCursorBagAsItem(bagNum, slotNum);
        }
        if (CursorHasAbility()) SelvaneLogger.LogDebugMessage(NotOnItems);
        else SetCursorItem(itemInSlot);
    }

    /// <summary>Puts on what is carried, or takes up what is worn.</summary>
    public void PickupOrPlaceEquippedItem(string slotName, SelvaneInventoryItem item)
    {
        // A click on a slot that doesn't fit the item's own is ignored altogether.
        if (item.slot != slotName) return;
        if (_cursorItem is { } carried)
        {
            SelvaneLogger.LogDebugMessage($"Drop item to equipped slot Old item: {item.name}");
            // Activating the carried item is what puts it on; the worn one isn't taken up in
            // exchange.
            carried.Activate();
            ResetCursor();
        }
        else if (CursorHasAbility())
        {
            SelvaneLogger.LogDebugMessage(NotOnItems);
        }
        else
        {
            SetCursorItem(item);
        }
    }

    /// <summary>Drops the item, which stays carried until the server has taken it; with Shift, asks whether to delete it.</summary>
    public void StartItemThrowaway()
    {
        if (_cursorItem is not { } item || Inventory.Instance is not { } inventory) return;
        if (inventory.itemsOnGround && !Controls.Shift)
        {
            // No ResetCursor here: DropVanishedItem lets go once the inventory no longer finds the
            // item.
            inventory.DropItemOnGround(item);
            return;
        }
        // The pointer is emptied at once, whatever the player then answers.
        SelvaneUIManager.Instance?.ShowConfirmationBox($"{Translations.Say("Delete")} {item.name}?", item, inventory.DeleteItemStack);
        ResetCursor();
    }

    void DropVanishedItem()
    {
        // With no inventory the lookup is null as well, so the item is let go then too.
        if (_cursorItem is { } item && Inventory.Instance?.GetInventoryItem(item.itemId) is null) ResetCursor();
    }
}
