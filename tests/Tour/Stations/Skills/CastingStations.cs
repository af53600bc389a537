/*
 * Pictures spells and statuses while a realm drives them. A station enters through BlowStations,
 * summons targets or companions, orders a cast and then waits for phases of the caster, Cast,
 * Apply and Hit in that order, instead of guessing at times. Short waits after a phase let the
 * effect show before the picture. Landed does this for the blow, and the last station orders
 * status effects directly, without a cast.
 */
using Qel;
using Selvane;

/// <summary>Skills as the realm orders them, the player's own and those of others.</summary>
static class CastingStations
{
    const int WayOfTheLamp = 8;

    [Station]
    static async Task A_bolt_is_cast_from_the_bar_and_another_is_broken_off(Tour tour)
    {
        var visit = await BlowStations.Enter(tour, "Ferryman's Staff");
        await visit.TakeUp(WayOfTheLamp);
        // The bolt needs a target, so one is set before the slot is clicked.
        ClientAPI.SetTarget((await visit.Summon("Stonewarden", new(0, 0, 11))).Oid);
        await tour.Seconds(1);
        await tour.Click(visit.SlotOf("Fire Bolt"));
        await visit.Reaches(visit.Player, CastPhases.Cast);
        await tour.Seconds(0.4);
        await BlowStations.Still(tour, "casting");
        await visit.Reaches(visit.Player, CastPhases.Apply);
        await tour.Seconds(0.3);
        await BlowStations.Still(tour, "bolt-flies");
        await Landed(tour, visit, visit.Player, "bolt-lands");

        await tour.Seconds(1);
        visit.UseSlot("Thunder Word");
        await visit.Reaches(visit.Player, CastPhases.Cast);
        // Walking during the Cast phase is what breaks the spell off, so the key must go down only
        // after that phase is reached.
        await tour.Hold(Key.W, seconds: 0.4);
        await tour.Seconds(0.3);
        await BlowStations.Still(tour, "broken-off");
    }

    [Station]
    static async Task Another_player_casts_at_five_creatures(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        visit.Controller.CameraYaw = 20;
        var eshan = await visit.Bring("Eshan", new(-1.5f, 0, 1));
        foreach (var (x, z) in ((float, float)[])[(-0.5f, 7), (0, 9), (0.6f, 11), (2.2f, 8), (-2.4f, 9)])
            await visit.Change(await visit.Summon("Mire", new(x, 0, z)), ("health-max", 900), ("health", 900));
        await tour.Seconds(1);
        foreach (var spell in (string[])["Rain of Sparks", "Frost Lance"])
        {
            await visit.Try($"as Eshan cast {spell}");
            // Waits on Eshan's phases and not on the player's, as he is the caster. "Frost Lance"
            // is saved as frost-lance-on-five.
            await Landed(tour, visit, eshan, spell.ToLowerInvariant().Replace(' ', '-') + "-on-five");
            await tour.Seconds(0.9);
        }
    }

    [Station]
    static async Task A_party_is_blessed_and_statuses_stay_on_their_bearers(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        visit.Controller.CameraYaw = 0;
        await visit.Bring("Chiro", new(-2, 0, 2));
        await visit.Bring("Devi", new(2, 0, 2));
        // Formed before the cast, so that the companions are party members when Drum of Haste
        // takes hold.
        await visit.Try("party Chiro Devi");
        await tour.Seconds(1);
        await visit.Try("cast Drum of Haste");
        await visit.Reaches(visit.Player, CastPhases.Hit);
        await tour.Seconds(0.35);
        await BlowStations.Still(tour, "party-buff");

        // One status for each bearer, named in the picture's name in the same order: player,
        // Chiro, Devi.
        await visit.Arrange("effect Swift", "as Chiro effect Iron Skin", "as Devi effect Poisoned");
        await tour.Seconds(1.5);
        await tour.Save("wings-iron-poison");
        await visit.Arrange("effect Mind Ward", "as Chiro effect Bound", "as Devi effect Lulled");
        await tour.Seconds(1.5);
        await tour.Save("shield-hold-sleep");
    }

    [Station]
    static async Task Spells_are_seen_to_land_on_creatures_of_every_size(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        visit.Controller.CameraYaw = 20;
        foreach (var (creature, spell) in ((string, string)[])[("Mire", "Thunder Word"), ("Temple lion", "Frost Lance"),
            ("Stonewarden", "Fire Bolt")])
        {
            var foe = await visit.Summon(creature, new(0, 0, 9));
            await visit.Change(foe, ("health-max", 900), ("health", 900));
            await visit.Try($"cast {spell}");
            await visit.Reaches(visit.Player, CastPhases.Apply);
            await tour.Seconds(0.25);
            var name = creature.ToLowerInvariant().Replace(' ', '-');
            // Three pictures for each creature: in flight, at the blow and 0.7 seconds later.
            // "Temple lion" gives on-temple-lion-1 to 3.
            await BlowStations.Still(tour, $"on-{name}-1");
            await Landed(tour, visit, visit.Player, $"on-{name}-2");
            await tour.Seconds(0.7);
            await BlowStations.Still(tour, $"on-{name}-3");
            // Taken out of the realm by its Oid, because the next creature is summoned to the same
            // spot.
            visit.InRealm(_ => visit.Guest.Instance.Remove(visit.Guest.Instance.Find(foe.Oid)!));
        }
    }

    [Station]
    static async Task Statuses_fit_creatures_of_every_size(Tour tour)
    {
        var visit = await BlowStations.Enter(tour);
        visit.Controller.CameraYaw = 0;
        visit.Controller.CameraPitch = 12;
        List<SelvaneObjectNode> bearers = [];
        foreach (var (model, x, z) in ((string, float, float)[])[("Mire", -1.3f, 1), ("Lion", 2.2f, 2),
            ("Stonewarden", -3, 5), ("MireMother", 2.4f, 9)])
            bearers.Add(await visit.Meet("Creatures/" + model, new(x, 0, z), 150));
        // Counts on across statuses and never starts over, so each order has its own number: with
        // four bearers POISON takes 1 to 4, SLEEP 5 to 8, and LT ends at 24.
        var number = 0;
        foreach (var status in (string[])["POISON", "SLEEP", "HOLD", "FIRE", "COLD", "LT"])
        {
            // The bearer is passed twice, so the effect both comes from and rests on the same
            // creature.
            foreach (var bearer in bearers) Visit.Order("Status/PFX_" + status, ++number, bearer, bearer);
            await tour.Seconds(1.6);
            await tour.Save("creatures-" + status.ToLowerInvariant());
        }
    }

    /// <summary>
    /// Call it once the cast is ordered and before its blow: it waits for the caster's Hit phase,
    /// then 0.15 seconds more for the effect to unfold.
    /// </summary>
    static async Task Landed(Tour tour, Visit visit, SelvaneObjectNode caster, string picture)
    {
        await visit.Reaches(caster, CastPhases.Hit);
        await tour.Seconds(0.15);
        await BlowStations.Still(tour, picture);
    }
}
