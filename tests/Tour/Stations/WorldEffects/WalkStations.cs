/*
 * Leads one character over the real map and keeps a picture at each stage: arrival in town, a
 * fight on the meadow, an area spell, a summon with a totem, then death and rising again. The legs
 * share one Visit and run in a fixed order, since later ones build on the level, weapon, place and
 * target that earlier ones leave. Shows ties most pictures to a named effect: it waits until the
 * effect is seen, lets it unfold for a moment, and keeps the picture under walk/.
 */
using Qel;
using Selvane;

/// <summary>The signs of the world as a player meets them: on the real map, one after another, and with nothing downloaded beforehand.</summary>
static class WalkStations
{
    const int WayOfTheReed = 3, RedGlow = 29055;

    [Station]
    static async Task One_walk_out_of_town(Tour tour)
    {
        var visit = await tour.EnterWorld();
        await visit.Try("level 20");
        await visit.TakeUp(WayOfTheReed);
        await visit.Wield("Reedcutter", enchanted: 2);
        await InTown(tour, visit);
        await visit.GoTo("Qel_MainWorld", "Meadow");
        await visit.Settle();
        await AFight(tour, visit);
        await AnArea(tour, visit);
        await Company(tour, visit);

        await visit.Die();
        // The button is clicked only after this pause; rising is then recognised by the same
        // AppearFx that InTown awaits on arrival.
        await tour.Seconds(3.2);
        await tour.Click(visit.Veil.Need("ov_veil_go"));
        await Shows(tour, visit, "FX_mob_" + QelPlayerSpawnFx.AppearFx, "risen-again");
    }

    static async Task Shows(Tour tour, Visit visit, string effect, string picture, double after = 0.4)
    {
        await visit.Sees(effect);
        await tour.Seconds(after);
        await BlowStations.Still(tour, "walk/" + picture);
    }

    static async Task InTown(Tour tour, Visit visit)
    {
        await visit.HasArrived();
        await visit.GoTo("Qel_MainWorld", "Gate");
        await Shows(tour, visit, "FX_mob_" + QelPlayerSpawnFx.AppearFx, "arrived", after: 0.2);
        ClientAPI.SetTarget((await visit.Summon("Tollan", new(-2, 0, 3))).Oid);
        await visit.Try("enchant 13");
        await Shows(tour, visit, "FX_selector_" + QelOndaraSelector.NpcFx, "no-glow-in-town", after: 1);
        // No glow is named here, although the weapon has just been enchanted to 13; on the meadow
        // AFight names RedGlow for the same player.
        await visit.Glows(visit.Player);
    }

    static async Task AFight(Tour tour, Visit visit)
    {
        await visit.Glows(visit.Player, RedGlow);
        // The offset is turned with the camera, so the foe stands in view whichever way the player
        // faces.
        var ahead = Camera.Main!.Object.Rotation * new Vector3(1.2f, 0, 1.4f);
        var warden = await visit.Summon("Stonewarden", ahead.Flat);
        await visit.Attack(warden);
        await visit.Download("MOB_EARTH_SPELL");
        await visit.Try("spell");
        await Shows(tour, visit, "FX_mob_MOB_EARTH_SPELL", "the-foe-casts");
        await visit.Try("crit");
        await Shows(tour, visit, "FX_mob_" + QelCritFx.Fx, "critical-hit", after: 0.1);

        await visit.Slay(warden);
        await tour.Seconds(1.5);
        // F acts on whatever is on offer, so it is pressed only once the verb has become loot.
        await tour.Until(() => InteractWithObject.Instance!.Verb == "loot");
        await tour.Press(Key.F);
        await Shows(tour, visit, "FX_loot_", "loot", after: 0.7);
        await visit.Try("level 21");
        await Shows(tour, visit, "FX_levelup_", "a-level");
    }

    /// <summary>Cast at a target, broken off, and placed by holding.</summary>
    static async Task AnArea(Tour tour, Visit visit)
    {
        await visit.Lay("Rain of Sparks", 0);
        var foe = await visit.Summon("Practice dummy", (Camera.Main!.Object.Rotation * new Vector3(-3, 0, 8)).Flat);
        ClientAPI.SetTarget(foe.Oid);
        await tour.Press(Key.Alpha1);
        await Shows(tour, visit, "FX_aoe_indicator", "area-at-the-target", after: 0.2);
        // Stepping aside while the spell is being cast breaks it off.
        await tour.Hold(Key.A, seconds: 0.6);
        await visit.Answered();
        await BlowStations.Still(tour, "walk/area-broken-off");

        ClientAPI.ClearTarget();
        // Without a cooldown the comparison with null is false and the wait ends at once; an
        // expiration of 50 holds it until the clock reaches 50.
        await tour.Until(() => !(visit.Bar[0].actionObject!.GetLongestActiveCooldown()?.expiration > Clock.Time));
        await tour.Seconds(1);
        var slot = Visit.On(visit.SlotOf("Rain of Sparks"));
        await tour.Point(InputKind.PointerMove, new(slot.X, slot.Y));
        await tour.Point(InputKind.PointerDown, new(slot.X, slot.Y));
        await tour.Seconds(0.8);
        // The pointer is still down while this is saved. Save ends by returning to the first size,
        // so the point worked out for the slot still fits on release.
        await tour.Save("walk/area-held");
        await tour.Point(InputKind.PointerUp, new(slot.X, slot.Y));
        await visit.Sees("FX_aoe_indicator");
        await visit.SeesNoMore("FX_aoe_indicator");
    }

    /// <summary>A summon and a totem come and go, with the ghosts looking on.</summary>
    static async Task Company(Tour tour, Visit visit)
    {
        foreach (var command in (string[])["ghosts", "summon Kudu", "totem 5"]) await visit.Try(command);
        await Shows(tour, visit, "FX_Guda_" + QelGudaTotemFx.AppearFx, "company", after: 1.5);
        NetworkAPI.SendTargetedCommand(visit.Player.Oid, "/petCommand despawn");
        await visit.Sees("Summon_farewell_");
        // Only the pet was told to leave; the totem's end is awaited without a command.
        await Shows(tour, visit, "FX_Guda_" + QelGudaTotemFx.DespawnFx, "company-goes");
    }
}
