/*
 * Stages creatures, summons and totems and pictures their effects. All stations but the last hand
 * a play to ByDayAndNight, which runs it twice within one visit, so a play must either clear away
 * what it made or reckon with finding it. Most pictures are timed in two steps: Sees waits until
 * the effect is there, and a short pause then picks the moment within it.
 */
using Qel;
using Selvane;
using static SignStations;

/// <summary>Creatures as they come, fight and go; summons, totems and ghosts.</summary>
static class CreatureEffectStations
{
    [Station]
    static Task A_creature_is_born_casts_dies_and_goes(Tour tour) => ByDayAndNight(tour, async (visit, save) =>
    {
        // The effects are fetched before the creature comes, so that a download does not shift the
        // moments pictured below.
        await visit.Download("MOB_EARTH_BORN", "MOB_EARTH_SPELL", "MOB_EARTH_FLW", "MOB_EARTH_IPT", "MOB_EARTH_DIE");
        var warden = await visit.Summon("Stonewarden", new(3, 0, 8));
        await AtTwoMoments(tour, save, "birth", 0.3, 0.7);
        await tour.Seconds(2);
        await visit.Try("spell");
        await visit.Sees("FX_mob_MOB_EARTH_SPELL");
        await tour.Seconds(0.5);
        await save("creature-casts");
        await visit.Sees("FX_mobfollow_");
        await tour.Seconds(0.55);
        await save("creature-bolt");
        await visit.Sees("FX_mob_MOB_EARTH_IPT");
        await tour.Seconds(0.12);
        await save("creature-impact");

        await visit.Slay(warden);
        await visit.Sees("FX_mob_MOB_EARTH_DIE");
        await AtTwoMoments(tour, save, "death", 0.35, 0.9);
        // Slaying leaves a corpse; dismissing it brings the last effect and also frees the spot
        // for the night.
        await visit.Dismiss(warden);
        await visit.Sees("FX_mob_despawn");
        await tour.Seconds(0.4);
        await save("corpse-goes");
    });

    [Station]
    static Task A_crowd_comes_at_once(Tour tour) => ByDayAndNight(tour, async (visit, save) =>
    {
        // Tells the two runs apart. By day no Mire is there yet and the flag is false; by night
        // the six of the day are still standing and it is true. This gives "baked-intros" by day
        // and "staged-intros" by night.
        QelMobIntroFx.ForcePerInstance = Visit.Shown("Mire").Length > 0;
        visit.InRealm(world =>
        {
            // The six stand in a row at -5, -3, -1, 1, 3 and 5 beside the visitor. By night the
            // row is at 2.5 instead of 5, in front of the one left from the day.
            for (var i = 0; i < 6; i++)
                world.Spawn("Mire", place: visit.Guest.Place + new Realm.Place(i * 2 - 5, 0, QelMobIntroFx.ForcePerInstance ? 2.5f : 5));
        });
        // The two kinds of intro are noticed differently, one by the renderer's count and the
        // other by its objects, so either will do.
        await tour.Until(() => QelSpawnFxRenderer.ActiveCount > 0 || Visit.Shown("FX_MON_IN").Length > 0);
        await AtTwoMoments(tour, save, QelMobIntroFx.ForcePerInstance ? "staged-intros" : "baked-intros", 0.3, 0.6);
        await tour.Seconds(2.5);
        await save("auras");
    });

    [Station]
    static Task A_summon_falls_when_its_time_is_over(Tour tour) => ByDayAndNight(tour, async (visit, save) =>
    {
        await visit.Try("summon Wolf");
        await tour.Seconds(2);
        await save("wolf");
        await visit.Try("summon Kudu");
        await tour.Seconds(3);
        await save("kudu");
        NetworkAPI.SendTargetedCommand(visit.Player.Oid, "/petCommand despawn");
        await visit.Sees("Summon_farewell_");
        await AtTwoMoments(tour, save, "farewell", 0.9, 2.5);
        // The farewell must be gone before the play ends, or the night's wait for it could be met
        // by the day's.
        await visit.SeesNoMore("Summon_farewell_");
    });

    [Station]
    static Task A_totem_counts_down_and_calls(Tour tour) => ByDayAndNight(tour, async (visit, save) =>
    {
        await visit.Try("totem 91");
        await visit.Sees("FX_Guda_" + QelGudaTotemFx.AppearFx);
        await tour.Seconds(0.5);
        await save("totem-appears");
        await visit.Try("totem 12");
        await visit.Sees("FX_Guda_" + QelGudaTotemFx.CallFx);
        await tour.Seconds(0.6);
        await save("totem-calls");
        // No command brings this about: the totem leaves by itself, and the station just waits for
        // it.
        await visit.Sees("FX_Guda_" + QelGudaTotemFx.DespawnFx);
        await tour.Seconds(0.5);
        await save("totem-goes");
    });

    [Station]
    static Task The_undead_are_ghosts(Tour tour) => ByDayAndNight(tour, async (visit, save) =>
    {
        // The ghosts of the day are still there by night, and are not called a second time.
        if (Visit.Shown("Mourning Shade").Length == 0) await visit.Try("ghosts");
        await visit.Sees("Mourning Shade");
        await tour.Seconds(3);
        await save("ghosts");
    });

    [Station]
    static async Task Ghosts_haunt_the_walled_court(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.GoTo("Qel_MainWorld", "Court");
        // The ghosts are put into the visitor's own instance of the map, as they would not be seen
        // from another.
        visit.InRealm(world =>
        {
            foreach (var name in (string[])["Restless Preta", "Mourning Shade"]) world.Spawn(name, visit.Guest.Instance);
            world.SetDown(visit.Guest, visit.Guest.Place + new Realm.Place(11, 0, -3));
        });
        await visit.Sees("Mourning Shade");
        await visit.Settle();
        visit.Controller.CameraYaw = 175;
        await tour.Seconds(2);
        await tour.Save("ghosts-in-the-court");
    }
}
