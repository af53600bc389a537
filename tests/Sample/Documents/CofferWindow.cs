/*
 * Builds its slots once in registerUI and refills them from bag 0, both when it is shown and when
 * the inventory reports a change. The list of slots and the grid are filled together by NewSlot.
 */
using Qel;
using Selvane;

namespace Sample;

/// <summary>A window of the framework's documents for the first places of the bag.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class CofferWindow() : UISelvaneWindowBase("coffer")
{
    const int Places = 18;

    readonly List<CofferSlot> slots = [];

    public IReadOnlyList<CofferSlot> Slots => slots;

    protected override bool KeyWasPressed => Router.Take(Key.F9);

    protected override bool registerUI()
    {
        // The base must succeed first, as uiWindow is needed below.
        if (!base.registerUI()) return false;
        var grid = uiWindow!.Need("slots");
        for (var place = 0; place < Places; place++) grid.Add(NewSlot(place));
        Wiring.Event(EVENTS.INVENTORY_UPDATE, UpdateData);
        return true;
    }

    public override void Show()
    {
        base.Show();
        UpdateData();
    }

    public override void UpdateData()
    {
        // While hidden, updates are skipped; Show makes up for them by calling this after its
        // base.
        if (!IsVisible || Inventory.Instance?.GetBagData(0) is not { } bag) return;
        foreach (var slot in slots) slot.Show(bag.items.GetValueOrDefault(slot.slotNum));
        uiWindow!.Need<Label>("room").Text = $"{bag.items.Count} / {bag.numSlots}";
    }

    CofferSlot NewSlot(int place)
    {
        var slot = new CofferSlot(place);
        slots.Add(slot);
        // Undoes what NewSlot did once the wiring ends.
        Wiring.AtEnd(() =>
        {
            slot.UIActivatable!.Dispose();
            slots.Remove(slot);
        });
        return slot;
    }
}
