namespace Selvane;

/// <summary>Keeps as many cells in a grid or a list as there are things to show. Those left over are hidden, and used again.</summary>
static class SlotRows
{
    /// <summary>However many a server speaks of; no reply has more rows.</summary>
    const int Most = 4096;

    public static void Fit<T>(this List<T> cells, SceneObject grid, T template, long count) where T : Component
    {
        var wanted = (int)Math.Clamp(count, 0, Most);
        while (cells.Count < wanted) cells.Add(template.Object.Copy(grid).Get<T>()!);
        for (var i = 0; i < cells.Count; i++) cells[i].Object.Active = i < wanted;
    }

    /// <summary>The same for a grid of slots that shows one bag.</summary>
    public static void Show<T>(this List<T> slots, SceneObject grid, T template, int number, Bag bag) where T : CanvasItemSlot
    {
        slots.Fit(grid, template, bag.numSlots);
        for (var i = 0; i < slots.Count && i < bag.numSlots; i++)
        {
            slots[i].bagNum = number;
            slots[i].slotNum = i;
            slots[i].UpdateInventoryItemData(bag.items.GetValueOrDefault(i));
        }
    }
}
