/*
 * Turns what is done with a cell into calls on the inventory, the item or the merchant. A request
 * for the item in a cell goes through WithItem, which answers NotConnected without an inventory
 * and InvalidSource when Resolve no longer finds the item; otherwise the request makes its own
 * checks. Sent means only that the call was made. The records are not touched here: they change
 * once news has marked them stale and they are read again.
 */
using System.Diagnostics.CodeAnalysis;
using Selvane;
using static Qel.InvResult;

namespace Qel;

// Requests for an item. It is found by its id, so a request never names what has since come to lie in its cell.
public sealed partial class SelvaneInventorySource
{
    public bool TryGetSelvaneItem(InvSlotRef r, [NotNullWhen(true)] out SelvaneInventoryItem? item) => (item = Resolve(r)) is not null;

    public InvResult Move(InvSlotRef from, InvSlotRef toEmpty) => WithItem(from, (inventory, item) =>
    {
        // ItemAt reads the fresh records, so a cell that has been filled since the caller looked
        // is refused.
        if (!toEmpty.IsBagCell || ItemAt(toEmpty.bag, toEmpty.slot) is not null) return InvalidTarget;
        inventory.PlaceItemInBag(toEmpty.bag, toEmpty.slot, item, item.count);
        return Sent;
    });

    public InvResult Swap(InvSlotRef a, InvSlotRef b) => WithItem(a, (inventory, item) =>
    {
        // At most one side may be worn. The item from the bag is then equipped in the worn one's
        // slot; two bag cells are exchanged by a single placing.
        if (!b.IsValid || b.IsEmpty || (a.IsEquipCell && b.IsEquipCell)) return InvalidTarget;
        if (a.IsEquipCell) return WithItem(b, (_, carried) => EquipIn(a.equipSlot, carried, inventory));
        if (b.IsEquipCell) return EquipIn(b.equipSlot, item, inventory);
        inventory.PlaceItemInBag(b.bag, b.slot, item, item.count, swap: true);
        return Sent;
    });

    public InvResult Merge(InvSlotRef from, InvSlotRef onto) => WithItem(from, (inventory, item) =>
    {
        if (onto is not { IsBagCell: true, item: { } stack }) return InvalidTarget;
        // A bag's stackLimit is the number of its slots, so the limit alone would let two bags of
        // one template pass as stackable.
        if (stack.templateId != item.templateId || item.stackLimit < 2 || ItemProjection.IsBag(item)) return NotStackable;
        inventory.PlaceItemInBag(onto.bag, onto.slot, item, item.count);
        return Sent;
    });

    public InvResult Equip(InvSlotRef from, string? preferredSlot) => WithItem(from, (inventory, item) =>
    {
        if (from.IsEquipCell) return InvalidSource;
        if (!string.IsNullOrEmpty(preferredSlot)) return EquipIn(preferredSlot, item, inventory);
        return item.slot.Length > 0 ? Activate(item) : NotEquippable;
    });

    public InvResult Unequip(string equipSlot)
    {
        // Loaded ammunition still lies in the bags, so it is unloaded rather than moved to a free
        // slot.
        if (equipSlot == AmmoSlot && LoadedAmmoTemplate > 0) return SetAmmoLoaded(LoadedAmmoTemplate, load: false);
        return WithItem(InvSlotRef.Equip(equipSlot, EquippedIn(equipSlot)), static (inventory, item) =>
        {
            if (!inventory.FindFreeInventorySlot(out var bag, out var slot)) return NoSpace;
            inventory.PlaceItemInBag(bag, slot, item, item.count);
            return Sent;
        });
    }

    public InvResult Split(InvSlotRef from, int amount) => WithItem(from, (inventory, item) =>
    {
        // Both parts must keep at least one: a stack of 5 can give 1 to 4, and a single item
        // cannot be split.
        if (amount <= 0 || amount >= item.count) return InvalidSource;
        return inventory.CreateSplitStack(item, amount) ? Sent : NoSpace;
    });

    public InvResult Discard(InvSlotRef from, int amount) => WithItem(from, (inventory, item) =>
    {
        if (amount < item.count)
        {
            Log.Warning($"[Qel Satchel] partial discard ({amount} of {item.count}) has no wire verb — refused; "
                + "discard the whole stack or split first.");
            return Forbidden;
        }
        if (inventory.itemsOnGround) inventory.DropItemOnGround(item);
        else inventory.DeleteItemStack(item);
        return Sent;
    });

    /// <summary>
    /// Without a connection the first test is passed over, so that WithItem can answer NotConnected
    /// instead of Forbidden.
    /// </summary>
    public InvResult Sell(InvSlotRef from, int amount) => IsConnected && !IsTrading ? Forbidden : WithItem(from, (_, item) =>
    {
        if (item is not { IsForMerchants: true, itemId: { } id }) return Forbidden;
        if (NpcInteraction.Instance is not { } merchant) return NotConnected;
        // For a stack of 5, an amount of 9 becomes 5 and 0 becomes 1. The inner Max keeps the
        // upper bound from falling below 1, where Clamp would throw.
        merchant.SellItemToMerchant(id, Math.Clamp(amount, 1, Math.Max(1, item.count)));
        return Sent;
    });

    public InvResult Use(InvSlotRef from) => WithItem(from, static (_, item) => Activate(item));

    public InvResult OpenStorage()
    {
        if (Inventory.Instance is not { } inventory) return NotConnected;
        inventory.RequestBankInfo();
        return Sent;
    }

    InvResult WithItem(InvSlotRef cell, Func<Inventory, SelvaneInventoryItem, InvResult> request)
    {
        if (Inventory.Instance is not { } inventory) return NotConnected;
        return Resolve(cell) is { } item ? request(inventory, item) : InvalidSource;
    }

    SelvaneInventoryItem? Resolve(InvSlotRef cell)
    {
        if (cell is not { IsValid: true, item.id: var id }) return null;
        // Both readings must come before the lookup, since they refill liveBag and liveEquip when
        // those are stale.
        FreshBags();
        FreshEquipment();
        if (liveBag.TryGetValue(id, out var shown) || liveEquip.TryGetValue(id, out shown)) return shown.Item;
        // The ammo slot's record is not noted in liveEquip. It is found through liveBag while its
        // stack is in the bags, and otherwise the loaded item itself stands in.
        return cell is { IsEquipCell: true, equipSlot: AmmoSlot } ? Inventory.Instance?.equippedAmmo : null;
    }

    static InvResult Activate(SelvaneInventoryItem item)
    {
        if (ItemProjection.IsPetGear(item)) return NotEquippable;
        item.Activate();
        return Sent;
    }

    static InvResult EquipIn(string? preferred, SelvaneInventoryItem item, Inventory inventory)
    {
        if (ChooseSlot(item.slot, preferred ?? "") is not { Length: > 0 } slot) return NotEquippable;
        inventory.EquipItemInSlot(item, slot);
        return Sent;
    }

    /// <summary>A ring goes to the hand it was dropped on; dropped on the helmet, it still goes where rings go.</summary>
    internal static string ChooseSlot(string own, string preferred)
    {
        // With one of them empty, joining them gives the other; with both empty the result is
        // empty and EquipIn answers NotEquippable.
        if (own.Length == 0 || preferred.Length == 0) return own + preferred;
        // An own slot "Main Ring" with "Off Ring" preferred gives "Off Ring"; with "Helmet"
        // preferred it stays "Main Ring".
        return FamilyOf(own).Equals(FamilyOf(preferred), StringComparison.OrdinalIgnoreCase) ? preferred : own;
    }

    /// <summary>"Ring" for "Main Ring", "Off Ring" and "Ring2".</summary>
    static ReadOnlySpan<char> FamilyOf(string slot)
    {
        var name = slot.AsSpan().Trim();
        if (name.StartsWith("Main ", StringComparison.OrdinalIgnoreCase)) name = name["Main ".Length..];
        else if (name.StartsWith("Off ", StringComparison.OrdinalIgnoreCase)) name = name["Off ".Length..];
        // The second Trim takes the space that a cut number leaves: "Ring 2" becomes "Ring " and
        // then "Ring".
        return name.TrimEnd("0123456789").Trim();
    }
}
