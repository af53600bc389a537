using Request = System.Collections.Generic.Dictionary<string, Selvane.EncodedValue>;

namespace Selvane;

// What the player can ask the server to do with items. Nothing changes here before the answer, which is a snapshot.
public sealed partial class Inventory
{
    /// <summary>The item may come from the bags, the bank or the body. Fewer than all of a stack split it.</summary>
    public void PlaceItemInBag(int bagNum, int slotNum, SelvaneInventoryItem item, int count, bool swap = false) => Ask("inventory.MOVE_ITEM",
        new() { ["bagNum"] = bagNum, ["slotNum"] = slotNum, ["itemOid"] = item.itemId, ["count"] = count, ["swap"] = swap });

    /// <summary>Moves some of a stack in the bags to the first free slot. False when nothing could be asked for.</summary>
    public bool CreateSplitStack(SelvaneInventoryItem item, int amount)
    {
        if (item.count == 1 || !IsItemInInventory(item) || !FindFreeInventorySlot(out var bagNum, out var slotNum)) return false;
        PlaceItemInBag(bagNum, slotNum, item, amount);
        return true;
    }

    /// <summary>The same for windows that do not look at the outcome: with full bags, the player is told. A double click splits once.</summary>
    public void SplitStack(SelvaneInventoryItem item, int amount)
    {
        Router.CountOnce();
        if (item.count > 1 && IsItemInInventory(item) && !CreateSplitStack(item, amount)) SayFull();
    }

    public void EquipItemInSlot(SelvaneInventoryItem item, string slotName) =>
        Ask("sv.EQUIP_ITEM_IN_SLOT", new() { ["itemOid"] = item.itemId, ["slotName"] = slotName });

    public void EquipItemInPetSlot(SelvaneInventoryItem item, string slotName, int profile) =>
        Ask("sv.EQUIP_ITEM_IN_PET_SLOT", new() { ["itemOid"] = item.itemId, ["slotName"] = slotName, ["profile"] = profile });

    /// <summary>Using loaded ammunition unloads it. <see cref="equippedAmmo"/> itself is no stack, so one from the bags is used for it.</summary>
    public void UnequipAmmo(SelvaneInventoryItem? item) => (item is { itemId: null } ? GetInventoryItem(item.templateId) : item)?.Activate();

    /// <summary>Makes an item one of the player's bags.</summary>
    public void PlaceItemAsBag(SelvaneInventoryItem item, int slot) => Command($"/placeBag {item.itemId} {slot}");
    public void MoveBag(int bagSlot, int targetSlot) => Command($"/moveBag {bagSlot} {targetSlot}");

    /// <summary>Takes a bag off and lays it into another.</summary>
    public void PlaceBagAsItem(int bagSlot, int bagNum, int slotNum) => Command($"/removeBag {bagSlot} {bagNum} {slotNum}");

    public void RequestBankInfo() => Ask("sv.GET_BANK_ITEMS", []);

    public void PlaceItemInBank(int bagNum, int slotNum, SelvaneInventoryItem item, int count, bool swap) => Ask("sv.STORE_ITEM_IN_BANK",
        new() { ["bagNum"] = bagNum, ["bankSlot"] = slotNum, ["itemOid"] = item.itemId, ["count"] = count, ["swap"] = swap });

    /// <summary>Into the first free slot. When there is none, the player is told, and nothing is sent.</summary>
    public void PlaceItemInBank(SelvaneInventoryItem item, int count)
    {
        if (FindFreeSlot(storageItems, out var bagNum, out var slotNum)) PlaceItemInBank(bagNum, slotNum, item, count, swap: false);
        else SayFull();
    }

    /// <summary>The whole stack, into the first free slot of the bags. When there is none, the player is told, and nothing is sent.</summary>
    public void RetrieveItemFromBank(SelvaneInventoryItem item)
    {
        if (!FindFreeInventorySlot(out var bagNum, out var slotNum)) SayFull();
        else
        {
            Ask("sv.RETRIEVE_ITEM_FROM_BANK",
                new() { ["containerNum"] = bagNum, ["slotNum"] = slotNum, ["itemOid"] = item.itemId, ["count"] = item.count });
        }
    }

    public static void SayFull() => SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("There is no free place left."));

    public void DropItemOnGround(SelvaneInventoryItem? item)
    {
        if (item?.itemId is { } id) Ask("inventory.DROP_ITEM_GROUND", new() { ["item"] = id.data });
    }

    /// <summary>Deletes one of that name, from the last bag that has any.</summary>
    public void DeleteItemWithName(string name)
    {
        var firstOfEachBag = bags.Values.Select(bag => bag.items.Values.FirstOrDefault(item => item.name == name));
        if (firstOfEachBag.LastOrDefault(static item => item is not null) is { } found) Command($"/deleteItem {found.itemId}");
    }

    public void DeleteItemStack(SelvaneInventoryItem item)
    {
        SelvaneInventoryAudioManager.PlayAtPlayer(item.templateId, static sounds => sounds.delete);
        Command($"/deleteItemStack {item.itemId}");
    }

    /// <summary>Takes the answer of a box that asked whether to delete the item.</summary>
    public void DeleteItemStack(object? item, bool accepted)
    {
        if (accepted && item is SelvaneInventoryItem stack) DeleteItemStack(stack);
    }

    // The work of a smith, each with the question what it would cost.
    public void EmbedInTheSlot(SelvaneInventoryItem? item, SelvaneInventoryItem? socketItem) =>
        AskWithGem("inventory.INSERT_TO_SOCKET", item, socketItem);
    public void SocketingCost(SelvaneInventoryItem? item, SelvaneInventoryItem? socketItem) =>
        AskWithGem("inventory.SOCKETING_DETAIL", item, socketItem);
    public void ResetSloctsSlot(SelvaneInventoryItem? item) => AskAbout("inventory.SOCKETING_RESET", item);
    public void ResetSocketsCost(SelvaneInventoryItem? item) => AskAbout("inventory.SOCKETING_RESET_DETAIL", item);
    public void EnchantItem(SelvaneInventoryItem? item) => AskAbout("inventory.ENCHANT", item);
    public void EnchantCost(SelvaneInventoryItem? item) => AskAbout("inventory.ENCHANTING_DETAIL", item);

    static void AskWithGem(string subtype, SelvaneInventoryItem? item, SelvaneInventoryItem? gem)
    {
        if (item is not null && gem is not null) Ask(subtype, new() { ["socketItemOid"] = gem.itemId, ["itemOid"] = item.itemId });
    }

    static void AskAbout(string subtype, SelvaneInventoryItem? item)
    {
        if (item is not null) Ask(subtype, new() { ["itemOid"] = item.itemId });
    }

    static void Ask(string subtype, Request request)
    {
        SelvaneLogger.LogDebugMessage($"{subtype} send {string.Join(' ', request)}");
        NetworkAPI.SendRequest(subtype, request);
    }

    static void Command(string line) => NetworkAPI.SendTargetedCommand(ClientAPI.GetPlayerOid(), line);
}
