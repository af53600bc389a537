namespace Selvane;

/// <summary>A place where something is worn, by the player or by a pet.</summary>
public sealed class CanvasCharacterEquipSlot : CanvasLandingSlot
{
    /// <summary>The name under which the server knows it.</summary>
    public string slotName = "";

    public bool pet;
    public int petProfile = -1;

    /// <summary>The outline of what belongs here.</summary>
    public CanvasPicture? ghost;

    SelvaneInventoryItem? item;

    public override string ItemState => ItemStates.Equip;

    public void UpdateEquipItemData(SelvaneInventoryItem? item)
    {
        // Another piece of the same kind is another thing.
        if (item is null || this.item?.IsSameAs(item) is false) TakeOff();
        this.item = item;
        ghost?.Enabled = item is null;
        if (item is not null) ShowIcon(item, ActivatableType.Item);
    }

    /// <summary>Ammunition that is loaded is a mere count, so it is unloaded by one of the stacks in the bags.</summary>
    public override void Activate()
    {
        if (ammo) Inventory.Instance!.UnequipAmmo(item);
        else item?.Activate();
    }

    protected override Action? RequestFor(DroppedThing thing) => thing.OnBody(slotName, pet ? petProfile : null);

    protected override bool Suits(DroppedThing thing) => thing.IsOwnItem && (pet || WornItems.Fits(thing.Item!, slotName));

    void TakeOff()
    {
        if (CanvasActivatable is not null) Empty();
    }
}
