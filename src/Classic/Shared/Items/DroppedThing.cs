namespace Selvane;

/// <summary>
/// A thing that the player lets go on a place of the bags, the bank or the body, with the request that this makes to the server: null where it does
/// nothing. The answer is the next snapshot, which also puts back what was refused.
/// </summary>
/// <param name="From">The kind of slot that it comes from: one of <see cref="ItemStates"/>.</param>
/// <param name="Place">The number of that slot; for a bag, its place among the bags.</param>
/// <param name="Use">What a click on it does.</param>
public sealed record DroppedThing(ActivatableType Kind, SelvaneInventoryItem? Item, string From, int Place, bool IsAmmo, Action Use)
{
    /// <summary>Null for a copy or a reference, and for what such a copy stands for.</summary>
    public static DroppedThing? Of(CanvasSelvaneActivatable icon) =>
        icon is { Link: null, Source: { SlotBehaviour: DraggableBehaviour.Standard or DraggableBehaviour.SourceOnly } slot }
            ? new(icon.ActivatableType, icon.item, icon.state, slot.slotNum, slot.ammo, slot.Activate) : null;

    /// <inheritdoc cref="Of(CanvasSelvaneActivatable)"/>
    public static DroppedThing? Of(UISelvaneActivatable icon) =>
        icon is { Link: null, Source: { SlotBehaviour: DraggableBehaviour.Standard or DraggableBehaviour.SourceOnly } slot }
            ? new(icon.ActivatableType, icon.item, icon.state, slot.slotNum, slot.ammo, slot.Activate) : null;

    /// <summary>An item of the player's, and no merchant's ware.</summary>
    public bool IsOwnItem => Kind == ActivatableType.Item && Item is not null && From != ItemStates.Merchant;

    /// <summary>A ware is bought; a bag is taken off and laid there.</summary>
    /// <param name="here">The item that lies there.</param>
    /// <param name="isFree">False also for a moment after something has landed, until the server has said what lies there.</param>
    public Action? IntoBag(int bag, int place, SelvaneInventoryItem? here, bool isFree) => Kind switch
    {
        ActivatableType.Item when From == ItemStates.Merchant => Use,
        ActivatableType.Item when Item is { } item && !IsAmmo && (isFree || here is not null) =>
            () => Inventory.Instance!.PlaceItemInBag(bag, place, item, item.count, ChangesPlacesWith(here)),
        ActivatableType.Bag when isFree && Place != bag => () => Inventory.Instance!.PlaceBagAsItem(Place, bag, place),
        _ => null,
    };

    /// <inheritdoc cref="IntoBag"/>
    public Action? IntoBank(int bag, int place, SelvaneInventoryItem? here, bool isFree) =>
        IsOwnItem && !IsAmmo && (isFree || here is not null)
            ? () => Inventory.Instance!.PlaceItemInBank(bag, place, Item!, Item!.count, ChangesPlacesWith(here)) : null;

    /// <summary>Bags change places, and one that lies among the items is put on.</summary>
    public Action? AmongBags(int place) =>
        Kind == ActivatableType.Bag ? () => Inventory.Instance!.MoveBag(Place, place)
        : IsOwnItem ? () => Inventory.Instance!.PlaceItemAsBag(Item!, place) : null;

    /// <param name="petProfile">Of the pet that is to wear it; null for the player.</param>
    public Action? OnBody(string slotName, int? petProfile) =>
        !IsOwnItem ? null
        : petProfile is { } pet ? () => Inventory.Instance!.EquipItemInPetSlot(Item!, slotName, pet)
        : () => Inventory.Instance!.EquipItemInSlot(Item!, slotName);

    /// <summary>Another item there changes places with it, while one of its own kind takes it in.</summary>
    bool ChangesPlacesWith(SelvaneInventoryItem? here) => here is not null && here.templateId != Item!.templateId;
}
