/*
 * Exercises scene components one at a time by building a small scene, letting game time run and
 * reading what changed. Tests that need a player go through Visit.ToTheYard, while the others get
 * a bare game from Play. Components do their work as time passes, so nearly every check follows a
 * wait in seconds or frames. Checks made without a wait demand that the effect is there at once.
 */
using Selvane;

namespace Tests.Scene;

/// <summary>Small scripts that things of the world may carry.</summary>
public class WorldScriptTests
{
    /// <summary>
    /// Constants, so that the static filter given to Overhear can match them in a pattern without
    /// capturing anything.
    /// </summary>
    const string Loading = "sv.CLIENT_TERRAIN_LOADING", Ready = "sv.CLIENT_TERRAIN_READY";

    [Fact]
    public void The_player_hangs_in_the_air_until_the_content_has_come_and_is_let_go_only_once() => Visit.ToTheYard(async visit =>
    {
        var game = visit.Game;
        await game.Seconds(3.5);
        Scenes.FindComponent<PlayerSafeSpawnGuard>()?.Enabled = false;
        void BringContent() => new SceneObject("Content").Add<DownloadablesManager>();
        // What has come and gone again leaves the world without content.
        BringContent();
        // The manager lives for one second and is destroyed before the guardian is added, so
        // content that existed earlier must not count as present. Listening starts only after
        // that, which keeps earlier requests out of the list.
        await game.Seconds(1);
        Scenes.Find("Content")!.DestroyNow();
        await visit.Answered();
        var sent = visit.Overhear(static subtype => subtype is Loading or Ready);
        var body = visit.Player.SceneObject!;
        var mover = visit.Player.SceneObject!.Get<Mover>()!;
        var height = body.Position.Y;

        body.Add<UniversalSpawnGuardian>();
        await game.Seconds(4);
        await visit.Answered();
        // The guardian has switched the mover off and holds the body 1.5 above where it stood.
        // Rounding to one decimal forgives small drift.
        Assert.Equal((false, 1.5f), (mover.Enabled, MathF.Round(body.Position.Y - height, 1)));
        Assert.Equal([Loading], sent);
        BringContent();
        await game.Seconds(3.3);
        await visit.Answered();
        Assert.True(mover.Enabled);
        Assert.Equal([Loading, Ready], sent);

        // The test itself now stops the mover. A second arrival of content sends Ready again but
        // must not switch the mover back on, because the release happens once.
        mover.Enabled = false;
        BringContent();
        await game.Seconds(3.3);
        await visit.Answered();
        Assert.False(mover.Enabled);
        Assert.Equal([Loading, Ready, Ready], sent);
    });

    [Fact]
    public void A_map_seen_from_above_turns_the_short_way_and_the_arrow_only_where_it_does_not_turn() => Visit.ToTheYard(async visit =>
    {
        var map = new SceneObject("Map") { Angles = new(90, 0, 0) };
        var eye = map.Add<MinimapCamera>(static map => map.smoothRotation = false);
        var arrow = new SceneObject("Arrow").Add<PlayerMinimapIndicator>().Object;
        await visit.Game.Seconds(2);
        var player = visit.Player.SceneObject!;
        // The map camera follows the player in X and Z at a height of 20, with half a unit allowed
        // for lag.
        Assert.Equal(player.Position with { Y = 20 }, map.Position, static (a, b) => Vector3.Distance(a, b) < 0.5f);
        Assert.Equal(Quaternion.Identity, arrow.Rotation);
        eye.rotateWithCamera = false;
        await visit.Game.Frames(1);
        // Once the map no longer turns, the arrow must show the heading itself, so it is rolled
        // about the forward axis by the negative of the player's yaw.
        Assert.Equal(0, Quaternion.Angle(Quaternion.About(Vector3.Forward, -player.Angles.Y), arrow.Rotation), 0.1f);
    });

    [Fact]
    public void A_dead_door_bars_no_way() => Play(async game =>
    {
        var door = new SceneObject("Door").Add<Animator>(static door =>
            door.Table = StateTable.Parse("Door",
                """{ "parameters": { "bool": ["Dead"] }, "states": { "Shut": { "clip": "Shut" } }, "transitions": [] }"""));
        var bar = door.Add<BoxCollider>();
        door.Add<DoorMob>();
        // Dead comes first and alive second, so the collider must be switched off and also come
        // back.
        foreach (var isDead in new[] { true, false })
        {
            door.SetBool("Dead", isDead);
            await game.Frames(2);
            Assert.Equal(!isDead, bar.Enabled);
        }
    });

    [Fact]
    public void A_body_falls_by_its_own_gravity_and_comes_back_to_rest_at_its_parent() => Play(async game =>
    {
        var cradle = new SceneObject("Cradle") { Position = new(0, 50, 0) };
        var ball = new SceneObject("Ball", cradle);
        ball.Add<SphereCollider>();
        var body = ball.Add<Body>();
        cradle.Add<ApplyGravity>(gravity =>
        {
            gravity.targetRigidbody = body;
            gravity.gravityScale = 0.5f;
        });
        await game.Seconds(1);
        // Half of a gravity of about 9.8 gives a speed of 4.9 downwards after one second; the
        // tolerance covers the step size.
        Assert.Equal(-4.9f, body.Velocity.Y, 0.3f);
        cradle.Add<ResetRigidbody>(reset => reset.targetRigidbody = body);
        // No frame passes after the component is added, so the reset must happen during Add, and
        // gravity has no time to build up speed again.
        Assert.Equal((cradle.Position, Vector3.Zero), (ball.Position, body.Velocity));
    });

    [Fact]
    public void Of_two_event_managers_the_first_stays_across_scenes() => Play(async game =>
    {
        var first = new SceneObject("Events").Add<CustomEventManager>();
        var second = new SceneObject("Events").Add<CustomEventManager>();
        await game.Frames(2);
        // Both managers exist before the first frame. The later one is destroyed, and the earlier
        // one is moved to the kept scene.
        Assert.Equal((first, true, Scenes.Kept), (CustomEventManager.Instance, second.Destroyed, first.Object.Scene));
    });
}
