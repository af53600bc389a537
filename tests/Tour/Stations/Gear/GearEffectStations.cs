/*
 * Pictures the effects that gear and patronage add to a fighter: weapon glows, slash ribbons,
 * wings and a cape. Each station enters through BlowStations, dresses the player or some
 * companions, waits for the effects to build up and takes stills. Hours are set through
 * SignStations, and ByDayAndNight repeats one still for each hour listed there. The glow and wing
 * settings changed here belong to their types and not to the visit, so the order of the steps
 * within a station matters.
 */
using Qel;
using Selvane;

/// <summary>What tells whose weapon is rare and who is a patron, by day and by night.</summary>
static class GearEffectStations
{
    /// <summary>
    /// Leaves the world at the last hour of the list, and later pictures in the same station are
    /// taken in that light. The light's name ends the picture's name, after "glows-" or "wings-".
    /// </summary>
    static async Task ByDayAndNight(Visit visit, Tour tour, string name)
    {
        foreach (var (hour, light) in SignStations.Hours)
        {
            await SignStations.SetHour(visit, hour);
            await BlowStations.Still(tour, $"{name}-{light}");
        }
    }

    [Station]
    static async Task Enchanted_weapons_glow(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        visit.Controller.CameraYaw = 0;
        await visit.Wield("Reedcutter", enchanted: 13);
        (string Name, float X, string Weapon, int Level, int Patron)[] bearers =
        [
            ("Arun", -2.6f, "Ford Spear", 3, 0), ("Bhima", -1.3f, "Nightwarden", 9, 1),
            ("Chandra", 1.3f, "Ferryman's Staff", 14, 2), ("Daksha", 2.6f, "Heron's Bow", 15, 0),
        ];
        foreach (var (name, x, weapon, level, patron) in bearers) await visit.BringArmed(name, new(x, 0, 1), weapon, level, patron);
        await visit.TurnWheel(2);
        await tour.Seconds(4);
        await ByDayAndNight(visit, tour, "glows");

        // The same group is kept in place while the mode changes, so these pictures differ from
        // the last one of the pair above by the glow alone.
        QelWeaponGlow.Current = QelWeaponGlow.Mode.Mine;
        await tour.Save("only-mine");
        QelWeaponGlow.Current = QelWeaponGlow.Mode.Off;
        await tour.Save("none");

        // The glow is still Off from the picture before. Both shells are switched off and the
        // materials reset while nothing glows, and the mode goes back to All last, so the glows
        // that return are made under the new settings.
        QelWeaponGlow.OndaraShell = false;
        QelWeaponGlow.LeanShell = false;
        foreach (var glow in Scenes.FindComponents<QelWeaponGlow>().ToArray()) glow.Object.Child("Rebuilt");
        QelWeaponGlow.ResetMaterials();
        QelWeaponGlow.Current = QelWeaponGlow.Mode.All;
        await tour.Seconds(1);
        await tour.Save("flowing-copies");
    }

    [Station]
    static async Task Swings_leave_ribbons(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        var foe = await visit.Summon("Practice dummy", new(0, 0, 2.2f));
        await visit.Attack(foe);
        // One fight runs through the three rounds; each round changes the weapon, its level and
        // the hour, and its name begins the names of two stills.
        foreach (var (weapon, level, hour, name) in ((string, int, int, string)[])
            [("Reedcutter", 0, 12, "plain"), ("Reedcutter", 13, 12, "red"), ("Ford Spear", 14, 23, "spear-by-night")])
        {
            await SignStations.SetHour(visit, hour);
            await visit.Wield(weapon, level);
            await tour.Seconds(0.5);
            // Both fighters are brought back to full health in each round, so that neither falls
            // before the last ribbon is pictured.
            foreach (var fighter in (SelvaneObjectNode[])[visit.Player, foe])
                await visit.Change(fighter, ("health", QelSafeClient.Stat(fighter, "health-max")));
            var trail = visit.Player.SceneObject!.GetInChildren<QelSlashTrail>()!;
            // The count is read before the wait, so a blow struck earlier does not satisfy it: if
            // it reads 7, the wait ends once it is no longer 7 and a ribbon exists as well.
            var blows = SelvaneClipMixerDriver.LocalPlayer!.ImpactSerial;
            await tour.Until(() => SelvaneClipMixerDriver.LocalPlayer.ImpactSerial != blows && trail.Ribbon is not null);
            await BlowStations.Still(tour, name + "-early");
            // A tenth of a second lies between the stills, to show the ribbon fresh and then
            // fading.
            await tour.Seconds(0.1);
            await BlowStations.Still(tour, name + "-late");
        }
    }

    [Station]
    static async Task Wings_go_by_level_and_patrons_wear_gold(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        visit.Controller.CameraYaw = 0;
        // Levels 99 and 100 stand side by side in the list to show both sides of that step. The
        // depth 7 - 1.8 * |x| sets the companions on a wedge: at x = 1.8 it gives 3.76, at x = 3.6
        // it gives 0.52, so the outer ones do not hide behind the inner ones.
        foreach (var (name, x, level) in ((string, float, int)[])[("Ana", -3.6f, 99), ("Bhima", -1.8f, 100),
            ("Chandra", 1.8f, 119), ("Devi", 3.6f, 60)])
        {
            var swift = await visit.Bring(name, new(x, 0, 7 - 1.8f * MathF.Abs(x)), (world, companion) => world.Try(companion, $"level {level}"));
            Visit.Order("Status/PFX_MSP2", level, swift, swift, length: 600);
        }
        visit.InRealm(world => world.Try(world.Companion("Devi"), "patron 2"));
        await visit.Switch("Devi", "wingskin", on: true);

        await visit.Try("patron 2");
        await visit.Try("effect Swift");
        // The skin is asked for first and then awaited; a picture taken before SkinReady could
        // miss the gold wings.
        QelWingSkin.Wanted = true;
        await tour.Until(() => QelWingSelect.SkinReady);
        await tour.Seconds(4);
        await ByDayAndNight(visit, tour, "wings");
    }

    [Station]
    static async Task A_cape_trails_and_swings_back(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        visit.Controller.CameraYaw = 90;
        await visit.Change(visit.Player, Visit.Wearing("Belt", "WatchCloak"));
        await SignStations.SetHour(visit, 12);
        await BlowStations.Still(tour, "standing");

        var reins = await visit.TakeReins();
        // The camera is placed once, from where the player stands before the run, and is not moved
        // again here. The run therefore passes through the picture, and the offset has to suit the
        // 0.7 seconds of running.
        Camera.Main!.Object.SetPlace(visit.Player.Position + new Vector3(-5, 1.5f, 2.8f), Quaternion.FromAngles(6, 90, 0));
        reins.Way = Vector3.Forward;
        await tour.Seconds(0.7);
        await BlowStations.Still(tour, "running");
        reins.Way = Vector3.Zero;
        // A quarter of a second after the halt the cape is still in motion; the full second
        // further down lets it come to rest.
        await tour.Seconds(0.25);
        await BlowStations.Still(tour, "stopping");
        await SignStations.SetHour(visit, 23);
        await tour.Seconds(1);
        await BlowStations.Still(tour, "at-rest-by-night");
    }
}
