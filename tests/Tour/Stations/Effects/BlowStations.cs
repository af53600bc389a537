using Qel;
using Selvane;

/// <summary>Plain blows and shots, each as pictures of successive moments.</summary>
static class BlowStations
{
    static SelvaneClipMixerDriver Driver => SelvaneClipMixerDriver.LocalPlayer!;

    /// <summary>The camera looks across the fight, from near by.</summary>
    public static async Task<Visit> Enter(Tour tour, params string[] weapons)
    {
        var visit = await tour.EnterWorld();
        await visit.Settle();
        await visit.Try("go Yard Market");
        await visit.Try("level 5");
        foreach (var weapon in weapons) await Wield(visit, weapon);
        visit.Controller.CameraYaw = 40;
        await tour.Seconds(3);
        return visit;
    }

    public static async Task Wield(Visit visit, string weapon)
    {
        (await visit.Receive(weapon)).Activate();
        await visit.Answered();
    }

    /// <summary>A picture takes several frames, and a slash would be over before it.</summary>
    public static async Task Still(Tour tour, string name)
    {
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
            await NextBlow(tour);
            await Still(tour, $"{swing}-slash");
        }
        await tour.Frames(3);
        await Still(tour, "sparks-fly");
    }

    [Station]
    static async Task Fists_daggers_and_a_spear_land_their_blows(Tour tour)
    {
        var visit = await Enter(tour);
        await visit.Attack(await visit.Summon("Stonewarden", new(0, 0, 2.2f)));
        await NextBlow(tour);
        await Still(tour, "fist");
        await Wield(visit, "Moth Dagger");
        await NextBlow(tour);
        await Still(tour, "dagger");
        await Wield(visit, "Ford Spear");
        await NextBlow(tour);
        await NextBlow(tour);
        await Still(tour, "spear");
    }

    [Station]
    static Task An_arrow_leaves_flies_and_strikes(Tour tour) => Shoot(tour, "Heron's Bow", "arrow");

    [Station]
    static Task A_bolt_leaves_flies_and_strikes(Tour tour) => Shoot(tour, "Ferryman's Staff", "bolt");

    static async Task Shoot(Tour tour, string weapon, string shot)
    {
        var visit = await Enter(tour, weapon);
        visit.Controller.CameraYaw = 32;
        var foe = await visit.Summon("Mire", new(0, 0, 13));
        await visit.Attack(foe);
        await NextBlow(tour);
        await tour.Frames(1);
        await Still(tour, $"{shot}-leaves");
        await tour.Frames(3);
        await Still(tour, $"{shot}-flies");
        await tour.Until(() => !CombatImpactSync.HoldsDeath(foe.Oid));
        await tour.Frames(1);
        await Still(tour, $"{shot}-strikes");
    }

    static Task NextBlow(Tour tour)
    {
        var before = Driver.ImpactSerial;
        return tour.Until(() => Driver.ImpactSerial != before);
    }
}
