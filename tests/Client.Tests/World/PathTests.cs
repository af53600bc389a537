/*
 * Checks where PathLinear and PathSpline put a walker at a given clock time, and how a linear path
 * treats a node that is not at its beginning. Walk supplies a node at a chosen place and runs its
 * check without awaiting, because the expected times count on Clock.Time standing still between
 * building a path and asking it. Interpolate answers null once a path is over or when it has none
 * to follow.
 */
using Selvane;

namespace Tests.World;

/// <summary>Where a path has its walker at a time.</summary>
public class PathTests
{
    static readonly EngineOptions options = new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] };

    static void Walk(Vector3 from, Action<SelvaneMobNode> check) => Play(async game =>
    {
        await game.Frames(5);
        check(new(1, "Wolf", new()) { Position = from });
    }, options);

    /// <summary>
    /// A null place fails as well, with the same message.
    /// </summary>
    static void AssertNear(Vector3 expected, PathLocAndDir? place) =>
        Assert.True(place is { } at && Vector3.Distance(expected, at.Location) < 0.01f, $"{place} is not near {expected}.");

    /// <summary>The first stretch is 2 m long; the speed on paper is 4.</summary>
    [Theory]
    [InlineData(3, 6)]
    [InlineData(10, 8.4f)]
    [InlineData(1, 3)]
    public void Who_is_behind_walks_faster(float distance, float speed) => Walk(new(2 - distance, 0, 0), node =>
    {
        var path = new PathLinear(1, node, 0, 4, "", [new(0, 0, 0), new(2, 0, 0), new(2, 0, 10)]);
        // The speed grows with the way to the second point: 4 × 3 / 2 = 6. It is held between 3
        // and 8.4, so 10 m do not give 20 and 1 m does not give 2.
        Assert.Equal(speed, path.Speed, 0.001f);
        AssertNear(node.Position, path.Interpolate(Clock.Time));
        // The walker goes straight to the second point and then 5 m on. From 3 m away that is 8 m
        // at 6, or 1.33 seconds.
        AssertNear(new(2, 0, 5), path.Interpolate(Clock.Time + (distance + 5) / speed));
        Assert.Equal(new Vector3(0, 0, speed), path.Interpolate(Clock.Time + (distance + 5) / speed)!.Value.Direction);
        // The end does not belong to the path: at exactly TotalTime there is no place any more.
        Assert.Null(path.Interpolate(Clock.Time + path.TotalTime));
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_is_far_off_begins_where_the_path_does_on_the_ground_if_there_is_any(bool ground) => Play(async game =>
    {
        new SceneObject("Client").Add<ClientAPI>(api => api.scriptObject = new("Services"));
        if (ground) new SceneObject("Floor").Add<BoxCollider>(box =>
        {
            // With a height of 1 around -0.5 the floor's upper side lies at 0.
            box.Centre = new(0, -0.5f, 0);
            box.Size = new(100, 1, 100);
        });
        var body = new SceneObject("Wolf") { Position = new(0, -3, 0) };
        body.Add<SelvaneLegacyAnimationMobController3D>(controller => controller.groundLayers = Layers.Mask(Layers.Default));
        await game.Frames();
        var node = new SelvaneMobNode(1, "Wolf", ClientAPI.WorldManager) { SceneObject = body };
        // Building the path is enough to move the node, so the path itself is not kept. The node
        // jumps to the first point's X, but not to its height of -7: it lands on the floor, or
        // stays near its own -3 where there is none.
        _ = new PathLinear(1, node, 0, 4, "", [new(20, -7, 0), new(20, -7, 5)]);
        Assert.Equal(20, node.Position.X);
        Assert.InRange(node.Position.Y, ground ? 0 : -3, ground ? 0.5f : -2.85f);
    }, options);

    [Fact]
    public void Without_a_way_or_a_speed_one_stands() => Walk(new(1, 2, 3), node =>
    {
        // No points, a speed of zero and a speed that is not a number must all end in null, not in
        // a division that yields senseless places.
        Assert.Null(new PathLinear(1, node, 0, 4, "", []).Interpolate(Clock.Time));
        Assert.Null(new PathLinear(1, node, 0, 0, "", [new(0, 0, 0), new(2, 0, 0)]).Interpolate(Clock.Time));
        Assert.Null(new PathLinear(1, node, 0, float.NaN, "", [new(0, 0, 0), new(2, 0, 0)]).Interpolate(Clock.Time));
        Assert.Null(new PathSpline(1, 0, 0, "", [new(0, 0, 0), new(2, 0, 0)]).Interpolate(Clock.Time));
    });

    [Fact]
    public void A_curve_goes_through_its_points_and_takes_new_ones() => Walk(Vector3.Zero, node =>
    {
        // At speed 2 each stretch of 4 m takes 2 seconds, so the curve is over at 4. The points
        // are given at height 5, but with this string the first two are met at height 0 and the
        // last at 5.
        var path = new PathSpline(1, 0, 2, " T", [new(0, 5, 0), new(4, 5, 0), new(4, 5, 4)]);
        AssertNear(new(0, 0, 0), path.Interpolate(Clock.Time));
        AssertNear(new(4, 0, 0), path.Interpolate(Clock.Time + 1.999));
        AssertNear(new(4, 5, 4), path.Interpolate(Clock.Time + 3.999));
        Assert.Null(path.Interpolate(Clock.Time + 4));
        // The new points replace the old ones and time starts again from now: 3 m at speed 1 last
        // 3 seconds.
        path.Apply(0, 1, "", [new(0, 0, 0), new(0, 0, 3)]);
        AssertNear(new(0, 0, 3), path.Interpolate(Clock.Time + 2.999));
        Assert.Null(path.Interpolate(Clock.Time + 3));
    });
}
