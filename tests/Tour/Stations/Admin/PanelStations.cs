/*
 * Walks through two administrators' panels, one on a canvas and one in a document, using the same
 * round of travel, gains, weather and server. Each station first gets its rights from Enter, opens
 * the panel with /admin, waits until it is painted and only then looks the component up. Local
 * helpers click and wait for the next painting, so that a later step meets the panel as the
 * earlier one left it. The canvas station goes on into the quick editor, whose buttons are found
 * in other panels.
 */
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
        // Finds a button by the exact text of a label within it, among the shown ones only. The
        // place counts from 0 among buttons of one caption, so Press("Go", 3) clicks the fourth
        // shown Go; too few of them make ElementAt throw. The search runs anew at each press.
        async Task Press(string caption, int place = 0)
        {
            await tour.Click(panel.Object.GetAllInChildren<CanvasButton>().Where(button =>
                button.Box.IsShown && button.Object.GetAllInChildren<CanvasLabel>().Any(label => label.Text == caption)).ElementAt(place));
            await visit.Painted();
        }
        // The number of the type is the index of its button, so the order of chooseButtons must
        // follow AdminChooseType. The filter is painted before the entry is clicked, or the click
        // could hit the unfiltered list. An empty name narrows nothing by text, and the entry
        // found first is taken.
        async Task Choose(AdminChooseType type, string name)
        {
            await tour.Click(panel.chooseButtons[(int)type]);
            panel.filterInputField.Text = name;
            await visit.Painted();
            if (type == AdminChooseType.Item) await tour.Save("canvas-admin/chooser");
            await tour.Click(panel.choosePanel.GetInChildren<CanvasAdminChooseEntry>()!);
            await visit.Painted();
        }

        await Press("Switch mode");
        panel.instanceLocs.Value = 1;
        await Press("Go", 3);
        await tour.Seconds(1);
        await tour.Save("canvas-admin/travel");
        await Press("Gains");
        await Choose(AdminChooseType.Item, "AMRITA");
        await Choose(AdminChooseType.Currency, "");
        await Choose(AdminChooseType.Skill, "");
        panel.expField.Text = "500";
        panel.currencyCountField.Text = "30";
        // The things to gain and their counts are filled in above, before the four Get buttons are
        // pressed in turn, places 0 to 3.
        for (var gain = 0; gain < 4; gain++) await Press("Get", gain);
        await tour.Seconds(1);
        await tour.Save("canvas-admin/gains");
        await Press("Weather");
        await Press("Read");
        panel.timeFields[3].Text = panel.timeFields[4].Text = "0";
        await Press("Set");
        await Choose(AdminChooseType.Weather, "rain");
        // The page has more than one shown Set: place 0 was used for the time above, place 1 is
        // for the weather chosen just before.
        await Press("Set", 1);
        await tour.Seconds(5);
        await tour.Save("canvas-admin/weather");
        await Press("Server");
        await Press("Reload");
        await tour.Seconds(2);
        await tour.Save("canvas-admin/reloaded");
        panel.serverCommandProfile.Value = 1;
        await visit.Painted();
        await tour.Save("canvas-admin/server");
        await Press("Shut down");
        await tour.Seconds(3);
        await tour.Save("canvas-admin/banner");
        await Press("Quick");
        // Hidden by a direct call, so that the panel does not cover the quick editor in the
        // pictures that follow.
        panel.Hide();
        await tour.Seconds(0.3);
        await tour.Save("quick-editor/menu");
        await tour.Click(Sketched("Spawn New Mob"));
        await tour.Seconds(0.3);
        await tour.Save("quick-editor/new");
        await tour.Click(Sketched("Change Template"));
        await tour.Seconds(0.3);
        await tour.Save("quick-editor/creatures");

        // Looks through the panels from the top down at the moment of the call and takes the first
        // button of that exact text. First throws if there is none, so the menu needs its short
        // wait before the next search.
        static Element Sketched(string text) =>
            Panel.TopDown.SelectMany(static panel => panel.Root.FindAll<Button>()).First(button => button.Text == text);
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

        void Type(string field, string text) => panel.uiDocument!.Root!.Need<TextField>(field).Value = text;
        // The name of the button opens the chooser, and the filter must be painted before the
        // entry is pressed. Only the item chooser is pictured, as the filter for the others is
        // empty or belongs to the weather.
        async Task Choose(string button, string name)
        {
            await Press(button);
            Type("choose-search-field", name);
            await visit.Painted();
            if (button == "button-item-select") await tour.Save("document-admin/chooser");
            await Press("choose-item-name");
        }

        await Press("GMStatus-button");
        panel.uiDocument!.Root!.Need<UIDropdown>("Location-dropdown").Value = 1;
        await Press("Button-goto-location");
        await tour.Seconds(1);
        await tour.Save("document-admin/travel");
        await Press("GainCommands-button");
        await Choose("button-item-select", "AMRITA");
        await Choose("button-currency-select", "");
        await Choose("button-skill-select", "");
        // All four amounts are typed before any of the four buttons is pressed, so each gain goes
        // out with 30.
        foreach (var field in (string[])["Text-Experience", "field-item", "field-currency", "field-skill"]) Type(field, "30");
        foreach (var button in (string[])["Button-Experience", "button-item", "button-currency", "button-skill"]) await Press(button);
        await tour.Seconds(1);
        await tour.Save("document-admin/gains");
        await Press("Weather-button");
        await Press("button-timeget");
        Type("time-hour-text", "0");
        await Press("button-timeset");
        await Choose("button-weather-profile", "rain");
        await Press("button-weather-profile-set");
        await tour.Seconds(5);
        await tour.Save("document-admin/weather");
        await Press("ServerCommand-button");
        await Press("reload-button");
        await tour.Seconds(2);
        await tour.Save("document-admin/server");
    }

    /// <summary>
    /// The verbs are arranged before the visit is handed back, so the callers open their panels
    /// with the rights already given.
    /// </summary>
    static async Task<Visit> Enter(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("admin 5", "level 20");
        return visit;
    }
}
