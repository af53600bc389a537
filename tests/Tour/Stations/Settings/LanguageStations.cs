/*
 * Saves the login, the character hall and the world once for each language but the first. The
 * stations bring a window up and hand it to InEach, which switches the language, runs an optional
 * step and takes the picture. InEach ends on language 0, so each station moves on to its next
 * window in English.
 */
using Qel;

/// <summary>What a player meets in the first minutes, in every language that the settings offer.</summary>
static class LanguageStations
{
    [Station]
    static async Task The_login_in_six_languages(Tour tour)
    {
        var login = await LoginVisit.Begin(tour);
        await InEach(tour, "login");
        await login.Click("qel_settingsButton");
        await tour.Seconds(0.6);
        // The step runs after the switch, so CurrentIndex picks the chip of the language just set.
        await InEach(tour, "login-settings", () => tour.Click(login.Find<Element>("qel_set_langChips").Children[QelLocalize.CurrentIndex]));
    }

    [Station]
    static async Task The_hall_in_six_languages(Tour tour)
    {
        // The realm's world is inhabited before the hall is opened on it.
        GameServers.OwnRealm!.World.Do(world => world.Inhabit());
        var hall = await HallVisit.Begin(tour, [new("Ana")]);
        await hall.Landed();
        await hall.Pick(0);
        await tour.Seconds(2);
        await InEach(tour, "hall");
        await hall.Click("quitButton");
        await InEach(tour, "hall-quit");
    }

    [Station]
    static async Task The_world_in_six_languages(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Name = "Anjali" });
        await visit.Arrange("level 47", "give Nightwarden 1 +7", "give Small Amrita 18", "give Ember Garnet 6");
        await tour.Seconds(4);
        await InEach(tour, "hud");
        await InEach(tour, "menu", Reopen);
        // The question must be raised anew for each language, from a freshly opened menu. The one
        // left by the last round is answered with "no" below, before the menu is closed.
        await InEach(tour, "menu-exit", async () =>
        {
            await Reopen();
            await visit.ClickInMenu("mnu_exit");
        });
        await visit.ClickInMenu("mnu_confirm_no");
        QelMainMenu.Close();
        await visit.OpenBags();
        await visit.OpenCard(visit.Cell("Nightwarden"));
        await InEach(tour, "bags");
        // Pressed twice because two things are open, the card on top of the bags.
        await tour.Press(Key.Escape);
        await tour.Press(Key.Escape);
        await visit.OpenSettings();
        foreach (var section in new[] { "graphics", "audio", "controls", "gameplay", "auto", "account" })
        {
            await tour.Click(visit.Settings.Need($"cx_sp_{section}"));
            await tour.Seconds(1);
            // Only the account section holds the language chips, so only there is one clicked; the
            // other sections pass null and are just pictured.
            await InEach(tour, $"settings-{section}", section != "account" ? null
                : () => tour.Click(visit.Settings.Need("ch_lang").Children[QelLocalize.CurrentIndex]));
        }

        // What the menu says of the player is written as it opens.
        async Task Reopen()
        {
            QelMainMenu.Close();
            await visit.OpenMenu();
        }
    }

    /// <summary>Saves a picture in each, and leaves English behind.</summary>
    static async Task InEach(Tour tour, string name, Func<Task>? open = null)
    {
        // Numbered before the first is skipped, so the loop starts at index 1 and each index still
        // fits SetLanguage. Skipping first would number the second language 0.
        foreach (var (index, language) in QelLocalize.Languages.Index().Skip(1))
        {
            QelLocalize.SetLanguage(index);
            if (open is not null) await open();
            await tour.Seconds(0.2);
            await tour.Save($"languages/{name}-{language.Code}");
        }
        QelLocalize.SetLanguage(0);
    }
}
