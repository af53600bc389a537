/*
 * Drives the player with keys, the stick and automatic runs, and compares place and yaw afterwards
 * with what the camera's view demands. The tests give input, let frames or seconds of game time
 * pass so that the controller can act on it, and then read the result. A key sent with Push stays
 * down until its release or a loss of focus, whereas Hold lets go by itself.
 */
using Selvane;
using static Tests.Controls.Playing;

namespace Tests.Controls;

public class SteeringTests
{
    [Theory]
    [InlineData(Key.W, 0, 0)]
    [InlineData(Key.S, 0, 180)]
    [InlineData(Key.A, 0, -90)]
    [InlineData(Key.W, 90, 90)]
    [InlineData(Key.D, 90, 180)]
    public void The_player_runs_where_a_key_points_seen_from_the_camera(Key key, float view, float heading) => InTheYard(async visit =>
    {
        visit.Controller.CameraYaw = view;
        await visit.Game.Frames();
        await visit.Game.Hold(key, 0.4);
        // The heading is the camera's yaw plus the key's own angle, so D at a view of 90 gives
        // 180. DeltaAngle compares on the circle, where −90 and 270 are equal.
        Assert.Equal(0, Maths.DeltaAngle(heading, visit.Controller.PlayerYaw), 1f);
        var stood = visit.Player.Position;
        await visit.Game.Seconds(0.3);
        Assert.Equal(0, FlatDistance(stood, visit.Player.Position), 0.001f);
    });

    [Fact]
    public void A_bend_and_a_jump_are_the_same_at_30_and_at_144_frames()
    {
        var (slow, fast) = (Run(30), Run(144));
        Assert.Equal(0, FlatDistance(slow.End, fast.End), 0.05f);
        Assert.Equal(1.5f, slow.Height, 0.03f);
        Assert.Equal(1.5f, fast.Height, 0.03f);
        Assert.InRange(MathF.Max(slow.Jitter, fast.Jitter), 0, 0.001f);

        static (Vector3 End, float Height, float Jitter) Run(int rate)
        {
            // InTheYard returns nothing, so the results leave its body through these captured
            // locals.
            var end = Vector3.Zero;
            var height = 0f;
            var jitter = 0f;
            InTheYard(async visit =>
            {
                Clock.SteppedBy = 1f / rate;
                await visit.Game.Seconds(0.5);
                var start = visit.Player.Position;
                var seenFrom = Camera.Main!.Object.Position - visit.Player.Position;
                foreach (var key in (Key[])[Key.W, Key.A, Key.D, Key.S, Key.W])
                {
                    Push(key);
                    // A third of a second at either rate: 10 frames at 30, 48 at 144. Without
                    // equal spans the two ends could not be compared.
                    await visit.Game.Frames(rate / 3);
                    Push(key, down: false);
                }
                await visit.Game.Frames(2);
                end = visit.Player.Position - start;
                Push(Key.W);
                Push(Key.Space);
                var watcher = Camera.Main.Add<AfterAll>();
                watcher.Look = () =>
                {
                    height = MathF.Max(height, visit.Player.Position.Y - start.Y);
                    // The camera's flat offset from the player is held against the one from before
                    // the run, so a lead or lag of even a single frame shows up.
                    jitter = MathF.Max(jitter, FlatDistance(seenFrom, Camera.Main.Object.Position - visit.Player.Position));
                };
                await visit.Game.Frames(rate);
                await visit.Answered();
                Assert.Equal(1, visit.Tally.Jumps);
            });
            return (end, height, jitter);
        }
    }

    /// <summary>
    /// Looking in the last step of the late frame lets the camera follow the player first; read
    /// earlier, its ordinary lag could pass for jitter.
    /// </summary>
    [Order(ComponentStep.Last)]
    sealed class AfterAll : Component
    {
        public Action? Look;

        protected internal override void OnLateFrame() => Look?.Invoke();
    }

    [Theory]
    [InlineData("deadstate", null, false)]
    [InlineData("deadstate", "spirit", true)]
    [InlineData("world.nomove", null, false)]
    public void Of_the_dead_and_the_held_only_spirits_walk(string held, string? state, bool walks) => InTheYard(async visit =>
    {
        await visit.Change(visit.Player, (held, true), ("state", state ?? ""));
        var start = visit.Player.Position;
        await visit.Game.Hold(Key.D, 0.4);
        // The yaw is checked as well, since a held player must not even turn on the spot.
        Assert.Equal(walks, FlatDistance(start, visit.Player.Position) > 0.5f);
        Assert.Equal(walks, MathF.Abs(Maths.DeltaAngle(0, visit.Controller.PlayerYaw)) > 1);
    });

    [Fact]
    public void Keys_mean_nothing_while_the_player_writes_or_binds_one_and_are_let_go_with_the_focus() => InTheYard(async visit =>
    {
        await visit.MeetFoe(new(1, 0, 8));
        var start = visit.Player.Position;
        var attacks = Lines("UIButton_Attack");
        ClientAPI.Instance!.UiElementFocused = true;
        foreach (var key in (Key[])[Key.W, Key.Tab, Key.R, Key.Space]) await visit.Game.Hold(key, 0.1);
        ClientAPI.Instance.UiElementFocused = false;
        // T starts the binding of a key and N below ends it; in between, the same four keys must
        // again neither move the player, pick the foe nor attack.
        SelvaneEventSystem.DispatchEvent("CHANGE_KEY", "T");
        await visit.Game.Frames();
        foreach (var key in (Key[])[Key.W, Key.Tab, Key.R, Key.Space]) await visit.Game.Hold(key, 0.1);
        Assert.Equal((-1, 0), (visit.World.TargetId, attacks.Count));
        Assert.Equal(0, Vector3.Distance(start, visit.Player.Position), 0.01f);

        SelvaneEventSystem.DispatchEvent("CHANGE_KEY", "N");
        Push(Key.W);
        await visit.Game.Seconds(0.2);
        Assert.True(visit.Controller.IsMoving);
        // W is not released here, so only the loss of focus can stop the run.
        Input.Feed(new(InputKind.FocusLost));
        await visit.Game.Frames(2);
        Assert.False(visit.Controller.IsMoving);
    });

    [Fact]
    public void An_auto_run_follows_the_view_until_the_stick_is_pushed() => InTheYard(async visit =>
    {
        visit.Listen("AUTO_RUN");
        var (on, off) = (visit.Controller.autoRunON = new("On"), visit.Controller.autoRunOFF = new("Off"));
        visit.Controller.CameraYaw = 20;
        visit.Controller.AutoRunON();
        await visit.Game.Seconds(0.3);
        Assert.Equal((true, false, true), (visit.Controller.IsMoving, on.Active, off.Active));
        Assert.Equal(20, visit.Controller.PlayerYaw, 0.1f);

        var stick = VirtualAxis.Register("Vertical");
        // Pushed back at a view of 20, the stick leads to 20 + 180 = 200 and ends the auto run,
        // which does not resume once the stick is let go.
        stick.Value = -1;
        await visit.Game.Seconds(0.4);
        Assert.Equal(200, visit.Controller.PlayerYaw, 1f);
        stick.Value = 0;
        await visit.Game.Frames(2);
        Assert.False(visit.Controller.IsMoving);
        Assert.Equal([["Y"], ["N"]], visit.Told("AUTO_RUN"));
    });

    [Fact]
    public void The_button_ends_a_run_that_the_key_has_begun() => InTheYard(async visit =>
    {
        await visit.Game.Press(SelvaneSettings.Instance!.GetKeySettings().autoRun.key);
        await visit.Game.Seconds(0.2);
        Assert.True(visit.Controller.IsMoving);
        // AutoRunON works as a switch: it ends a run under way, even one begun by the key, and the
        // next call starts one again.
        visit.Controller.AutoRunON();
        await visit.Game.Frames(2);
        Assert.False(visit.Controller.IsMoving || visit.Controller.autoRun);
        visit.Controller.AutoRunON();
        await visit.Game.Frames(2);
        Assert.True(visit.Controller.IsMoving && visit.Controller.autoRun);
    });

    [Fact]
    public void An_automatic_walk_stays_active_at_its_goal_until_the_player_takes_over() => InTheYard(async visit =>
    {
        var goal = visit.Player.Position + new Vector3(1, 0, 4);
        visit.Controller.AutoPathMoveTo(goal);
        await visit.Game.Seconds(1.5);
        Assert.InRange(FlatDistance(goal, visit.Player.Position), 0.3f, 0.5f);
        // Standing at the goal does not end the walk: it stays active and does not count as
        // arrived until a movement key takes over.
        Assert.Equal((true, false), (visit.Controller.AutoPathActive, visit.Controller.AutoPathArrived));
        await visit.Game.Press(Key.S);
        await visit.Game.Frames();
        Assert.False(visit.Controller.AutoPathActive);
    });
}
