/*
 * Catches weapon blows and shots at their telling moments. Enter prepares the player, weapon and
 * camera for these stations and for others; Still freezes the clock around a picture. The moments
 * are found through ImpactSerial, the counter of the player's animation driver: NextBlow waits for
 * it to change, Shoot for its first rise. A station therefore starts the attack first and takes
 * its picture right after the wait.
 */
using Qel;
using Selvane;

/// <summary>Plain blows and shots, each as pictures of successive moments.</summary>
static class BlowStations
{
    /// <summary>
    /// Read afresh at each use and not kept, so it is valid only once the player is in the world.
    /// </summary>
    static SelvaneClipMixerDriver Driver => SelvaneClipMixerDriver.LocalPlayer!;

    /// <summary>The camera looks across the fight, from near by.</summary>
    public static async Task<Visit> Enter(Tour tour, params string[] weapons)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        await visit.Try("go Yard Market");
        await visit.Try("level 9");
        // Each weapon replaces the one before it in the hand; with none given the player fights
        // with bare fists.
        foreach (var weapon in weapons) await Wield(visit, weapon);
        visit.Controller.CameraYaw = 40;
        await tour.Seconds(3);
        return visit;
    }

    /// <summary>
    /// Receives the weapon, uses it as a player would and waits for the realm's answer, so that it
    /// is in hand when this returns.
    /// </summary>
    public static async Task Wield(Visit visit, string weapon)
    {
        (await visit.Receive(weapon)).Activate();
        await visit.Answered();
    }

    /// <summary>A picture takes several frames, and a slash would be over before it.</summary>
    public static async Task Still(Tour tour, string name)
    {
        // With the scale at zero the scene stands still for as long as Save needs. Afterwards the
        // scale is 1, whatever it was before.
        Clock.Scale = 0;
        await tour.Save(name);
        Clock.Scale = 1;
    }

    [Station]
    static async Task A_sword_slashes_three_times(Tour tour)
    {
        var visit = await Enter(tour, "Reedcutter");
        var foe = await visit.Summon("Stonewarden", new(0, 0, 2.2f));
        await visit.Attack(foe);
        foreach (var swing in (string[])["first", "second", "third"])
        {
            await NextBlow(tour, visit, foe);
            await Still(tour, $"{swing}-slash");
        }
        // A few frames of running time after the third slash let the sparks spread.
        await tour.Frames(3);
        await Still(tour, "sparks-fly");
    }

    [Station]
    static async Task Fists_daggers_and_a_spear_land_their_blows(Tour tour)
    {
        var visit = await Enter(tour);
        var foe = await visit.Summon("Stonewarden", new(0, 0, 2.2f));
        await visit.Attack(foe);
        await NextBlow(tour, visit, foe);
        await Still(tour, "fist");
        await Wield(visit, "Moth Dagger");
        await NextBlow(tour, visit, foe);
        await Still(tour, "dagger");
        await visit.Arm(visit.Player, ("Dagger", "Dagger"), ("Dagger", "Dagger"));
        await NextBlow(tour, visit, foe);
        await Still(tour, "two-daggers");
        // Arming with a single dagger empties the second hand before the spear is taken up.
        await visit.Arm(visit.Player, ("Dagger", "Dagger"));
        await Wield(visit, "Ford Spear");
        // The first blow after the change of weapon is let pass and the second is pictured.
        await NextBlow(tour, visit, foe);
        await NextBlow(tour, visit, foe);
        await Still(tour, "spear");
    }

    [Station]
    static Task An_arrow_leaves_flies_and_strikes(Tour tour) => Shoot(tour, "Heron's Bow", "arrow", "ArrowHit");

    [Station]
    static Task A_bolt_leaves_flies_and_strikes(Tour tour) => Shoot(tour, "Ferryman's Staff", "bolt", "BoltHit");

    [Station]
    static async Task A_foe_stands_until_the_last_arrow_is_there(Tour tour)
    {
        var visit = await Enter(tour, "Heron's Bow");
        visit.Controller.CameraYaw = 32;
        var foe = await visit.Summon("Mire", new(0, 0, 13));
        await tour.Seconds(1.5);
        // With one point of health left the first arrow is deadly.
        await visit.Change(foe, ("health", 1));
        await visit.Attack(foe);
        // The realm declares the foe dead while the arrow is still in the air. The first picture
        // shows it standing, and the second, after the arrow has landed, shows it fallen.
        await tour.Until(() => foe.CheckBooleanProperty("deadstate"));
        await Still(tour, "last-arrow-flies");
        await tour.Seconds(1.2);
        await Still(tour, "last-arrow-fells");
    }

    static async Task Shoot(Tour tour, string weapon, string shot, string strike)
    {
        var visit = await Enter(tour, weapon);
        visit.Controller.CameraYaw = 32;
        var foe = await visit.Summon("Mire", new(0, 0, 13));
        await visit.Attack(foe);
        // The player has struck nothing yet in this visit, so the first count marks the moment
        // when the shot leaves the weapon.
        await tour.Until(() => Driver.ImpactSerial > 0);
        await tour.Frames(1);
        await Still(tour, $"{shot}-leaves");
        await tour.Frames(3);
        await Still(tour, $"{shot}-flies");
        // The strike effect is found by its instance name, for example "ArrowHit(Clone)", and its
        // appearance tells that the shot has landed.
        await tour.Until(() => Scenes.FindRoot(strike + "(Clone)") is not null);
        await tour.Frames(2);
        await Still(tour, $"{shot}-strikes");
    }

    /// <summary>The realm fights on while pictures are taken, so both are made whole first.</summary>
    static async Task NextBlow(Tour tour, Visit visit, SelvaneObjectNode foe)
    {
        foreach (var fighter in (SelvaneObjectNode[])[visit.Player, foe])
            await visit.Change(fighter, ("health", QelSafeClient.Stat(fighter, "health-max")));
        // Read after both are healed, so a blow that fell during the healing is not taken for the
        // next one.
        var before = Driver.ImpactSerial;
        await tour.Until(() => Driver.ImpactSerial != before);
    }
}
