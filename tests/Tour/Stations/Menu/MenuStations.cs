using Qel;

/// <summary>The main menu, and the way out through it.</summary>
static class MenuStations
{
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

        EveryDoor.Install();
        await visit.SetOwn(("level", 40));
        await tour.Seconds(5);
        await visit.Try("karma 0");
        QelMainMenu.Open();
        await tour.Seconds(0.6);
        await tour.Save("menu/every-door");
        await tour.Click(QelMainMenu.Instance!.Need("mnu_switch"));
        await tour.Frames(2);
        await tour.Click(QelMainMenu.Instance.Need("mnu_confirm_yes"));
        await tour.Seconds(1.5);
        await tour.Save("menu/logout");
    }
}
