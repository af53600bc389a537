/*
 * Runs scripts that change a sky, a fog, a colour or an object over time, and samples them at
 * chosen moments. Every test adds one script to a fresh scene, lets seconds or frames pass and
 * reads what the script wrote: a material, a renderer's overrides or the global fog. The moments
 * matter, as the expected values hold only for the sum of the waits so far.
 */
using Qel;
using Selvane;

namespace Tests.Scene;

/// <summary>Small scripts that scenes may carry: sky, fog, and whatever moves or fades by itself.</summary>
public class SceneEffectTests
{
    [Fact]
    public void A_sky_turns_from_day_to_evening_to_night_on_its_own_clock() => Play(async game =>
    {
        var sky = new Material("Sky");
        var time = new SceneObject("Time").Add<SkyboxTimeManager>(time => (time.skyboxMaterial, time.cycleDuration) = (sky, 10));
        List<string> periods = [];
        for (var i = 0; i < 11; i++)
        {
            // The first wait is half a second, so the samples fall at 0.5, 1.5 and so on up to
            // 10.5. The last lies past the ten-second cycle and shows that it starts over.
            await game.Seconds(i == 0 ? 0.5 : 1);
            periods.Add(time.currentTimePeriod);
        }
        Assert.Equal("Day Day Day Day Evening Evening Evening Night Night Night Day", string.Join(' ', periods));
        Assert.Same(sky, Sky.Material);
        // Setting the time by hand must recolour the sky at once, with no frame in between; 1
        // selects the evening.
        time.SetTimeOfDay(1);
        Assert.Equal(time.eveningTint, sky.Colour("_Tint"));
    });

    [Fact]
    public void Things_dissolve_after_a_delay_and_anew_each_time_they_are_switched_on() => Play(async game =>
    {
        var body = new SceneObject("Body").Add<MeshRenderer>();
        // The empty entry must be skipped without stopping the renderer after it.
        body.Add<ShaderDissolveController>(dissolve => dissolve.targetRenderers = [null, body]);
        async Task<float> After(double seconds)
        {
            await game.Seconds(seconds);
            return body.Overrides.Float("_DissolveAmount");
        }

        // The waits add up: nothing at 0.9 seconds, about half at 2.0 and all of it at 3.2. After
        // the object is switched off and on, the delay runs again and the amount is back at 0.
        Assert.Equal(0, await After(0.9));
        Assert.Equal(0.5f, await After(1.1), 0.08f);
        Assert.Equal(1, await After(1.2));
        body.Object.Active = false;
        body.Object.Active = true;
        Assert.Equal(0, await After(0.5));
    });

    [Fact]
    public void A_tint_runs_along_its_gradient_and_back_without_touching_materials() => Play(async game =>
    {
        var shared = new Material("Lit");
        var lamp = new SceneObject("Lamp").Add<MeshRenderer>(lamp => lamp.Material = shared);
        lamp.Add<QelGradientTint>(static tint =>
        {
            tint.gradient = new([(0, Colour.Black), (1, Colour.White)]);
            tint.cycleSeconds = 1;
        });
        // One cycle runs one way only: 0.5 seconds gives the middle, 1 the white end, 1.5 the
        // middle again and 2 the black start.
        foreach (var expected in new[] { 0.5f, 1, 0.5f, 0 })
        {
            await game.Seconds(0.5);
            Assert.Equal(expected, lamp.Overrides.Colour("_BaseColor").R, 0.07f);
        }
        // The tint was read from the renderer's overrides, so the shared material must keep its
        // white.
        Assert.Equal(Colour.White, shared.Tint);
    });

    /// <summary>
    /// Start and end are 4 and 40 percent of the camera's range: 1000 gives 40 and 400, 500 gives
    /// 20 and 200.
    /// </summary>
    [Theory]
    [InlineData(1000, 40, 400)]
    [InlineData(500, 20, 200)]
    public void Fog_follows_how_far_its_camera_sees(float far, float start, float end) => Play(async game =>
    {
        var eye = new SceneObject("Eye").Add<Camera>(eye => eye.Far = far);
        // The image passes are switched on before the fog is added, and the picture has to be
        // complete before the fog's material is read.
        Quality.ImagePasses = true;
        var fog = eye.Add<SimpleGradientFog>();
        await game.Frames(3);
        await game.Until(() => Screen.IsComplete);
        Assert.Equal(new(start, end, 0.7f, 1.5f), fog.fogMaterial!.Vector("_FogParams"));
        fog.Enabled = false;
        await game.Frames(1);
    }, new() { Screen = ScreenKind.OffScreen, Width = 32, Height = 32 });

    [Fact]
    public void The_world_keeps_a_fog_that_was_forced_on_it() => Play(async game =>
    {
        new SceneObject("Fog").Add<ForceFogRuntime>();
        // Another script's change is imitated here; within two frames the forced value must be
        // back.
        Fog.End = 9;
        await game.Frames(2);
        Assert.Equal((true, 43, 445), (Fog.On, Fog.Start, Fog.End));
    });

    [Fact]
    public void A_highlight_starts_anew_with_what_it_belongs_to_and_a_delayed_animator_later() => Play(async game =>
    {
        var chest = new SceneObject("Chest");
        var glow = new SceneObject("Glow", chest) { Tag = "Highlight" };
        var started = glow.TreeVersion;
        var refresher = new SceneObject("Refresher", chest) { Tag = "Highlight" };
        refresher.Add<HighlightRefresher>();
        // Two steps in the version fit one switch off and one on, already made when Add returns.
        // The refresher bears the same tag and must not be left switched off itself.
        Assert.Equal((started + 2, true, true), (glow.TreeVersion, glow.Active, refresher.Active));
        await game.Frames(1);
    });
}
