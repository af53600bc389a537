using Qel;
using Selvane;

static class CanvasBelongingsStations
{
    static T Find<T>() where T : Component => Scenes.FindComponent<T>(inactive: true)!;

    static CanvasInventorySlot Holding(string item) => Find<CanvasInventory>().Slots.First(slot => slot.CurrentItem?.name == item);

    [Station(20, Ui = "canvas")]
    static async Task The_canvas_inventory_and_bank(Tour tour)
    {
        var visit = await Arrive(tour);
        await tour.Press(Key.I);
        await visit.Painted();
        await tour.Save("canvas-inventory");

        var bags = Find<CanvasInventory>();
        var free = bags.Slots.Last(slot => slot.IsActive);
        await tour.PointAt(Holding("Nightwarden"), InputKind.PointerDown);
        await tour.Point(InputKind.PointerMove, Visitor.PlaceOf(free));
        await tour.Save("canvas-inventory-drag");
        await tour.PointAt(free, InputKind.PointerUp);
        await visit.Painted();

        Inventory.Instance!.RequestBankInfo();
        await visit.Painted();
        foreach (var name in (string[])["Lampwort", "Ember Garnet"]) await tour.Drag(Holding(name), Find<CanvasBank>().Slots[name.Length]);
        await visit.Painted();
        await tour.Save("canvas-bank");
        Find<CanvasBank>().Hide();
        bags.Hide();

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

    static async Task<Visit> Arrive(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 48", "kit money", "give Nightwarden 1 +9", "give Small Amrita 18", "give Small Panaka 7", "give Ember Garnet 6");
        await visit.Arrange("give Lake Sapphire 14", "give Lampwort 37", "give Ring of Still Water", "give Moth Dagger");
        return visit;
    }
}
