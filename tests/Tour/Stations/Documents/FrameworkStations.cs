using Qel;
using Sample;
using Selvane;

/// <summary>The framework's own windows and what stands around them.</summary>
static class FrameworkStations
{
    [Station(1, Ui = "documents", With = typeof(CofferWindow))]
    static async Task A_window_that_is_dragged_about(Tour tour)
    {
        var (visit, coffer) = await Enter(tour);
        await tour.Save("window");

        await tour.PointAt(coffer.Slots[0]);
        await tour.PointAt(coffer.Slots[0], InputKind.PointerDown);
        await tour.PointAt(coffer.Slots[10]);
        await tour.Seconds(0.3);
        await tour.Save("dragged");
        await tour.PointAt(coffer.Slots[10], InputKind.PointerUp);
        await visit.Answered();

        await tour.Click(coffer.Slots[10]);
        await tour.Seconds(0.5);
        await tour.Save("card");
    }

    [Station(2, Ui = "documents", With = typeof(CofferWindow))]
    static async Task Questions_and_the_way_out(Tour tour)
    {
        var (visit, coffer) = await Enter(tour);
        await tour.PointAt(coffer.Slots[0]);
        await tour.PointAt(coffer.Slots[0], InputKind.PointerDown);
        var beside = new Vector2(Screen.Width * 0.1f, Screen.Height * 0.5f);
        await tour.Point(InputKind.PointerMove, beside);
        await tour.Point(InputKind.PointerUp, beside);
        await tour.Seconds(0.6);
        await tour.Save("question");
        await tour.Press(Key.Escape);
        await tour.Press(Key.Escape);

        UISelvaneConfirmationPanel.Instance!.ShowConfirmationBox("Ana challenges you to a duel.", null, (_, _) => { }, 30);
        await tour.Seconds(0.5);
        await tour.Save("countdown");
        await tour.Press(Key.Escape);

        await tour.Press(Key.Escape);
        await tour.Seconds(0.6);
        await tour.Save("game-menu");
        await tour.Click(Panel.TopDown.Select(panel => panel.Root.Find("logout-button")).First(button => button is not null)!);
        await visit.Answered();
        await tour.Save("logout");
        await tour.Press(Key.Escape);
        await visit.Answered();
    }

    [Station(3, Ui = "documents")]
    static async Task Notices_of_every_kind(Tour tour)
    {
        await tour.EnterWorld();
        SelvaneEventSystem.DispatchEvent(EVENTS.ADMIN_MESSAGE, "The gates close for an hour at midnight.");
        SelvaneEventSystem.DispatchEvent(EVENTS.REGION_MESSAGE, "Zurorud Village");
        SelvaneEventSystem.DispatchEvent(EVENTS.ANNOUNCEMENT, "Item Created Lamp Post x2");
        SelvaneEventSystem.DispatchEvent(EVENTS.PVP_MESSAGE, "Ana has won a duel against <b>Belan</b>.");
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, "Target is too far away");
        await tour.Seconds(1);
        await tour.Save("notices");
    }

    static async Task<(Visit Visit, CofferWindow Coffer)> Enter(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Arrange("give Nightwarden 1 +9", "give Small Amrita 18", "give Ember Garnet 6", "give Lampwort 37");
        var coffer = Scenes.FindComponent<CofferWindow>(inactive: true)!;
        await tour.Press(Key.F9);
        await visit.Painted();
        return (visit, coffer);
    }
}
