/*
 * Pictures the pointer and the click marker as they are without touch. One station clicks the
 * ground and then holds the other button; the other lays the pointer images side by side on the
 * HUD.
 */
using Qel;

static class KeyboardFormStations
{
    [Station]
    static async Task A_click_leaves_a_glow_and_the_right_button_turns(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        await visit.ClickAt(Visit.OnScreen(visit.Player.Position + new Vector3(1.5f, 0, 7)));
        await tour.Seconds(0.4);
        await tour.Point(InputKind.PointerMove, new(800, 400));
        // The button is not released, so the picture is taken while the view is being turned.
        await tour.Point(InputKind.PointerDown, new(800, 400), button: 1);
        await tour.Save("click-marker");
    }

    [Station]
    static async Task The_pointers_of_the_keyboard_form(Tour tour)
    {
        await tour.EnterWorld();
        string[] names = ["normal1", "normal2", "sword1", "sword3", "npc1", "npc4", "hand1", "hand3", "rbutton1"];
        var shelf = new Element { Style = { Direction = FlexDirection.Row, Position = Placement.Absolute, Left = 300, Top = 500 } };
        foreach (var name in names)
            shelf.Add(new() { Style = { Width = 240, Height = 240, BackgroundImage = Resources.Load<Texture>($"UI/Cursors/qel_cur_{name}") } });
        // The shelf hangs from the HUD's root, so the world has to be entered first.
        QelHudSystem.Instance!.Root!.Add(shelf);
        await tour.Save("desk-pointers");
    }
}
