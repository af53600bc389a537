/*
 * Checks how the player's body turns steering, server orders and terrain into movement, and what
 * the server is told of it. Steer opens a visit, takes the reins and passes on the body; tests
 * then set reins.Way or send the body messages such as NoMove, SkillMove and DodgeMove. Velocity
 * measures the result over a short stretch of game time, and visit.Answered comes before reading
 * what the server counted. Undisturbed running is 5 m/s, from which most expected positions
 * follow.
 */
using Selvane;
using static Tests.Mobs.Places;

namespace Tests.Mobs;

/// <summary>The player's body between the input, the ground and the server.</summary>
public class PlayerMovementTests
{
    static void Steer(Func<Visit, Reins, SceneObject, Task> body) =>
        Visit.ToTheYard(async visit => await body(visit, await visit.TakeReins(), visit.Player.SceneObject!));

    /// <summary>In metres a second, over the next fifth of a second.</summary>
    static async Task<Vector3> Velocity(Visit visit)
    {
        // A frame passes first so that an order sent just before has taken effect and does not
        // dilute the measurement.
        await visit.Game.Frames();
        var from = visit.Player.Position;
        var since = Clock.Time;
        await visit.Game.Seconds(0.2);
        // Divides by the time that really passed, since whole frames need not add up to exactly
        // 0.2 s.
        return (visit.Player.Position - from) / (float)(Clock.Time - since);
    }

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void A_jump_is_as_high_and_as_long_at_any_frame_rate_and_told_once(int framesASecond) => Steer(async (visit, reins, body) =>
    {
        // Sets the length of a frame, so the same jump is computed in coarse steps or in fine
        // ones.
        Clock.SteppedBy = 1f / framesASecond;
        await visit.Game.Frames(2);
        var controller = body.Get<MobController3D>()!;
        reins.Way = Vector3.Forward;
        body.Send("StartJump");
        await visit.Game.Until(controller.IsJumping, 1);
        var top = 0f;
        for (; controller.IsJumping(); await visit.Game.Frames()) top = MathF.Max(top, body.Position.Y);
        // The height is sampled once a frame, so the tolerance has to cover a top that falls
        // between two frames.
        Assert.Equal(1.5f, top, 0.02f);
        Assert.Equal(3.9f, body.Position.Z, 0.2f);
        await visit.Answered();
        // The whole tally is compared, so a jump that was also reported as a fall or a landing
        // would fail here.
        Assert.Equal(new() { Jumps = 1 }, visit.Tally);
    });

    [Theory]
    [InlineData(0.8f, 0)]
    [InlineData(2, 1)]
    public void Only_a_drop_of_over_a_metre_is_a_fall_and_a_jump_asked_for_in_it_is_forgotten(float height, int falls) =>
        Steer(async (visit, _, body) =>
        {
            body.Position += Vector3.Up * height;
            await visit.Game.Frames(2);
            // Sent in mid-air. If the request were remembered, the body would leap on landing and
            // not be at height 0 when checked.
            body.Send("StartJump");
            await visit.Game.Seconds(0.7);
            Assert.Equal(0, body.Position.Y, 0.02f);
            await visit.Answered();
            // A fall and its landing are reported as a pair: both for a drop of 2 m, neither for
            // 0.8 m.
            Assert.Equal((falls, falls), (visit.Tally.Falls, visit.Tally.Landings));
        });

    [Fact]
    public void Who_runs_down_a_slope_keeps_to_it_and_who_stands_on_a_steep_one_slides_off() => Steer(async (visit, reins, body) =>
    {
        Block(new(0, 0, 6), new(3, 0.1f, 14), slope: 44);
        body.Position = new(0, 4.3f, 10);
        await visit.Game.Seconds(0.5);
        // Long frames make this hard: in a twelfth of a second the runner covers about 0.42 m, and
        // the ground at 44 degrees drops away by about 0.4 m. The body must be brought down to it
        // in the same frame.
        Clock.SteppedBy = 1 / 12f;
        reins.Way = Vector3.Back;
        for (; body.Position.Z > 5; await visit.Game.Frames())
            Assert.True(body.Get<MobController3D>()!.IsGrounded(), $"In the air at {body.Position}.");

        Clock.SteppedBy = 1 / 30f;
        reins.Way = Vector3.Zero;
        // At 60 degrees the surface is about 2.6 m high at Z 21.5, so the body is set just above
        // it. Sliding off means reaching the ground before Z 20, where the slope meets it.
        Block(new(0, 0, 20), new(3, 0.1f, 10), slope: 60);
        body.Position = new(0, 3.2f, 21.5f);
        await visit.Game.Seconds(2);
        Assert.True(body.Position is { Y: < 0.1f, Z: < 20 }, $"Still at {body.Position}.");
    });

    [Fact]
    public void Walking_and_fighting_slow_the_player_who_passes_through_others() => Steer(async (visit, reins, body) =>
    {
        // The creature stands in the runner's way, so full speed in the first measurement proves
        // that he passes through it.
        await visit.Meet("Creatures/Stonewarden", new(0, 0, 1.5f), 0);
        // Only the direction of Way counts: at a length of 0.3 the speed is still 5.
        reins.Way = Vector3.Forward * 0.3f;
        AssertNear(new(0, 0, 5), await Velocity(visit));
        await visit.Try("set combatstate true");
        AssertNear(new(0, 0, 4), await Velocity(visit));
        // Walking is measured while the fight is still on.
        body.Send("SetWalk", true);
        AssertNear(new(0, 0, 2), await Velocity(visit));
    });

    [Fact]
    public void The_dead_lie_still_also_for_the_server_and_spirits_walk() => Steer(async (visit, reins, _) =>
    {
        reins.Way = Vector3.Forward;
        await visit.Game.Seconds(0.3);
        await visit.Try("set deadstate true");
        AssertNear(Vector3.Zero, await Velocity(visit));
        await visit.Answered();
        // Way is still held forward, so the heading the server has must have been cleared because
        // of the death and not by the reins.
        Assert.Equal(default, visit.Guest.Heading);
        await visit.Try("set state spirit");
        AssertNear(new(0, 0, 5), await Velocity(visit));
    });

    [Fact]
    public void Under_water_nobody_sinks_and_above_it_one_falls_again() => Steer(async (visit, _, body) =>
    {
        // The surface is at 4 m and the body at 2 m, so it counts as under water and keeps its
        // height. With the surface at -1 the state returns to 1 and the body drops to the ground.
        await visit.Change(visit.Player, ("waterHeight", 4f), ("movement_state", 1));
        body.Position = new(0, 2, 0);
        await visit.Game.Seconds(1);
        Assert.Equal((2, 2f, true), (visit.Player.MobController!.MovementState, body.Position.Y, body.Get<MobController3D>()!.underWater));
        await visit.Change(visit.Player, ("waterHeight", -1f));
        await visit.Game.Seconds(1);
        Assert.Equal((1, 0), (visit.Player.MobController.MovementState, MathF.Round(body.Position.Y, 1)));
    });

    [Fact]
    public void A_lock_holds_the_player_to_its_end_whatever_brief_ones_come() => Steer(async (visit, reins, body) =>
    {
        reins.Way = Vector3.Forward;
        body.Send("NoMove", 1f);
        // Neither a shorter lock nor one of no usable length may replace the running one, whether
        // by ending it early or by making it endless.
        foreach (var seconds in new[] { 0.01f, float.NaN, float.PositiveInfinity }) body.Send("NoMove", seconds);
        // The vector holds a direction and, last, a speed. This one points straight up, and as
        // height is ignored it moves the player nowhere.
        body.Send("KnockbackMove", new Vector4(0, 1, 0, 9));
        body.Send("StartJump");
        await visit.Game.Seconds(0.9);
        AssertNear(Vector3.Zero, body.Position);
        Assert.True(reins.BlockMovement);
        // Brings the total to 1.1 s, just past the lock of one second.
        await visit.Game.Seconds(0.2);
        AssertNear(new(0, 0, 5), await Velocity(visit));
        Assert.False(reins.BlockMovement);
    });

    [Fact]
    public void A_lock_ends_in_time_also_in_another_model() => Steer(async (visit, reins, body) =>
    {
        body.Send("NoMove", 5f);
        // The new model destroys the body that received the lock. The lock must survive that and
        // still run out, or the reins would stay blocked.
        await visit.Change(visit.Player, ("model", Appearance.Dressed.Woman));
        await visit.Game.Seconds(0.5);
        Assert.True(body.Destroyed);
        Assert.True(reins.BlockMovement);
        await visit.Game.Until(() => !reins.BlockMovement);
    });

    [Fact]
    public void A_dash_drives_a_locked_player_ahead_for_three_seconds_at_most() => Steer(async (visit, _, body) =>
    {
        body.Send("NoMove", 10f);
        // An order reads as speed, underscore, number of the effect. The ones that follow must
        // change nothing: the end of another effect, an empty text, a speed that is no number, and
        // one without an effect.
        body.Send("SkillMove", "8.5_42");
        foreach (var order in new[] { "0_41", "", "fast_42", "7" }) body.Send("SkillMove", order);
        await visit.Game.Seconds(4);
        // 8.5 m/s for three seconds gives 25.5 m, although four have passed and no order ended the
        // dash.
        Assert.Equal(25.5f, body.Position.Z, 0.4f);
    });

    [Fact]
    public void A_dodge_keeps_the_way_that_was_held_until_its_own_effect_ends_it() => Steer(async (visit, reins, body) =>
    {
        reins.Way = Vector3.Back;
        body.Send("NoMove", 10f);
        body.Send("DodgeMove", "7_42");
        // The direction is taken when the dodge begins, so letting go of the reins does not stop
        // it. Nor does the end of effect 41, since the dodge belongs to 42.
        reins.Way = Vector3.Zero;
        body.Send("DodgeMove", "0_41");
        AssertNear(new(0, 0, -7), await Velocity(visit));
        body.Send("DodgeMove", "0_42");
        AssertNear(Vector3.Zero, await Velocity(visit));
    });

    [Fact]
    public void A_dash_and_a_dodge_that_overlap_are_each_ended_by_their_own_effect() => Steer(async (visit, _, body) =>
    {
        body.Send("NoMove", 10f);
        body.Send("DodgeMove", "7_42");
        body.Send("SkillMove", "8_43");
        // Ends the dodge alone; the dash under 43 goes on at its own speed of 8.
        body.Send("DodgeMove", "0_42");
        AssertNear(new(0, 0, 8), await Velocity(visit));
        body.Send("SkillMove", "0_43");
        AssertNear(Vector3.Zero, await Velocity(visit));
    });

    [Fact]
    public void A_knockback_throws_even_whom_the_server_holds() => Steer(async (visit, _, body) =>
    {
        await visit.Try("set world.nomove true");
        body.Send("NoMove", 10f);
        // Height is dropped and the rest serves only as a direction, so (0, 5, -2) at a speed of 6
        // gives 6 m/s towards -Z. A zero vector ends the throw.
        body.Send("KnockbackMove", new Vector4(0, 5, -2, 6));
        AssertNear(new(0, 0, -6), await Velocity(visit));
        body.Send("KnockbackMove", Vector4.Zero);
        AssertNear(Vector3.Zero, await Velocity(visit));
    });

    [Fact]
    public void Y_walks_to_the_target_but_not_while_typing() => Steer(async (visit, _, body) =>
    {
        var mire = await visit.Meet("Creatures/Mire", new(2, 0, 5), 0);
        // No target is set yet, so this press must do nothing, and neither may the next one, made
        // while a UI element has the focus.
        await visit.Game.Press(Key.Y);
        ClientAPI.SetTarget(mire.Oid);
        ClientAPI.Instance!.UiElementFocused = true;
        await visit.Game.Press(Key.Y);
        AssertNear(Vector3.Zero, await Velocity(visit));
        ClientAPI.Instance.UiElementFocused = false;
        await visit.Game.Press(Key.Y);
        await visit.Game.Seconds(2);
        // The walk stops a little short of the target and does not run into it.
        Assert.InRange(Vector3.Distance(mire.Position, body.Position), 0.8f, 1);
    });

    [Fact]
    public void The_walk_on_Y_ends_below_a_target_overhead_and_the_server_knows_where() => Steer(async (visit, _, body) =>
    {
        var mire = await visit.Meet("Creatures/Mire", new(0, 0, 5), 0, ("movement_state", 3));
        // The target hangs 3 m up, so the full distance can never become small. The walk must end
        // by the distance along the ground, or the player would go on trying for ever.
        mire.SceneObject!.Position += Vector3.Up * 3;
        ClientAPI.SetTarget(mire.Oid);
        await visit.Game.Press(Key.Y);
        await visit.Game.Seconds(2);
        await visit.Answered();
        Assert.True(mire.Position.Y > 2);
        Assert.False(body.Get<MovementKiller>()!.isMovingToTarget);
        // Compares with the place the server has, which must match where the walk really ended.
        AssertNear(body.Position, new(visit.Guest.Place.X, visit.Guest.Place.Y, visit.Guest.Place.Z), 0.3f);
    });
}
