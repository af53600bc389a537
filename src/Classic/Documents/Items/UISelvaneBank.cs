/*
 * Shows the stored bag numbered bagNum in a grid of slots and opens the player's bags beside it.
 * Server news arrives through the events wired in registerUI, and UpdateData redraws from
 * Inventory. Hide undoes what Show began: it releases the bags and reports the storage closed.
 */
using Qel;

namespace Selvane;

/// <summary>The player's bank, as its keeper opens it. While it is open, using an item of the bags stores it.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneBank : UISelvaneWindowBase
{
    readonly List<UISelvaneBankSlot> slots = [];
    readonly BagsAtHand bags = new();

    public int bagNum;

    public UISelvaneBank() : base("framework/bank") => showOnCenter = false;

    public IReadOnlyList<UISelvaneBankSlot> Slots => slots;
    public override ItemTaker<UISelvaneActivatable>? TakesItems => new(ItemWork.Move, PlaceBankItem);

    protected override bool registerUI()
    {
        if (!base.registerUI()) return false;
        // Fit counts this list, so slots of an earlier grid would keep a new one from being
        // filled.
        slots.Clear();
        Wiring.Event(EVENTS.BANK_UPDATE, update =>
        {
            var isAsked = update.eventArgs is [var opens, ..] && bool.TryParse(opens, out var yes) && yes;
            if (isAsked && IsVisible) ComeOut();
            if (isAsked && !IsVisible) Show();
            else UpdateData();
        });
        Wiring.Event(EVENTS.ITEM_ICON_UPDATE, UpdateData);
        Wiring.Event(EVENTS.CLOSE_STORAGE_WINDOW, () =>
        {
            if (IsVisible) Hide();
        });
        return true;
    }

    public override void Show()
    {
        base.Show();
        SelvaneEventSystem.DispatchEvent(EVENTS.CLOSE_NPC_DIALOGUE, "");
        bags.Open();
        // Comes last: without a bag it hides the window again, and that must also close the bags
        // just opened.
        UpdateData();
    }

    public override void Hide()
    {
        // Read before base.Hide changes it, so that StorageClosed is called only for a window that
        // was open.
        var wasOpen = IsVisible;
        base.Hide();
        bags.Close();
        if (wasOpen) Inventory.Instance?.StorageClosed();
    }

    public override void UpdateData()
    {
        if (!IsVisible) return;
        if (Inventory.Instance?.storageItems.GetValueOrDefault(bagNum) is not { } bag)
        {
            Hide();
            return;
        }
        Log.Info($"Bank slot count: {bag.numSlots}");
        // Fit goes first, because Show stops at the last slot there is.
        slots.Fit(Need("slots"), bag.numSlots);
        slots.Show(bagNum, bag);
    }

    public void PlaceBankItem(UISelvaneActivatable icon)
    {
        if (icon is { Link: null, item: { } item }) Inventory.Instance!.PlaceItemInBank(item, item.count);
    }
}
