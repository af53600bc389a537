using Selvane;

namespace Qel;

/// <summary>The order of a tidy vault, and the next move towards it.</summary>
static class VaultOrder
{
    /// <param name="ToSlot">-1 when the item is in the way and there is nowhere to put it.</param>
    public sealed record Move(SelvaneInventoryItem Item, int ToSlot, bool Merges = false);

    public static bool IsGear(SelvaneInventoryItem item) => IsOf(item, "WEAPON", "ARMOR", "SHIELD", "JEWEL", "COSTUME");
    public static bool IsUsable(SelvaneInventoryItem item) => IsOf(item, "CONSUM", "USABLE", "POTION", "AMMO", "SCROLL");
    public static bool IsMaterial(SelvaneInventoryItem item) => IsOf(item, "MATERIAL", "RESOURCE", "COMPONENT", "REAGENT");

    /// <summary>Null when every stack is merged and stands in its place.</summary>
    public static Move? PlanSortMove(Bag vault)
    {
        var slots = Holdings.SlotsOf(0, vault).Select(place => place.Item).ToList();
        return PlanMerge(slots) ?? PlanPlacing(slots);
    }

    /// <summary>Finds a stack that fits whole into another of its kind.</summary>
    static Move? PlanMerge(List<SelvaneInventoryItem?> slots)
    {
        foreach (var (slot, stack) in slots.Index())
        {
            if (stack is not { stackLimit: > 1 } || stack.count >= stack.stackLimit) continue;
            var alike = slots.Skip(slot + 1).FirstOrDefault(other => other is not null && other.Oid != stack.Oid
                && (other.templateId, other.isBound) == (stack.templateId, stack.isBound) && other.count <= stack.stackLimit - stack.count);
            if (alike is not null) return new(alike, slot, Merges: true);
        }
        return null;
    }

    /// <summary>The server swaps nothing, so what stands in another's place goes to its own, or else to the far end.</summary>
    static Move? PlanPlacing(List<SelvaneInventoryItem?> slots)
    {
        var sorted = Sort(slots.OfType<SelvaneInventoryItem>());
        foreach (var (slot, wanted) in sorted.Index())
        {
            if (slots[slot] is not { } there) return new(wanted, slot);
            if (there == wanted) continue;
            var own = sorted.IndexOf(there);
            return new(there, slots[own] is null ? own : slots.LastIndexOf(null));
        }
        return null;
    }

    static List<SelvaneInventoryItem> Sort(IEnumerable<SelvaneInventoryItem> items) =>
    [
        .. items.OrderBy(SortGroup)
            .ThenBy(item => item.itemType, StringComparer.OrdinalIgnoreCase)
            .ThenBy(item => item.subType, StringComparer.OrdinalIgnoreCase)
            .ThenByDescending(item => item.quality)
            .ThenBy(item => item.name, StringComparer.OrdinalIgnoreCase)
            .ThenBy(item => item.templateId)
            .ThenBy(item => item.isBound)
            .ThenByDescending(item => item.count)
            .ThenBy(item => item.Oid),
    ];

    static int SortGroup(SelvaneInventoryItem item) => IsGear(item) ? 0 : IsUsable(item) ? 1 : IsMaterial(item) ? 2 : 3;

    static bool IsOf(SelvaneInventoryItem item, params string[] types) =>
        Array.Exists(types, type => item.itemType.StartsWith(type, StringComparison.OrdinalIgnoreCase));
}
