/*
 * Brings a played character up to usable objects in the world and saves pictures before, during
 * and after their use. The stations begin with Enter, which fills the world with Realm.Objects and
 * goes to the Gate. Approach then stands the character by a named object and sets the camera. The
 * shrine is used by pointer, the lever and the cellar by the F key, and the arch by walking. The
 * waits let a change reach the screen before the next picture.
 */
using Selvane;

/// <summary>Shrines, levers and locked ways, used by the prompt's key and by clicks.</summary>
static class UsableStations
{
    [Station]
    static async Task A_shrine_is_lit_and_a_lever_thrown(Tour tour)
    {
        var visit = await Enter(tour);
        await Approach(visit, tour, "Shrine of the Ford");
        await tour.Save("dark-shrine");
        // The aim is one unit above the shrine's position, turned into a screen point. It is
        // worked out once, after Approach has settled the camera, and serves the move, the press
        // and the release; a camera turned in between could make them miss.
        var shrine = Camera.Main!.WorldToScreen(InteractiveObjectsManager.Instance!.getInteractiveObject(9001)!.Object.Position + Vector3.Up);
        await tour.Point(InputKind.PointerMove, shrine);
        await tour.Seconds(0.3);
        await tour.Save("shrine-pointed-at");
        await tour.Point(InputKind.PointerDown, shrine);
        await tour.Point(InputKind.PointerUp, shrine);
        await tour.Seconds(0.8);
        await tour.Save("lighting-it");
        await tour.Seconds(1.4);
        await tour.Save("lit-shrine");

        await Approach(visit, tour, "Sluice Lever");
        await tour.Save("lever-up");
        await tour.Press(Key.F);
        await tour.Seconds(3.2);
        await tour.Save("lever-down");
    }

    [Station]
    static async Task The_cellar_wants_a_level_and_the_arch_takes_who_walks_in(Tour tour)
    {
        var visit = await Enter(tour);
        await Approach(visit, tour, "Sealed Cellar");
        // Pressed before the level and the Moon Iron are given, so that the refusal can be
        // pictured. The same key is pressed again once both are there.
        await tour.Press(Key.F);
        await tour.Seconds(0.5);
        await tour.Save("too-young-for-the-cellar");
        await visit.Try("level 6");
        await visit.Try("give Moon Iron");
        await tour.Seconds(1);
        await tour.Press(Key.F);
        // Waits for the scene itself, since loading takes no fixed time.
        await tour.Until(() => Scenes.Active.Name == "Qel_Forge");
        await tour.Seconds(3);
        await tour.Save("in-the-forge");

        await visit.GoTo("Qel_MainWorld", "Meadow");
        await visit.StandAt(new Vector3(113, 2, -80));
        visit.Controller.CameraYaw = -90;
        await tour.Seconds(1);
        await tour.Save("lotus-arch");
        // No use key here: with the yaw at -90, holding W walks the character into the arch.
        await visit.Game.Hold(Key.W, seconds: 1.5);
        await tour.Seconds(1);
        await tour.Save("on-the-market");
    }

    [Station]
    static async Task Places_change_with_the_hour_and_with_a_match(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.GoTo("Qel_MainWorld", "Ring");
        visit.Controller.CameraYaw = 180;
        await tour.Seconds(1);
        await tour.Save("champions-gate-down");
        await visit.Hear("arena_started", new() { ["timeLeft"] = 60_000 });
        await tour.Seconds(2);
        await tour.Save("champions-gate-rises");
        await visit.GoTo("Qel_MainWorld", "Shore");
        visit.Controller.CameraYaw = 0;
        // The lamps keep the world's clock, in whose day this sky has six: at 20 it is midnight above them, and at 14 noon.
        await visit.Try("hour 20");
        await tour.Seconds(3);
        await tour.Save("lamps-at-night");
        await visit.Try("hour 14");
        await tour.Seconds(6);
        await tour.Save("none-at-noon");
        await visit.GoTo("Qel_MainWorld", "Wood");
        await visit.StandAt(new Vector3(-148, 3, -184));
        visit.Controller.CameraYaw = 0;
        await tour.Seconds(2);
        await tour.Save("hidden-light");
    }

    static async Task<Visit> Enter(Tour tour)
    {
        var visit = await tour.EnterWorld(new() { Prepare = static world => world.Inhabit<Realm.Objects>() });
        await visit.GoTo("Qel_MainWorld", "Gate");
        return visit;
    }

    static async Task Approach(Visit visit, Tour tour, string name)
    {
        // The offset leaves the character a little to one side and short of the object, so it is
        // not hidden behind them.
        await visit.StandAt(name, new(-1.1f, 0, -1.6f));
        visit.Controller.CameraYaw = 0;
        await tour.Seconds(2);
    }
}
