using Qel;
using Selvane;

/// <summary>The ashram in the older interface: its window with nine pages, the browser of guilds, and founding one.</summary>
static class CanvasAshramStations
{
    static QelGuildHomePanel Home => Scenes.FindComponent<QelGuildHomePanel>()!;

    static Component Named(string name) => Scenes.Find("Canvas")!.FindFirst(name)!.Box!;

    /// <summary>What can be pressed now and says so.</summary>
    static Component Saying(string caption) => Scenes.Find("Canvas")!.GetAllInChildren<CanvasLabel>()
        .First(label => label.Box.IsShown && label.Text.Equals(caption, StringComparison.OrdinalIgnoreCase) && label.GetInParents<CanvasControl>() is not null)
        .GetInParents<CanvasControl>()!;

    static async Task Press(Tour tour, string caption)
    {
        await tour.Click(Saying(caption));
        await tour.Seconds(0.4);
    }

    static async Task Turn(Tour tour, Tests.Visit visit, string page)
    {
        await Press(tour, page);
        await visit.Answered();
        await visit.Painted();
        await tour.Save($"canvas-ashram/{page.ToLowerInvariant()}");
    }

    [Station(24, Ui = "canvas")]
    static async Task The_canvas_ashram_and_its_pages(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.Arrange("guild rank 0", "give Moon Iron Ore 90", "give Lampwort 30", "give Ashram Silver 40", "as Ilo apply");
        Scenes.FindComponent<QelGuildBrowsePanel>()!.Toggle();
        await visit.Answered();
        await visit.Painted();
        await tour.Save("canvas-ashram/roster");
        foreach (var page in (string[])["Notice", "Settings", "Resources", "Exams", "Dungeon", "Applications", "Shop", "Crafting"]) await Turn(tour, visit, page);
    }
}
