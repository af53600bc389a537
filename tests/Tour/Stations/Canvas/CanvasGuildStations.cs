/*
 * Walks through founding a guild and then through managing one: members, ranks, rights and
 * resources, with a picture after each step. Both stations open the window with the G key, the
 * first to type in a new name, the second in an inhabited world. Panel and Named look their
 * targets up afresh on each use, so they work only once the canvas holds what they ask for.
 */
using Selvane;

static class CanvasGuildStations
{
    static CanvasGuildPanel Panel => Find<CanvasGuildPanel>();

    static Component Named(string name) => Scenes.Find("Canvas")!.FindFirst(name)!.Box!;

    [Station(24, Ui = "canvas")]
    static async Task Founding_a_guild_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("level 30", "give Verida 5000");
        await tour.Press(Key.G);
        await visit.Painted();
        await tour.Click(Named("shade 6"));
        await tour.Click(Named("New name"));
        await tour.Type("Tide Turners");
        await tour.Seconds(0.5);
        await tour.Save("canvas-guild-founding");
        await tour.Press(Key.Return);
        // Return only sends the name off, so the picture waits until the panel reports that it is
        // open.
        await tour.Until(() => Panel.IsOpen);
        await visit.Painted();
        await tour.Save("canvas-guild-new");
    }

    [Station(25, Ui = "canvas")]
    static async Task The_canvas_guild_window(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 0", "give Moon Iron Ore 90", "give Lampwort 30");
        await tour.Press(Key.G);
        await visit.Painted();
        await tour.Save("canvas-guild");
        await tour.Click(Panel.Members[3]);
        await tour.Seconds(0.5);
        await tour.Save("canvas-guild-member");

        await tour.Click(Panel.Object.FindFirst("How many")!.Box!);
        Panel.ToggleRankPopup();
        await tour.Seconds(0.5);
        await tour.Save("canvas-guild-ranks");
        await tour.Click(Named("Rights tab"));
        Panel.ChooseRank(2);
        await tour.Seconds(0.5);
        await tour.Save("canvas-guild-rights");
        // Hidden by hand, so that it cannot stand over the resources in the last picture.
        Panel.rankPopup.Hide();

        await tour.Press(Key.I);
        Panel.ShowResources();
        await visit.Painted();
        Scenes.FindComponent<CanvasInventory>()!.Slots.First(slot => slot.CurrentItem?.name == "Lampwort").Activate();
        await tour.Seconds(0.5);
        await tour.Save("canvas-guild-resources");
    }
}
