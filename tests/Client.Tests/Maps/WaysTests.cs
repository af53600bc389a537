/*
 * Sends the player's body through loaded scenes and checks that the routes bring it to its goals.
 * A test enters a scene through Visit, starts a walk with Journeys.WalkTo, a click or an attack,
 * lets game time run, and then measures where the body stands. Routes come from OndaraChaseRouter
 * or from the follower's solver, and OndaraPathFollower reports whether a walk is still under way.
 * The tests that break off a journey share AssertStandsStill, which needs a walk to have begun
 * before it is interrupted.
 */
using Qel;

namespace Tests.Maps;

[Long]
public class WaysTests
{
    [Fact]
    public void Every_place_but_island_and_ledge_is_joined_to_the_gate_and_the_body_walks_into_the_court() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld", "Fields");
        await visit.Game.Seconds(1);
        var map = MapDescription.Of("Qel_MainWorld")!;
        var router = OndaraChaseRouter.Instance!;
        // A negative length counts as no route, so this keeps the keys of places that cannot be
        // reached from the gate. The comparison below is ordered, so Island has to come before
        // Ledge in the map's places.
        var cutOff = map.Places.Where(place => router.RouteLength(map.Places["Gate"], place.Value) < 0).Select(place => place.Key);
        Assert.Equal(["Island", "Ledge"], cutOff);
        Assert.Equal(OndaraChaseRouter.NoRoute, router.RouteLength(map.Places["Gate"], map.Places["Island"]));

        var follower = Scenes.FindComponent<OndaraPathFollower>()!;
        follower.TravelTo(map.Places["Court"]);
        // Waits in steps of a second and gives up after 60, so a body that gets stuck fails the
        // distance check below instead of looping on.
        for (var seconds = 0; seconds < 60 && follower.IsTravelling; seconds++) await visit.Game.Seconds(1);
        Assert.InRange(Vector3.Distance(visit.Player.Position, map.Places["Court"]), 0, 3);
    });

    [Theory]
    [InlineData("Qel_MainWorld", "Gate")]
    [InlineData("Qel_MainWorld", "Island")]
    [InlineData("Qel_Vedid", "Gate")]
    public void The_body_comes_to_everything_that_the_wayfinder_lists(string scene, string start) => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut(start, scene);
        var chart = MapChart.Current!;
        var map = MapDescription.Of(scene)!;
        var follower = Qel.Journeys.Follower!;
        // Names the part of the map a goal belongs to: within 30 of Island or Ledge it takes that
        // key. With no match the default pair has a null key, and the goal counts as belonging to
        // the gate.
        string Shore(Vector3 goal) =>
            map.Places.FirstOrDefault(place => place.Key is "Island" or "Ledge" && Vector3.Distance(place.Value, goal) < 30).Key ?? "Gate";
        // Goals on another shore are dropped because no route leads there: from "Gate", a goal 10
        // away from Ledge yields "Ledge" and is left out. The list is made at once, since the loop
        // below removes from it.
        var goals = chart.PoiSet.pois.Select(poi => poi.world).Concat(chart.Directory.entries.SelectMany(entry => entry.positions))
            .Where(goal => Shore(goal) == start).ToList();
        Assert.NotEmpty(goals);
        // The solver has to fit the scene: OndaraPathfinder in a battlefield and something else
        // outside one.
        Assert.Equal(QelGodWar.InBattlefield, follower.Solver is OndaraPathfinder);
        // The grid ends a route where there is room all around, which under an arch there is not.
        var near = map.WalksOnGrid ? 5 : 3;
        while (goals.Count > 0)
        {
            // The nearest goal is chosen anew from where the body stopped, which keeps the legs
            // short. Removing it before the walk is what brings the loop to its end.
            var goal = goals.MinBy(goal => Vector3.Distance(goal, visit.Player.Position));
            goals.Remove(goal);
            Qel.Journeys.WalkTo(goal);
            // Both flags must be down. While a route is still awaited the body is not travelling
            // yet, and IsTravelling alone would end the wait before the first step.
            await visit.Game.Until(() => follower is { IsTravelling: false, AwaitsRoute: false }, seconds: 90);
            Assert.True(Vector3.Distance(visit.Player.Position, goal) < near, $"Bound for {goal}, the body stopped at {visit.Player.Position}.");
        }
    });

    [Fact]
    public void A_click_behind_a_wall_leads_through_the_gate() => Visit.ToTheWorld(async visit =>
    {
        await visit.StandBeforeTheCourt();
        await visit.ClickAt(Visit.OnScreen(Visit.BehindTheWall));
        // Waiting for the start comes first; otherwise the next wait could be met before the click
        // has set the body going.
        await visit.Game.Until(() => Qel.Journeys.Follower!.IsTravelling);
        await visit.Game.Until(() => !Qel.Journeys.Follower!.IsTravelling);
        Assert.InRange(Vector3.Distance(visit.Player.Position, Visit.BehindTheWall), 0, 2.5f);
    });

    [Fact]
    public void A_chase_goes_through_the_gate_and_faces_along_its_detour() => Visit.ToTheWorld(async visit =>
    {
        await visit.StandBeforeTheCourt();
        // Summon takes an offset from the player, so the player's position is subtracted from the
        // point in the world.
        var foe = await visit.Summon("Practice dummy", Visit.FarBehindTheWall - visit.Player.Position);
        await visit.Attack(foe);
        var router = OndaraChaseRouter.Instance!;
        await visit.Game.Until(() => router.Detouring);
        await visit.Game.Seconds(0.6);
        // For unit vectors a dot product of 0.9 allows about 26 degrees between facing and
        // steering. The bound just above 1 leaves room for rounding.
        Assert.InRange(Vector3.Dot(visit.Player.SceneObject!.Forward, router.LastSteer), 0.9f, 1.01f);
        // Both must hold in the same frame: the body has passed the wall's Z and its blow has
        // landed on this foe.
        await visit.Game.Until(() => visit.Player.Position.Z < Visit.BehindTheWall.Z && visit.Struck == foe.Oid);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_key_takes_over(bool touch) => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Fields");
        Qel.Journeys.WalkTo(Visit.MainWorld.Places["Meadow"]);
        await visit.Game.Seconds(1);
        await visit.Game.Hold(Key.S, 0.3);
        await AssertStandsStill(visit);
    }, new() { Touch = touch });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_journey_ends_with_the_scene_and_with_the_character(bool logsOut) => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut("Fields");
        Qel.Journeys.WalkTo(Visit.MainWorld.Places["Meadow"]);
        await visit.Game.Seconds(1);
        // Two ways of ending a journey from outside: another character in place of this one, or
        // another scene under the same one.
        await (logsOut ? visit.ChangeCharacter("Second") : visit.GoTo("Qel_Vedid"));
        await AssertStandsStill(visit);
    });

    [Fact]
    public void A_rider_is_set_down_on_the_terrace_of_the_temple() => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut();
        visit.InRealm(_ => visit.Guest.Set("mount", Visit.Lion));
        await visit.Answered();
        // The count must be zero before the walk, so that the dismount awaited below can only come
        // from the journey.
        Assert.Equal(0, visit.Tally.Dismounts);
        Qel.Journeys.WalkTo(Visit.MainWorld.Places["Temple"] + Vector3.Forward * 2);
        await visit.Game.Until(() => visit.Tally.Dismounts > 0);
    });

    /// <summary>
    /// Lets the body settle for 0.7 seconds, then allows it 0.1 of movement in a full second.
    /// Height is left out through Flat, so sinking onto the ground does not count as walking. The
    /// destination must be gone too, or the journey might resume.
    /// </summary>
    static async Task AssertStandsStill(Visit visit)
    {
        await visit.Game.Seconds(0.7);
        var stoppedAt = visit.Player.Position;
        await visit.Game.Seconds(1);
        Assert.InRange((visit.Player.Position - stoppedAt).Flat.Length, 0, 0.1f);
        Assert.Null(Qel.Journeys.Destination);
    }
}
