namespace Selvane;

/// <summary>
/// Holds a copy of an item for a deal with somebody: a smith, a merchant, another player. The item itself stays where it is, grey, until the copy is
/// taken back by a click, by a drag out of the slot, or with the window.
/// </summary>
public abstract class UISelvaneHoldingSlot : UISelvaneCellSlot
{
    /// <summary>The slots by the item that they hold. The item's own icon can change: the bags are told anew at every turn.</summary>
    static readonly PerCharacter<Dictionary<long, UISelvaneHoldingSlot>> holders = new();

    readonly Wiring wiring = new();

    protected UISelvaneHoldingSlot()
    {
        SlotBehaviour = DraggableBehaviour.Temporary;
        Build(SelvaneSettings.Instance?.UISlotInventoryItemDocument);
        On<Attach>(_ => wiring.Events([EVENTS.INVENTORY_UPDATE, EVENTS.EQUIPPED_UPDATE], LookAfterIt));
        On<MouseLeave>(_ => UISelvaneTooltip.Instance?.Hide());
    }

    /// <summary>The item for which the copy stands.</summary>
    public SelvaneInventoryItem? item { get; private set; }

    /// <summary>Makes an item's own icon grey while a copy of it lies elsewhere.</summary>
    public static void LinkTo(SelvaneInventoryItem? item, UISelvaneActivatable icon)
    {
        var holder = item?.itemId is { } id ? holders.Value.GetValueOrDefault(id.data) : null;
        icon.SetLink(holder?.UIActivatable);
        holder?.BackLink = icon;
    }

    /// <summary>
    /// Takes the item of an icon, which may be a copy in a slot of the same kind: that slot then gives it up. False when it is refused, which the
    /// player is told.
    /// </summary>
    public bool SetActivatable(UISelvaneActivatable icon)
    {
        if (icon.Source == this || icon.Link is not null || icon.ActivatableType != ActivatableType.Item || icon.item is not { itemId: { } id } thing)
            return false;
        // A pet's piece is not at hand either, and would be given back at once.
        if (icon.state == ItemStates.Merchant || AtHand(id) is null) return false;
        if (RefusalOf(thing) is { } refusal)
        {
            if (refusal.Length > 0) SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say(refusal));
            return false;
        }
        var home = icon.Source is UISelvaneHoldingSlot giver ? giver.BackLink : icon;
        holders.Value.GetValueOrDefault(id.data)?.Release();
        Release();
        item = thing;
        holders.Value[id.data] = this;
        ShowIcon(thing, ActivatableType.Item);
        if (home is not null) LinkTo(thing, home);
        Taken();
        return true;
    }

    /// <summary>Empties the slot, and gives the item its colours back.</summary>
    public void Release()
    {
        if (item is not { } last) return;
        item = null;
        holders.Value.Remove(last.itemId!.data);
        if (BackLink is { } home && home.Link == UIActivatable) home.SetLink(null);
        BackLink = null;
        ShowIcon(null, ActivatableType.Item);
        Released(last);
    }

    public sealed override void OnDrop()
    {
        if (DragDropManager.CurrentlyDraggedObject is not { Source.SlotBehaviour: not DraggableBehaviour.Reference } icon) return;
        if (icon.Source == this) PutBack();
        else SetActivatable(icon);
    }

    public sealed override void Discarded() => Release();
    public override void Activate() => Release();

    /// <summary>The term of the reason why an item may not lie here; null when it may, and empty for a refusal without a word.</summary>
    protected abstract string? RefusalOf(SelvaneInventoryItem item);

    /// <summary>For the window: an item has come, or gone.</summary>
    protected virtual void Taken() { }
    protected virtual void Released(SelvaneInventoryItem item) { }

    /// <summary>The copy was lifted, and let go where it had lain.</summary>
    protected virtual void PutBack() { }

    protected override void ShowTooltip()
    {
        if (DragDropManager.CurrentlyDraggedObject is null) item?.ShowUITooltip(this);
    }

    protected sealed override void TakeDown()
    {
        Release();
        wiring.Dispose();
        base.TakeDown();
    }

    /// <summary>The item may be gone meanwhile, or have become more or fewer.</summary>
    void LookAfterIt()
    {
        if (item?.itemId is not { } id) return;
        if (AtHand(id) is not { } present)
        {
            Release();
            return;
        }
        item = present;
        ShowIcon(present, ActivatableType.Item);
    }

    /// <summary>The same item as the player carries or wears it now; null when it has gone, or lies in the bank.</summary>
    static SelvaneInventoryItem? AtHand(OID id) =>
        Inventory.Instance?.GetInventoryItem(id) ?? Inventory.Instance?.EquippedItems.Values.FirstOrDefault(worn => worn.itemId == id);
}
