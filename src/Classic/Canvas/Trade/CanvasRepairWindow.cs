using Qel;

namespace Selvane;

/// <summary>The smith's bench. While it is open, using an item of the bags lays it before him.</summary>
public sealed class CanvasRepairWindow : CanvasWindowBase
{
    public List<CanvasRepairSlot> repairSlots = [];
    public CanvasButton mend = null!;

    public override ItemTaker<CanvasSelvaneActivatable>? TakesItems => new(ItemWork.Repair, PlaceRepirItem);

    public void Repair() => Mending.Ask(repairSlots.Select(static slot => slot.Item));
    public void RepairAll() => Mending.AskForAll();

    public void PlaceRepirItem(CanvasSelvaneActivatable icon)
    {
        if (icon is not { Link: null, item: { } item }) return;
        SelvaneUIUtility.BringToFront(Object);
        if (Mending.IsWorn(item)) repairSlots.Lay(icon);
        else SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, Translations.Say("Wrong Item"));
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.REPAIR_START, Show);
        wiring.Event(EVENTS.REPAIR_COMPLETE, Clear);
        wiring.Event(EVENTS.CLOSE_NPC_DIALOGUE, end =>
        {
            // A bank that opens names nothing, and does not end the repair.
            if (IsOpen && end.eventArgs is [{ Length: > 0 }, ..] && NpcInteraction.Ends(end, NpcInteraction.Dealing.Repair)) Hide();
        });
    }

    protected override void Shown()
    {
        OpenBags();
        // The talk makes room, as it does for a merchant.
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UI_OPENED, "");
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (IsOpen) mend.Interactable = repairSlots.Exists(static slot => slot.Item is not null);
    }

    protected override void Hidden() => Clear();

    void Clear()
    {
        foreach (var slot in repairSlots) slot.Discarded();
    }
}
