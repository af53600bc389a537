/*
 * Checks PlayerSafeSpawnGuard, which holds a player who is set down where there is no ground and
 * tells the server when it starts to wait and when it is done. Play begins a visit and records
 * only these two messages. A test moves the player with StandAt, lays a floor with LayFloor where
 * it wants one, and looks at the position, the messages and whether the mover is enabled again.
 */
using System.Collections.Concurrent;
using Selvane;

namespace Tests.Dungeons;

/// <summary>Far out, where the yard has no ground.</summary>
public class LandingTests
{
    const string Loading = "sv.CLIENT_TERRAIN_LOADING", Ready = "sv.CLIENT_TERRAIN_READY";

    static PlayerSafeSpawnGuard Guard => Scenes.FindComponent<PlayerSafeSpawnGuard>()!;

    static void Play(Func<Visit, ConcurrentQueue<string>, Task> body) => Visit.ToTheWorld(async visit =>
    {
        // The arrival in the world is a landing too. Its messages have to be over before the
        // recording starts, or they would be counted with those of the test.
        await visit.Game.Seconds(3);
        await visit.Answered();
        await body(visit, visit.Overhear(subtype => subtype is Loading or Ready));
    });

    /// <summary>
    /// The box is 1 thick and placed by its centre, so half a unit is taken off to bring the top of
    /// a level floor to the given height.
    /// </summary>
    static void LayFloor(float x, float height, float slope = 0) =>
        new SceneObject("Floor") { Position = new(x, height - 0.5f, 900), Angles = new(slope, 0, 0) }.Add<BoxCollider>(box =>
            box.Size = new(20, 1, 20));

    static async Task Pass(Visit visit, double seconds)
    {
        await visit.Game.Seconds(seconds);
        await visit.Answered();
    }

    static bool CanMove(Visit visit) => visit.Player.SceneObject!.Get<Mover>()!.Enabled;

    [Fact]
    public void The_player_is_held_until_the_floor_is_there_and_the_server_is_told() => Play(async (visit, sent) =>
    {
        await visit.StandAt(900, 50, 900);
        await Pass(visit, 1);
        // The player is held two units above the point that was asked for.
        Assert.Equal(52, visit.Player.Position.Y, 0.06f);
        Assert.Equal([Loading], sent);
        LayFloor(900, 49.2f);
        await Pass(visit, 3);
        Assert.Equal(49.2f, visit.Player.Position.Y, 0.1f);
        // Ready is sent three times for one landing. The move back to solid ground then adds no
        // message, so the count stays at 4.
        Assert.Equal([Loading, Ready, Ready, Ready], sent);

        await visit.StandAt(0, 0, 0);
        Assert.Equal((4, true), (sent.Count, CanMove(visit)));
    });

    /// <summary>
    /// A floor 30 units down is not accepted at first, but is taken when the three seconds are
    /// over. The slope of 55 degrees is close by and still refused; the player is then let go at
    /// the held height, and Ready is sent all the same.
    /// </summary>
    [Theory]
    [InlineData(20, 0, true), InlineData(49, 55, false)]
    public void Ground_far_below_is_the_last_resort_and_a_cliff_is_none(float height, float slope, bool isTaken) => Play(async (visit, sent) =>
    {
        Guard.maxWaitSeconds = 3;
        LayFloor(900, height, slope);
        await visit.StandAt(900, 50, 900);
        Assert.False(CanMove(visit));
        await visit.Game.Until(() => CanMove(visit));
        Assert.Equal(isTaken ? height : 52, visit.Player.Position.Y, 0.2f);
        await visit.Game.Until(() => sent.Contains(Ready));
    });

    [Theory]
    [InlineData(true), InlineData(false)]
    public void A_hold_is_ended_also_when_its_guard_is_replaced_or_disabled(bool isReplaced) => Play(async (visit, sent) =>
    {
        await visit.StandAt(900, 50, 900);
        if (isReplaced) await visit.StandAt(0, 0, 0);
        else Guard.Enabled = false;
        await visit.Answered();
        // Only the first two messages are compared, because Ready is repeated.
        Assert.Equal([Loading, Ready], sent.Take(2));
        Assert.True(CanMove(visit));
    });

    [Fact]
    public void Who_is_set_down_close_to_a_crate_can_walk_at_once() => Play(async (visit, sent) =>
    {
        LayFloor(900, 50);
        // The crate begins 0.35 beside the player's centre and stands on the floor. It must not be
        // taken for missing ground, so there is no hold and no message.
        new SceneObject("Crate") { Position = new(900.85f, 50.3f, 900) }.Add<BoxCollider>(box => box.Size = new(1, 0.6f, 1));
        await visit.StandAt(900, 50, 900);
        Assert.Equal((0, true), (sent.Count, CanMove(visit)));
    });

    [Fact]
    public void Of_two_moves_within_one_tick_of_the_local_clock_the_second_counts() => Play(async (visit, _) =>
    {
        // The clock stands still from here on, so both moves carry the same time and the second
        // must not be dropped as old.
        SelvaneTimeTool.TimeOverride = SelvaneTimeTool.CurrentTime;
        await Pass(visit, 1);
        await visit.StandAt(0, 0, 20);
        await visit.StandAt(0, 0, 0);
    });

    [Fact]
    public void A_rider_is_held_and_put_down_with_the_mount() => Play(async (visit, _) =>
    {
        await visit.Try("ride");
        // While riding, the mount is what moves, so position and mover are read from it and not
        // from the player's object.
        await visit.Game.Until(() => visit.Player.GetControllingTransform() != visit.Player.SceneObject);
        await visit.StandAt(900, 50, 900);
        await Pass(visit, 1);
        var mount = visit.Player.GetControllingTransform()!;
        Assert.Equal(52, mount.Position.Y, 0.06f);
        LayFloor(900, 49.2f);
        await Pass(visit, 1);
        Assert.Equal(49.2f, mount.Position.Y, 0.1f);
        Assert.True(mount.Get<Mover>()!.Enabled);
    });

    [Fact]
    public void The_repeats_of_one_landing_do_not_end_the_hold_of_the_next() => Play(async (visit, sent) =>
    {
        await visit.StandAt(900, 50, 900);
        LayFloor(900, 50);
        await visit.Game.Until(() => CanMove(visit));
        await visit.StandAt(1900, 50, 900);
        await Pass(visit, 3);
        // The first landing still has repeats of Ready to send when the second hold begins. If one
        // went out now, it would be the last message and the server would think the player had
        // ground.
        Assert.Equal(Loading, sent.Last());
    });
}
