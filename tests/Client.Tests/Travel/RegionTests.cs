/*
 * Checks which positions count as sanctuary or PvP ground, and what the logger writes about
 * regions. Mark builds a marker whose trigger ball sits on a child object. The position tests run
 * in a yard without a screen; the logger follows a player, so its test visits the world. Markers
 * are searched for only now and then, so a test has to let time pass after it builds one.
 */
using Selvane;
using static Selvane.SelvaneRegionUtils;

namespace Tests.Dungeons;

public class RegionTests
{
    static void Play(Func<Game, Task> body) => Game.Play(body, Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = "Yard" });

    /// <summary>A ball of two metres' radius.</summary>
    static SelvaneRegion Mark(string name, SelvaneRegionType type, Vector3 at = default) => SceneObject.Build(name, place =>
    {
        place.LocalPosition = at;
        place.Layer = Layers.IgnoreRays;
        place.Child("Room").Add<SphereCollider>(ball => (ball.Radius, ball.IsTrigger) = (2, true));
        place.Add<SelvaneRegion>(region => (region.regionType, region.id) = (type, 4));
    }).Get<SelvaneRegion>()!;

    /// <summary>
    /// Up to a hair beyond the radius of 2 still counts as touching: 2.005 does, 2.02 does not. The
    /// point (1.9, 1.9) is about 2.69 from the centre, inside the ball's bounding box but outside
    /// the ball.
    /// </summary>
    [Theory]
    [InlineData(0, 0, true), InlineData(2.005f, 0, true), InlineData(2.02f, 0, false), InlineData(1.9f, 1.9f, false)]
    public void A_marker_holds_what_is_within_its_colliders_or_touches_them(float x, float z, bool holds) => Play(async game =>
    {
        Mark("Shrine", SelvaneRegionType.Sanctuary);
        await game.Frames();
        Assert.Equal((holds, false), (IsPositionInSanctuary(new(x, 0, z)), IsPositionInPvP(new(x, 0, z))));
    });

    [Fact]
    public void A_new_marker_counts_within_two_seconds_and_a_lost_one_no_more_at_once() => Play(async game =>
    {
        // This first question starts the two seconds for which the list of markers is kept, so the
        // ring is unknown after 1 s and found after 2.1 s.
        Assert.False(IsPositionInPvP(default));
        var ring = Mark("Ring", SelvaneRegionType.PvP);
        await game.Seconds(1);
        Assert.False(IsPositionInPvP(default));
        await game.Seconds(1.1);
        Assert.True(IsPositionInPvP(default));

        // Once the list is there, a question must not allocate any memory.
        var before = GC.GetAllocatedBytesForCurrentThread();
        IsPositionInPvP(default);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        // No time passes before the next question: a destroyed marker is left out although the
        // list still dates from before.
        ring.Object.DestroyNow();
        Assert.False(IsPositionInPvP(default));
    });

    [Fact]
    public void The_logger_tells_of_the_regions_that_it_watches() => Visit.ToTheWorld(async visit =>
    {
        List<string> lines = [];
        Log.Written += entry => lines.Add(entry.Text);
        var shrine = Mark("Shrine", SelvaneRegionType.Sanctuary, visit.Player.Position);
        // The ring lies in the same spot but is not in the filter, so none of the lines may tell
        // of it.
        Mark("Ring", SelvaneRegionType.PvP, visit.Player.Position);
        new SceneObject("Watch")
            .Add<RegionEntryDebugLogger>(logger =>
            {
                logger.typeFilter = [SelvaneRegionType.Sanctuary];
                logger.logPosition = false;
            });
        await visit.Game.Seconds(0.5);
        // Nine units are well outside the ball's radius of 2, so the player leaves the region
        // without moving.
        shrine.Object.Position += Vector3.Right * 9;
        await visit.Game.Seconds(0.5);
        Assert.Collection(lines.Where(line => line.StartsWith("[RegionDebug]", StringComparison.Ordinal)),
            line => Assert.EndsWith("on 'Watch'. Watching Sanctuary.", line),
            line => Assert.Matches(
                @"1 match filter\..*Closest: 'Shrine' \(id=4, type=Sanctuary\) at 0.0m, insideCollider=True, colliderCount=1", line),
            line => Assert.EndsWith("ENTER  'Shrine' id=4 type=Sanctuary actionID=-1", line),
            line => Assert.EndsWith("EXIT   'Shrine' id=4 type=Sanctuary", line));
    });
}
