/*
 * Swings a single hanging bone and measures how far it leans from the vertical. Hang builds the
 * body and its cloth, Bend gives the angle in degrees, and each test changes one influence: the
 * shape of the chain, a jump of the wearer, wind and distance, or colliders and the limit on how
 * many are simulated.
 */
using Qel;

namespace Tests.Gear;

public class ClothTests
{
    /// <summary>A bone of one metre that hangs down, and that no animation places.</summary>
    static (QelCloth Cloth, SceneObject Tip) Hang(float away = 0, Action<QelCloth>? set = null)
    {
        var body = new SceneObject("Body") { Position = new(0, 0, away) };
        var tip = body.Child("Root").Child("Tip");
        tip.LocalPosition = Vector3.Down;
        return (body.Add<QelCloth>(cloth =>
        {
            cloth.chains = [new(tip.Parent)];
            // Nothing here is drawn, so culling would keep the cloth still. The caller's settings
            // come last and can switch it on again.
            cloth.cullWhenInvisible = false;
            set?.Invoke(cloth);
        }), tip);
    }

    static float Bend(SceneObject tip) => Vector3.Angle(Vector3.Down, tip.Position - tip.Parent!.Position);

    [Fact]
    public void A_chain_ends_at_a_fork_and_follows_nothing_that_draws() => Workbench.Play(_ =>
    {
        var (cloth, tip) = Hang();
        tip.Child("Tassel").Add<MeshRenderer>();
        var fork = tip.Child("Fork");
        fork.Child("Left").Layer = 0;
        fork.Child("Right").Layer = 0;
        cloth.chains.AddRange([null, new(null), new(cloth.Object), new(fork)]);
        cloth.Enabled = false;
        cloth.Enabled = true;
        // Root, Tip and Fork. The tassel draws and is passed over, the two branches end the chain,
        // and the empty or overlapping entries add nothing.
        Assert.Equal(3, cloth.ParticleCount);
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData(2, true), InlineData(3, false)]
    public void Cloth_stays_behind_and_swings_back_unless_its_wearer_was_set_down_elsewhere(float step, bool swings) => Workbench.Play(async game =>
    {
        var (cloth, tip) = Hang(set: cloth => cloth.maxAngle = 40);
        await game.Frames(3);
        cloth.Object.Position += Vector3.Right * step;
        await game.Frames();
        // Two metres aside would lean a one-metre bone by about 63 degrees, so it is stopped at
        // 40. Three metres count as being set down, and the bone goes along without a swing.
        Assert.Equal(swings ? 40 : 0, Bend(tip), 0.1);
        await game.Seconds(3);
        Assert.Equal(0, Bend(tip), 0.1);
    });

    [Fact]
    public void Wind_bends_cloth_as_far_as_its_stiffness_lets_it_near_by_and_at_half_rate() => Workbench.Play(async game =>
    {
        QelClothManager.Wind = new(60, 0, 0);
        var near = Hang();
        var middling = Hang(away: 20);
        var far = Hang(away: 36);
        var unseen = Hang(set: cloth => cloth.cullWhenInvisible = true);
        await game.Frames(2);
        // Taken after two frames and compared exactly later: cloth that is too far or unseen must
        // stand still, at whatever angle it has.
        var held = (Bend(far.Tip), Bend(unseen.Tip));
        await game.Seconds(4);

        // Cloth that took its own result for the animation would end up level; one restarted for each step would hardly stir.
        Assert.InRange(Bend(near.Tip), 2, 25);
        Assert.True(Bend(middling.Tip) > 2 * Bend(near.Tip));
        Assert.Equal(held, (Bend(far.Tip), Bend(unseen.Tip)));
        near.Cloth.Enabled = false;
        Assert.Equal(0, Bend(near.Tip), 0.01);
    });

    [Fact]
    public void Cloth_keeps_out_of_colliders_and_only_so_many_swing() => Workbench.Play(async game =>
    {
        var knee = new SceneObject("Knee") { Position = new(0.05f, -1, 0) }.Add<QelClothCollider>(ball => ball.shape = QelClothCollider.Shape.Sphere);
        QelClothManager.MaxSimulated = 1;
        var first = Hang(set: cloth => cloth.colliders = [knee]);
        var second = Hang(set: cloth => cloth.colliders = [knee]);
        await game.Seconds(1);
        // The tip hangs only 0.05 from the centre of the ball, so it must have been pushed out to
        // 0.11.
        Assert.Equal(0.11, Vector3.Distance(first.Tip.Position, knee.Object.Position), 0.002);

        knee.Object.Destroy();
        await game.Seconds(3);
        // Both cloths still list the destroyed collider. The first swings back to rest, while the
        // second, beyond the limit of one, stays bent as it was.
        Assert.Equal((false, true), (Bend(first.Tip) > 0.1f, Bend(second.Tip) > 2));
    });
}
