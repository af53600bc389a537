/*
 * Fills one bag with made-up items, times how a source turns them into records, and then gives
 * that source to the inventory window. Frames are measured before the window exists, with its
 * wardrobe open and after closing, so that the yard's own cost can be told apart.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// A snapshot of 200 items has to become the window's records within 1 ms, and the open wardrobe has to keep 30 frames a second.
/// </summary>
static class SatchelBench
{
    const int Items = 200;

    [Measures("satchel")]
    public static void Run()
    {
        Yard.Start();
        Yard.AddDefinitions();
        var bag = Inventory.Instance!.bags[0] = new() { numSlots = Items };
        Inventory.Instance.currencies[1] = new() { id = 1, name = "Verida" };
        for (var n = 0; n < Items; n++)
        {
            // Ids start at 1 while slots start at 0: slot 0 holds item 1 at cost 0, slot 199 holds
            // item 200 at cost 7960.
            bag.items[n] = new()
            {
                itemId = new(n + 1), templateId = n + 1, name = $"Item {n}", tooltip = "A thing.", cost = 40 * n, currencyType = 1,
                stats = new() { ["muscle"] = 3, ["heart"] = 5 },
            };
        }

        var source = new SelvaneInventorySource();
        Pace.Call($"the records of {Items} items", () =>
        {
            // Each call attaches and detaches, so the source is never left attached between calls.
            source.Attach();
            if (source.UsedSlots != Items) throw new InvalidOperationException("Items are missing.");
            source.Detach();
        });

        Pace.Measure("the yard alone");
        QelInventoryWindow.MockSource = source;
        // The player gets a model before the wardrobe opens, since the stage has to show somebody.
        ClientAPI.GetPlayerObject()!.SceneObject!.Get<SelvaneNode>()!.AddLocalProperty("model", Looks.ExampleCharacter);
        var window = SceneObject.Build("Inventory", static owner => owner.Add<QelInventoryWindow>());
        QelInventoryWindow.OpenWardrobe();
        Pace.Measure("with the wardrobe open");
        // Without a picture from the stage, the figure just printed would not be that of a working
        // wardrobe.
        if (window.Get<QelWardrobeStage>()?.Output is null) throw new InvalidOperationException("The stage shows nobody.");

        QelInventoryWindow.Close();
        Pace.Measure("with it closed again");
        Engine.Stop();
    }
}
