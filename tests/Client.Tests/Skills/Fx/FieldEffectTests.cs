/*
 * Checks when an effect placed in a map plays, by the hour of the sky and by the camera's
 * distance. Lamp builds a small map with one such effect, and the tests then change the hour or
 * place the camera and wait for the game to notice. The hours and distances sit right at the
 * limits, so a change to either limit shows.
 */
using Qel;
using static Tests.Fx.FxFixtures;
using static Qel.OndaraFieldEffect;

namespace Tests.Fx;

public class FieldEffectTests
{
    /// <summary>
    /// A reach of zero leaves the usual distance in force, which the rows below put at 180.
    /// </summary>
    static OndaraFieldEffect Lamp(When when, float reach = 0) => SceneObject.Build("Map", map =>
    {
        map.Add<QelMapFxRoot>(root => root.activeDistanceOverride = reach);
        Resources.Load<Template>(StagedEffects.Folder + FxScenery.Lamp)!.Fill(map.Child("Lamp"));
        map.Child("Lamp").Add<OndaraFieldEffect>(lamp => lamp.when = when);
    }).GetInChildren<OndaraFieldEffect>()!;

    [Fact]
    public void A_night_lamp_burns_from_dusk_and_runs_down_at_dawn() => Rehearse(async game =>
    {
        var sky = new SceneObject("Sky").Add<OndaraDayNightCycle>(cycle =>
        {
            cycle.advanceAutomatically = false;
            cycle.timeOfDay = 17.9f;
        });
        var lamp = Lamp(When.Night);
        await game.Seconds(1.5);
        var flame = lamp.Effect!;
        Assert.False(flame.IsPlaying);
        sky.timeOfDay = 18;
        // The hour is not acted on at once, so the test allows up to 1.4 s for each change.
        await game.Until(() => flame.IsPlaying, seconds: 1.4);
        sky.timeOfDay = 6;
        await game.Until(() => !flame.IsPlaying, seconds: 1.4);
        Assert.NotEmpty(flame.LiveStages);
        await game.Until(() => flame.LiveStages.Count == 0, seconds: 3);
        await game.Frames(2);
        // Unlike an effect that is played once, the lamp's must outlive its last particle, because
        // the same object has to burn again at the next dusk.
        Assert.False(flame.Destroyed);
    });

    [Theory]
    [InlineData(When.Always, 0, 180, true), InlineData(When.Always, 0, 181, false), InlineData(When.Always, 60, 61, false)]
    [InlineData(When.Day, 0, 5, true), InlineData(When.Night, 0, 5, false)]
    public void It_plays_within_its_reach_and_without_a_sky_it_is_day(When when, float reach, float away, bool plays) => Rehearse(async game =>
    {
        OndaraFxEffect.RenderCamera = new SceneObject("Camera") { Position = Vector3.Back * away }.Add<Camera>();
        var lamp = Lamp(when, reach);
        await game.Frames(3);
        Assert.Equal(plays, lamp.Effect!.IsPlaying);
        lamp.Object.Active = false;
        // Switching the lamp off clears its stages at once, with no running down as at dawn.
        Assert.Empty(lamp.Effect.LiveStages);
    });
}
