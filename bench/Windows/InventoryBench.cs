/*
 * Starts the yard with filled cells, hands the inventory a snapshot of as many items and builds
 * the window over it. Openings and frames at rest are measured first, then single changes made
 * through the search field and the snapshot.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>With 180 filled cells the window is to be on screen within 100 ms, and a typed letter or a bag update may cost 16 ms.</summary>
static class InventoryBench
{
    const int Items = 180;

    [Measures("inventory")]
    public static void Run()
    {
        Yard.StartWithItems(Items);
        var snapshot = ItemBench.Snapshot(Items);
        Inventory.Instance!.HandleBagInventoryUpdate(snapshot);
        // Ends the run when an item lacks its own icon, since the figures would then belong to a
        // window with fewer pictures.
        if (Inventory.Instance.CarriedItems.Any(item => ItemProjection.OwnIcon(item.Icon) is null))
            throw new InvalidOperationException("Icons are missing.");
        SceneObject.Build("Inventory", static owner => owner.Add<QelInventoryWindow>(window => window.theme = VelmoorUITheme.Load()));

        FigureRehearsal.Play();
        Pace.MeasureOpenings(QelInventoryWindow.Open, QelInventoryWindow.Close);
        Pace.Measure("with the window at rest");

        var search = QelInventoryWindow.Instance!.Need<TextField>("iv_search");
        // The empty action gives the figure to hold against the next two.
        Pace.Cost("nothing", _ => { });
        Pace.Cost("a letter of the search", round => search.Value = round % 2 == 0 ? "" : "1");
        Pace.Cost("a bag update", round =>
        {
            // Round 0 writes 2, round 1 writes 3, so each update brings a changed count.
            snapshot["item_3Count"] = round + 2;
            Inventory.Instance.HandleBagInventoryUpdate(snapshot);
            SelvaneEventSystem.Update();
        });
        Engine.Stop();
    }
}
