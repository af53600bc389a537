/*
 * Leads a player's body past a wall in a test yard, to check how journeys are planned, ended and
 * given up, and how a chase steers. Each test calls BehindAWall first, which sets up the wall, a
 * walk grid around the player and a follower on the finder's own object. A journey then starts
 * through the follower or through Journeys, game time is let pass, and position, target or camera
 * is compared with what was noted before. Tests that need the end of a follower's journey wait for
 * it in Ended.
 */
using Qel;
using Selvane;
using static Tests.Controls.Playing;
using static Tests.Paths.Grounds;

namespace Tests.Paths;

public class JourneyTests
{
    /// <summary>Puts a wall across the player's way, five metres ahead, and a follower who knows of it or does not.</summary>
    static OndaraPathFollower BehindAWall(Visit visit, bool isOnTheGrid = true)
    {
        // The grid's origin is set so that the feet stand at cell (16, 16). The wall's middle is
        // 5.5 ahead and it measures 4 by 1, so it covers -2 to 2 across and 5 to 6 ahead, which is
        // columns 14 to 17 of row 21. Wall and grid predicate must be changed together.
        var feet = visit.Player.Position;
        Wall(feet + new Vector3(0, 1.5f, 5.5f), new(4, 3, 1));
        // With isOnTheGrid false no cell is blocked, so a plan leads straight through the wall and
        // only the walking body can find it.
        var grid = Grid(32, (x, z) => isOnTheGrid && z == 21 && x is >= 14 and < 18);
        grid.worldOrigin = feet - At(16, 16);
        var finder = Finder(grid);
        return finder.Add<OndaraPathFollower>(follower =>
        {
            follower.pathfinder = finder;
            follower.moverBehaviour = finder.Add<OndaraSelvaneMover>();
        });
    }

    static async Task Ended(Visit visit, OndaraPathFollower follower)
    {
        // Waits at most 150 times 0.2, or 30 seconds of game time. AwaitsRoute belongs to the
        // condition because a journey that has no route yet need not count as travelling. The loop
        // may also run out, hence the assertion after it.
        for (var waited = 0; waited < 150 && (follower.IsTravelling || follower.AwaitsRoute); waited++) await visit.Game.Seconds(0.2);
        Assert.False(follower.IsTravelling);
    }

    [Fact]
    public void The_body_walks_round_a_wall_without_touching_it_and_stops_short_of_the_goal() => InTheYard(async visit =>
    {
        var follower = BehindAWall(visit);
        var goal = visit.Player.Position + At(0, 11);
        follower.TravelTo(goal);
        await Ended(visit, follower);
        await visit.Game.Seconds(0.5);
        // The lower bound matters as much as the upper: a body that ran right up to the goal would
        // fail.
        Assert.InRange(FlatDistance(visit.Player.Position, goal), 0.8f, 2.3f);
        // Never still standing here shows that the way round came from the grid and not from
        // bumping into the wall.
        Assert.Equal(OndaraObstructionSensor.Never, follower.M!.LastObstructionTime);
    });

    [Fact]
    public void A_wall_that_the_grid_lacks_is_learned_and_a_journey_that_gives_up_leaves_the_body_standing() => InTheYard(async visit =>
    {
        var follower = BehindAWall(visit, isOnTheGrid: false);
        // Taken before the journey because the collection fills while the body walks.
        var stepsBack = Lines("leg is walled");
        QelTuning.PathReplans = 1;
        follower.TravelTo(visit.Player.Position + At(0, 11));
        await Ended(visit, follower);
        // The straight way from cell (16, 16) meets the wall five rows on, so (16, 21) is the cell
        // that has to be learned.
        Assert.True(follower.pathfinder!.LearnedBlocked(new(16, 21)));
        Assert.NotEmpty(stepsBack);
        Assert.False(visit.Controller.AutoPathActive);
    });

    [Fact]
    public void A_key_ends_the_journey_and_a_stop_halts_the_body_too() => InTheYard(async visit =>
    {
        var follower = BehindAWall(visit);
        var goal = visit.Player.Position + At(0, 11);
        follower.TravelTo(goal);
        await visit.Game.Seconds(0.3);
        Assert.True(follower.IsTravelling);
        Push(Key.S);
        await visit.Game.Seconds(0.3);
        Push(Key.S, down: false);
        // The key is already up again here, so a journey that merely paused while it was held
        // would fail.
        Assert.False(follower.IsTravelling);

        await visit.Game.Seconds(0.5);
        follower.TravelTo(goal);
        await visit.Game.Seconds(0.3);
        // Makes sure that the body is really being led, otherwise the check after Stop would prove
        // nothing. That check follows without any wait, so Stop has to halt the body within the
        // call.
        Assert.True(visit.Controller.AutoPathActive);
        follower.Stop();
        Assert.False(visit.Controller.AutoPathActive);
    });

    [Fact]
    public void Whoever_sits_closes_no_ground_and_walks_on_later_but_the_dead_do_not() => InTheYard(async visit =>
    {
        var follower = BehindAWall(visit);
        var feet = visit.Player.Position;
        var learned = Lines("taught the spot");
        // The body is held for 12 seconds. After 11 the journey must still stand with nothing
        // learned, and at 13.5 the body must have left its place by more than a metre.
        visit.Player.SceneObject!.Send("NoMove", 12f);
        follower.TravelTo(feet + At(0, 11));
        await visit.Game.Seconds(11);
        Assert.Equal((true, 0), (follower.IsTravelling, learned.Count));
        await visit.Game.Seconds(2.5);
        Assert.True(FlatDistance(feet, visit.Player.Position) > 1);

        await visit.Try("die");
        await visit.Game.Seconds(0.3);
        Assert.False(follower.IsTravelling || visit.Controller.AutoPathActive);
        Assert.Empty(learned);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_view_swings_behind_the_runner_unless_somebody_looks_around(bool looksAround) => InTheYard(async visit =>
    {
        var follower = BehindAWall(visit);
        visit.Controller.CameraYaw = 180;
        follower.TravelTo(visit.Player.Position + At(0, 11));
        for (var i = 0; i < 9; i++)
        {
            // Nine nudges of 0.1 add up to 0.9 degrees, well within the 5 allowed below. A larger
            // change can only come from the view turning by itself.
            if (looksAround) visit.Controller.CameraYaw += 0.1f;
            await visit.Game.Seconds(0.3);
        }
        Assert.Equal(looksAround, MathF.Abs(Maths.DeltaAngle(180, visit.Controller.CameraYaw)) < 5);
    });

    [Theory]
    [InlineData(-10, true)]
    [InlineData(-25, false)]
    public void A_foe_who_struck_on_the_way_is_left_behind_for_good(float behind, bool staysChosen) => InTheYard(async visit =>
    {
        var follower = BehindAWall(visit);
        // The journey leads about ten metres forward, so a foe set 10 behind ends some 20 away and
        // stays the target, while one set 25 behind ends some 35 away and is dropped.
        var foe = await visit.MeetFoe(new(0, 0, behind));
        Journeys.WalkTo(visit.Player.Position + At(0, 11));
        await visit.Game.Seconds(0.5);
        ClientAPI.SetTarget(foe.Oid);
        await visit.Game.Until(() => !follower.IsTravelling, seconds: 20);
        Assert.Equal(staysChosen, ClientAPI.GetTargetOid() == foe.Oid);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_foes_at_the_end_of_the_way_come_before_one_who_struck_on_it_but_not_before_a_chosen_one(bool isChosen) => InTheYard(async visit =>
    {
        var follower = BehindAWall(visit);
        var jackal = await visit.Summon("Barley jackal", new(0, 0, -10));
        await visit.MeetFoe(new(0, 0, 16));
        Journeys.WalkTo(visit.Player.Position + At(0, 11));
        await visit.Game.Seconds(0.5);
        // Both branches make the jackal the target, once by the player's choice and once by a blow
        // in the realm. Only at the journey's end do they differ, when the foe set five metres
        // past the goal may take its place.
        if (isChosen) ClientAPI.SetTarget(jackal.Oid);
        else visit.InRealm(world => world.Get<Realm.Combat>().Hurt(visit.Guest.Instance.Find(jackal.Oid)!, visit.Guest, 1));
        await visit.Answered();
        Assert.Equal(jackal.Oid, ClientAPI.GetTargetOid());
        await visit.Game.Until(() => !follower.IsTravelling, seconds: 20);
        Assert.Equal(isChosen, ClientAPI.GetTargetOid() == jackal.Oid);
    });

    [Fact]
    public void Only_the_last_wish_counts_and_a_far_place_without_a_route_is_declined() => InTheYard(async visit =>
    {
        var follower = BehindAWall(visit);
        var feet = visit.Player.Position;
        var declined = new List<float>();
        // Subscribed before the first wish, so that a refusal of either would be counted. The
        // single entry of 90 and the unmoved feet show that the wish for 11 was dropped before it
        // led anywhere.
        OndaraPathFollower.NoRoute += (_, distance) => declined.Add(distance);
        follower.TravelTo(feet + At(0, 11));
        follower.TravelTo(feet + At(0, 90));
        await Ended(visit, follower);
        Assert.Equal(90, Assert.Single(declined), 0.1f);
        Assert.True(FlatDistance(feet, visit.Player.Position) < 0.1f);
    });

    [Fact]
    public void A_chase_detours_round_a_wall_backs_off_when_stuck_and_charges_in_the_open() => InTheYard(visit =>
    {
        var finder = BehindAWall(visit).pathfinder!;
        var feet = visit.Player.Position;
        // The router reads this variable through its Clock, so the test moves time by assigning to
        // it.
        var now = 0.0;
        var router = finder.Add<OndaraChaseRouter>(router =>
        {
            router.solverBehaviour = finder;
            router.Clock = () => now;
        });
        var (from, target) = (feet + At(0, 3.5f), feet + At(0, 8));
        // No game time passes in this test, so physics is synchronised by hand before the router
        // first looks for the wall.
        Physics.Sync();
        Assert.True(MathF.Abs(router.SteerToward(from, target).X) > 0.5f && router.Detouring);
        // The target moves three metres only 0.2 seconds after the first plan, and the plan is
        // kept. The straight line from start to first target is 4.5, so a length of 7 or more
        // means a way round.
        now = 0.2;
        router.SteerToward(from, target + At(0, 3));
        Assert.Equal(1, router.PlanCount);
        Assert.InRange(router.RouteLength(from, target), 7, 14);

        // Without a solver no detour can be planned. The chaser then stays on one spot from 0.2 to
        // 1.5 seconds, is taken for stuck and is steered straight back.
        router.solverBehaviour = null;
        router.Clear();
        router.SteerToward(from, target);
        now = 1.5;
        Assert.Equal(-1, router.SteerToward(from, target).Z, 0.01f);
        router.Clear();
        // Three metres ahead is still short of the wall at five. A zero vector means that the
        // router has no detour to offer and the chaser may run straight on.
        Assert.Equal(Vector3.Zero, router.SteerToward(feet, feet + At(0, 3)));
        return Task.CompletedTask;
    });
}
