/*
 * Shows the storage bag numbered bagNum and puts items of the bags into it. BANK_UPDATE opens the
 * window when its first argument parses as true; otherwise it only refreshes a window that is
 * open. Opening ends the NPC dialogue, opens the bags and fills the grid, and closing calls
 * StorageClosed.
 */
using Qel;

namespace Selvane;

/// <summary>The player's bank, as its keeper opens it. While it is open, using an item of the bags stores it.</summary>
public sealed class CanvasBank : CanvasWindowBase
{
    readonly List<CanvasBankSlot> slots = [];

    public int bagNum;
    public CanvasBankSlot slotPrefab = null!;
    public SceneObject inventoryGrid = null!;

    public IReadOnlyList<CanvasBankSlot> Slots => slots;

    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems => new(ItemWork.Move, PlaceBankItem);

    public void UpdateInventory()
    {
        // With no bag under bagNum the window closes rather than keep showing old slots.
        if (Inventory.Instance?.storageItems.GetValueOrDefault(bagNum) is not { } bag)
        {
            Hide();
            return;
        }
        Log.Info($"Bank slot count: {bag.numSlots}");
        slots.Show(inventoryGrid, slotPrefab, bagNum, bag);
    }

    public void PlaceBankItem(CanvasSelvaneActivatable icon)
    {
        // Icons with a Link are passed over. The whole stack is stored, as its full count is
        // handed on.
        if (icon is { Link: null, item: { } item }) Inventory.Instance!.PlaceItemInBank(item, item.count);
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.BANK_UPDATE, update =>
        {
            var isAsked = update.eventArgs is [var opens, ..] && bool.TryParse(opens, out var yes) && yes;
            if (isAsked && IsOpen) ComeOut();
            // A window that was closed gets its contents through Shown; one that is still open is
            // refreshed by the else.
            if (isAsked && !IsOpen) Show();
            else RefreshIfOpen();
        });
        wiring.Event(EVENTS.ITEM_ICON_UPDATE, RefreshIfOpen);
        wiring.Event(EVENTS.CLOSE_STORAGE_WINDOW, () =>
        {
            if (IsOpen) Hide();
        });
    }

    protected override void Shown()
    {
        SelvaneEventSystem.DispatchEvent(EVENTS.CLOSE_NPC_DIALOGUE, "");
        // What is to be stored lies there.
        OpenBags();
        UpdateInventory();
    }

    protected override void Hidden() => Inventory.Instance?.StorageClosed();

    void RefreshIfOpen()
    {
        if (IsOpen) UpdateInventory();
    }
}
