/*
 * Lists what FoundThing.InTheLand holds and decides when its window stands open.
 * RESOURCE_LOOT_UPDATE leads to Follow, which hides the window when nothing is left, calls Show
 * when it is closed or yields were asked for, and otherwise refills it. Opening the window also
 * fills it, and closing it tells Crafting.
 */
namespace Selvane;

/// <summary>The yield of a herb, a vein or a tree. A click on a row gathers it.</summary>
[Needs(typeof(CanvasListWindow))]
public sealed class CanvasResourceLootList : VyList<CanvasResourceLootListEntry>
{
    readonly Wiring wiring = new();
    List<FoundThing> found = [];

    CanvasListWindow Window => Get<CanvasListWindow>()!;

    public bool IsOpen => Window.IsOpen;

    public void Show() => Window.Show();
    public void Hide() => Window.Hide();

    public override int NumberOfCells() => found.Count;
    public override void UpdateCell(int index, CanvasResourceLootListEntry cell) => cell.Show(found[index]);

    protected override void OnCreated()
    {
        Window.Opening += Fill;
        Window.Closed += static () => Crafting.Instance?.YieldsClosed();
    }

    protected override void OnEnabled()
    {
        wiring.Event(EVENTS.RESOURCE_LOOT_UPDATE, Follow);
        wiring.Event(EVENTS.CLOSE_RESOURCE_LOOT_WINDOW, Hide);
        // Kept apart from Follow, which would open a closed window for a mere change of icons
        // while yields are still listed.
        wiring.Event(EVENTS.ITEM_ICON_UPDATE, () =>
        {
            if (IsOpen) Fill();
        });
    }

    protected override void OnDisabled() => wiring.Dispose();

    void Follow()
    {
        if (FoundThing.InTheLand.Count == 0)
        {
            if (IsOpen) Hide();
        }
        else if (!IsOpen || Crafting.Instance is { YieldsWereAskedFor: true }) Show();
        else Fill();
    }

    void Fill()
    {
        found = FoundThing.InTheLand;
        Refresh();
    }
}
