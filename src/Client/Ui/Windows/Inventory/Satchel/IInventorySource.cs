using System.Diagnostics.CodeAnalysis;
using Selvane;

namespace Qel;

/// <summary>The parts of the bags that a source has news of.</summary>
[Flags]
public enum InvChange { None = 0, Bags = 1, Equipment = 2, Currency = 4, Icons = 8, Connection = 16, All = 31 }

/// <summary>The outcome of a request. <see cref="Sent"/> says only that it left: the server may still refuse it.</summary>
public enum InvResult { Sent, NotConnected, InvalidSource, InvalidTarget, NoSpace, NotStackable, NotEquippable, Forbidden }

/// <summary>All that the inventory window knows of the player's belongings, and all it can ask for.</summary>
public interface IInventorySource
{
    bool IsConnected { get; }

    /// <summary>All places for bags, by their number.</summary>
    IReadOnlyList<InvBag> Bags { get; }
    int UsedSlots { get; }
    int Capacity { get; }

    /// <summary>Null for an empty cell, and for one that does not exist.</summary>
    InvItem? ItemAt(int bag, int slot);
    IEnumerable<InvSlotRef> EnumerateBagSlots(bool includeEmpty);

    IReadOnlyList<InvEquipGroup> EquipGroups { get; }

    /// <summary>The worn items, by the names of their slots.</summary>
    IReadOnlyDictionary<string, InvItem> Equipped { get; }
    InvItem? EquippedIn(string? equipSlot);

    IReadOnlyList<InvCurrency> Currencies { get; }

    /// <summary>Discarded items fall to the ground instead of being destroyed.</summary>
    bool DiscardDropsToGround { get; }

    /// <summary>Both numbers are -1 when the bags are full.</summary>
    bool TryFindFreeSlot(out int bag, out int slot);

    InvResult Move(InvSlotRef from, InvSlotRef toEmpty);
    InvResult Swap(InvSlotRef a, InvSlotRef b);
    InvResult Merge(InvSlotRef from, InvSlotRef onto);

    /// <summary>Without a preferred slot the server chooses one.</summary>
    InvResult Equip(InvSlotRef from, string? preferredSlot);
    InvResult Unequip(string equipSlot);
    InvResult Split(InvSlotRef from, int amount);

    /// <summary>Discards a stack; only whole ones can be.</summary>
    InvResult Discard(InvSlotRef from, int amount);
    InvResult Sell(InvSlotRef from, int amount);

    /// <summary>A merchant is being talked to.</summary>
    bool IsTrading { get; }
    InvResult OpenStorage();
    InvResult Use(InvSlotRef from);

    /// <summary>Comes with <see cref="InvChange.None"/> when only <see cref="IsTrading"/> has changed.</summary>
    event Action<InvChange>? Changed;
}

/// <summary>A source that follows a running game.</summary>
public interface ILiveInventorySource : IInventorySource
{
    void Attach();
    void Detach();

    /// <summary>To be called in every frame: it notices when the inventory comes or goes.</summary>
    void Poll();

    /// <summary>The item behind a cell, wherever it lies by now. False when it is gone.</summary>
    bool TryGetSelvaneItem(InvSlotRef r, [NotNullWhen(true)] out SelvaneInventoryItem? item);

    InvResult EquipBag(InvSlotRef from);
    InvResult UnequipBag(int bagId);
    bool TryGetBagItem(int bagId, [NotNullWhen(true)] out SelvaneInventoryItem? item);

    /// <summary>-1 while nothing is loaded.</summary>
    int LoadedAmmoTemplate { get; }

    /// <summary>Why this cannot be loaded; null when it can.</summary>
    string? AmmoRefusal(InvItem? ammo);
    InvResult SetAmmoLoaded(int templateId, bool load);
}

static class InventorySources
{
    /// <summary>A socket of the equipment with what is worn in it.</summary>
    public static InvSlotRef Worn(this IInventorySource source, string slot) => InvSlotRef.Equip(slot, source.EquippedIn(slot));
}
