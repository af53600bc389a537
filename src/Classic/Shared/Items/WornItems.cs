namespace Selvane;

/// <summary>Finds what is worn in the slots that the character windows show.</summary>
public static class WornItems
{
    const string OfASet = "Set_";

    static readonly HashSet<string> warned = [];

    /// <summary>The first item that fills a slot, by itself or as one that takes up several.</summary>
    public static SelvaneInventoryItem? In(string slotName, IEnumerable<SelvaneInventoryItem>? worn)
    {
        if (Inventory.Instance is not { } inventory || !inventory.itemGroupSlots.TryGetValue(slotName, out var shown)) return null;
        return worn?.FirstOrDefault(item => Fills(inventory, item, slotName) || Names(shown, item.slot));
    }

    /// <summary>The ammunition in use. After the last shot its place is empty, though the server still names its kind.</summary>
    public static SelvaneInventoryItem? Ammunition => Inventory.Instance?.equippedAmmo is { count: > 0 } loaded ? loaded : null;

    /// <summary>Whether an item that is not worn yet belongs into a slot.</summary>
    public static bool Fits(SelvaneInventoryItem item, string slotName) =>
        Inventory.Instance?.itemGroupSlots.GetValueOrDefault(item.slot) is { } group ? Names(group, slotName) : item.slot == slotName;

    static bool Fills(Inventory inventory, SelvaneInventoryItem item, string slotName)
    {
        if (inventory.GetItemByTemplateID(item.templateId)?.slot is not { } family) return false;
        if (inventory.itemGroupSlots.TryGetValue(family, out var group))
            return group.all && Names(group, slotName) && !item.slot.StartsWith(OfASet, StringComparison.Ordinal);
        if (warned.Add(family)) Log.Warning($"{item.templateId}Exception slotName: {slotName} orgSlotName: {family} there is no such group");
        return false;
    }

    static bool Names(ItemGroupSlot group, string slot) => group.slots.Exists(member => member.name.Equals(slot, StringComparison.OrdinalIgnoreCase));

    [OnLoad(StartStep.GameParts)]
    static void Reset() => warned.Clear();
}
