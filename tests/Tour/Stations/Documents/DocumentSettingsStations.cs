/*
 * Opens the settings from the game menu, pictures its pages, and then gives the Skills action a
 * new key. The last part needs the controls page, which the loop over the tabs leaves open.
 */
using Selvane;

/// <summary>The settings in the framework's documents.</summary>
static class DocumentSettingsStations
{
    [Station(32, Ui = "documents")]
    static async Task The_documents_settings(Tour tour)
    {
        var visit = await tour.EnterWorld(new());
        await tour.Press(Key.Escape);
        var menu = Scenes.FindComponent<UISelvaneGameMenuManager>()!.Get<Document>()!.Root!;
        await tour.Click(menu.Need("settings-button"));
        await visit.Painted();
        var window = Scenes.FindComponent<UISelvaneSettings>()!.uiDocument!.Root!;
        await tour.Click(window.Need("item-quality"));
        await tour.Seconds(0.3);
        await tour.Save("document-settings/general");
        // Closes the opened quality list, so that it does not stand in the way of the tabs.
        await tour.Press(Key.Escape);
        var tabs = window.Need<UIButtonToggleGroup>("tab-menu").listofItems;
        // Zip pairs tabs and names by position, and Skip(1) leaves out "general", which is already
        // saved above.
        foreach (var (tab, page) in tabs.Zip(new[] { "general", "sound", "graphics", "controls" }).Skip(1))
        {
            await tour.Click(tab);
            await tour.Save($"document-settings/{page}");
        }

        // The grid has children other than key entries, so the row's data is checked before its
        // label is read.
        var skills = window.Need("windows-grid")
            .Children.First(static row => row.UserData is UISelvaneKeySettingsEntry && Visit.Says(row.Need<Label>("label").Text, "Skills"));
        window.Need<ScrollView>("tab-control").ScrollTo(skills);
        await tour.Click(skills.Need("button"));
        await tour.Save("document-settings/waiting");
        // While the entry waits for a key, L goes to it. The quest stations open the quest log
        // with this key, so Skills is given one that is in use.
        await tour.Press(Key.L);
        await tour.Seconds(0.5);
        await tour.Save("document-settings/taken");
    }
}
