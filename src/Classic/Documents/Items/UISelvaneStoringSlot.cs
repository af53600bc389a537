namespace Selvane;

/// <summary>A place of the bags or of the bank, and the item in it.</summary>
public abstract class UISelvaneStoringSlot : UISelvaneCellSlot
{
    protected UISelvaneStoringSlot() => Build(SelvaneSettings.Instance?.UISlotInventoryItemDocument);

    /// <summary>The item that lies here, as the server has told it. One that has just landed shows before that.</summary>
    public SelvaneInventoryItem? item { get; private set; }

    public void UpdateInventoryItemData(SelvaneInventoryItem? item)
    {
        this.item = item;
        ShowIcon(item, ActivatableType.Item);
    }

    public sealed override void OnDrop()
    {
        if (DragDropManager.CurrentlyDraggedObject is not { } icon || icon.Source == this) return;
        if (icon.Source is UISelvaneHoldingSlot holder) holder.Release();
        else if (DroppedThing.Of(icon) is { } thing && RequestFor(thing, isFree: item is null && UIActivatable?.item is null) is { } request)
        {
            if (thing.IsOwnItem) ShowMove(icon);
            request();
        }
    }

    /// <summary>Its icon has moved on; the server's answer tells what has come instead.</summary>
    public sealed override void ClearChildSlot() => ShowIcon(null, ActivatableType.Item);

    public sealed override void Discarded() => ThrownAway.Take(item);

    protected abstract Action? RequestFor(DroppedThing thing, bool isFree);

    /// <summary>
    /// Before the server has judged it: its answer puts back what it refuses. Of two stacks of one kind it alone knows how many fit.
    /// </summary>
    void ShowMove(UISelvaneActivatable icon)
    {
        var comes = icon.item;
        if (item?.templateId == comes?.templateId) return;
        if (icon.Source is UISelvaneStoringSlot from) from.ShowIcon(item, ActivatableType.Item);
        else if (item is null) icon.Source?.ClearChildSlot();
        // What is taken off finds another place than one that is full.
        else return;
        ShowIcon(comes, ActivatableType.Item);
    }
}
