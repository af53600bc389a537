/*
 * Drives the console of the game masters as a player would and saves a picture under admin/ at
 * each stage. A station enters a world of its own, opens the console through the visit, then names
 * the elements to press, write in or choose from. The adm_nav_ button of a page goes before the
 * fields of that page, since a page must be open to be used. Nothing is compared with the pictures
 * here; a station stops short only when a wait or a press cannot be fulfilled.
 */
using Qel;
using Selvane;

/// <summary>The console of the game masters, page by page.</summary>
static class ConsoleStations
{
    [Station]
    static async Task A_game_master_helps_herself(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenConsole();
        await tour.Seconds(1);
        await tour.Save("admin/items");

        // The search goes before the count, which is entered for what was found: 1 for the bow, 20
        // for the other three.
        foreach (var name in (string[])["bow", "Lampwort", "Moon Iron", "Small Amrita"])
        {
            await visit.EnterInConsole("adm_search", name);
            await visit.EnterInConsole("adm_count", name == "bow" ? "1" : "20");
        }
        await visit.WriteInConsole("adm_search", "a");
        await tour.Seconds(1);
        await tour.Save("admin/items-picked");

        await visit.InConsole("adm_nav_currency");
        await visit.EnterInConsole("adm_search", "");
        await visit.EnterInConsole("adm_count", "5000");
        await tour.Save("admin/currency");

        await visit.InConsole("adm_nav_skills");
        await visit.EnterInConsole("adm_search", "");
        await visit.EnterInConsole("adm_count", "3");
        await tour.Save("admin/skills");

        await visit.InConsole("adm_nav_player", "adm_gm_toggle");
        await visit.EnterInConsole("adm_exp", "60");
        await tour.Save("admin/player");

        await visit.InConsole("adm_nav_icons");
        await tour.Save("admin/icons");
    }

    [Station]
    static async Task A_game_master_travels_and_makes_it_rain(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenConsole();
        await visit.InConsole("adm_nav_teleport", "adm_tp_here");
        await visit.ChooseInConsole("adm_tp_loc", "Market");
        await visit.InConsole("adm_tp_loc_go");
        await tour.Save("admin/teleport");

        await visit.InConsole("adm_nav_world");
        await visit.WriteInConsole("adm_t_hour", "23");
        await visit.ChooseInConsole("adm_w_profile", "Rain");
        await visit.InConsole("adm_t_set", "adm_w_set");
        await tour.Save("admin/world");

        // Escape comes after the hour and the weather are set, and six seconds pass so that the
        // picture can show both in the world.
        await tour.Press(Key.Escape);
        await tour.Seconds(6);
        await tour.Save("admin/night-and-rain");
    }

    [Station]
    static async Task The_verbs_of_the_server(Tour tour)
    {
        var visit = await tour.EnterWorld();
        // Level 3 is for the picture of the locked page; the verb below raises it to 5, and the
        // page is then opened anew.
        await visit.OpenConsole(adminLevel: 3);
        await visit.InConsole("adm_nav_server");
        await tour.Save("admin/server-locked");

        await visit.Try("admin 5");
        await visit.InConsole("adm_nav_server");
        await visit.ChooseInConsole("adm_sv_profile", "Maintenance");
        await visit.InConsole("adm_sv_pvp");
        await tour.Save("admin/server-armed");

        // The realm is too quick to be seen at it: its answer is lost, and the count is the station's.
        await visit.Try("drop");
        await visit.InConsole("adm_sv_reload");
        // The wait compares the whole text, two spaces included. The 4 is the count set here; the
        // 11 comes from the game, so another total would leave the wait unfulfilled.
        SelvanePrefabManager.Instance!.reloaded = 4;
        await tour.Until(() => visit.ConsoleText("adm_sv_reload_v") == "reloading  4 / 11");
        await tour.Save("admin/server-reloading");
        // The failure is told to the guest from within the realm, as the true answer was dropped.
        // Only the start of the text is compared, so what follows it may vary.
        visit.InRealm(_ => visit.Guest.Tell("sv.reloaded", new() { ["failed"] = true }));
        await tour.Until(() => visit.ConsoleText("adm_sv_reload_v").StartsWith("reload failed"));
        await tour.Save("admin/server-reload-failed");

        // Both conditions must hold at once, the text and the open window, or the picture could
        // miss the window.
        await visit.InConsole("adm_sv_reload");
        await tour.Until(() => visit.ConsoleText("adm_sv_reload_v") == "definitions reloaded" && QelAdminWindow.IsOpen);
        await tour.Seconds(0.6);
        await tour.Save("admin/server-reloaded");
    }
}
