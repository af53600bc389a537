using Qel;
using Selvane;

/// <summary>The administrators' panels of the older interfaces, and what they send across the screen.</summary>
static class PanelStations
{
    [Station(31, Ui = "canvas")]
    static async Task The_canvas_panel_of_the_administrators(Tour tour)
    {
        var visit = await Enter(tour);
        SelvaneCommand.HandleCommand("/admin");
        await visit.Painted();
        var panel = Scenes.FindComponent<CanvasAdminPanel>()!;
        async Task Press(string caption)
        {
            await tour.Click(panel.Object.GetAllInChildren<CanvasButton>().First(button =>
                button.Box.IsShown && button.Object.GetAllInChildren<CanvasLabel>().Any(label => label.Text == caption)));
            await visit.Painted();
        }

        await tour.Save("canvas-admin/travel");
        await Press("Gains");
        await tour.Save("canvas-admin/gains");
        await tour.Click(panel.chooseButtons[(int)AdminChooseType.Item]);
        panel.filterInputField.Text = "AMRITA";
        await visit.Painted();
        await tour.Save("canvas-admin/chooser");
        await tour.Click(panel.choosePanel.GetInChildren<CanvasAdminChooseEntry>()!);
        await visit.Painted();
        await Press("Weather");
        await Press("Read");
        await tour.Save("canvas-admin/weather");
        await Press("Server");
        panel.serverCommandProfile.Value = 1;
        await visit.Painted();
        await tour.Save("canvas-admin/server");
        await Press("Shut down");
        await tour.Seconds(3);
        await tour.Save("canvas-admin/banner");
        await Press("Quick");
        panel.Hide();
        await tour.Seconds(0.3);
        await tour.Save("quick-editor/menu");
        await tour.Click(Sketched("Spawn New Mob"));
        await tour.Seconds(0.3);
        await tour.Save("quick-editor/new");
        await tour.Click(Sketched("Change Template"));
        await tour.Seconds(0.3);
        await tour.Save("quick-editor/creatures");

        static Element Sketched(string text) => Panel.TopDown.SelectMany(static panel => panel.Root.FindAll<Button>()).First(button => button.Text == text);
    }

    [Station(31, Ui = "documents")]
    static async Task The_document_panel_of_the_administrators(Tour tour)
    {
        var visit = await Enter(tour);
        SelvaneCommand.HandleCommand("/admin");
        await visit.Painted();
        var panel = Scenes.FindComponent<UISelvaneAdminPanel>()!;
        async Task Press(string name)
        {
            await tour.Click(panel.uiDocument!.Root!.Need(name));
            await visit.Painted();
        }

        await tour.Save("document-admin/travel");
        await Press("GainCommands-button");
        await tour.Save("document-admin/gains");
        await Press("button-item-select");
        await tour.Save("document-admin/chooser");
        await Press("Weather-button");
        await Press("button-timeget");
        await tour.Save("document-admin/weather");
        await Press("ServerCommand-button");
        await tour.Save("document-admin/server");
    }

    static async Task<Visit> Enter(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("admin 5", "level 20");
        return visit;
    }
}
