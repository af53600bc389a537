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
        var cutOff = map.Places.Where(place => router.RouteLength(map.Places["Gate"], place.Value) < 0).Select(place => place.Key);
        Assert.Equal(["Island", "Ledge"], cutOff);
        Assert.Equal(OndaraChaseRouter.NoRoute, router.RouteLength(map.Places["Gate"], map.Places["Island"]));

        var follower = Scenes.FindComponent<OndaraPathFollower>()!;
        follower.TravelTo(map.Places["Court"]);
        for (var seconds = 0; seconds < 60 && follower.IsTravelling; seconds++) await visit.Game.Seconds(1);
        Assert.InRange(Vector3.Distance(visit.Player.Position, map.Places["Court"]), 0, 3);
    });
}
