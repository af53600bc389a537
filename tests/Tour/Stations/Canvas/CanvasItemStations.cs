/*
 * Pictures items in canvas slots and the tooltip in its various places. Both stations begin with
 * OpenPouch, which enters the world, gives a fixed set of goods and returns the painted pouch. The
 * first follows a drag from slot to slot and ends with goods on the ground, while the second shows
 * one subject after another over the sword's slot.
 */
using Qel;
using Sample;
using Selvane;

static class CanvasItemStations
{
    [Station(10, Ui = "canvas", With = typeof(PouchWindow))]
    static async Task Items_in_canvas_slots(Tour tour)
    {
        var (visit, pouch) = await OpenPouch(tour);
        // Empty slots have no item and are passed over. A name that no slot holds makes First
        // throw, so the names used here depend on what OpenPouch gives.
        PouchSlot SlotOf(string name) => pouch.Slots.First(slot => slot.Item?.name == name);

        SlotOf("Small Panaka").Activate();
        SlotOf("Ember Garnet").CanvasActivatable!.SetLink(SlotOf("Lampwort").CanvasActivatable);
        await visit.Painted();
        await tour.Save("canvas-slots");

        await tour.Click(SlotOf("Small Amrita"));
        await tour.Save("canvas-item-buttons");
        await tour.Press(Key.Escape);

        // The drag is split into down, move and up, so that a picture can be taken while the icon
        // is between slots.
        await tour.PointAt(SlotOf("Nightwarden"), InputKind.PointerDown);
        await tour.Point(InputKind.PointerMove, Visitor.PlaceOf(pouch.Slots[^1]) + new Vector2(14, -14));
        await tour.Save("canvas-icon-in-flight");
        await tour.PointAt(pouch.Slots[^1], InputKind.PointerUp);
        // The wait looks at the bag's data and not at the window. While the last slot has no entry
        // the lookup yields null, and the wait simply goes on.
        await tour.Until(() => visit.Inventory.GetBagData(0)!.items.GetValueOrDefault(pouch.Slots[^1].slotNum)?.name == "Nightwarden");

        await visit.Scatter(new(-1.5f, 0, 2), ("Moon Iron Ore", 20), ("Nightwarden", 1), ("Lampwort", 3));
        await visit.Landed(3);
        pouch.Hide();
        await tour.Save("canvas-ground-labels");
    }

    [Station(11, Ui = "canvas", With = typeof(PouchWindow))]
    static async Task The_canvas_tooltip(Tour tour)
    {
        var (visit, pouch) = await OpenPouch(tour);
        var window = pouch.Object.Box!;
        var sword = pouch.Slots.First(slot => slot.Item?.name == "Nightwarden");

        // Each size of the screen has its own place for it.
        async Task Show(string name, Action<SceneObject> tell)
        {
            tell(sword.Object);
            await visit.Painted();
            // Telling it over and over lets the tooltip be placed anew while the picture is taken.
            // Stop has to come before the next subject, or two would compete for one tooltip.
            var again = sword.Every(0.01f, () => tell(sword.Object));
            await tour.Save("canvas-tooltip-" + name);
            again.Stop();
        }

        Visit.Believe(Visit.Piece("Reedcutter", worn => worn.slot = sword.Item!.slot),
            Visit.Piece("Moth Dagger", worn => worn.slot = sword.Item!.slot));
        window.AnchoredPosition = new(-660, 100);
        await Show("compared", sword.Item!.ShowTooltip);
        await Show("building", Visit.Piece("Lamp Post Plans").ShowTooltip);
        await Show("ability", Abilities.Instance!.GetAbility(220550)!.ShowTooltip);

        window.AnchoredPosition = new(690, -240);
        await Show("flipped", Visit.Piece("Helm of the Lamplit Watch", helm => helm.setCount = 2).ShowTooltip);
        // The sentence has 22 characters with its last space, so 200 of them make a text of 4400.
        await Show("long",
            Visit.Piece("Lampwort", herb => herb.tooltip = string.Concat(Enumerable.Repeat("It grows by the lake. ", 200))).ShowTooltip);

        CanvasTooltip.Instance!.Hide();
        QelTooltip.LegacyDiversion = true;
        await Show("as-the-games-card", sword.Item!.ShowTooltip);
    }

    static async Task<(Visit Visit, PouchWindow Pouch)> OpenPouch(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("give Verida 84500", "give Dovoz 3210", "give Nightwarden 1 +9", "give Small Amrita 18", "give Small Panaka 7");
        await visit.Arrange("give Ember Garnet 6", "give Lake Sapphire 14", "give Lampwort 37", "give Ring of Still Water", "give Moth Dagger");
        var pouch = PouchWindow.Make();
        pouch.Show();
        await visit.Painted();
        return (visit, pouch);
    }
}
