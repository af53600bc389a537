namespace Selvane;

/// <summary>Lays an item that was clicked in the bags into the first free place of a window.</summary>
static class FreePlaces
{
    public static void Lay(this IEnumerable<CanvasBorrowingSlot> places, CanvasSelvaneActivatable icon)
    {
        if (icon.Link is not null) return;
        if (places.FirstOrDefault(static place => place.Item is null) is { } free) free.SetActivatable(icon);
        else Inventory.SayFull();
    }

    /// <inheritdoc cref="Lay(IEnumerable{CanvasBorrowingSlot}, CanvasSelvaneActivatable)"/>
    public static void Lay(this IEnumerable<UISelvaneHoldingSlot> places, UISelvaneActivatable icon)
    {
        if (icon.Link is not null) return;
        if (places.FirstOrDefault(static place => place.item is null) is { } free) free.SetActivatable(icon);
        else Inventory.SayFull();
    }
}
