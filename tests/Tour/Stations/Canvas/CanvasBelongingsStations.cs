/*
 * Shows the visitor's bags, bank, equipment, action bar and loot, and another player's equipment.
 * Arrive prepares each station with the same level and goods, and Holding later finds those goods
 * by name in the inventory, so the two must agree on the names. Windows are opened and closed in a
 * deliberate order, because some pictures want them together while other steps need a clear view
 * of the world.
 */
using Selvane;

static class CanvasBelongingsStations
{
    /// <summary>
    /// Searches the slots at each call, so it still finds an item that has been moved. Empty slots
    /// have no current item and are passed over; an item that is not carried makes First throw.
    /// </summary>
    static CanvasInventorySlot Holding(string item) => Find<CanvasInventory>().Slots.First(slot => slot.CurrentItem?.name == item);

    [Station(20, Ui = "canvas")]
    static async Task The_canvas_inventory_and_bank(Tour tour)
    {
        var visit = await Arrive(tour);
        await tour.Press(Key.I);
        // The body dresses first.
        await tour.Seconds(1.5);
        await tour.Save("canvas-inventory");

        var bags = Find<CanvasInventory>();
        // The last active slot serves as the empty target, which holds as long as the goods do not
        // fill the bags to the end.
        var free = bags.Slots.Last(slot => slot.IsActive);
        // The drag is split into press, move and release so that a picture can be taken while the
        // item hangs on the pointer.
        await tour.PointAt(Holding("Nightwarden"), InputKind.PointerDown);
        await tour.Point(InputKind.PointerMove, Visitor.PlaceOf(free));
        await tour.Save("canvas-inventory-drag");
        await tour.PointAt(free, InputKind.PointerUp);
        await visit.Painted();

        Inventory.Instance!.RequestBankInfo();
        await visit.Painted();
        // The length of the name picks the bank slot: "Lampwort" goes to index 8 and "Ember
        // Garnet" to index 12. Names of equal length would land on the same slot.
        foreach (var name in (string[])["Lampwort", "Ember Garnet"]) await tour.Drag(Holding(name), Find<CanvasBank>().Slots[name.Length]);
        await visit.Painted();
        await tour.Save("canvas-bank");
        Find<CanvasBank>().Hide();
        bags.Hide();

        // Buttons without a bag are skipped, and no more than three are clicked.
        foreach (var button in Find<CanvasBagBar>().bagButtons.Where(button => button.Bag is not null).Take(3)) await tour.Click(button);
        await visit.Painted();
        await tour.Save("canvas-bag-bar");
    }

    [Station(21, Ui = "canvas")]
    static async Task The_canvas_character_window(Tour tour)
    {
        var visit = await Arrive(tour);
        await visit.Arrange("give Reed Arrows 40");
        await tour.Press(Key.C);
        await tour.Press(Key.I);
        await visit.Painted();
        var slots = Find<CanvasCharacterEquipFrame>().slots;
        foreach (var (item, slot) in ((string, string)[])[("Nightwarden", "Main Hand"), ("Ring of Still Water", "Main Ring")])
            await tour.Drag(Holding(item), slots.First(place => place.slotName == slot));
        Holding("Reed Arrows").Activate();
        await visit.Painted();
        await tour.Seconds(1);
        await tour.Save("canvas-character");
    }

    [Station(22, Ui = "canvas")]
    static async Task The_canvas_hud_in_a_fight(Tour tour)
    {
        const int Archer = 3;
        var visit = await Arrive(tour);
        await visit.Master(Archer);
        await visit.Arrange("give Reed Arrows 3");
        visit.Carried("Reed Arrows").Activate();
        await visit.Painted();
        var bar = Find<CanvasActionBar>();
        await tour.Press(Key.I);
        await visit.Painted();
        await tour.Drag(Holding("Small Amrita"), bar.slots[9]);
        await tour.Press(Key.C);
        var foe = await visit.Summon("Stonewarden", new(0, 0, 4));
        ClientAPI.SetTarget(foe.Oid);
        await tour.Click(Scenes.Find("Attack")!.Box!);
        await tour.Press(Key.Alpha6);
        await tour.Seconds(1);
        // The cast is announced by dispatching the event directly, so the cast display does not
        // depend on a real ability being used.
        SelvaneEventSystem.DispatchEvent(EVENTS.CASTING_STARTED, "4", OID.fromLong(visit.Player.Oid)!.ToString(), "8004");
        await tour.Seconds(1.5);
        await tour.Save("canvas-fight-with-windows");

        // The windows are hidden before the corpse is clicked, since that click goes to a point on
        // the screen they might cover.
        Find<CanvasInventory>().Hide();
        Find<CanvasCharacterPanel>().Hide();
        await visit.Slay(foe);
        // The corpse can be opened only once it is marked lootable, which may come later than the
        // death.
        await tour.Until(() => foe.CheckBooleanProperty("lootable"));
        Vector2 corpse = Camera.Main!.WorldToScreen(foe.Position + Vector3.Up);
        foreach (var step in (InputKind[])[InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp]) await tour.Point(step, corpse);
        await tour.Until(() => Find<CanvasLootList>().IsOpen);
        await tour.PointAt(Scenes.FindComponent<CanvasLootListEntry>()!);
        await tour.Seconds(0.5);
        await tour.Save("canvas-loot");
    }

    [Station(23, Ui = "canvas")]
    static async Task Looking_at_somebody_else_on_the_canvas(Tour tour)
    {
        var visit = await Arrive(tour);
        var ana = await visit.BringArmed("Ana", new(2, 0, 1), "Nightwarden", enchanted: 9);
        CanvasOtherCharacterPanel.Instance!.UpdateCharacterData(ana.Oid);
        // slotName and slots run in parallel, so the index of the name in one is the index of the
        // slot in the other. A name that is not listed gives -1, and the access throws.
        await tour.PointAt(CanvasOtherCharacterPanel.Instance.slots[CanvasOtherCharacterPanel.Instance.slotName.IndexOf("Main Hand")]);
        await tour.Seconds(1);
        await tour.Save("canvas-inspect");
    }

    /// <summary>
    /// The goods named here are the ones the stations look up again with Holding, so renaming or
    /// dropping one breaks the station that uses it.
    /// </summary>
    static async Task<Visit> Arrive(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 48", "kit money", "give Nightwarden 1 +9", "give Small Amrita 18", "give Small Panaka 7", "give Ember Garnet 6");
        await visit.Arrange("give Lake Sapphire 14", "give Lampwort 37", "give Ring of Still Water", "give Moth Dagger");
        return visit;
    }
}
