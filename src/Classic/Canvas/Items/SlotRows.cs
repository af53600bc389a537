namespace Selvane;

/// <summary>Keeps as many slots in a grid as there are places. Those left over are hidden, and used again.</summary>
static class SlotRows
{
    /// <summary>However many a server speaks of.</summary>
    const int Most = 1000;

    public static void Fit<T>(this List<T> slots, SceneObject grid, T template, long places) where T : CanvasDraggableSlot
    {
        var wanted = (int)Math.Clamp(places, 0, Most);
        while (slots.Count < wanted) slots.Add(template.Object.Copy(grid).Get<T>()!);
        for (var i = 0; i < slots.Count; i++) slots[i].Object.Active = i < wanted;
    }

    /// <summary>The same for a grid that shows one bag.</summary>
    public static void Show<T>(this List<T> slots, SceneObject grid, T template, int number, Bag bag) where T : CanvasItemSlot
    {
        slots.Fit(grid, template, bag.numSlots);
        for (var i = 0; i < slots.Count && i < bag.numSlots; i++)
        {
            (slots[i].bagNum, slots[i].slotNum) = (number, i);
            slots[i].UpdateInventoryItemData(bag.items.GetValueOrDefault(i));
        }
    }
}
