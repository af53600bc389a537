namespace Selvane;

/// <summary>What the slain have left: the items by their places, then the money. A click takes a row.</summary>
[Needs(typeof(CanvasListWindow))]
public sealed class CanvasLootList : VyList<CanvasLootListEntry>
{
    readonly Wiring wiring = new();
    readonly List<SelvaneInventoryItem> items = [];
    readonly List<KeyValuePair<int, int>> money = [];

    public bool IsOpen => Window.IsOpen;

    CanvasListWindow Window => Get<CanvasListWindow>()!;

    public void Show() => Window.Show();
    public void Hide() => Window.Hide();

    public void LootAll()
    {
        if (Inventory.Instance?.lootTarget is { } corpse) NetworkAPI.SendTargetedCommand(corpse.data, "/lootAll");
    }

    public override int NumberOfCells() => items.Count + money.Count;

    public override void UpdateCell(int index, CanvasLootListEntry cell)
    {
        if (index < items.Count) cell.SetLootEntryDetails(items[index]);
        else cell.SetLootEntryDetails(money[index - items.Count].Key, money[index - items.Count].Value);
    }

    protected override void OnCreated()
    {
        Window.Opening += Fill;
        Window.Closed += Forget;
    }

    protected override void OnEnabled() => wiring.Events([EVENTS.LOOT_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.CLOSE_LOOT_WINDOW], Follow);
    protected override void OnDisabled() => wiring.Dispose();

    void Follow()
    {
        var isThere = Inventory.Instance is { lootTarget: not null } inventory && inventory.loot.Count + inventory.lootCurr.Count > 0;
        if (isThere) Show();
        else if (IsOpen) Hide();
    }

    void Fill()
    {
        items.Clear();
        money.Clear();
        items.AddRange(Inventory.Instance?.loot.OrderBy(static entry => entry.Key).Select(static entry => entry.Value) ?? []);
        money.AddRange(Inventory.Instance?.lootCurr ?? []);
        Refresh();
    }

    /// <summary>Else the next icon that comes would open it again.</summary>
    static void Forget()
    {
        Inventory.Instance?.loot.Clear();
        Inventory.Instance?.lootCurr.Clear();
    }
}
