/*
 * Gathers worn items in a row of slots and hands them to Mending for repair. Items arrive through
 * PlaceRepirItem when they are used in the bags, or by being laid into a slot. REPAIR_START opens
 * the window and the bags with it; REPAIR_COMPLETE empties the slots but leaves it open for more.
 * Hiding it empties the slots too and closes the bags.
 */
using Qel;

namespace Selvane;

/// <summary>The smith's bench. While it is open, using an item of the bags lays it before him.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneRepairWindow : UISelvaneWindowBase
{
    /// <summary>
    /// Read when the window is registered, so a later change does not alter slots that are already
    /// built.
    /// </summary>
    public int numberOfSlots = 6;

    readonly List<UISelvaneRepairSlot> repairSlots = [];
    readonly BagsAtHand bags = new();

    public UISelvaneRepairWindow() : base("framework/repair") => showOnCenter = false;

    public override ItemTaker<UISelvaneActivatable>? TakesItems => new(ItemWork.Repair, PlaceRepirItem);
    public IReadOnlyList<UISelvaneRepairSlot> Slots => repairSlots;

    /// <summary>
    /// Empty slots pass null, so with two of six filled Mending gets two items and four nulls.
    /// </summary>
    public void Repair() => Mending.Ask(repairSlots.Select(static slot => slot.item));
    public void RepairAll() => Mending.AskForAll();

    public void PlaceRepirItem(UISelvaneActivatable icon)
    {
        // Icons that are links to another, or that hold no item, are passed over without a
        // message.
        if (icon is not { Link: null, item: { } item }) return;
        ComeToFront();
        if (Mending.IsWorn(item)) repairSlots.Lay(icon);
        else SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("Wrong Item"));
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        // Emptied first, so that registering again does not keep slots of the earlier layout.
        repairSlots.Clear();
        repairSlots.Fit(window.Need("items"), numberOfSlots);
        var currencyDisplays = new UISelvaneCurrencyDisplay { ReverseOrder = true };
        currencyDisplays.SetElement(window.Need("currency"));
        currencyDisplays.MainCurrency();
        Wiring.Click(window.Need("repair-button"), Repair);
        Wiring.Click(window.Need("repair-all-button"), RepairAll);
        Wiring.Event(EVENTS.REPAIR_START, Show);
        Wiring.Event(EVENTS.REPAIR_COMPLETE, Clear);
        return true;
    }

    public override void Show()
    {
        base.Show();
        bags.Open();
        UISelvaneCharacterProfileManager.MakeRoomFor(this);
        // The talk makes room, as it does for a merchant.
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UI_OPENED, "");
    }

    public override void Hide()
    {
        base.Hide();
        Clear();
        bags.Close();
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Looked at in each frame while visible, so the button follows the slots however they were
        // filled or emptied.
        if (IsVisible) uiWindow!.Need<Button>("repair-button").Enabled = repairSlots.Exists(static slot => slot.item is not null);
    }

    void Clear() => repairSlots.ForEach(static slot => slot.Release());
}
