/*
 * Enters the world afresh for each station, drives the main menu by element name and saves a
 * picture at each state worth seeing. The states are brought about from outside the menu: by realm
 * commands and own properties, by a site that fails or answers late, and by the device's battery.
 * Where an answer has to come, the code waits for a state or a text; elsewhere it lets plain
 * seconds pass.
 */
using System.Net;
using Qel;

/// <summary>The main menu, its tools, and the way out through it.</summary>
static class MenuStations
{
    /// <summary>
    /// Delay given to the site's answers, long enough for a picture of the waiting state to be
    /// saved before the answer changes it.
    /// </summary>
    static readonly TimeSpan Slow = TimeSpan.FromSeconds(1.5);

    [Station]
    static async Task The_menu_and_a_logout(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await tour.Until(() => GameWindow.IsWorldReady);
        await tour.Frames(2);
        await tour.Click(visit.Hud.Need("hud_menu"));
        await tour.Seconds(0.6);
        await tour.Save("menu/newcomer");
        QelMainMenu.Close();

        // The menu is opened a second time only after the level is 40, so the two pictures compare
        // a newcomer's menu with a later one.
        await visit.SetOwn(("level", 40));
        await tour.Seconds(5);
        await visit.Try("karma 0");
        await visit.OpenMenu();
        await tour.Save("menu/every-door");
        await visit.ClickInMenu("mnu_exit");
        await tour.Save("menu/exit");
        await visit.ClickInMenu("mnu_confirm_no", "mnu_switch");
        await tour.Save("menu/switch");
        await visit.ClickInMenu("mnu_confirm_yes");
        await tour.Seconds(1.5);
        await tour.Save("menu/logout");
    }

    [Station]
    static async Task A_veterans_purse_and_the_events(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Prepare = world => world.Inhabit<Realm.Events>() });
        await visit.Arrange("level 105", "kit money", "give World Battle Points 650");
        await visit.SetOwn(("guildName", "Lotus"), ("experience", 50), ("experience-max", 200));
        await visit.OpenMenu();
        // The tag tells that the event has reached the menu; before that the picture would lack
        // it.
        await tour.Until(() => visit.MenuText("mnz_evttag") == "LIVE EVENT");
        await visit.ClickInMenu("cur_row_wbp");
        await tour.Save("menu/live-event");

        await visit.Pull(visit.Menu.Need("evt_banner"), right: 120, up: 0);
        await visit.LetGo();
        await tour.Seconds(1);
        await visit.ClickInMenu("cur_c_wbp");
        await tour.Save("menu/coming-event");
        tour.Meant(Flaw.Overlap, "mnu_more");
        await visit.ClickInMenu("mnu_tab_more");
        await tour.Save("menu/more");
    }

    [Station]
    static async Task Getting_unstuck(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenMenu();
        await visit.ClickInMenu("util_unstuck");
        await tour.Seconds(3.2);
        await tour.Save("menu/unstuck-cast");
        await visit.OpenMenu();
        await tour.Save("menu/unstuck-behind-the-menu");
        QelMainMenu.Close();
        await tour.Seconds(18);
        await visit.OpenMenu();
        await tour.Save("menu/unstuck-cooling");
        // The running scene is put on the cast's own list of barred scenes while the menu is open,
        // so the change must show without opening it again.
        UnstuckCast.Instance!.unstuckDisabledScenes = [Scenes.Active.Name];
        await tour.Seconds(0.3);
        await tour.Save("menu/unstuck-blocked");
        await visit.ClickInMenu("util_shot");
        await tour.Save("menu/screenshot");
    }

    [Station]
    static async Task The_patch_notes(Tour tour)
    {
        var visit = await tour.EnterWorld();
        var troubles = GameServers.OwnRealm!.Site.Troubles;
        // The order of the three rounds matters: failing with nothing fetched yet gives Empty, an
        // answer gives Live, and failing again after that gives Stale.
        troubles.FailsWith = HttpStatusCode.InternalServerError;
        await visit.OpenMenu();
        await visit.ClickInMenu("util_notes");
        await Show(QelPatchNotes.State.Empty, "menu/notes-none");

        troubles.FailsWith = null;
        troubles.Delay = Slow;
        await visit.ClickInMenu("notes_retry");
        await tour.Save("menu/notes-fetching");
        await Show(QelPatchNotes.State.Live, "menu/notes");

        troubles.FailsWith = HttpStatusCode.InternalServerError;
        troubles.Delay = default;
        await visit.ClickInMenu("notes_v_1", "notes_retry");
        visit.Menu.Need<ScrollView>("notes_page").Offset = new(0, 2000);
        await Show(QelPatchNotes.State.Stale, "menu/notes-stale");

        // Waits for the state itself, so the picture does not depend on how long the answer took.
        async Task Show(QelPatchNotes.State state, string picture)
        {
            await tour.Until(() => QelPatchNotes.Instance!.Now == state);
            await tour.Save(picture);
        }
    }

    [Station]
    static async Task Redeeming_a_code(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.OpenMenu();
        await visit.ClickInMenu("mnu_tab_more", "more_redeem");
        await tour.Save("menu/code");
        await visit.Redeem("welcome 1");
        await tour.Save("menu/code-refused");
        // Set after the refused code, so only the second check is slow enough to be caught.
        GameServers.OwnRealm!.Site.Troubles.Delay = Slow;
        visit.Menu.Need<TextField>("rdm_field").Value = "WELCOME-1";
        await visit.ClickInMenu("rdm_go");
        await tour.Save("menu/code-checking");
        // The button reads otherwise while the check runs; REDEEM again means that the answer is
        // in.
        await tour.Until(() => visit.MenuText("rdm_go") == "REDEEM");
        await tour.Save("menu/code-accepted");
    }

    [Station]
    static async Task Sleep_and_the_sword(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.GiveVitals();
        await visit.OpenMenu();
        QelAfkLock.Instance!.SetAutoPlaying(true);
        await visit.ClickInMenu("util_power", "bat_note_b");
        await tour.Save("menu/battery");
        Device.Battery = 0.64f;
        await visit.ClickInMenu("bat_go");
        // Just over three minutes pass untouched before the sleeping screen is saved.
        await tour.Seconds(182);
        await tour.Save("menu/asleep");

        Device.Battery = 0.12f;
        await visit.SetOwn(("health", 9000));
        // The grip is pulled 170 upwards and held, which keeps the sword half drawn for the
        // picture; LetGo ends the pull.
        await visit.Pull(visit.Lock.Need("lock_grip"), right: 0, up: 170);
        await tour.Seconds(1.2);
        await tour.Save("menu/sword-half-drawn");
        await visit.LetGo();
        Device.Battery = -1;
        await visit.Die();
        await tour.Seconds(1.5);
        await tour.Save("menu/defeated-asleep");
    }
}
