namespace Selvane;

/// <summary>Keeps as many slots in a grid as a bag has places. They are told anew what they hold, and never made anew.</summary>
static class SlotGrid
{
    /// <summary>However many a server speaks of.</summary>
    const int Most = 1000;

    public static void Fit<T>(this List<T> slots, Element grid, long places) where T : UISelvaneCellSlot, new()
    {
        var wanted = (int)Math.Clamp(places, 0, Most);
        while (slots.Count < wanted)
        {
            slots.Add(new());
            grid.Add(slots[^1]);
        }
        while (slots.Count > wanted)
        {
            slots[^1].RemoveFromParent();
            slots.RemoveAt(slots.Count - 1);
        }
    }

    /// <summary>Shows a bag in the slots from a place on.</summary>
    public static void Show<T>(this IReadOnlyList<T> slots, int number, Bag bag, int from = 0) where T : UISelvaneStoringSlot
    {
        for (var i = 0; i < bag.numSlots && from + i < slots.Count; i++)
        {
            var slot = slots[from + i];
            slot.bagNum = number;
            slot.slotNum = i;
            slot.UpdateInventoryItemData(bag.items.GetValueOrDefault(i));
        }
    }
}
