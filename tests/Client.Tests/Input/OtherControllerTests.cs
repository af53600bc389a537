/*
 * Tries camera and movement controllers other than the one the yard starts with. Install destroys
 * the present camera rig and builds a new one around the wanted controller, so each test lets two
 * frames pass before it sends keys, touches, wheel turns or clicks. The results are read from the
 * controller's angles and distances and from the player's place and heading.
 */
using Selvane;
using static Tests.Controls.Playing;

namespace Tests.Controls;

public class OtherControllerTests
{
    [Fact]
    public void The_third_person_camera_goes_into_the_head_where_there_is_no_room() => InTheYard(async visit =>
    {
        var input = Install<Selvane3rdPersonInput>(input => input.obstacleLayers = 1 << Layers.Default);
        await visit.Game.Frames(2);
        await visit.Game.Hold(Key.W, 0.5);
        var head = visit.Player.Position + Vector3.Up * 1.8f;
        Assert.Equal(0, Vector3.Distance(head + Vector3.Back * 5, input.Object.Position), 0.01f);
        await visit.TurnWheel(1);
        Assert.Equal(4.5f, input.cameraDist, 0.01f);

        // The wall's near face is 0.6 behind the head, far less than the camera's distance of 4.5,
        // so the camera moves into the head.
        Wall(head + Vector3.Back * 0.7f, new(3, 3, 0.2f));
        await visit.Game.Frames(2);
        Assert.True(input.cameraFirstPerson);
        Assert.Equal(0, Vector3.Distance(head, input.Object.Position), 0.01f);

        input.CameraPitch = 200;
        // On the circle 200 is −160, which is held at −85 and read back as 275.
        Assert.Equal(275, input.CameraPitch, 0.1f);
        var foe = await visit.MeetFoe(new(0, 0, 6));
        input.CameraPitch = 0;
        await visit.Game.Press(Key.Tab);
        Assert.Equal(foe.Oid, visit.World.TargetId);
    });

    [Fact]
    public void A_finger_turns_the_pivots_and_tilts_back_from_the_limit_not_from_beyond_it() => InTheYard(async visit =>
    {
        var input = Install<Selvane3rdPersonInput>();
        await visit.Game.Frames(2);
        await visit.Touch(InputKind.PointerDown, (1, 600, 600));
        await visit.Touch(InputKind.PointerMove, (1, 700, 100));
        Assert.Equal(35, input.CameraYaw, 0.1f);
        Assert.Equal(30, input.CameraPitch, 0.1f);
        await visit.Touch(InputKind.PointerMove, (1, 700, 150));
        // The way down of 500 stops at 30, and 50 back takes off 14. Were the excess remembered,
        // this short way back would still read 30.
        Assert.Equal(16, input.CameraPitch, 0.1f);

        await visit.Touch(InputKind.PointerDown, (2, 800, 150));
        await visit.Touch(InputKind.PointerMove, (1, 650, 150));
        Assert.Equal(35, input.CameraYaw, 0.1f);
        // With a second finger down, the gap grows from 100 to 150, which brings the camera nearer
        // and leaves the yaw alone.
        Assert.Equal(4.5f, input.cameraDist, 0.01f);
    });

    [Fact]
    public void Seen_from_above_clicks_lead_and_strike_and_keys_count_along_the_worlds_axes() => InTheYard(async visit =>
    {
        var input = Install<ClickToMoveInputController>();
        await visit.Game.Frames(2);
        var goal = visit.Player.Position + new Vector3(1, 0, 3);
        await visit.ClickAt(Visit.OnScreen(goal));
        await visit.Game.Seconds(1.2);
        Assert.InRange(FlatDistance(goal, visit.Player.Position), 0.1f, 0.6f);

        await visit.Game.Hold(Key.A, 0.1);
        Assert.Equal(0, Vector3.Angle(Vector3.Left, visit.Player.SceneObject!.Forward), 0.1f);

        await visit.TurnWheel(6);
        Assert.Equal((10, 8), (input.distance, input.height));
        await visit.TurnWheel(1);
        Assert.Equal((9, 7), (input.distance, input.height));

        // Without an ability for plain blows, from where it stands.
        await visit.Change(visit.Player, ("combat.autoability", 0));
        var foe = await visit.MeetFoe(new(1, 0, 4));
        await visit.ClickAt(Visit.OnScreen(foe));
        await visit.Answered();
        Assert.Equal(foe.Oid, visit.Struck);
    });
}
