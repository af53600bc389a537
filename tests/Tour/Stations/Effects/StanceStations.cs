/*
 * Pictures how bodies and weapons are held: at rest in the sanctuary, drawn outside it, riding,
 * sitting and falling. The first station walks the player out of the gate with a held key and
 * watches IsSafe for the crossing; the second changes properties of people in the realm and
 * catches the movements between poses.
 */
using Qel;
using Selvane;

/// <summary>How people hold themselves and their weapons, in the sanctuary and beyond it.</summary>
static class StanceStations
{
    /// <summary>
    /// Asks the component that decides how the weapon is carried, so it needs a player whose scene
    /// object is present.
    /// </summary>
    static bool IsSafe(Visit visit) => visit.Player.SceneObject!.Get<CombatVisualController>()!.isInSanctuary;

    [Station]
    static async Task The_sword_rests_in_the_village_and_is_drawn_beyond_its_gate(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 9");
        await BlowStations.Wield(visit, "Reedcutter");
        await visit.GoTo("Qel_MainWorld");
        await visit.Settle();
        visit.Controller.CameraYaw = 180;
        await tour.Seconds(9.5);
        await tour.Save("stance/fidget-in-the-sanctuary");

        // The key stays down until its KeyUp below, so the player runs on through both pictures
        // and over the border.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.W });
        await tour.Seconds(2);
        await BlowStations.Still(tour, "stance/running-at-rest");
        // The border is noticed by the flag and not by a distance; the half second after it gives
        // time to draw the sword.
        await tour.Until(() => !IsSafe(visit));
        await tour.Seconds(0.5);
        await BlowStations.Still(tour, "stance/running-drawn");
        Input.Feed(new(InputKind.KeyUp) { Key = Key.W });
        await tour.Seconds(1);
        visit.Controller.CameraYaw = 60;
        await tour.Seconds(1);
        await tour.Save("stance/on-guard");

        await visit.Try("ride");
        await tour.Seconds(2);
        await tour.Save("stance/rider");
    }

    [Station]
    static async Task People_sit_down_stand_up_and_fall(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        visit.Controller.CameraYaw = 0;
        var sitter = await visit.MeetNamed("Ishani", new(-1.4f, 0, -1));
        SelvaneObjectNode[] falling = [await visit.MeetNamed("Harun", new(-1.3f, 0, 1.4f)), await visit.MeetNamed("Devaki", new(2, 0, 0))];
        await tour.Seconds(1);
        await visit.Change(sitter, ("sitState", 1));
        // The sitter and both who fall start close together, so 0.3 seconds later one picture has
        // them all on their way down.
        foreach (var one in falling) await visit.Change(one, ("deadstate", true));
        await tour.Seconds(0.3);
        await BlowStations.Still(tour, "stance/going-down");
        await tour.Seconds(2.5);
        await tour.Save("stance/down");
        await visit.Change(sitter, ("sitState", 0));
        await tour.Seconds(0.8);
        await BlowStations.Still(tour, "stance/standing-up");
    }
}
