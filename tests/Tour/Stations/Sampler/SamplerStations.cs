/*
 * Tries out, on the sampler scene, scripts for merging, distance, dissolving, post effects and
 * glow. Each station places what it needs, aims the scene's camera with Look, waits for the
 * scripts to act and saves pictures. BodyStations supplies the bodies, and SamplerScene the zones,
 * the monitor and the glow inspector that the key presses address.
 */
using Diya.Art;
using Qel;
using Selvane;

static class SamplerStations
{
    /// <summary>
    /// Asks for the main camera at each use and keeps no reference, so it follows whatever scene is
    /// loaded.
    /// </summary>
    static SceneObject Eye => Camera.Main!.Object;

    /// <summary>
    /// The two points must differ, since their difference is the direction of view.
    /// </summary>
    static void Look(Vector3 from, Vector3 at) => Eye.SetPlace(from, Quaternion.Look(at - from));

    [Station(Scene = SamplerScene.Name, With = typeof(SamplerScene))]
    static async Task A_merged_body_beside_an_unmerged_one(Tour tour)
    {
        SceneObject Guard(float x, bool merges)
        {
            var body = BodyStations.Place("Bodies/Man/Guard", "Vigil", 0.2f, new(x, 0, 0), 170);
            if (merges) body.Add<RuntimeSkinnedMeshCombiner>(static combiner => combiner.logSummary = true);
            return body;
        }

        // The order matters: pair[1] is the merging one, and the later request for a new merge
        // goes to it alone.
        SceneObject[] pair = [Guard(-0.8f, false), Guard(0.8f, true)];
        Look(new(0, 1.3f, -3.2f), new(0, 1.05f, 0));
        await tour.Seconds(0.6);
        await tour.Save("sampler-merged");
        foreach (var body in pair)
        {
            body.Find("Helmet_Crown")!.Active = false;
            body.Find("Cape_Guard")!.Active = false;
            Resources.Load<Clip>("Clips/Attack1")!.PoseAt(0.4f, body);
        }
        // Asked for after the pieces are hidden and the pose is set, so that the new merge starts
        // from the changed body.
        pair[1].Get<RuntimeSkinnedMeshCombiner>()!.RequestCombine();
        await tour.Seconds(0.6);
        await tour.Save("sampler-merged-changed");
    }

    [Station(Scene = SamplerScene.Name, With = typeof(SamplerScene))]
    static async Task Zones_fall_away_by_distance(Tour tour)
    {
        // Along z the zones at 25, 80 and 160 are 25, 80 and 160 away at first, then 70, 125 and
        // 205, then 145, 200 and 280, against limits of 40, 90 and 200. The minus sign serves as
        // the dash in names such as sampler-zones-45.
        foreach (var z in (int[])[0, -45, -120])
        {
            Look(new(0, 14, z), new(4, 4, z + 60));
            await tour.Seconds(0.5);
            await tour.Save($"sampler-zones{z}");
        }
    }

    [Station(Scene = SamplerScene.Name, With = typeof(SamplerScene))]
    static async Task Somebody_walks_out_of_sight_and_back(Tour tour)
    {
        // The zones begin at z = 25 and reach across x = 0, so they would stand between the camera
        // and the walker.
        Scenes.Find("Map")!.DestroyNow();
        var body = BodyStations.Place("Bodies/Woman/Traveller", "Wave", 0.4f, Vector3.Zero, 186, ("Sword", "Main Hand"));
        QelWeaponGlow.Apply(body.GetInChildren<GearDetail>()!.Object, level: 13, premium: false, mine: false, patron: 0, node: null);
        body.Add<QelCharacterLOD>();
        // Goes out past 92 to 97 and returns by 88 and 84, so both directions are pictured around
        // the same range. The index goes into the name because 3 occurs twice: without it the last
        // picture would share the first one's name.
        foreach (var (i, away) in new[] { 3, 60, 92, 97, 88, 84, 3 }.Index())
        {
            body.Position = new(0, 0, away);
            // From afar, through a long lens.
            Camera.Main!.FieldOfView = 2 * MathF.Atan2(1.3f, away) * Maths.Degrees;
            Look(new(0, 1.3f, 0), body.Position + Vector3.Up);
            await tour.Seconds(1);
            await tour.Save($"sampler-walk-{i}-at-{away}");
        }
    }

    [Station(Scene = SamplerScene.Name, With = typeof(SamplerScene))]
    static async Task A_body_dissolves(Tour tour)
    {
        var body = BodyStations.Place("Bodies/Woman/Traveller", "Wave", 0.4f, Vector3.Zero, 186);
        body.Find(GroundShadow.ObjectName)!.Hidden = true;
        body.Add<ShaderDissolveController>(dissolve =>
        {
            // The list is taken once, here, so gear put on later would not be in it.
            dissolve.targetRenderers = [.. body.GetAllInChildren<Renderer>()];
            dissolve.startDelay = 0;
            dissolve.duration = 3;
        });
        Look(new(0, 1.3f, -3), new(0, 1, 0));
        foreach (var moment in (string[])["begun", "half", "gone"])
        {
            // The waits add up to 0.65, 1.3 and 1.95 seconds, against a duration of 3.
            await tour.Seconds(0.65);
            await tour.Save("sampler-dissolve-" + moment);
        }
    }

    [Station(Scene = SamplerScene.Name, With = typeof(SamplerScene))]
    static async Task The_post_effect_off_and_on_and_the_monitor(Tour tour)
    {
        BodyStations.Place("Bodies/Man/Guard", "Vigil", 0.2f, new(0.5f, 0, 0), 170);
        Look(new(0, 1.5f, -4), new(0, 1.2f, 4));
        await tour.Seconds(0.3);
        await tour.Save("sampler-post-off");
        // Turned on only after the first picture, which is to show the scene without image passes.
        Quality.ImagePasses = true;
        var post = Eye.Add<SimplePostFX>(static post =>
        {
            post.contrast = 1.25f;
            post.saturation = 0.35f;
            post.vignetteIntensity = 0.6f;
        });
        await tour.Seconds(0.3);
        await tour.Save("sampler-post-on");
        // Off again, so that the effect does not colour the monitor's picture.
        post.Enabled = false;
        await tour.Press(Key.F1);
        await tour.Seconds(2.5);
        await tour.Save("sampler-monitor");
        await tour.Press(Key.F8);
        await tour.Seconds(0.2);
        await tour.Press(Key.F1);
        await tour.Save("sampler-pond-marked");
    }

    [Station(Scene = SamplerScene.Name, With = typeof(SamplerScene), IsDrawn = true)]
    static async Task The_glow_diagnostic(Tour tour)
    {
        Look(new(0, 8, -10), new(2, 3, 30));
        await tour.Seconds(0.5);
        await tour.Save("sampler-glow-before");
        await tour.Press(Key.F12);
        // The inspector works over several frames; its files are read only once it is no longer
        // busy.
        await tour.Until(static () => !Scenes.FindComponent<OndaraGlowInspector>()!.busy);
        // GetFiles promises no order, hence the sort. The first six characters of each file name
        // are cut off and the rest is joined to "sampler-glow", so a name must have at least six:
        // "abcdef-1.png" would become sampler-glow-1.
        foreach (var picture in Directory.GetFiles(OndaraGlowInspector.Dir, "*.png").Order())
            tour.Save("sampler-glow" + Path.GetFileNameWithoutExtension(picture)[6..], Texture.Decode(File.ReadAllBytes(picture))!);
        await tour.Save("sampler-glow-after");
    }
}
