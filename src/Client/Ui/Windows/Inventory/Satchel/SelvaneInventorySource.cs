/*
 * Keeps the window's records of bags, equipment and currencies in step with the live inventory.
 * Attach subscribes to the game's events, whose handlers set the dirty flags through Outdate and
 * raise Changed; the properties and lookups then go through the Fresh methods, which project again
 * only what is flagged. Poll must be called repeatedly, because it is what notices that the
 * inventory has come or gone.
 */
using System.Diagnostics.CodeAnalysis;
using Selvane;

namespace Qel;

/// <summary>
/// The <see cref="Inventory"/> as the window sees it. News only marks what is stale; the records are made anew at the next reading,
/// so that a burst of snapshots costs one projection.
/// </summary>
public sealed partial class SelvaneInventorySource : ILiveInventorySource
{
    public const string AmmoSlot = "Ammo";

    readonly Wiring listening = new();
    bool attached, lastConnected;
    /// <summary>
    /// They start out true, so the first reading projects even before Attach.
    /// </summary>
    bool bagsDirty = true, equipDirty = true, currencyDirty = true;

    public event Action<InvChange>? Changed;

    public bool IsConnected => Inventory.Instance is not null;
    public bool IsTrading { get; private set; }
    public bool DiscardDropsToGround => Inventory.Instance is { itemsOnGround: true };

    public IReadOnlyList<InvBag> Bags => FreshBags();
    public int UsedSlots => FreshBags().Sum(static bag => bag.UsedCount);
    public int Capacity => FreshBags().Sum(static bag => bag.SlotCount);
    public IReadOnlyList<InvEquipGroup> EquipGroups => EquippedIn(EquipTabs.GodSlot) is null ? EquipTabs.LiveEquipGroups : EquipTabs.WithGod;
    public IReadOnlyDictionary<string, InvItem> Equipped => FreshEquipment();
    public IReadOnlyList<InvCurrency> Currencies => FreshCurrencies();

    public void Attach()
    {
        // A second call would subscribe every handler twice.
        if (attached) return;
        attached = true;
        // Equipment goes stale with the bags, because the ammo slot shows a count taken from them.
        listening.Event(EVENTS.INVENTORY_UPDATE, () => Outdate(InvChange.Bags | InvChange.Equipment));
        listening.Event(EVENTS.ITEM_ICON_UPDATE, RefreshIcons);
        listening.Event(EVENTS.EQUIPPED_UPDATE, () => Outdate(InvChange.Equipment));
        listening.Event(EVENTS.CURRENCY_UPDATE, () => Outdate(InvChange.Currency));
        listening.Event(EVENTS.CURRENCY_ICON_UPDATE, () => Outdate(InvChange.Currency | InvChange.Icons));
        // An update keeps trading on but starts it only if wares were asked for.
        listening.Event(EVENTS.MERCHANT_UPDATE, () => SetTrading(IsTrading || NpcInteraction.WaresWereAskedFor));
        listening.Event(EVENTS.CLOSE_NPC_DIALOGUE, end => SetTrading(IsTrading && !NpcInteraction.Ends(end, NpcInteraction.Dealing.Wares)));
        StartOver();
    }

    public void Detach()
    {
        attached = false;
        listening.Dispose();
    }

    public void Poll()
    {
        if (IsConnected == lastConnected) return;
        StartOver();
        Guarded.Raise(Changed, InvChange.Connection);
    }

    public void EndTrading() => SetTrading(false);

    /// <summary>
    /// Null for an empty cell, an unknown bag and a slot out of range alike.
    /// </summary>
    public InvItem? ItemAt(int bag, int slot) => FreshBags().Find(one => one.id == bag)?.slots.ElementAtOrDefault(slot);

    public IEnumerable<InvSlotRef> EnumerateBagSlots(bool includeEmpty)
    {
        foreach (var bag in FreshBags())
            for (var slot = 0; slot < bag.slots.Length; slot++)
                if (includeEmpty || bag.slots[slot] is not null) yield return InvSlotRef.Bag(bag.id, slot, bag.slots[slot]);
    }

    public InvItem? EquippedIn(string? equipSlot) => string.IsNullOrEmpty(equipSlot) ? null : FreshEquipment().GetValueOrDefault(equipSlot);

    public bool TryFindFreeSlot(out int bag, out int slot)
    {
        // Set beforehand because without an inventory the search is not called; both are then -1.
        bag = -1;
        slot = -1;
        return Inventory.Instance is { } inventory && inventory.FindFreeInventorySlot(out bag, out slot);
    }

    public bool TryGetBagItem(int bagId, [NotNullWhen(true)] out SelvaneInventoryItem? item)
    {
        // Called for its side effect: it refills liveBagItems when the bags are stale.
        FreshBags();
        return liveBagItems.TryGetValue(bagId, out item);
    }

    void StartOver()
    {
        // Remembered here so that the next Poll does not report the same connection again.
        lastConnected = IsConnected;
        bagsDirty = equipDirty = currencyDirty = true;
    }

    void Outdate(InvChange what)
    {
        // Or-ing keeps a mark that no reading has cleared yet. The flags are set before Changed is
        // raised, so a listener that reads at once gets new records.
        bagsDirty |= what.HasFlag(InvChange.Bags);
        equipDirty |= what.HasFlag(InvChange.Equipment);
        currencyDirty |= what.HasFlag(InvChange.Currency);
        Guarded.Raise(Changed, what);
    }

    void SetTrading(bool on)
    {
        if (IsTrading == on) return;
        IsTrading = on;
        Guarded.Raise(Changed, InvChange.None);
    }
}
