/*
 * Checks how creatures other than the player follow what the server sends: paths, position reports
 * and property changes. WithMire places one creature at (-2, 0, 2), facing along Z, and the
 * expected numbers are reckoned from there. SendAlong starts a path at a given speed, Report
 * states a position and Change sets properties, after which game time runs and the node's position
 * or heading is measured. The last tests compare a whole town with the realm, the ring under a
 * target with its attitude, and body sizes with the realm's own figures.
 */
using Selvane;
using static Tests.Mobs.Places;

namespace Tests.Mobs;

/// <summary>Everybody but the player goes where the server says.</summary>
public class CreatureMovementTests
{
    const string Mire = "Creatures/Mire";

    static void WithMire(Func<Visit, SelvaneObjectNode, Task> body) => Visit.ToTheYard(async visit =>
    {
        var mire = await visit.Meet(Mire, new(-2, 0, 2), 0);
        await visit.Game.Seconds(0.5);
        await body(visit, mire);
    });

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void A_path_is_walked_evenly_with_a_turn_into_each_leg(int framesASecond) => WithMire(async (visit, mire) =>
    {
        // Fixes the time step, so that the evenness of the walk is checked at a low and at a high
        // frame rate.
        Clock.SteppedBy = 1f / framesASecond;
        await visit.SendAlong(mire, 2, new(2, 0, 2), new(2, 0, 8));
        // The first leg is 4 long and takes 2 seconds at speed 2. Measuring from 0.7 to 1.7
        // seconds therefore stays clear of both the start and the turn.
        await visit.Game.Seconds(0.7);
        for (var frame = 0; frame < framesASecond; frame++)
        {
            var before = mire.Position;
            await visit.Game.Frames();
            Assert.Equal(2, (mire.Position - before).Length * framesASecond, 0.1f);
        }
        Assert.Equal(90, mire.Orientation.Angles.Y, 2f);
        // The whole path is 10 long and takes 5 seconds; by now 5.7 have passed.
        await visit.Game.Seconds(4);
        AssertNear(new(2, 0, 8), mire.Position, 0.2f);
        AssertNear(Vector3.Forward, mire.Orientation * Vector3.Forward);
        Assert.Null(mire.MobController!.PathInterpolator);
    });

    [Fact]
    public void Who_has_waited_for_a_scene_is_not_flung_along_his_path() => WithMire(async (visit, mire) =>
    {
        await visit.SendAlong(mire, 2, new Vector3(-2, 0, 30));
        visit.World.SceneLoaded = false;
        // At speed 2 these three seconds would make 6 units of path. The check below allows only
        // an ordinary step or two once the scene is there, and no catching up.
        await visit.Game.Seconds(3);
        var before = mire.Position;
        visit.World.SceneLoaded = true;
        await visit.Game.Frames(2);
        Assert.InRange((mire.Position - before).Length, 0.05f, 0.15f);
    });

    [Fact]
    public void Who_stands_a_metre_off_slides_over_and_who_stands_far_off_is_put_there() => WithMire(async (visit, mire) =>
    {
        await visit.Report(mire, new(-1, 0, 2));
        // Waits for the slide to begin, so that the single frame measured next lies within it.
        await visit.Game.Until(() => mire.Position.X > -1.99f);
        var before = mire.Position.X;
        await visit.Game.Frames();
        // The distance of one frame divided by its step gives the sliding speed, 5 units a second.
        // The one unit to cover is thus done in 0.2 seconds.
        Assert.Equal(5, (mire.Position.X - before) / Clock.Step, 0.05f);
        await visit.Game.Seconds(0.5);
        AssertNear(new(-1, 0, 2), mire.Position);
        await visit.Report(mire, new(-1, 0, 8));
        // Six units off is too far for sliding, so the creature is at the new place with no
        // further time given.
        AssertNear(new(-1, 0, 8), mire.Position);
    });

    [Fact]
    public void Who_is_sent_below_the_ground_is_lifted_out_and_who_is_sent_over_nothing_stays_up() => WithMire(async (visit, mire) =>
    {
        // The block is one high and centred at -0.5, which puts its top at height 0, where the
        // creature has to end up.
        Block(new(500, -0.5f, 0), new(20, 1, 20));
        await visit.Report(mire, new(500, -5, 0));
        await visit.Game.Seconds(1.5);
        AssertNear(new(500, 0, 0), mire.Position);
        await visit.Report(mire, new(2000, 0, 0));
        await visit.Game.Seconds(3);
        // There is no ground at this place, and three seconds of free fall would take it far
        // deeper than 1.5.
        Assert.InRange(mire.Position.Y, -1.5f, 0.1f);
    });

    [Fact]
    public void Somebody_elses_fall_is_not_told_as_the_players() => WithMire(async (visit, mire) =>
    {
        await visit.Report(mire, new(-2, 6, 2));
        await visit.Game.Seconds(1.5);
        // A wrongly sent fall needs time to reach the realm, so the tally is read only after this.
        await visit.Answered();
        Assert.Equal((0, 0), (MathF.Round(mire.Position.Y, 1), visit.Tally.Falls));
    });

    [Fact]
    public void Who_stands_faces_whom_he_is_told_to_unless_he_may_not_turn() => WithMire(async (visit, mire) =>
    {
        // The order to face the player comes while turning is forbidden. It has to be remembered,
        // because below only the ban is lifted and the facing is not sent again.
        await visit.Change(mire, ("world.noturn", true), ("facing", new Realm.Oid(visit.Player.Oid)));
        await visit.Game.Seconds(1);
        AssertNear(Vector3.Forward, mire.Orientation * Vector3.Forward);
        await visit.Change(mire, ("world.noturn", false));
        await visit.Game.Seconds(1);
        // From (-2, 0, 2) to the player at the origin the way leads along (2, 0, -2), which is a
        // heading of 135 degrees.
        Assert.Equal(135, mire.Orientation.Angles.Y, 2f);
    });

    [Theory]
    [InlineData("deadstate")]
    [InlineData("world.nomove")]
    public void Who_is_dead_or_held_stays_where_he_is(string property) => WithMire(async (visit, mire) =>
    {
        await visit.Change(mire, (property, true));
        await visit.SendAlong(mire, 2, new Vector3(-2, 0, 30));
        await visit.Game.Seconds(1);
        AssertNear(new(-2, 0, 2), mire.Position);
    });

    [Fact]
    public void Numbers_that_are_none_and_values_of_the_wrong_kind_move_nobody() => WithMire(async (visit, mire) =>
    {
        var nowhere = new Vector3(float.NaN, 0, float.PositiveInfinity);
        await visit.Report(mire, nowhere, heading: nowhere);
        // These properties get values of another type than they are read as: text for a height,
        // numbers for names. None of them may throw or shift the creature.
        await visit.Change(mire, ("waterHeight", "deep"), ("movement_state", "up"), ("mount", 7), ("state", 1), ("weaponType", 3));
        await visit.SendAlong(mire, float.PositiveInfinity, nowhere);
        await visit.Game.Seconds(1);
        AssertNear(new(-2, 0, 2), mire.Position);
        // A proper path afterwards shows that the bad values left nothing behind that blocks
        // movement: 2 units at speed 2 take one second of the two.
        await visit.SendAlong(mire, 2, new Vector3(-2, 0, 4));
        await visit.Game.Seconds(2);
        AssertNear(new(-2, 0, 4), mire.Position, 0.2f);
    });

    [Fact]
    public void Nobody_in_the_town_is_held_up_on_his_round_or_falls_into_the_lake() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.World.GetObjectNode("Practice dummy") is { CreatedGo: true });
        for (var look = 0; look < 8; look++)
        {
            await visit.Game.Seconds(5);
            // Frames can fly faster than the newest paths arrive.
            await visit.Answered();
            (long Id, Realm.Place Place)[] things = [];
            // The places are copied out while inside the realm, so the comparison below works on
            // one fixed moment.
            visit.InRealm(world => things = [.. world.Home.Things.OfType<Realm.Creature>().Select(thing => (thing.Id, thing.Place))]);
            foreach (var (id, place) in things) AssertNear(new(place.X, place.Y, place.Z), visit.World.GetObjectNode(id)!.Position, 1);
        }
    }, new() { Prepare = world => world.Inhabit<Realm.Inhabitants>() });

    [Theory]
    [InlineData("Neutral", "level", 1)]
    [InlineData("Friend", "reaction", 1)]
    [InlineData("Foe", "reaction", -1)]
    [InlineData("Foe", "targetType", -1)]
    [InlineData("Foe", "aggressive", true)]
    public void The_targets_ring_follows_its_attitude_and_goes_with_the_choice(string look, string property, object value) =>
        WithMire(async (visit, mire) =>
        {
            List<GroundMark> Rings() => mire.SceneObject!.GetAllInChildren<GroundMark>();
            // Turns off the other selector, so that the ring counted here is the one
            // MobController3D draws.
            Qel.QelOndaraSelector.Enabled = false;
            MobController3D.DrawTargetDecal = true;
            ClientAPI.SetTarget(mire.Oid);
            await visit.Change(mire, (property, value));
            await visit.Game.Frames();
            var ring = Assert.Single(Rings());
            Assert.StartsWith(look, ring.Name);
            Assert.Equal(mire.SceneObject!.Get<Mover>()!.Radius + 0.65f, ring.Radius);
            // Sending the same value again must keep the existing ring object and not lay a second
            // one over it.
            await visit.Change(mire, (property, value));
            Assert.Same(ring, Assert.Single(Rings()));
            // Clears the target. The property change that follows gives the controller its
            // occasion to remove the ring.
            ClientAPI.SetTarget(-1);
            await visit.Change(mire, (property, value));
            Assert.Empty(Rings());
        });

    [Fact]
    public void The_realm_knows_how_much_room_a_body_takes() => Visit.ToTheYard(visit =>
    {
        var kinds = new List<Realm.Definition>();
        visit.InRealm(world => kinds.AddRange(world.Book["creatures"].Where(static kind => kind.Flag("attackable"))));
        Assert.All(kinds, static kind =>
        {
            // Reads the template's sample without placing a creature in the scene, and includes
            // inactive children in the search.
            var body = Resources.Load<Template>(kind.Text("model"))!.Sample.GetInChildren<Diya.Art.CreatureBuild>(inactive: true)!;
            Assert.Equal(body.Radius, Realm.Combat.GirthOf(kind), 0.2f);
        });
        return Task.CompletedTask;
    });
}
