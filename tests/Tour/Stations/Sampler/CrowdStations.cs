/*
 * Photographs a crowd and a pet in the game world. Enter places 40 bodies, gives them two seconds
 * and hands back the visit. The crowd station then saves them with their QelCharacterLOD
 * components on, off, and on again under forced low memory. The pet station enters the world by
 * itself and drives the player with raw key events.
 */
using Qel;
using Selvane;

/// <summary>How many are drawn of a crowd.</summary>
static class CrowdStations
{
    static async Task<Visit> Enter(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        visit.Controller.CameraYaw = 0;
        visit.Controller.CameraPitch = 14;
        for (var i = 0; i < 40; i++)
        {
            // x wraps within a band from -3.5 to 3.5 while z grows steadily: i = 3 gives x = 0.41
            // - 3.5 = -3.09 and z = 3.25, and i = 39 ends at z = 30.25.
            Vector3 place = new(i * 2.47f % 7 - 3.5f, 0, 1 + i * 0.75f);
            // Mire fall on i = 4, 14, 24 and 34, lions on 9, 19, 29 and 39, which leaves 32
            // pilgrims.
            if (i % 5 == 4) await visit.Meet("Creatures/" + (i % 2 == 0 ? "Mire" : "Lion"), place, 180, ("attackable", true));
            else await visit.MeetNamed("Pilgrim", place);
        }
        await tour.Seconds(2);
        return visit;
    }

    [Station]
    static async Task Nobody_is_missing_until_memory_runs_low(Tour tour)
    {
        var visit = await Enter(tour);
        await tour.Save("crowd/guarded");
        var details = Scenes.FindComponents<QelCharacterLOD>();
        foreach (var detail in details) detail.Enabled = false;
        await tour.Seconds(1);
        await tour.Save("crowd/unguarded");
        foreach (var detail in details) detail.Enabled = true;

        ClientAPI.SetTarget(visit.World.GetMobNodes().MaxBy(static mob => mob.Position.Z)!.Oid);
        QelPerfGuards.ForceLowRam = true;
        await tour.Seconds(2);
        await tour.Save("crowd/low-memory");
    }

    [Station]
    static async Task A_pet_trails_behind_who_runs(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        await visit.SetOwn(Visit.Wearing("Pet", "NightCub"));
        await tour.Seconds(1);
        await tour.Save("pet/stands");
        // W counts as held until the KeyUp below, so the player is still running when the second
        // picture is taken.
        Input.Feed(new(InputKind.KeyDown) { Key = Key.W });
        await tour.Seconds(2);
        await tour.Save("pet/runs");
        Input.Feed(new(InputKind.KeyUp) { Key = Key.W });
        await tour.Seconds(1);
        await tour.Save("pet/is-back");
    }
}
