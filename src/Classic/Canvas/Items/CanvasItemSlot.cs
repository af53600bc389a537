namespace Selvane;

/// <summary>A place of the bags or of the bank, and the item in it.</summary>
public abstract class CanvasItemSlot : CanvasLandingSlot
{
    readonly Wiring wiring = new();

    public int bagNum;

    /// <summary>Lies below the icon, and shows the same.</summary>
    public CanvasPicture? itemIcon;

    public SelvaneInventoryItem? CurrentItem { get; private set; }

    /// <summary>False also for a moment after something has landed, until the server has said what lies here.</summary>
    protected bool IsEmpty => CurrentItem is null && CanvasActivatable is null;

    public void UpdateInventoryItemData(SelvaneInventoryItem? item)
    {
        CurrentItem = item;
        itemIcon?.Enabled = item is not null;
        if (item is null)
        {
            if (CanvasActivatable is not null) Empty();
            return;
        }
        itemIcon?.Picture = item.Icon;
        ShowIcon(item, ActivatableType.Item);
        // What its card says may have changed.
        if (MouseEntered) MouseEntered = true;
    }

    public override void ClearChildSlot()
    {
        base.ClearChildSlot();
        itemIcon?.Enabled = false;
    }

    public override void Discarded() => ThrownAway.Take(CurrentItem);

    protected override void OnStarted() => wiring.Event(EVENTS.ITEM_RELOAD, () =>
    {
        if (CurrentItem is { } item) UpdateInventoryItemData(SelvanePrefabManager.Instance?.LoadItem(item));
    });

    protected override void OnDestroyed() => wiring.Dispose();

    protected sealed override bool Keeps(DroppedThing thing) => IsEmpty && thing.IsOwnItem;
}
