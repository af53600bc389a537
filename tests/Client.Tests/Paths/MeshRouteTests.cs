/*
 * Checks the routes that a navmesh finder draws over small hand-made grids, with no player walking
 * them. On builds the mesh from a grid inside a played scene and hands the finder to the check,
 * together with one list that the searches fill. The checks then look at the corners of the route,
 * report obstructions to the finder or set a chase router beside it.
 */
using Qel;
using static Tests.Paths.Grounds;

namespace Tests.Paths;

public class MeshRouteTests
{
    static void On(OndaraWalkGrid grid, Action<OndaraNavmeshPathfinder, List<Vector3>> check) => Play(game =>
    {
        check(new SceneObject("Pathing").Add<OndaraNavmeshPathfinder>(finder => finder.Navmesh = new(grid)), []);
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData(10, 50)]
    [InlineData(50, 10)]
    public void A_route_passes_the_gate_clear_of_its_post(float fromX, float toX) => On(Gated(), (finder, route) =>
    {
        Assert.True(finder.FindPathImmediate(At(fromX, 10), At(toX, 10), route));
        AssertStaysOn(Gated(), route);
        Assert.InRange(route.Count, 3, 4);
        Assert.All(route[1..^1], corner => Assert.InRange(corner.Z, 50.2f, 52));
        // The same list is used again and must hold just these two points, so a search replaces
        // what was in it. Start and goal see each other here, and no needless corner may remain.
        Assert.True(finder.FindPathImmediate(At(2, 3), At(27, 60), route));
        Assert.Equal([At(2, 3), At(27, 60)], route);
    });

    /// <summary>
    /// Whole-number division makes pillars of 3 by 3 cells: cells 0 to 2 both ways give 0 and are
    /// blocked, while x 3 to 5 with z 0 to 2 gives 7 % 6 = 1 and is open.
    /// </summary>
    [Fact]
    public void No_route_through_a_field_of_pillars_is_blocked() =>
        On(Grid(96, (x, z) => (x / 3 * 7 + z / 3 * 13 + x / 3 * (z / 3)) % 6 == 0), (finder, route) =>
        {
            // The fixed seed repeats the same 200 pairs of points, so a failure can be run again.
            // A point may fall into a pillar, and a route of clear legs is demanded even then.
            var random = new Random(5);
            for (var tried = 0; tried < 200; tried++)
            {
                Assert.True(finder.FindPathImmediate(Anywhere(), Anywhere(), route));
                Assert.All(route.Zip(route.Skip(1)), leg => Assert.True(finder.SegmentClear(leg.First, leg.Second), $"{leg} is blocked"));
            }

            Vector3 Anywhere() => At(random.NextSingle() * 96, random.NextSingle() * 96);
        });

    [Fact]
    public void An_obstruction_narrows_the_gate_and_only_a_second_one_shuts_it() => On(Gated(), (finder, route) =>
    {
        // The node is looked up before the first report, so that the last assertion can show that
        // its Area keeps its value even when the gate is shut.
        var east = finder.Navmesh!.Nearest(At(60, 10), null, flat: true)!.Value.Node;
        var area = east.Area;
        finder.ReportObstruction(At(30.5f, 51), 1.3f);
        Assert.True(finder.FindPathImmediate(At(5, 10), At(60, 10), route));
        Assert.Contains(route, corner => corner.Z >= 53);
        finder.ReportObstruction(At(30.5f, 54.5f), 1.3f);
        Assert.False(finder.FindPathImmediate(At(5, 10), At(60, 10), route));
        Assert.Equal(area, east.Area);
    });

    [Fact]
    public void A_target_on_a_roof_is_out_of_reach_unless_it_can_be_shot_from_below() =>
        On(Grid(64, (_, _) => false, (x, z) => x >= 40 && z >= 40 ? 12 : 0), (finder, route) =>
        {
            var feet = At(10, 10);
            var roof = new Vector3(42, 6, 50);
            var router = finder.Add<OndaraChaseRouter>();
            Assert.Equal(OndaraChaseRouter.NoRoute, router.RouteLength(feet, roof));
            // Both points lie on open ground with the same x, so the length is simply 30 - 10 =
            // 20.
            Assert.Equal(20, router.RouteLength(feet, At(10, 30)), 0.01f);
            Assert.Equal(Vector3.Zero, router.SteerToward(feet, roof));
            Assert.True(router.TargetUnreachable);

            router.Clear();
            // The target stands only 2 inside the roof's edge at x = 40, so ground within 17 of it
            // can be reached, and the router steers there instead of giving up.
            router.Standoff = 17;
            Assert.NotEqual(Vector3.Zero, router.SteerToward(feet, roof));
            Assert.False(router.TargetUnreachable);
            Assert.True(finder.FindPathImmediate(feet, roof, route));
            // The finder itself does not refuse the roof: its route ends on the ground at height
            // 0. Judging the target unreachable is the router's part.
            Assert.Equal(0, route[^1].Y);
        });
}
