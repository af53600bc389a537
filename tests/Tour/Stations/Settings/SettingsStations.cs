/*
 * Pictures each section of the settings in the world, the reset and sign-out questions, the touch
 * layout and the smaller settings at the login. The world stations enter, open the window and work
 * its controls by name through visit.Set, which takes them in the order given. The login station
 * goes through LoginVisit, as no world is entered there.
 */
using Qel;

/// <summary>The settings in the world and at the login.</summary>
static class SettingsStations
{
    [Station]
    static async Task Every_section_of_the_settings(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenSettings();
        await visit.Set("ch_fps/45", "sw_showfps");
        await tour.Save("settings/graphics");
        // Graphics is missing here because it was pictured above, as the section that the window
        // opens with.
        foreach (var section in new[] { "audio", "controls", "gameplay", "auto", "account" })
        {
            await tour.Click(visit.Settings.Need($"cx_sp_{section}"));
            await tour.Seconds(1.2);
            await tour.Save($"settings/{section}");
        }
    }

    [Station]
    static async Task A_reset_and_a_sign_out(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenSettings();
        await visit.Set("cx_sp_account", "act_reset");
        // Taken between the request and the "yes", while the question is still up.
        await tour.Save("settings/reset-question");
        await visit.Set("cx_yes");
        await tour.Save("settings/reset");
        await visit.Set("act_signout", "cx_yes");
        // SecondsLeft is null until the countdown runs, so this waits for the sign-out to have
        // truly begun.
        await tour.Until(() => QelLogout.SecondsLeft is not null);
        await tour.Seconds(0.3);
        await tour.Save("settings/signing-out");
    }

    [Station(Touch = true)]
    static async Task The_settings_for_fingers_and_without_a_compass(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // The minimap's instance is used on the next line, so the world has to be ready first.
        await tour.Until(() => GameWindow.IsWorldReady);
        // Removed before the settings are opened, so that they are built without it.
        QelMinimap.Instance!.Object.Destroy();
        await visit.OpenSettings();
        await visit.Set("cx_sp_gameplay");
        await tour.Save("settings/touch");
    }

    [Station]
    static async Task The_settings_at_the_login(Tour tour)
    {
        var login = await LoginVisit.Begin(tour);
        await login.Click("qel_settingsButton");
        await tour.Seconds(0.6);
        await tour.Save("settings/login");
        await login.Click("qel_set_quality");
        await tour.Seconds(0.3);
        await tour.Save("settings/login-presets");
    }
}
