/*
 * Tests the planning of routes on small grids built by Grounds: lines of sight, routes through
 * gates, learned obstructions, goals on ledges and goals that cannot be reached. Tests that need
 * an OndaraPathfinder run inside Play, and one goes through RequestPath with its later answer
 * while others call FindPathImmediate. The last test is about finding portraits by name.
 */
using Qel;
using static Tests.Paths.Grounds;

namespace Tests.Paths;

public class GridRouteTests
{
    [Theory]
    [InlineData(0, 0, 0, 0, true)]
    [InlineData(3, 2, 3, 2, false)]
    [InlineData(0, 0, 4, 4, false)]
    [InlineData(0, 1, 4, 5, true)]
    [InlineData(0, 1, 6, 1, true)]
    [InlineData(0, 0, 6, 0, false)]
    [InlineData(0, 0, -1, 0, false)]
    public void A_line_of_sight_cuts_no_corner_and_climbs_no_ledge(int ax, int az, int bx, int bz, bool sees)
    {
        // The wall is the single cell (3, 2), whose corner the diagonal from (0, 0) to (4, 4)
        // touches. From column 5 to 6 the ground rises by 3 at z = 1, which is passed, and by 4 at
        // z = 0, which is not.
        var grid = Grid(8, (x, z) => (x, z) == (3, 2), (x, z) => x < 6 ? 10 : z == 0 ? 14 : 13);
        Assert.Equal(sees, grid.LineOfSight(new(ax, az), new(bx, bz)));
    }

    [Fact]
    public void A_route_leads_through_the_gate_in_few_legs_and_ends_on_the_very_spot() => Play(async game =>
    {
        var finder = Finder(Gated());
        var answers = new List<List<Vector3>?>();
        finder.RequestPath(At(10, 10), At(50.2f, 10.7f), (route, _) => answers.Add(route));
        // The answer must not come from within the request itself.
        Assert.Empty(answers);
        await game.Seconds(1);
        var route = Assert.Single(answers)!;
        AssertStaysOn(finder.grid!, route);
        Assert.Equal(At(50.2f, 10.7f), route[^1]);
        Assert.InRange(route.Count, 3, 7);
        // The shortest way around the gate's near edge is about 89.5 metres.
        Assert.InRange(Length(route), 88, 100);
    });

    [Fact]
    public void What_was_learned_is_avoided_even_when_that_takes_other_blocks() => Play(game =>
    {
        // The wall has two gaps, at z = 8 to 11 and z = 200 to 205. The straight way uses the
        // first; once that is reported as blocked, only the far one is left.
        var finder = Finder(Grid(256, (x, z) => x == 30 && z is not (>= 8 and <= 11 or >= 200 and <= 205)));
        var route = new List<Vector3>();
        Assert.True(finder.FindPathImmediate(At(10, 10), At(50, 10), route));
        Assert.Equal(2, route.Count);
        finder.ReportObstruction(At(30.5f, 10), 4);
        Assert.True(finder.FindPathImmediate(At(10, 10), At(50, 10), route));
        Assert.Contains(route, point => point.Z > 195);
        AssertStaysOn(finder.grid!, route);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_goal_on_a_small_ledge_is_moved_to_its_foot() => Play(game =>
    {
        var finder = Finder(Grid(64, (_, _) => false, (x, z) => new GridCell(x, z).RingsTo(new(40, 40)) <= 2 ? 20 : 0));
        List<Vector3> route = [];
        Assert.True(finder.FindPathImmediate(At(10, 10), At(40.5f, 40.5f), route));
        // The ledge covers cells 38 to 42, so the goal moves to the middle of cell 37, just
        // outside it.
        Assert.Equal(At(37.5f, 37.5f), route[^1]);
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData(60, 10)]
    [InlineData(500, 10)]
    [InlineData(float.NaN, 10)]
    [InlineData(float.MaxValue, 10)]
    public void No_route_leads_across_a_closed_wall_or_off_the_map(float x, float z) => Play(game =>
    {
        // A point put in beforehand shows that a failed search leaves the list alone.
        List<Vector3> route = [Vector3.One];
        Assert.False(Finder(Grid(67, (column, _) => column == 30)).FindPathImmediate(At(10, 10), At(x, z), route));
        Assert.Equal([Vector3.One], route);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_grid_with_too_few_bytes_is_not_planned_on() => Play(game =>
    {
        // A grid of 64 by 64 needs 512 bytes.
        Assert.False(Finder(new() { gridN = 64, walkBits = [255] }).Ready);
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData("Ghost", 0)]
    [InlineData("ghost knight", 1)]
    [InlineData("Wolf", -1)]
    [InlineData("???", -1)]
    public void A_portrait_is_found_by_a_similar_name_but_never_by_an_empty_one(string name, int found)
    {
        var picture = Texture.FromPixels(1, 1, [0, 0, 0, 0]);
        var set = new OndaraAvatarSet { entries = [new("ghost", new(picture)), new("Ghost Knight-2", new(picture))] };
        // For -1 ElementAtOrDefault gives null, so no portrait may be found.
        Assert.Same(set.entries.ElementAtOrDefault(found)?.sprite, set.Find(name));
    }
}
