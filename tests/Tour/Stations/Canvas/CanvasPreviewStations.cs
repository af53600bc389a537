using Selvane;

/// <summary>Windows that no set-up has, since they only show how something could look.</summary>
static class CanvasPreviewStations
{
    static T Open<T>(string layout) where T : CanvasWindowBase
    {
        var window = Resources.Load<Template>(layout)!.Make(Scenes.Find("CanvasWindows")).Get<T>()!;
        window.Show();
        return window;
    }

    [Station(90, Ui = "canvas")]
    static async Task A_look_ahead_at_the_dungeons(Tour tour)
    {
        await tour.EnterWorld();
        var panel = Open<QelDungeonPanel>("canvas/travel/dungeon-preview");
        await tour.Seconds(0.5);
        await tour.Click(panel.vudedCards[2].FindFirst("CTA")!.Box!);
        await tour.Save("canvas-dungeons");
        await tour.Click(panel.vudedCards[1].FindFirst("CTA")!.Box!);
        await tour.Save("canvas-dungeons-lobby");
    }

    [Station(91, Ui = "canvas")]
    static async Task A_mock_up_of_the_map_directory(Tour tour)
    {
        await tour.EnterWorld();
        var directory = Open<QelMapDirectoryMockup>("canvas/maps/directory-mockup");
        await tour.Seconds(0.5);
        await tour.Click(directory.actionButton!);
        await tour.Seconds(1);
        await tour.Save("canvas-directory-mockup");
    }
}
