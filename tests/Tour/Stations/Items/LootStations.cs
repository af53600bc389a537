/// <summary>What the slain leave on the ground, and how it gets into the bags.</summary>
static class LootStations
{
    static async Task<Visit> Enter(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // The bags must be known before loot can be seen to enter them.
        await tour.Until(() => visit.Inventory.BagsAreKnown);
        await tour.Seconds(1);
        return visit;
    }

    [Station]
    static async Task Drops_fly_out_of_a_slain_creature_and_are_picked_up(Tour tour)
    {
        var visit = await Enter(tour);
        var away = new Vector3(1.6f, 0, 3.5f);
        // Stands at (2.2, 0, 4.5), just beyond the place where the drops will be scattered.
        var lion = await visit.Meet("Creatures/Lion", away + new Vector3(0.6f, 0, 1), 250);
        await tour.Seconds(1);
        // The lion is slain by setting its properties, with no fight needed.
        await visit.Change(lion, ("deadstate", true), ("lootable", true));
        await visit.Scatter(away, ("River Hide", 2), ("Small Amrita", 1), ("Ember Garnet", 1), ("Nightwarden", 1));
        await tour.Until(() => visit.Drops.Length > 0);
        // Counted from the moment the first drop exists, and short enough to catch the drops in
        // the air; Landed then waits for all four.
        await tour.Seconds(0.55);
        await tour.Save("loot-flying");
        await visit.Landed(4);
        await tour.Seconds(0.3);
        await tour.Save("loot-landed");

        // One drop is taken by its label and the next by its body. Landed checks the count each
        // time: 4, then 3, then 2.
        await tour.Click(visit.Drops[3].uiElementItem!.m_Root);
        await visit.Landed(3);
        await tour.Seconds(4);
        await tour.Save("loot-without-labels");
        await visit.ClickOn(visit.Drops[1]);
        await visit.Landed(2);
        await tour.Hold(Key.LeftAlt, 0.2, Modifiers.Alt);
        await tour.Save("loot-with-alt");
    }

    [Station]
    static async Task Every_shape_of_drop(Tour tour)
    {
        const int InARow = 6;
        string[] names =
        [
            "Reed Pouch", "Small Amrita", "Moon Iron Ore", "Moon Iron", "Lampwort", "Lake Sapphire",
            "Ring of Still Water", "Cuirass of the Lamplit Watch", "River Hide", "Lamp Post Plans", "Helm of the Lamplit Watch", "Miner's Pick",
            "Nightwarden", "Heron's Bow", "Ford Spear", "Moth Dagger", "Gatewatch Shield", "Ferryman's Staff",
        ];
        var visit = await Enter(tour);
        await visit.TakeReins();
        // Lays out three rows of six: the remainder gives columns -3 to 2 and the whole division
        // gives rows 4 to 6. Heron's Bow, at index 13, lands at column -2, row 6.
        foreach (var (n, name) in names.Index()) await visit.Scatter(new(n % InARow - 3, 0, 4 + n / InARow), (name, 1));
        await visit.Landed(names.Length);
        // Columns -3 to 2 centre on -0.5. The camera stands 2 above this point and 2.8 before it,
        // and looks along the exact opposite of that offset, straight at the middle.
        var middle = visit.Player.Position + new Vector3(-0.5f, 0, 4.6f);
        Camera.Main!.Object.SetPlace(middle + new Vector3(0, 2, -2.8f), Quaternion.Look(new(0, -2, 2.8f)));
        await tour.Seconds(5);
        await tour.Save("loot-shapes");
    }
}
