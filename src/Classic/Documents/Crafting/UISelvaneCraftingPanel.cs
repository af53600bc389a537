using Qel;

namespace Selvane;

/// <summary>
/// Making things by laying side by side what goes in. While it is open, using an item of the bags lays it into the first free place.
/// </summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneCraftingPanel() : UISelvaneCraftingWindow("framework/crafting")
{
    const int MostResults = 4;

    readonly List<UISelvaneCraftingSlot> craftingSlots = [];
    readonly List<UISelvaneItemDisplay> resultSlots = [];
    readonly BagsAtHand bags = new();
    UISelvaneCraftingSlot? changed;

    public override string MenuBarButton => "toolbar-crafting";
    public override ItemTaker<UISelvaneActivatable>? TakesItems => new(ItemWork.Add, PlaceCraftingItem);

    /// <summary>The slots by their places in the grid.</summary>
    public IReadOnlyList<UISelvaneCraftingSlot> Slots => craftingSlots;

    public void PlaceCraftingItem(UISelvaneActivatable icon) => craftingSlots.Lay(icon);

    public override void Show()
    {
        base.Show();
        bags.Open();
    }

    /// <summary>Shows what the grid would make.</summary>
    public override void UpdateData()
    {
        if (!IsVisible) return;
        var results = Crafting.Instance?.ResultItems ?? [];
        foreach (var (place, slot) in resultSlots.Index())
        {
            slot.Displayed = place < results.Count;
            slot.SetItemData(results.ElementAtOrDefault(place));
        }
        Need("no-result").Displayed = results.Count == 0;
        Need<Button>("craft-button").Enabled = results.Count > 0;
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        craftingSlots.Clear();
        resultSlots.Clear();
        foreach (var grid in (string[])["require-items-grid", "result-grid"]) window.Need(grid).Clear();
        craftingSlots.Fit(window.Need("require-items-grid"), Crafting.Instance?.GridItems.Count ?? 0);
        foreach (var (place, slot) in craftingSlots.Index())
        {
            slot.slotNum = place;
            slot.Changed += slot => changed = slot;
        }
        for (var place = 0; place < MostResults; place++)
        {
            resultSlots.Add(new() { ShowTitle = false });
            window.Need("result-grid").Add(resultSlots[place]);
        }
        Wiring.Click(window.Need("craft-button"), static () => Crafting.Instance!.CraftItem());
        Wiring.Event(EVENTS.CRAFTING_GRID_UPDATE, UpdateData);
        return true;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // A move empties one place and fills another: the server hears of both at once.
        if (changed is not { } slot) return;
        changed = null;
        Crafting.Instance!.SetGridItem(slot.slotNum, slot.item, send: true);
    }

    protected override void Closed()
    {
        craftingSlots.ForEach(static slot => slot.Release());
        if (changed is not null) Crafting.Instance?.ClearGrid();
        changed = null;
        bags.Close();
    }
}
