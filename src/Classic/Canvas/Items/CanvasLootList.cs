/*
 * Lists what FoundThing.OnTheCorpse holds and decides when its window stands open. The events lead
 * to Follow: an empty corpse hides the window, a closed window or loot that was asked for calls
 * Show, and otherwise Fill rereads the list. Fill also runs on the window's Opening, and its
 * closing forgets the corpse.
 */
namespace Selvane;

/// <summary>The loot of the slain: the items by their places, then the money. A click takes a row.</summary>
[Needs(typeof(CanvasListWindow))]
public sealed class CanvasLootList : VyList<CanvasLootListEntry>
{
    readonly Wiring wiring = new();
    List<FoundThing> found = [];

    public bool IsOpen => Window.IsOpen;

    CanvasListWindow Window => Get<CanvasListWindow>()!;

    public void Show() => Window.Show();
    public void Hide() => Window.Hide();

    public void LootAll() => FoundThing.TakeAllFromTheCorpse();

    public override int NumberOfCells() => found.Count;
    public override void UpdateCell(int index, CanvasLootListEntry cell) => cell.Show(found[index]);

    protected override void OnCreated()
    {
        Window.Opening += Fill;
        Window.Closed += FoundThing.ForgetTheCorpse;
    }

    protected override void OnEnabled() => wiring.Events([EVENTS.LOOT_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.CLOSE_LOOT_WINDOW], Follow);
    protected override void OnDisabled() => wiring.Dispose();

    void Follow()
    {
        if (FoundThing.OnTheCorpse.Count == 0)
        {
            if (IsOpen) Hide();
        }
        else if (!IsOpen || Inventory.Instance is { LootWasAskedFor: true }) Show();
        else Fill();
    }

    void Fill()
    {
        // Replaced before Refresh, because the list asks NumberOfCells and UpdateCell, which both
        // read found.
        found = FoundThing.OnTheCorpse;
        Refresh();
    }
}
