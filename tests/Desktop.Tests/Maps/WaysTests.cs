/*
 * Checks that the places of a map are joined, first by asking the router for the length of routes
 * and then by letting the body walk there. Both tests enter the world through Visit, and the
 * walking depends on game time passing between the order to go and the look at the position.
 */
using Qel;

namespace Tests.Maps;

public class WaysTests
{
    [Fact]
    public void Every_place_but_island_and_ledge_is_joined_to_the_gate_and_the_body_walks_into_the_court() => Visit.ToTheWorld(async visit =>
    {
        await visit.GoTo("Qel_MainWorld", "Fields");
        await visit.Game.Seconds(1);
        var (map, router) = (MapDescription.Of("Qel_MainWorld")!, OndaraChaseRouter.Instance!);
        // A negative length means that there is no route.
        var cutOff = map.Places.Where(place => router.RouteLength(map.Places["Gate"], place.Value) < 0).Select(place => place.Key);
        Assert.Equal(["Island", "Ledge"], cutOff);
        Assert.Equal(OndaraChaseRouter.NoRoute, router.RouteLength(map.Places["Gate"], map.Places["Island"]));

        var follower = Scenes.FindComponent<OndaraPathFollower>()!;
        follower.TravelTo(map.Places["Court"]);
        // Gives up after 60 seconds without an error; the distance below then decides.
        for (var seconds = 0; seconds < 60 && follower.IsTravelling; seconds++) await visit.Game.Seconds(1);
        Assert.InRange(Vector3.Distance(visit.Player.Position, map.Places["Court"]), 0, 3);
    });

    [Theory]
    [InlineData("Qel_MainWorld")]
    [InlineData("Qel_Vedid")]
    public void The_body_comes_to_everything_that_the_wayfinder_lists_on_the_mainland(string scene) => Visit.ToTheWorld(async visit =>
    {
        await visit.SetOut(scene: scene);
        var (chart, map, follower) = (MapChart.Current!, MapDescription.Of(scene)!, Qel.Journeys.Follower!);
        // Goals within 30 of these two places are dropped. A map that has neither keeps all its
        // goals.
        var cutOff = map.Places.Where(place => place.Key is "Island" or "Ledge").Select(place => place.Value);
        var goals = chart.PoiSet.pois.Select(poi => poi.world).Concat(chart.Directory.entries.SelectMany(entry => entry.positions))
            .Where(goal => cutOff.All(place => Vector3.Distance(place, goal) > 30)).ToList();
        while (goals.Count > 0)
        {
            // Chosen anew from where the body now stands, which keeps each walk short.
            var goal = goals.MinBy(goal => Vector3.Distance(goal, visit.Player.Position));
            goals.Remove(goal);
            Qel.Journeys.WalkTo(goal);
            await visit.Game.Until(() => !follower.IsTravelling, seconds: 90);
            Assert.True(Vector3.Distance(visit.Player.Position, goal) < 3, $"Bound for {goal}, the body stopped at {visit.Player.Position}.");
        }
    });
}
