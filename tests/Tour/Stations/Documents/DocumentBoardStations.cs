/*
 * Gives the visitor something to show on the boards, opens them one after another from the toolbar
 * and saves them. Escape closes a window before the next is opened. Open clicks the toolbar button
 * and waits for painting; the event list is not opened but pointed at.
 */
using Selvane;

/// <summary>Rankings, standings, achievements and world events, in the framework's documents.</summary>
static class DocumentBoardStations
{
    [Station(31, Ui = "documents")]
    static async Task The_documents_boards(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await Open(visit, "toolbar-rankings");
        await tour.Save("document-boards/rankings");
        await tour.Press(Key.Escape);

        // Standings on both sides of zero, from 3200 down to -1700, set before the window opens.
        // The names contain spaces and so are quoted in the command.
        foreach (var (faction, points) in new[] { ("Keepers of the Lamp", 3200), ("The Drowned Court", -1700),
            ("Wardens of the Reeds", 650), ("The Unlit", -400) })
            await visit.Try($"reputation \"{faction}\" {points}");
        await Open(visit, "toolbar-factions");
        await tour.Save("document-boards/factions");
        await tour.Press(Key.Escape);

        await visit.Arrange("title First Blood");
        await Open(visit, "toolbar-achievements");
        var name = Scenes.FindComponent<UISelvaneAchievement>()!.uiDocument!.Root!.FindAll<Label>()
            .First(static label => Visit.Says(label.Text, "First Blood"));
        await tour.Click(name);
        await visit.Painted();
        await tour.Seconds(0.5);
        await tour.Save("document-boards/achievements");
        await tour.Press(Key.Escape);

        // Needs at least one event in the grid, as the first child is taken unchecked.
        await tour.PointAt(Scenes.FindComponent<UISelvaneGlobalEventList>()!.uiDocument!.Root!.Need("grid").Children[0]);
        await tour.Seconds(1);
        await tour.Save("document-boards/events");
    }

    static async Task Open(Visit visit, string button)
    {
        await visit.Game.Click(DocumentUi.Panel.Root.Need(button));
        await visit.Painted();
    }
}
