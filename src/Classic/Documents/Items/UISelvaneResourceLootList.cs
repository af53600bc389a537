using Qel;

namespace Selvane;

/// <summary>What a herb, a vein or a tree has yielded.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneResourceLootList() : UISelvaneWindowBase("framework/harvest")
{
    KeyedList<string, FoundThing> rows = null!;

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        rows = UISelvaneLootListEntry.ListIn(window.Need("list"), "framework/harvest-entry");
        Wiring.Event(EVENTS.RESOURCE_LOOT_UPDATE, Follow);
        Wiring.Event(EVENTS.CLOSE_RESOURCE_LOOT_WINDOW, Close);
        return true;
    }

    public override void Show()
    {
        base.Show();
        rows.Show(FoundThing.InTheLand);
    }

    void Follow()
    {
        if (FoundThing.InTheLand is not { Count: > 0 } found) Close();
        else if (IsVisible) rows.Show(found);
        else Show();
    }

    void Close()
    {
        if (IsVisible) Hide();
    }
}
