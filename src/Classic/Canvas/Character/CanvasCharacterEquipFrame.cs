/*
 * Shows worn items and weapon sets from the Inventory. Inventory events lead to UpdateEquipSlots,
 * which looks up the item for each slot by its slotName, fills the ammunition slot separately and
 * repaints every set button. A click on a set goes to WeaponSets, which is told of each equipment
 * update through Answered.
 */
using Qel;

namespace Selvane;

/// <summary>A button for one set of weapons.</summary>
public sealed class SetsSlots : CanvasPart
{
    /// <summary>As the server calls the set.</summary>
    public string set = "";

    public CanvasButton button = null!;
    public CanvasPicture? selected;
}

/// <summary>Everything that the player wears, and the sets of weapons.</summary>
public sealed class CanvasCharacterEquipFrame : ListeningComponent
{
    readonly WeaponSets sets = new();

    public CanvasPanelTitleBar? titleBar;
    public List<CanvasCharacterEquipSlot> slots = [];
    public List<SetsSlots> setsSlots = [];
    public CanvasCharacterEquipSlot? ammoSlot2;
    public bool useSetButtonSelectedTint = true;
    public Colour setButtonSelectedTint = new(0, 1, 0), setButtonNotSelectedTint = Colour.White;

    /// <summary>
    /// Without an Inventory the lookup is given null in place of the worn items.
    /// </summary>
    public SelvaneInventoryItem? GetItemInSlot(string slotName) => WornItems.In(slotName, Inventory.Instance?.equippedItems.Values);

    public void ClickSelectSet(string set) => sets.Choose(set);

    public void Toggle()
    {
        Object.Active = !Object.Active;
        // Only a frame that has just been opened raises its parent window; closing leaves the
        // order of windows alone.
        if (Object.Active && Object.Parent is { } window) SelvaneUIUtility.BringToFront(window);
    }

    public void UpdateEquipSlots()
    {
        foreach (var slot in slots) slot.UpdateEquipItemData(GetItemInSlot(slot.slotName));
        ammoSlot2?.UpdateEquipItemData(WornItems.Ammunition);
        foreach (var choice in setsSlots) Show(choice);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.EQUIPPED_UPDATE, sets.Answered);
        // The count of the ammunition is that of the bags.
        wiring.Events([EVENTS.EQUIPPED_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.SLOTS_UPDATE, EVENTS.INVENTORY_UPDATE], UpdateEquipSlots);
        // Fills the slots at once, since the events only tell of later changes.
        UpdateEquipSlots();
        if (QelSafeClient.Player is { } player) titleBar?.SetPanelTitle(player.Name);
    }

    void Show(SetsSlots choice)
    {
        var inventory = Inventory.Instance;
        // Comparing with true makes a missing Inventory count as not having the set, which hides
        // the button.
        var isThere = inventory?.sets.Contains(choice.set) is true;
        var isChosen = inventory?.setSelected == choice.set;
        choice.button.Object.Active = isThere;
        choice.selected?.Enabled = isThere && isChosen;
        // A hidden button needs no colour. With the selected tint switched off, the chosen button
        // keeps the colour it has, while the others still get the unselected one.
        if (!isThere || isChosen && !useSetButtonSelectedTint) return;
        choice.button.Get<CanvasPicture>()?.Colour = isChosen ? setButtonSelectedTint : setButtonNotSelectedTint;
    }
}
