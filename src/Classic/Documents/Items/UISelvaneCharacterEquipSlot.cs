namespace Selvane;

/// <summary>
/// A place where something is worn, by the player or by a pet. A layout names it and puts a "slot-icon" into it, and perhaps the "ghost" of
/// what belongs there.
/// </summary>
public sealed class UISelvaneCharacterEquipSlot : UISelvaneCellSlot
{
    /// <summary>The name under which the server knows it.</summary>
    public string slotName { get; set; } = "";

    /// <summary>The pet that wears it; null for the player.</summary>
    public int? petProfile;

    public SelvaneInventoryItem? item { get; private set; }

    public override string CardState => ItemStates.Equip;
    protected override Element IconPlace => Need("slot-icon");

    public void UpdateEquipItemData(SelvaneInventoryItem? item)
    {
        this.item = item;
        ShowIcon(item, ActivatableType.Item);
        Find("ghost")?.Displayed = item is null;
        // An item has its card.
        Tooltip = item is null ? Translations.Say(slotName) : "";
    }

    public void Show() => UITools.ShowElement(IconPlace);
    public void Hide() => UITools.HideElement(IconPlace);

    public override void OnDrop()
    {
        if (DragDropManager.CurrentlyDraggedObject is not { } icon || icon.Source == this) return;
        if (icon.Source is UISelvaneHoldingSlot holder) holder.Release();
        else DroppedThing.Of(icon)?.OnBody(slotName, petProfile)?.Invoke();
    }

    /// <summary>It has been dragged into the bags.</summary>
    public override void ClearChildSlot() => ShowIcon(null, ActivatableType.Item);

    /// <summary>Ammunition that is loaded is a mere count, so it is unloaded by one of the stacks in the bags.</summary>
    public override void Activate()
    {
        if (UIActivatable?.Link is not null) return;
        if (ammo) Inventory.Instance!.UnequipAmmo(item);
        else item?.Activate();
    }
}
