/*
 * Checks mounting, riding and dismounting, both for the player and for strangers who arrive
 * mounted. Ride gives the common start: it takes the reins, sends the "ride" command, waits 0.3 s
 * and passes on the mount. The same command is a toggle, so sending it again dismounts. The mount
 * outlives a dismount for a while, and several tests look at that overlap between the old mount
 * and what the rider does next.
 */
using Qel;
using Selvane;
using static Tests.Mobs.Places;

namespace Tests.Mobs;

public class MountTests
{
    static void Ride(Func<Visit, Reins, SceneObject, Task> body) => Visit.ToTheYard(async visit =>
    {
        var reins = await visit.TakeReins();
        await visit.Try("ride");
        await visit.Game.Seconds(0.3);
        await body(visit, reins, visit.Player.MobController!.Mount!);
    });

    [Fact]
    public void The_mount_runs_and_jumps_with_its_rider_and_stays_a_second_after_the_dismount() => Ride(async (visit, reins, lion) =>
    {
        var rider = visit.Player.SceneObject!;
        Assert.Equal("Ride", rider.GetInChildren<ClipMixer>()!.Current is ClipBlend blend ? blend.Clips.First().Clip.Name : null);
        reins.Way = Vector3.Forward;
        await visit.Game.Seconds(1);
        // One second at the running speed of 5 m/s.
        Assert.Equal(5, lion.Position.Z, 0.3f);
        Assert.EndsWith("_RUN", lion.Get<VATMountDriver>()!.CurrentClip);
        rider.Send("StartJump");
        await visit.Game.Seconds(0.4);
        // The jump is sent to the rider, but it is the mount's height that is measured, near the
        // top of the leap.
        Assert.Equal(1.5f, lion.Position.Y, 0.1f);
        AssertNear(lion.Position.Flat, rider.Position.Flat, 0.4f);

        await visit.Try("ride");
        await visit.Game.Seconds(0.8);
        // The mount still exists here and is gone after the 15 frames below, so the loop covers
        // the very moment of its removal. That is when a rider still attached to it would be
        // jerked or stopped.
        Assert.False(lion.Destroyed);
        // The rider runs on, without a jolt.
        for (var frame = 0; frame < 15; frame++)
        {
            var before = rider.Position;
            await visit.Game.Frames();
            Assert.InRange((rider.Position - before).Length / Clock.Step, 2, 8);
        }
        Assert.True(lion.Destroyed);
        Assert.Equal((null, null), (rider.Parent, visit.Player.Parent));
    });

    [Fact]
    public void Who_mounts_at_the_waters_edge_stays_on_the_land() => Visit.ToTheYard(async visit =>
    {
        var reins = await visit.TakeReins();
        // It is met from both sides.
        new SceneObject("Deep water").Add<MeshCollider>().Set(
            [new(-10, -1, 3), new(0, 9, 3), new(10, -1, 3)], [0, 2, 1, 0, 1, 2]);
        // The triangle stands upright at Z 3, and its corners are listed in both windings so that
        // it has two faces. A free run of one second would reach Z 5; the water stops the player
        // short of 3 before he mounts.
        reins.Way = Vector3.Forward;
        await visit.Game.Seconds(1);
        await visit.Try("ride");
        await visit.Game.Seconds(1.5);
        // Three is the plane of the water. The lower bound makes sure that the mount has not been
        // thrown back from the edge either.
        Assert.InRange(visit.Player.MobController!.Mount!.Position.Z, 1.5f, 3);
    });

    [Fact]
    public void Who_mounts_again_at_once_is_not_thrown_off_by_the_old_mount() => Ride(async (visit, _, first) =>
    {
        // The first command dismounts and the second mounts again while the old mount still
        // lingers. Its delayed removal must not take the rider, who by then belongs to the second
        // mount.
        await visit.Try("ride");
        await visit.Try("ride");
        await visit.Game.Seconds(1.5);
        var second = visit.Player.MobController!.Mount!;
        Assert.True(first.Destroyed && second.Holds(visit.Player.SceneObject));
        Assert.Same(second, visit.Player.Parent);
    });

    [Theory]
    [InlineData("Assets/Resources/Mounts/Unicorn.prefab")]
    [InlineData("Resources/../../Mounts/Lion.prefab")]
    [InlineData("/etc/passwd")]
    [InlineData("Resources/x")]
    public void A_mount_that_does_not_exist_leaves_the_player_on_foot(string path) => Ride(async (visit, reins, _) =>
    {
        // The player is already riding, so the old mount must let go of him although no new one
        // can take its place. Two seconds at 5 m/s then put him at Z 10 on foot.
        await visit.Change(visit.Player, ("mount", path));
        reins.Way = Vector3.Forward;
        await visit.Game.Seconds(2);
        Assert.Null(visit.Player.SceneObject!.Parent);
        Assert.Equal(10, visit.Player.Position.Z, 0.5f);
    });

    [Fact]
    public void Only_the_player_is_set_down_by_a_place_where_nobody_rides() => Ride(async (visit, reins, _) =>
    {
        // The gate fills Z 3.5 to 4.5 and X -4 to 4, and the creature is met standing inside it. A
        // count of one dismount shows that its presence sets nobody down and that the player's
        // passage is told once.
        var gate = Block(new(0, 1, 4), new(8, 3, 1));
        gate.IsTrigger = true;
        gate.Add<DismountRegion>();
        await visit.Meet("Creatures/Mire", new(2, 0, 4), 0);
        reins.Way = Vector3.Forward;
        await visit.Game.Seconds(2.5);
        // Lets the server catch up before its tally is read.
        await visit.Answered();
        Assert.Equal((1, null), (visit.Tally.Dismounts, visit.Player.MobController!.Mount));
    });

    [Fact]
    public void A_stranger_comes_mounted_keeps_his_ring_on_the_ground_and_takes_the_mount_along() => Visit.ToTheYard(async visit =>
    {
        var rider = await visit.Meet("Bodies/Man/Guard", new(2, 0, 4), 0, ("mount", Visit.Lion), ("race", 427));
        Qel.QelOndaraSelector.Enabled = false;
        // With the selector off and the target decal on, the ring is a GroundMark. It must hang on
        // the mount, because the rider sits above the ground.
        MobController3D.DrawTargetDecal = true;
        ClientAPI.SetTarget(rider.Oid);
        await visit.SendAlong(rider, 3, new Vector3(2, 0, 7));
        await visit.Game.Seconds(1.5);
        var lion = rider.MobController!.Mount!;
        AssertNear(new(2, 0, 7), lion.Position, 0.25f);
        AssertNear(new(0, -0.093f, 0), rider.SceneObject!.LocalPosition, 0.001f);
        Assert.Contains(lion.Children, child => child.Get<GroundMark>() is not null);
        await visit.Dismiss(rider);
        // The mount is a separate object, so dismissing the rider has to remove it too.
        await visit.Game.Until(() => lion.Destroyed, 3);
    });

    [Fact]
    public void A_rider_whose_model_changes_is_still_mounted_on_one_mount() => Ride(async (visit, reins, _) =>
    {
        await visit.Change(visit.Player, ("model", "Bodies/Man/Guard"));
        reins.Way = Vector3.Forward;
        await visit.Game.Seconds(2);
        // Changing the model replaces the rider's body. Assert.Single fails if that left the old
        // mount behind beside a new one.
        var lion = Assert.Single(Scenes.FindComponents<SelvaneMount>());
        Assert.True(lion.Object.Holds(visit.Player.SceneObject));
        AssertNear(new(0, 0, 10), visit.Player.Position, 0.6f);
    });

    [Fact]
    public void The_lift_of_a_race_is_the_same_in_the_world_on_a_seat_of_any_size() => Play(async game =>
    {
        var seat = new SceneObject("Seat") { LocalScale = new(1, 2, 1), Angles = new(20, 40, 0) };
        // The seat is stretched to twice its height, so the local offset of -0.0835 amounts to
        // -0.167 in the world.
        AssertNear(new(0, -0.0835f, 0), QelRiderSeat.LocalOffset(seat, 427, "cHair"), 0.001f);
        await game.Frames();
    });
}
