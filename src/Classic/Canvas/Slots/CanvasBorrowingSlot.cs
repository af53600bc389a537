namespace Selvane;

/// <summary>
/// A place for something of the player's that takes part in a deal and stays where it is until that is done. It holds a copy, and the icon at home
/// is grey meanwhile.
/// </summary>
public abstract class CanvasBorrowingSlot : CanvasDraggableSlot
{
    readonly Wiring wiring = new();

    protected CanvasBorrowingSlot() => slotBehaviour = DraggableBehaviour.Temporary;

    public SelvaneInventoryItem? Item => CanvasActivatable?.ActivatableObject as SelvaneInventoryItem;

    /// <summary>The term of the reason why an item may not lie here; null when it may.</summary>
    protected abstract string? Objection(SelvaneInventoryItem item);

    /// <summary>Something else lies here now, or nothing.</summary>
    /// <param name="isMoving">What lay here is on its way to another such slot, which will tell of it.</param>
    protected abstract void Hold(SelvaneInventoryItem? item, bool isMoving);

    public sealed override void OnDrop(CanvasPointer eventData)
    {
        if (eventData.Dragged?.Get<CanvasSelvaneActivatable>() is not { } icon) return;
        // Whatever is refused goes home, also to another such slot.
        icon.PreventDiscard();
        if (SetActivatable(icon)) icon.SetDropTarget(this);
    }

    /// <summary>Borrows what an icon stands for. False, with everything as it was, when that may not lie here.</summary>
    public bool SetActivatable(CanvasSelvaneActivatable icon)
    {
        if (icon is not { Link: null, ActivatableType: ActivatableType.Item, item: { } item, state: not ItemStates.Merchant }) return false;
        if (icon.Source is not { SlotBehaviour: not DraggableBehaviour.Reference } home || home == this) return false;
        // Another window would go on counting what has left it.
        if (home is CanvasBorrowingSlot && home.GetInParents<CanvasWindowBase>() != GetInParents<CanvasWindowBase>()) return false;
        if (AtHand(item) is null) return false;
        if (Objection(item) is { } why)
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(why));
            return false;
        }
        // A bag may be seen in two windows, with an icon in each.
        if (home is not CanvasBorrowingSlot && Scenes.FindComponents<CanvasBorrowingSlot>().Exists(slot => slot.Item?.itemId == item.itemId))
            return false;
        GiveBack();
        if (home is CanvasBorrowingSlot other)
        {
            canvasActivatable = icon;
            backLink = other.BackLink;
            other.backLink = null;
            other.ClearChildSlot(send: false);
        }
        else
        {
            backLink = icon;
            icon.SetLink(ShowIcon(item, ActivatableType.Item));
        }
        Hold(item, isMoving: false);
        return true;
    }

    public sealed override void ClearChildSlot(bool send)
    {
        canvasActivatable = null;
        Hold(null, isMoving: !send);
    }

    public sealed override void Discarded()
    {
        if (CanvasActivatable is null && BackLink is null) return;
        GiveBack();
        ClearChildSlot(send: true);
    }

    /// <summary>A click takes it out again.</summary>
    public override void Activate() => Discarded();

    protected override void OnStarted() => wiring.Event(EVENTS.INVENTORY_UPDATE, FollowTheBags);
    protected override void OnDestroyed() => wiring.Dispose();

    /// <summary>The same item as the player carries or wears it now; null when it has gone, or lies in the bank.</summary>
    static SelvaneInventoryItem? AtHand(SelvaneInventoryItem item) =>
        Inventory.Instance is { } inventory
            ? inventory.CarriedItems.Concat(inventory.equippedItems.Values).FirstOrDefault(one => one.itemId == item.itemId) : null;

    /// <summary>For a deal of which the server tells what lies here. It is not told anything in turn.</summary>
    protected void Follow(SelvaneInventoryItem? item)
    {
        if (item?.itemId != Item?.itemId) GiveBack();
        if (item is null) return;
        ShowIcon(item, ActivatableType.Item);
        MarkAtHome(item);
    }

    /// <summary>Whatever became of its place in the bags, it is the icon of this very item that is grey.</summary>
    void MarkAtHome(SelvaneInventoryItem item)
    {
        if (BackLink?.item?.itemId == item.itemId) return;
        ResetSlot();
        backLink = Scenes.FindComponents<CanvasInventorySlot>().Find(slot => slot.CurrentItem?.itemId == item.itemId)?.CanvasActivatable;
        BackLink?.SetLink(CanvasActivatable);
    }

    void GiveBack()
    {
        ResetSlot();
        backLink = null;
        CanvasActivatable?.Object.DestroyNow();
        canvasActivatable = null;
        if (MouseEntered) HideTooltip();
    }

    void FollowTheBags()
    {
        if (Item is not { } item || Inventory.Instance is null) return;
        if (AtHand(item) is not { } now)
        {
            Discarded();
            return;
        }
        ShowIcon(now, ActivatableType.Item);
        MarkAtHome(now);
    }
}
