/*
 * Plays staged effects in the Qel_MainWorld scene and saves pictures of them. The stations share
 * middle, the point on the ground that the rest is measured from: it has to be set first, by
 * GoToTheCourt or from the lamp, because Look places the camera and Row its bodies relative to it.
 * Row then plays the effects, waits, takes the pictures and clears the bodies away.
 */
using Diya.Art;
using Qel;

/// <summary>Staged effects side by side, as an artist judges them: each recipe in time, in every element, and every status.</summary>
static class StagedEffectStations
{
    /// <summary>Of the row of bodies.</summary>
    static Vector3 middle;

    [Station(Scene = "Qel_MainWorld")]
    static async Task Every_recipe_from_its_start_to_its_end(Tour tour)
    {
        GoToTheCourt();
        Look(new(0, 2.8f, -6.6f), height: 1);
        // The waits follow one another, so the pictures fall about 0.13, 0.33 and 0.83 seconds
        // after the start, besides the time that the pictures take.
        await Row(tour, "hands-circle-release", ["FIRE_RDY", "COLD_CST", "HOLY_ATV", "STEEL_ATK"], gap: 3.2f, 0.13, 0.2, 0.5);
        await Row(tour, "burst-aura-shards", ["FIRE_IPT", "COLD_IPT", "SPIRIT_STA", "COLD_SHARDS"], gap: 3.2f, 0.07, 0.15, 0.25);
        Look(new(0, 6, -12), height: 1);
        await Row(tour, "nova-rain", ["FIRE_NOVA", "COLD_RAIN"], gap: 10, 0.2, 0.25, 0.45);
    }

    [Station(Scene = "Qel_MainWorld")]
    static async Task Every_element_flies_and_strikes_at_fifteen_metres(Tour tour)
    {
        GoToTheCourt();
        Look(new(0, 4, -15), height: 1);
        await Row(tour, "impacts", [.. FxElement.All.Select(element => element.Word + "_IPT")], gap: 2.4f, 0.17);
        foreach (var (i, element) in FxElement.All.Index())
        {
            // Two columns, filled row by row: an even i starts at x -11 and an odd one at 0, and i
            // / 2 drops the remainder, so that 2 and 3 share the height 0.6.
            var from = middle + new Vector3(i % 2 * 11 - 11, i / 2 * 1.2f - 0.6f, -2);
            OndaraFxProjectile.Launch(Template(element.Word + "_FLW"), from, null, from + Vector3.Right * 20, 0.1f, homing: false);
        }
        await tour.Seconds(0.35);
        await BlowStations.Still(tour, "bolts");
    }

    [Station(Scene = "Qel_MainWorld")]
    static async Task Every_status_on_a_body(Tour tour)
    {
        GoToTheCourt();
        Look(new(0, 2.6f, -7.2f), height: 1.1f);
        foreach (var (page, names) in FxStatuses.All.Keys.Chunk(6).Index()) await Row(tour, $"statuses-{page + 1}", names, gap: 2.3f, 1.7);
    }

    [Station(Scene = "Qel_MainWorld")]
    static async Task A_wayside_urn_burns_by_night_and_spells_are_read_by_day(Tour tour)
    {
        var lamp = Scenes.FindComponents<OndaraFieldEffect>().First(field => field.effectName == FxScenery.Lamp);
        middle = OnGround(lamp.Object.Position);
        Look(new(1.5f, 2.2f, -4.5f), height: 1.4f);
        LandStations.SetSky(21);
        await tour.Until(() => lamp.Effect!.IsPlaying);
        await tour.Seconds(2);
        await tour.Save("lamp");

        // The point moves before Look, which reads it, and takes the height of the ground at its
        // new place.
        middle = OnGround(middle + new Vector3(5, 0, -9));
        Look(new(0, 4, -9), height: 1);
        LandStations.SetSky(12);
        await tour.Until(() => lamp.Effect!.LiveStages.Count == 0);
        await Row(tour, "by-day", ["FIRE_IPT", "COLD_CST", "HOLY_ATV", "PFX_POISON", "PFX_MS", "PFX_MSP2"], gap: 2.8f, 0.2, 1.2);
    }

    static void GoToTheCourt()
    {
        middle = OnGround(MapDescription.Of("Qel_MainWorld")!.Places["Court"] + Vector3.Forward * 6);
        LandStations.SetSky(21);
    }

    static Vector3 OnGround(Vector3 at) => at with { Y = Scenes.FindComponent<Landscape>()!.Terrain.HeightAt(at.X, at.Z) };

    static Template Template(string name) => Resources.Load<Template>(StagedEffects.Folder + name)!;

    /// <summary>
    /// Aims at the point height above middle. As middle drops out of the difference, from (0, 2.8,
    /// -6.6) with height 1 looks along (0, -1.8, 6.6).
    /// </summary>
    static void Look(Vector3 from, float height) => Camera.Main!.Object.SetPlace(middle + from, Quaternion.Look(Vector3.Up * height - from));

    /// <summary>Plays each effect on a body of its own, and takes a picture after each of the waits.</summary>
    static async Task Row(Tour tour, string picture, string[] names, float gap, params double[] waits)
    {
        List<SceneObject> bodies = [];
        foreach (var (i, name) in names.Index())
        {
            // Centred on middle: four names with a gap of 3.2 stand at -4.8, -1.6, 1.6 and 4.8.
            // Each gets the ground's height at its own place.
            var place = OnGround(middle + Vector3.Right * (gap * (i - (names.Length - 1) / 2f)));
            bodies.Add(BodyStations.Place(i % 2 == 0 ? "Bodies/Man/Traveller" : "Bodies/Woman/Guard", "Idle", 0.2f, place, 165));
            bodies[^1].Add<ClipMixer>().Play(Resources.Load<Clip>("Clips/Idle")!);
            // Nothing is awaited in this loop, so that the effects start together and one wait
            // serves for all.
            Template(name).Make().Get<OndaraFxEffect>()!.Play(bodies[^1]);
        }
        foreach (var (i, wait) in waits.Index())
        {
            await tour.Seconds(wait);
            await BlowStations.Still(tour, waits.Length > 1 ? $"{picture}-{i + 1}" : picture);
        }
        foreach (var body in bodies) body.DestroyNow();
    }
}
