/*
 * Flies single projectiles by hand and checks when and where they arrive and what is left of them.
 * Fly steps a bolt until it says that it has arrived and returns the time this took. Tests of the
 * lingering trail then go on in game time, since the bolt's object is removed by the running game.
 */
using Qel;
using static Tests.Fx.FxFixtures;

namespace Tests.Fx;

public class FlyingEffectTests
{
    static Template Bolt => Resources.Load<Template>("Fx/FIRE_FLW")!;

    /// <summary>
    /// The step that arrives is counted too, so the result is a whole number of steps. A bolt that
    /// never arrived would keep this loop running.
    /// </summary>
    static float Fly(OndaraFxProjectile bolt, float step)
    {
        var seconds = 0f;
        for (; !bolt.Arrived; seconds += step) bolt.Step(step);
        return seconds;
    }

    [Fact]
    public void A_straight_bolt_arrives_by_its_speed_tells_so_once_and_lingers() => Rehearse(async game =>
    {
        var bolt = OndaraFxProjectile.Launch(Bolt, Vector3.Zero, null, Vector3.Right * 4.5f, 0.1f, homing: false);
        var told = 0;
        bolt.onArrive = () => told++;
        Near(Vector3.Down, bolt.Object.Up);
        Near(Vector3.Back, bolt.Object.Forward);
        Assert.Equal(0.2f, Fly(bolt, step: 0.05f), 0.001f);
        Near(new(4.5f, 1.2f, 0), bolt.Object.Position);
        await game.Seconds(0.1);
        Assert.NotEmpty(bolt.GetInChildren<OndaraFxEffect>()!.Particles());
        await game.Until(() => bolt.Destroyed, seconds: 0.5);
        // Counted only after the bolt is gone, so a second call while it lingered would show.
        Assert.Equal(1, told);
    });

    /// <summary>
    /// A long step could carry a bolt past its aim. The end point must lie within arriveDistance of
    /// the aim at 20 frames a second as at 120.
    /// </summary>
    [Theory]
    [InlineData(1 / 120f), InlineData(1 / 30f), InlineData(1 / 20f)]
    public void A_homing_bolt_meets_its_aim_at_any_frame_rate(float step) => Rehearse(async _ =>
    {
        var target = new SceneObject("Target") { Position = Vector3.Forward * 12 };
        for (var shot = 0; shot < 20; shot++)
        {
            var bolt = OndaraFxProjectile.Launch(null, Vector3.Zero, target, Vector3.Zero, 0.1f, homing: true);
            Assert.InRange(Fly(bolt, step), 0.5f, 3);
            Near(bolt.TargetW(), bolt.Object.Position, bolt.arriveDistance);
        }
    });

    [Fact]
    public void A_pursuer_ends_near_its_quarry_and_leaves_nothing() => Rehearse(async _ =>
    {
        var target = new SceneObject("Target") { Position = Vector3.Forward * 12 };
        var bolt = OndaraFxProjectile.Launch(Bolt, Vector3.Zero, target, Vector3.Zero, 0.1f, homing: true, pursuit: true);
        Fly(bolt, 1 / 60f);
        Assert.InRange(Vector3.Distance(bolt.Object.Position, target.Position), 1.8f, 2);
        // A straight bolt keeps its particles for a moment, but a pursuer has cleared its stages
        // by the time it arrives.
        Assert.Empty(bolt.GetInChildren<OndaraFxEffect>()!.LiveStages);
    });

    /// <summary>
    /// The target is lost after one step, and the point given to Launch takes its place. At 5 m the
    /// bolt gets there. At 500 m it cannot, and counts as arrived after about 4 s.
    /// </summary>
    [Theory]
    [InlineData(5, 0.1f, 1.5f), InlineData(500, 3.9f, 4.1f)]
    public void A_bolt_whose_target_is_gone_flies_to_its_point_or_until_its_time_is_up(float away, float least, float most) => Rehearse(async _ =>
    {
        var target = new SceneObject("Target") { Position = Vector3.Forward * 90 };
        var bolt = OndaraFxProjectile.Launch(null, Vector3.Zero, target, Vector3.Right * away, 0.1f, homing: true, pursuit: true);
        bolt.Step(1 / 60f);
        target.DestroyNow();
        Assert.InRange(Fly(bolt, 1 / 60f), least, most);
    });
}
