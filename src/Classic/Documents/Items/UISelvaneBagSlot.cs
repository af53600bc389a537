namespace Selvane;

/// <summary>A place for a bag. Bags change places by being dragged, and one that lies among the items is put on here.</summary>
public sealed class UISelvaneBagSlot : UISelvaneCellSlot
{
    public UISelvaneBagSlot() => Build(SelvaneSettings.Instance?.UISlotBagItemDocument);

    public Bag? bag { get; private set; }

    Element m_itemIcon => Need("slot-icon");

    public void UpdateBagData(Bag? bag)
    {
        this.bag = bag;
        // The bag that everybody has is no item, and has only this picture.
        m_itemIcon.Displayed = bag is { itemTemplate: null };
        m_itemIcon.Style.BackgroundImage = SelvaneSettings.Instance?.defaultBagIcon;
        ShowIcon(bag?.itemTemplate, ActivatableType.Bag);
    }

    public override void OnDrop()
    {
        if (!allowOverwrite || DragDropManager.CurrentlyDraggedObject is not { } icon || icon.Source == this) return;
        if (icon.Source is UISelvaneHoldingSlot holder) holder.Release();
        else DroppedThing.Of(icon)?.AmongBags(slotNum)?.Invoke();
    }

    public override void ClearChildSlot() => UpdateBagData(null);
}
