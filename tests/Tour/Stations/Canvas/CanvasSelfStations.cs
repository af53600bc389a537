/*
 * Shows the canvas windows about the player's own character: class tree, info, boons, settings,
 * titles and rankings. Each station enters an inhabited world, opens windows with PressTool and
 * saves pictures. Escape closes one window before the next is opened, so that they do not cover
 * each other.
 */
using Selvane;

/// <summary>What the player learns of the own character on the canvas, and shows of it.</summary>
static class CanvasSelfStations
{
    [Station(30, Ui = "canvas")]
    static async Task The_tree_of_the_class_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.PressTool("ClassSkillsPanel");
        await visit.Painted();
        await tour.Seconds(0.5);
        await tour.Save("canvas-self/class");
        var window = Scenes.FindComponent<CanvasClassSkillsPanel>()!;
        // The second tab is chosen first, because the last node is looked up only after this click
        // and should belong to that tab.
        await tour.Click(window.tabButtons[1]);
        await tour.Click(window.Nodes.Last());
        await visit.Painted();
        await tour.Save("canvas-self/class-second");
    }

    [Station(30, Ui = "canvas")]
    static async Task Who_one_is_and_how_one_sits_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        await visit.PressTool("PlayerInfoPanel");
        await visit.Painted();
        await tour.Save("canvas-self/about");
        await tour.Press(Key.Escape);
        await visit.PressTool("BoonsPanel");
        await visit.Painted();
        await tour.Save("canvas-self/boons");
        await tour.Press(Key.Escape);
        await visit.PressTool("Game settings");
        await visit.Painted();
        await tour.Save("canvas-self/device");
        await tour.Press(Key.Escape);

        // Two gains are raised on the client, 400 and then 75 only 0.3 seconds later, so that the
        // second arrives close upon the first. The amount is passed as text in the last place,
        // after two empty arguments.
        SelvaneEventSystem.DispatchEvent("COMBAT_EVENT", "CombatExpGained", "", "", "400");
        await tour.Seconds(0.3);
        SelvaneEventSystem.DispatchEvent("COMBAT_EVENT", "CombatExpGained", "", "", "75");
        await tour.Click(Scenes.FindComponent<CanvasEmotePanel>()!.sitDownButton!);
        await tour.Seconds(1);
        await tour.Save("canvas-self/seated");
    }

    [Station(30, Ui = "canvas")]
    static async Task Titles_and_champions_on_the_canvas(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Inhabited = true });
        // The title and the standing are arranged before either window opens, so both have
        // something to show.
        await visit.Arrange("title Lionheart", "standing 40");
        await visit.PressTool("TitlesPanel");
        var book = Scenes.FindComponent<CanvasTitleBookPanel>()!;
        // The rows come later than the window, and the picture must not be taken of an empty book.
        await tour.Until(() => book.Rows.Any());
        await visit.Painted();
        await tour.Save("canvas-titles/quests");
        await tour.Click(book.tabButtons[2]);
        await visit.Painted();
        await tour.Save("canvas-titles/special");
        await tour.Press(Key.Escape);

        await visit.PressTool("GodRankingsPanel");
        var champions = Scenes.FindComponent<CanvasRankingsPanel>()!;
        // Waits until more than 200 entries have arrived, so the picture shows the list well
        // filled; a realm with fewer champions would not pass.
        await tour.Until(() => champions.Count > 200);
        await visit.Painted();
        await tour.Save("canvas-titles/champions");
    }
}
