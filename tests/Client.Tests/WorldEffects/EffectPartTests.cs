/*
 * Tests the parts one by one, without a world or a server. The first two tests call the
 * configuring methods of OndaraEffectAnimator on a bare object and read back its fields. The
 * others put a part into a scene, let frames or seconds pass and check what it did to its
 * renderer, trail, emitter or position.
 */
using Qel;
using static Qel.OndaraEffectAnimator;

namespace Tests.WorldEffects;

/// <summary>The small components that effects are put together from.</summary>
public class EffectPartTests
{
    /// <summary>
    /// The renderer is added before the animator, and the object is scaled to 2 so that a test can
    /// tell whether a scale curve multiplies the part's own size or replaces it.
    /// </summary>
    static OndaraEffectAnimator Part(Action<OndaraEffectAnimator>? set = null) => SceneObject.Build("Part", part =>
    {
        part.LocalScale = Vector3.One * 2;
        part.Add<MeshRenderer>();
        part.Add(set);
    }).Get<OndaraEffectAnimator>()!;

    /// <summary>
    /// A clip switches off the part's own motion and leaves the scrolling: the second row still
    /// scrolls at 2. A null name is allowed and turns at the default speed.
    /// </summary>
    [Theory]
    [InlineData("MFL_fire01", false, AnimMode.RotateAndPulse, 45, 0.25f, 2)]
    [InlineData("MFL_fire01", true, AnimMode.None, 30, 0.15f, 2)]
    [InlineData("msp1", false, AnimMode.Pulse, 30, 0.2f, 2.5f)]
    [InlineData(null, false, AnimMode.Rotate, 30, 0.15f, 0.2f)]
    public void A_mesh_name_tells_how_a_part_moves(string? name, bool hasClip, AnimMode mode, float spin, float pulse, float scroll)
    {
        var part = new OndaraEffectAnimator();
        part.ConfigureFromMeshName(name, hasClip);
        Assert.Equal((mode, spin, pulse, scroll), (part.mode, part.rotateSpeedY, part.pulseAmplitude, part.uvScrollPerSec.Y));
    }

    [Fact]
    public void Keys_are_made_visible_and_put_in_order()
    {
        var part = new OndaraEffectAnimator();
        part.ConfigureGradient([(0, new(1, 0, 0, 0.25f)), (2, new(0, 0, 1, 0.1f))], cycle: 0);
        // Faint alphas are raised, 0.25 to 0.5 and 0.1 to 0.4. The time 2 is held at 1, and a
        // cycle of 0 becomes 0.2.
        Assert.Equal([(0, 0.5f), (1, 0.4f)], part.colorOverTime!.Alphas);
        Assert.Equal(0.2f, part.cycleDuration);
        part.ConfigureScaleCurve([(0.5f, 1), (0.5f, 4), (0.2f, 2)], cycle: 1);
        // Keys stay in the order given, and one that is not later than the key before it is moved
        // 0.001 past it: 0.5, 0.5, 0.2 become 0.5, 0.501, 0.502. Values are divided by the
        // largest, so 1, 4, 2 become 0.25, 1, 0.5.
        Assert.Equal([(500, 0.25f), (501, 1), (502, 0.5f)], part.scaleOverLife!.Keys.Select(key => ((int)MathF.Round(key.Time * 1000), key.Value)));
    }

    [Fact]
    public void A_still_part_is_coloured_once_and_wakes_when_it_is_changed() => Game.Play(async game =>
    {
        var red = new Colour(1, 0, 0);
        var part = Part(made =>
        {
            made.gradientEnabled = true;
            made.colorOverTime = new([(0, red), (1, red)]);
        });
        var values = part.Get<Renderer>()!.Overrides;
        await game.Frames(2);
        Assert.Equal(red, values.Colour("_Color"));
        // With the overrides emptied, any further colouring would show. A gradient of one colour
        // must not write again.
        values.Clear();
        await game.Frames(2);
        Assert.True(values.IsEmpty);

        part.colorOverTime = new([(0, red), (1, Colour.Black)]);
        part.scaleAnimEnabled = true;
        part.scaleOverLife = Curve.Linear((0, 0), (1, 1));
        await game.Seconds(0.5);
        Assert.Equal(0.5f, values.Colour("_TintColor").R, 0.08f);
        // Halfway along the curve the factor is 0.5, and times the part's own scale of 2 that
        // makes 1.
        Assert.Equal(1, part.Object.LocalScale.X, 0.16f);
    });

    [Fact]
    public void A_tail_sparks_with_its_speed_and_draws_nothing_across_a_jump() => Game.Play(async game =>
    {
        var tail = SceneObject.Build("Tail", root =>
        {
            root.Add<Trail>();
            root.Add<ParticleEmitter>();
            root.Add<QelTailFX>();
        });
        for (var frame = 0; frame < 30; frame++)
        {
            // Moves by 3 units a second whatever the length of a step.
            tail.Position += Vector3.Forward * (3 * Clock.SteppedBy!.Value);
            await game.Frames();
        }
        Assert.Equal(17, tail.Get<ParticleEmitter>()!.Rate, 0.5f);
        tail.Position += Vector3.Forward * 7;
        await game.Frames(2);
        Assert.InRange(tail.Get<Trail>()!.Bounds.Size.Z, 0, 1);
        // A jump of 7 units in one step must not count as speed, so the rate falls to 5, and the
        // trail must not stretch across the gap.
        Assert.Equal(5, tail.Get<ParticleEmitter>()!.Rate);
    });

    /// <summary>
    /// From 8 the ground is found and the effect rests just above it. From 13 it is out of reach,
    /// and the fallback height of -2 is used.
    /// </summary>
    [Theory]
    [InlineData(8, 3.1f)]
    [InlineData(13, -2)]
    public void An_effect_keeps_to_the_ground_within_its_reach(float height, float comesTo) => Game.Play(async game =>
    {
        new SceneObject("Ground") { Position = Vector3.Up * 2.5f }.Add<BoxCollider>();
        var effect = new SceneObject("Effect") { Position = Vector3.Up * height }.Add<GroundFollowingVFX>(made => made.fallbackYPosition = -2);
        await game.Frames(3);
        Assert.Equal(comesTo, effect.Object.Position.Y, 0.01f);
    });
}
