/*
 * Run makes the HUD first and the remaining windows second, so that the closed windows can be told
 * from the HUD in the figures. Update then plays the part of the realm: it puts new bags and a new
 * bank into the client's inventory and announces both by events. The same Update is measured once
 * per frame, as a single call, and in a long row that shows whether listeners pile up.
 */
using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// With <c>--ui documents</c> 8 ms may pass until a snapshot of 120 places of the bags and 200 of the bank is on the screen, also the thousandth
/// time. Closed, these windows allocate nothing.
/// </summary>
static class DocumentBagsBench
{
    const int Bags = 4, SlotsOfABag = 30, SlotsOfTheBank = 200, Updates = 1000;

    [Measures("documents-bags")]
    public static void Run()
    {
        Yard.Start("documents");
        Yard.AddDefinitions();
        SetupKeeper.Make(SetupKeeper.Marked(Made.WithTheStay).Concat(SetupKeeper.Marked(Made.InEachScene)).Where(IsHud), Scenes.Active);
        Pace.Measure("the HUD alone");
        SetupKeeper.Make(SetupKeeper.Marked(Made.InEachScene).Where(static made => !IsHud(made)), Scenes.Active);
        Pace.Measure("with the closed windows");

        Update();
        Scenes.FindComponent<UISelvaneInventory>()!.Show();
        Scenes.FindComponent<UISelvaneBank>()!.Show();
        Update();
        // A bank that is missing its slots, or has another number of them, would make the figures
        // worthless, so the run stops.
        if (Scenes.FindComponent<UISelvaneBank>()!.Slots is not { Count: SlotsOfTheBank })
            throw new InvalidOperationException("The bank stays empty.");
        Pace.Measure("bags and bank open");
        Pace.Measure("with an update in each frame", Update);
        Pace.Call("an update", Update);

        // Counted with the windows already open and filled, so any growth comes from the updates
        // themselves.
        var listeners = SelvaneEventSystem.ListenerCount;
        for (var i = 0; i < Updates; i++) Update();
        Console.WriteLine($"{Updates} updates: {SelvaneEventSystem.ListenerCount - listeners} more listeners");
        Engine.Stop();
    }

    /// <summary>
    /// What is marked may be a type or a member of one; for a member its declaring type decides.
    /// Whatever lies outside the assembly of the inventory window counts as HUD.
    /// </summary>
    static bool IsHud(System.Reflection.MemberInfo made) =>
        !(made as Type ?? made.DeclaringType!).Assembly.Equals(typeof(UISelvaneInventory).Assembly);

    /// <summary>Every snapshot brings new items.</summary>
    static void Update()
    {
        var inventory = Inventory.Instance!;
        for (var number = 0; number < Bags; number++) inventory.bags[number] = Filled(number, SlotsOfABag);
        inventory.storageItems[0] = Filled(Bags, SlotsOfTheBank);
        SelvaneEventSystem.DispatchEvent(EVENTS.INVENTORY_UPDATE, "");
        SelvaneEventSystem.DispatchEvent(EVENTS.BANK_UPDATE, "False");
        // The event system is stepped by hand, so the long row of updates needs no frames in
        // between.
        SelvaneEventSystem.Update();
    }

    static Bag Filled(int number, int places)
    {
        var bag = new Bag { slotNum = number, numSlots = places, isActive = true };
        // Steps of 1000 leave room for the 200 places of the bank: as number 4 it gets the ids
        // 4001 to 4200, clear of bag 3 with 3001 to 3030.
        for (var slot = 0; slot < places; slot++)
            bag.items[slot] = new() { name = "Lampwort", templateId = slot + 1, itemId = new(number * 1000 + slot + 1), count = 2 + slot };
        return bag;
    }
}
