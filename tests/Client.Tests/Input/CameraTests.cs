/*
 * Checks how the camera turns, zooms, avoids obstacles and follows the player, by mouse, by touch
 * and by itself. Nearly all tests run in the yard through InTheYard, feed input or change the
 * scene, let frames or seconds pass, and compare the yaw, pitch and distance of the controller or
 * the place of the main camera. The player looks along positive Z at the start, so yaw 0 is the
 * view from behind. Angles and distances are compared with small tolerances.
 */
using Qel;
using Selvane;
using static Tests.Controls.Playing;

namespace Tests.Controls;

public class CameraTests
{
    static float Distance(Visit visit) => Vector3.Distance(Camera.Main!.Object.Position, visit.Controller.HorizontalPivot.Position);

    [Fact]
    public void The_view_starts_behind_the_player_and_follows_mouse_and_wheel_within_its_limits() => InTheYard(async visit =>
    {
        var input = visit.Controller;
        var settings = visit.Controller.CameraSettings!;
        Assert.Equal(55, Camera.Main!.FieldOfView);
        Assert.True(Camera.Main.Object.Position.Z < visit.Player.Position.Z - 4);

        await visit.TurnView(new(100, -20));
        // The view turns by 0.35 degrees for each unit of movement: 100 across gives 35, and 20
        // downwards raises the pitch by 7.
        Assert.Equal(35, input.CameraYaw, 0.1f);
        Assert.Equal(settings.idealPitch + 7, input.CameraPitch, 0.1f);
        Assert.False(Cursor.IsStill || ClientAPI.mouseLook);
        // A pitch outside the limits is clamped when it is set. 200 ends at minPitch, which reads
        // back with 360 added.
        input.CameraPitch = 200;
        Assert.Equal(360 + settings.minPitch, input.CameraPitch, 0.1f);

        await visit.TurnWheel(2);
        Assert.Equal(settings.zoomCameraDist - 2, input.cameraDist, 0.01f);
        await visit.TurnWheel(-50);
        Assert.Equal(settings.cameraMaxDist, input.cameraDist);
        // Even with a minimum of 0 in the settings the camera stops at 0.4, so it cannot be
        // wheeled into its pivot.
        settings.cameraMinDist = 0;
        await visit.TurnWheel(50);
        Assert.Equal(0.4f, input.cameraDist);
    });

    [Fact]
    public void One_finger_orbits_and_two_zoom_and_neither_walks() => InTheYard(async visit =>
    {
        var input = visit.Controller;
        var start = visit.Player.Position;
        var zoom = visit.Controller.cameraDist;
        await visit.Touch(InputKind.PointerDown, (1, 600, 150));
        await visit.Touch(InputKind.PointerMove, (1, 700, 150));
        Assert.Equal(35, input.CameraYaw, 0.1f);

        // A second finger only begins the pinch: putting it down must not make the distance jump.
        await visit.Touch(InputKind.PointerDown, (2, 800, 150));
        Assert.Equal(zoom, input.cameraDist);
        // The gap between fingers 1 and 2 grows from 100 to 200. Finger 3 is then ignored, and
        // finger 2 goes back to 800, which leaves a gap of 150. The net 50 pixels bring the camera
        // nearer by 1.
        await visit.Touch(InputKind.PointerMove, (1, 650, 150), (2, 850, 150));
        await visit.Touch(InputKind.PointerDown, (3, 400, 100));
        await visit.Touch(InputKind.PointerMove, (2, 800, 150), (3, 10, 10));
        Assert.Equal(zoom - 1, input.cameraDist, 0.01f);

        await visit.Touch(InputKind.PointerUp, (1, 650, 150), (2, 800, 150), (3, 10, 10));
        await visit.Game.Seconds(0.5);
        Assert.Equal(35, input.CameraYaw, 0.1f);
        Assert.Equal(0, FlatDistance(start, visit.Player.Position), 0.001f);
    });

    [Theory]
    [InlineData(InputKind.PointerMove)]
    [InlineData(InputKind.PointerUp)]
    public void A_flick_that_is_faster_than_a_frame_turns_the_view(InputKind end) => InTheYard(async visit =>
    {
        // The press is fed without waiting for a frame, so it is handled together with the move or
        // release that follows. The 100 pixels between them must still turn the view by 35
        // degrees, also when no move is reported at all.
        Input.Feed(new(InputKind.PointerDown) { Device = PointerDevice.Touch, Pointer = 1, Position = new(600, 150) });
        await visit.Touch(end, (1, 700, 150));
        Assert.Equal(35, visit.Controller.CameraYaw, 0.1f);
    });

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void A_wall_pulls_the_camera_in_quickly_and_it_waits_before_it_eases_out(int rate) => InTheYard(async visit =>
    {
        // Both frame rates must give the same times and distances, so the easing may not depend on
        // the length of a frame.
        Clock.SteppedBy = 1f / rate;
        var free = Distance(visit);
        // The wall is 0.2 thick and centred 2.3 behind the player, so its near face is at 2.2, and
        // the camera has to come closer than that.
        var wall = Wall(visit.Player.Position + new Vector3(0, 2, -2.3f), new(6, 6, 0.2f));
        await visit.Game.Until(() => Distance(visit) < 2.2f, seconds: 0.25);
        wall.DestroyNow();
        var near = Distance(visit);
        await visit.Game.Seconds(0.35);
        Assert.Equal(near, Distance(visit), 0.001f);
        await visit.Game.Seconds(0.5);
        // After the pause the gap shrinks exponentially, and by now about 1/e of it is left. With
        // free at 6 and near at 2, the camera would stand at 6 - 4 / 2.718, or about 4.5.
        Assert.Equal(free - (free - near) / MathF.E, Distance(visit), 0.25f);
    });

    [Fact]
    public void Whoever_is_taken_far_away_looks_ahead_and_a_short_way_leaves_the_view_as_it_was() => InTheYard(async visit =>
    {
        // A move of 10 keeps the yaw of 90, a move of 40 resets it to 0. The yaw is set again in
        // each pass, so the order of the cases does not matter.
        foreach (var (way, yaw) in ((float, float)[])[(10, 90), (40, 0)])
        {
            visit.Controller.CameraYaw = 90;
            visit.InRealm(world => world.SetDown(visit.Guest, visit.Guest.Place + new Realm.Place(0, 0, way)));
            await visit.Answered();
            await visit.Game.Seconds(0.2);
            Assert.Equal(yaw, visit.Controller.CameraYaw, 0.1f);
        }
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void In_a_fight_the_view_turns_to_a_foe_who_stands_before_the_camera_unless_somebody_looks_around(bool looksAround) => Visit.ToTheYard(async visit =>
    {
        await visit.TakeUp(1);
        var foe = await visit.Summon("Stonewarden", new(0, 0, 2.5f));
        // From yaw 180 the camera looks back at the player from the foe's side, so the foe stands
        // in front of the lens.
        visit.Controller.CameraYaw = 180;
        // Each skill interrupts the blows.
        for (var beat = 0; beat < 8; beat++)
        {
            if (beat % 3 == 0) await visit.Attack(foe);
            else visit.Bar.Find(static slot => slot.actionObject is SelvaneAbility { cost: > 0, targetSubType: TargetSubType.Enemy })!.Activate();
            // A tenth of a degree per beat adds up to less than one degree in eight beats. It
            // cannot turn the view by itself, but it must be enough to hold back the automatic
            // turn.
            if (looksAround) visit.Controller.CameraYaw += 0.1f;
            await visit.Game.Seconds(0.5);
        }
        Assert.Equal(looksAround, MathF.Abs(Maths.DeltaAngle(visit.Controller.CameraYaw, 0)) > 90);
    });

    [Fact]
    public void In_desktop_mode_the_camera_is_lifted_over_the_ground_instead() => InTheYard(async visit =>
    {
        QelDesktopMode.ProbeDesktop = true;
        // Looking up from below would put the camera under the ground. It is held 0.4 above the
        // player's feet.
        visit.Controller.CameraPitch = -20;
        await visit.Game.Frames(2);
        Assert.Equal(visit.Player.Position.Y + 0.4f, Camera.Main!.Object.Position.Y, 0.06f);
    });

    [Fact]
    public void A_house_between_the_camera_and_the_player_is_not_drawn_but_its_shadow_is() => InTheYard(async visit =>
    {
        QelDesktopMode.ProbeDesktop = true;
        var house = Resources.Load<Template>("Places/Cottage")!.Make();
        var look = house.Find("Form 0")!;
        // Seventy percent of the way from the player to the camera puts the house in the line of
        // sight.
        house.Position = Vector3.Lerp(visit.Player.Position, Camera.Main!.Object.Position, 0.7f);
        await visit.Game.Frames(3);
        // Unseen but not hidden: the house is kept out of the picture without being switched off,
        // so it can still cast its shadow.
        Assert.Equal((true, false), (look.UnseenInTree, look.HiddenInTree));
        house.Position += Vector3.Right * 100;
        await visit.Game.Seconds(0.5);
        Assert.False(look.UnseenInTree);
    });

    [Fact]
    public void A_shake_dies_away_and_a_grabbed_camera_is_left_alone() => InTheYard(async visit =>
    {
        var eye = Camera.Main!.Object;
        var place = Camera.Main.Object.Position;
        eye.Send("Shake", new Vector3(0.5f, 0, 0));
        await visit.Game.Until(() => Vector3.Distance(place, eye.Position) > 0.1f, seconds: 0.2);
        await visit.Game.Seconds(2);
        Assert.Equal(0, Vector3.Distance(place, eye.Position), 0.01f);

        visit.Controller.CameraGrabbed = true;
        await visit.TurnView(new(100, 0));
        await visit.Game.Hold(Key.W, 0.3);
        // The starting place still serves for comparison, because the camera had come back to it
        // before it was grabbed.
        Assert.Equal(0, Vector3.Distance(place, eye.Position), 0.01f);
    });
}
