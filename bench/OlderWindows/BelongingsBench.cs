/*
 * Run adds one thing at a time to the yard and measures after each step, so the cost of a window
 * is the difference from the line before. The inventory is filled through the same call that is
 * later timed, and hidden again before the character's window opens.
 */
using Selvane;

namespace Bench;

/// <summary>
/// The older inventory may take 8 ms to show a snapshot of 120 items. At rest it, the action bar and the character's window cost next to
/// nothing.
/// </summary>
static class BelongingsBench
{
    const int Bags = 4, SlotsOfABag = 30;

    [Measures("belongings")]
    public static void Run()
    {
        Yard.Start();
        Yard.AddDefinitions();
        Pace.Measure("the yard alone");
        var canvas = Resources.Load<Template>("canvas/interface")!.Make();
        Pace.Measure("with the canvas and its closed windows");

        var inventory = canvas.GetInChildren<CanvasInventory>(inactive: true)!;
        inventory.Show();
        inventory.ProcessBagInventoryChange(FullBags());
        // An inventory that shows nothing would look wonderfully quick, so a single slot without
        // its item stops the run.
        if (inventory.Slots.Any(static slot => slot.CanvasActivatable is null)) throw new InvalidOperationException("The inventory stays empty.");
        Pace.Measure($"with {Bags * SlotsOfABag} items open");
        // The snapshot is built inside the timed call, so its making counts towards the result.
        Pace.Call("a snapshot of them shown", () => inventory.ProcessBagInventoryChange(FullBags()));
        inventory.Hide();

        ClientAPI.GetPlayerObject()!.SceneObject!.Get<SelvaneNode>()!.AddLocalProperty("model", Looks.ExampleCharacter);
        canvas.GetInChildren<CanvasCharacterPanel>(inactive: true)!.Show();
        Pace.Measure("with the character's window open");
        Engine.Stop();
    }

    /// <summary>Every snapshot brings new items.</summary>
    static Dictionary<int, Bag> FullBags() => Enumerable.Range(0, Bags).ToDictionary(static number => number, static number =>
    {
        var bag = new Bag { slotNum = number, numSlots = SlotsOfABag, isActive = true };
        // Template ids repeat from bag to bag, item ids do not: slot 5 of bag 2 gets 2 * 30 + 5 +
        // 1 = 66.
        for (var slot = 0; slot < SlotsOfABag; slot++)
            bag.items[slot] = new() { name = "Lampwort", templateId = slot + 1, itemId = new(number * SlotsOfABag + slot + 1), count = 2 + slot };
        return bag;
    });
}
