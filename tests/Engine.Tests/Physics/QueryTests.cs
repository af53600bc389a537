/*
 * Checks the physics queries, the bodies and the messages about regions and pointers against small
 * scenes whose results can be worked out by hand. Box and Ground build most of the solids, and
 * MoverTests uses them too. Query tests ask right after building or changing a scene, without a
 * frame between, since changes must show at once. Tests of bodies, regions and pointers let the
 * game run before they look, because those results come with its frames; small components note in
 * lists what they were told and in which order.
 */
namespace Tests.Physical;

public class QueryTests
{
    static void Near(Vector3 expected, Vector3 actual, float by = 1e-3f) =>
        Assert.True((expected - actual).Length < by, $"expected {expected}, got {actual}");

    /// <summary>
    /// Size is the full extent, so a box of depth 2 at Z 5 has its faces at 4 and 6. Without a turn
    /// it stands straight.
    /// </summary>
    public static BoxCollider Box(string name, Vector3 centre, Vector3 size, Quaternion? turn = null, int layer = 0, bool trigger = false)
    {
        var thing = new SceneObject(name) { Position = centre, Rotation = turn ?? Quaternion.Identity, Layer = layer };
        return thing.Add<BoxCollider>(box => (box.Size, box.IsTrigger) = (size, trigger));
    }

    /// <summary>Ground whose heights follow a formula, one metre a cell.</summary>
    public static GroundCollider Ground(int size, Func<float, float, float> height)
    {
        // One more point than cells each way, with Z as the first index. The object is moved back
        // by half the size, so the formula gets the same X and Z that the points have in the
        // world: for size 32, heights[0, 0] belongs to (-16, -16).
        var heights = new float[size + 1, size + 1];
        for (var z = 0; z <= size; z++)
            for (var x = 0; x <= size; x++) heights[z, x] = height(x - size / 2f, z - size / 2f);
        var thing = new SceneObject("Ground") { Position = new(-size / 2f, 0, -size / 2f) };
        return thing.Add<GroundCollider>(ground => ground.Set(heights, new(size, size)));
    }

    [Fact]
    public void A_ray_meets_the_nearest_that_its_mask_allows_and_none_that_it_starts_in() => Play(game =>
    {
        var near = Box("Near", new(0, 0, 5), new(2, 2, 2), layer: 8);
        var far = Box("Far", new(0, 0, 10), new(2, 2, 2));
        var region = Box("Region", new(0, 0, 2), new(1, 1, 1), trigger: true);
        // The direction is seven long, yet the distance is 1.5 m, the front of the region at 2 -
        // 0.5: length doesn't scale the result.
        Assert.True(Physics.Ray(Vector3.Zero, Vector3.Forward * 7, out var hit));
        Assert.Equal((region, 1.5f), (hit.Collider, hit.Distance));
        Assert.True(Physics.Ray(Vector3.Zero, Vector3.Forward, out hit, triggers: false));
        Assert.Same(near, hit.Collider);
        Near(new(0, 0, 4), hit.Point);
        Near(-Vector3.Forward, hit.Normal);
        // The mask has one bit for each layer. A mask of 1 allows layer 0, where Far is, and
        // leaves out layer 8, where Near is.
        Assert.True(Physics.Ray(Vector3.Zero, Vector3.Forward, out hit, layers: 1, triggers: false));
        Assert.Same(far, hit.Collider);
        // The front of Near is at 4 m, just beyond this length.
        Assert.False(Physics.Ray(Vector3.Zero, Vector3.Forward, out _, length: 3.9f, triggers: false));
        // Starts in the middle of Near, which is therefore not reported.
        Assert.True(Physics.Ray(new(0, 0, 5), Vector3.Forward, out hit));
        Assert.Same(far, hit.Collider);
        Assert.Equal([region, near, far], Physics.RayAll(Vector3.Zero, Vector3.Forward).Select(each => each.Collider));
        // A full array ends the search at its length. The nearest two are expected, so Near comes
        // second, after the region.
        var two = new Hit[2];
        Assert.Equal(2, Physics.RayAll(Vector3.Zero, Vector3.Forward, two));
        Assert.Same(near, two[1].Collider);

        // Moved, scaled, switched off and destroyed things are where they are, at once.
        near.Object.Position = new(20, 0, 5);
        far.Object.Scale = new(1, 1, 4);
        region.Enabled = false;
        Assert.True(Physics.Ray(Vector3.Zero, Vector3.Forward, out hit));
        // Scaled by four, Far is 8 m deep around 10, so its front has come to 6.
        Assert.Equal(6, hit.Distance, 3);
        far.Object.DestroyNow();
        Assert.False(Physics.Ray(Vector3.Zero, Vector3.Forward, out _));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_copy_is_solid_by_itself() => Play(game =>
    {
        var wedge = new SceneObject("Wedge");
        // The triangle lies in the plane where Y equals X. A ray 0.2 m to the right of the copy's
        // origin must therefore meet it at height 0.2.
        wedge.Add<MeshCollider>().Set([new(0, 0, 0), new(0, 0, 1), new(1, 1, 0)], [0, 1, 2]);
        wedge.Add<Mover>(mover => mover.Radius = 0.1f);
        var copy = wedge.Copy(new(10, 0, 0), Quaternion.Identity);
        // With the wedge gone, neither shape nor radius of the copy may depend on it.
        wedge.DestroyNow();
        Assert.True(Physics.Ray(new(10.2f, 5, 0.2f), -Vector3.Up, out var hit));
        Assert.Same(copy, hit.Object);
        Assert.Equal(0.2f, hit.Point.Y, 1e-3f);
        Assert.Equal(0.1f, copy.Get<Mover>()!.Radius);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_moving_ball_stops_at_surfaces_and_passes_what_it_touches_from_the_start() => Play(game =>
    {
        var wall = Box("Wall", new(0, 0, 5), new(10, 10, 2));
        Assert.True(Physics.Sphere(Vector3.Zero, 0.35f, Vector3.Forward, out var hit, 20));
        // The ball's front is a radius ahead of its centre: 4 - 0.35 = 3.65.
        Assert.Equal(3.65f, hit.Distance, 3);
        Near(-Vector3.Forward, hit.Normal);
        Near(new(0, 0, 4), hit.Point, 0.02f);
        // The ball reaches to 4.25 and so touches the wall at the start, which makes the wall no
        // hindrance.
        Assert.False(Physics.Sphere(new(0, 0, 3.9f), 0.35f, Vector3.Forward, out _, 20));
        Near(new(0, 1, 4), wall.ClosestPoint(new(0, 1, 0)));
        // A point inside the box is its own closest point.
        Near(new(0, 0, 5), wall.ClosestPoint(new(0, 0, 5)));
        Near(new(10, 10, 2), wall.Bounds.Size, 0.01f);
        return Task.CompletedTask;
    });

    [Fact]
    public void Boxes_and_balls_find_what_they_touch() => Play(game =>
    {
        var turned = Box("Turned", new(3, 0, 0), new(4, 1, 1), Quaternion.FromAngles(0, 45, 0));
        var ball = new SceneObject("Ball") { Position = new(0, 0, 3) }.Add<SphereCollider>();
        var ground = Ground(64, (x, _) => x > 10 ? 5 : -10);
        var found = new List<Collider>();
        // Sizes are full here as well: the box ends at X 1, before the turned one, which begins
        // near 1.23. The ball at Z 3 sits on its end face.
        Physics.InBox(Vector3.Zero, new(2, 2, 6), Quaternion.Identity, found);
        Assert.Equal([ball], found);
        found.Clear();
        Physics.InSphere(new(1.4f, 0, 1.2f), 0.5f, found);
        Assert.Equal([turned], found);
        found.Clear();
        // Mirrored, this ball still overlaps the upright bounds of the turned box but not the box
        // itself, so a test of bounds alone would fail here.
        Physics.InSphere(new(1.4f, 0, -1.2f), 0.5f, found);
        Assert.Empty(found);
        // Ground beyond X 10 is 5 m high, and the ball reaches down to 4.9.
        Physics.InSphere(new(20, 5.5f, 0), 0.6f, found);
        Assert.Equal([ground], found);
        found.Clear();
        Physics.InSphere(new(1, 0, 2.5f), 4, found);
        // The order counts in this comparison, and the ball comes first although it was made
        // second.
        Assert.Equal([ball, turned], found);
        return Task.CompletedTask;
    });

    [Fact]
    public void No_ray_falls_through_the_seams_of_the_ground() => Play(game =>
    {
        static float Hills(float x, float z) => 3 * MathF.Sin(x * 0.3f) * MathF.Cos(z * 0.2f);
        var ground = Ground(64, Hills);
        // The same hills as a mesh, 100 m to the side.
        var points = new List<Vector3>();
        var triangles = new List<int>();
        for (var z = 0; z <= 64; z++)
            for (var x = 0; x <= 64; x++) points.Add(new(x - 32, Hills(x - 32, z - 32), z - 32));
        for (var z = 0; z < 64; z++)
            for (var x = 0; x < 64; x++)
            {
                // Rows have 65 points, so i + 65 is the neighbour in the next row. The two
                // triangles of a cell share the edge from i + 1 to i + 65; for the first cell they
                // are 0, 65, 1 and 66, 1, 65.
                var i = z * 65 + x;
                triangles.AddRange([i, i + 65, i + 1, i + 66, i + 1, i + 65]);
            }
        new SceneObject("Mesh") { Position = new(100, 0, 0) }.Add<MeshCollider>().Set([.. points], [.. triangles]);
        // Whole numbers hit the corner points exactly, where triangles meet. The heights there are
        // those of the formula, with nothing interpolated.
        for (var z = -31; z <= 31; z++)
            for (var x = -31; x <= 31; x++)
                foreach (var side in new[] { 0, 100 })
                {
                    Assert.True(Physics.Ray(new(x + side, 50, z), -Vector3.Up, out var hit), $"fell through at {x}, {z}, {side}");
                    Assert.Equal(Hills(x, z), hit.Point.Y, 1e-3f);
                }
        Assert.Equal(Hills(3, 4), ground.HeightAt(new(3, 0, 4))!.Value, 4);
        Assert.Null(ground.HeightAt(new(40, 0, 0)));

        // Flat rays and balls over the hills agree, whichever way they go.
        for (var angle = 0; angle < 360; angle += 7)
        {
            // Tilted by three degrees, so the rays pass over the hills at a low angle. Ground and
            // mesh must give the same answer and nearly the same distance.
            var way = Quaternion.FromAngles(3, angle, 0) * Vector3.Forward;
            var from = new Vector3(0.3f, 3.5f, 0.2f);
            Assert.Equal(Physics.Ray(from, way, out var one, 30), Physics.Ray(from + new Vector3(100, 0, 0), way, out var other, 30));
            Assert.Equal(one.Distance, other.Distance, 0.01f);
            Assert.Equal(Physics.Sphere(from, 0.3f, way, out one, 30), Physics.Sphere(from + new Vector3(100, 0, 0), 0.3f, way, out other, 30));
            Assert.Equal(one.Distance, other.Distance, 0.05f);
        }
        return Task.CompletedTask;
    });

    [Fact]
    public void Thrown_things_come_to_rest_on_the_ground() => Play(async game =>
    {
        Ground(32, (x, _) => x * 0.1f);
        Box("Floor", new(0, 3, 0), new(4, 1, 4));
        var pieces = Enumerable.Range(0, 12).Select(i =>
        {
            // Four columns from X -5 to 4 and three rows from Z -2 to 2, so some start above the
            // floor and others beside it.
            var piece = new SceneObject("Piece") { Position = new(i % 4 * 3 - 5, 6 + i * 0.3f, i / 4 * 2 - 2) };
            piece.Add<BoxCollider>(box =>
            {
                box.Size = new(0.4f, 0.3f, 0.5f);
                box.Centre = new(0, 0.2f, 0);
            });
            var body = piece.Add<Body>();
            // The sideways push is random, so the limits below must hold for any landing place.
            body.Push(new(Chance.Range(-2f, 2f), -8, Chance.Range(-2f, 2f)));
            return body;
        }).ToArray();
        await game.Seconds(6);
        foreach (var piece in pieces)
        {
            Assert.True(piece.Velocity.Length < 0.2f, $"{piece} still moves at {piece.Velocity}");
            // The lower limit follows the slope, with some room because the position is not the
            // middle of the box. The floor's top is at 3.5, and the upper limit leaves space for
            // pieces lying on others.
            Assert.InRange(piece.Object.Position.Y, piece.Object.Position.X * 0.1f - 0.3f, 4.2f);
        }
    });

    [Fact]
    public void A_held_thing_falls_when_it_is_let_go_and_flies_when_it_is_pushed() => Play(async game =>
    {
        Box("Floor", new(0, -0.5f, 0), new(50, 1, 50));
        var urn = new SceneObject("Urn") { Position = new(0, 3, 0) };
        urn.Add<MeshCollider>(shape =>
        {
            shape.IsConvex = true;
            // Integer division gives 0 for the first six points and 1 for the rest, which makes
            // two hexagons, at heights 0 and 0.6. No triangles are passed, as the shape is convex
            // and has its points.
            shape.Set([.. Enumerable.Range(0, 12)
                .Select(i => new Vector3(MathF.Sin(i * MathF.PI / 3) * 0.3f, i / 6 * 0.6f, MathF.Cos(i * MathF.PI / 3) * 0.3f))], []);
        });
        var body = urn.Add<Body>(body => body.IsKinematic = true);
        await game.Seconds(1);
        // Held as kinematic, it hasn't fallen in a second. Let go, it needs about 0.8 s for the 3
        // m, and its base is at its position, so it rests at 0.
        Assert.Equal(3, urn.Position.Y, 1e-4f);
        body.IsKinematic = false;
        await game.Seconds(2);
        Assert.Equal(0, urn.Position.Y, 0.05f);
        await game.Seconds(3);
        body.Push(new(3, 2, 0));
        await game.Seconds(0.5);
        Assert.True(urn.Position.X > 0.8f, $"only at {urn.Position}");
        urn.Position = new(0, 5, 0);
        await game.Seconds(0.2);
        // Free fall takes about 0.2 m in this time, so it must be near its new place.
        Assert.InRange(urn.Position.Y, 4, 5);
    });

    sealed class Visitor : Component, IRegionVisitor
    {
        public readonly List<string> Heard = [];
        public void OnEntered(Collider other) => Heard.Add($"+{other.Object.Name}");
        public void OnLeft(Collider other) => Heard.Add($"-{other.Object.Name}");
    }

    [Fact]
    public void Regions_tell_who_comes_and_goes() => Play(async game =>
    {
        var water = Box("Water", new(0, 0, 5), new(4, 4, 4), trigger: true);
        var guard = water.Object.Add<Visitor>();
        var person = new SceneObject("Person");
        var mover = person.Add<Mover>();
        var ears = person.Add<Visitor>();
        await game.Frames(2);
        person.Position = new(0, 0, 5);
        await game.Frames(2);
        // Both sides hear of the meeting: the visitor gets the region's name, and the region gets
        // the visitor's.
        Assert.Equal(["+Water"], ears.Heard);
        Assert.Equal(["+Person"], guard.Heard);
        mover.Move(new(0, 0, 10));
        await game.Frames(2);
        Assert.Equal(["+Water", "-Water"], ears.Heard);
        person.Position = new(0, 0, 5);
        await game.Frames(2);
        person.DestroyNow();
        await game.Frames(2);
        // Destroying a person inside the region counts as leaving it.
        Assert.Equal(["+Person", "-Person", "+Person", "-Person"], guard.Heard);
    });

    [Fact]
    public void A_region_that_is_carried_finds_what_lies_about() => Play(async game =>
    {
        var person = new SceneObject("Person");
        var reach = new SceneObject("Reach", person);
        reach.Add<SphereCollider>(ball => (ball.Radius, ball.IsTrigger) = (2, true));
        var ears = reach.Add<Visitor>();
        person.Add<Mover>();
        Box("Near", new(1.5f, 0, 0), new(0.2f, 0.2f, 0.2f));
        Box("Far", new(5, 0, 0), new(0.2f, 0.2f, 0.2f));
        await game.Frames(2);
        // The carrier's own Mover lies within the reach and is reported too, so its name is
        // filtered out.
        Assert.Equal(["+Near"], ears.Heard.Where(heard => heard != "+Person"));
        person.Position = new(4.5f, 0, 0);
        Box("Dropped", new(4, 0, 0), new(0.2f, 0.2f, 0.2f));
        await game.Frames(2);
        // Sorted, because the order of messages within one update is not under test. From 4.5, Far
        // and Dropped are 0.5 m away and Near is 3 m away, outside the radius of 2.
        Assert.Equal(["+Dropped", "+Far", "+Near", "-Near"], ears.Heard.Where(heard => heard != "+Person").Order(StringComparer.Ordinal));
    });

    sealed class Button : Component, IPointerTarget
    {
        public int Over;
        public readonly List<string> Heard = [];
        public void OnPointerOver() => Over++;
        public void OnPointerLeft() => Heard.Add("left");
        public void OnPointerPressed() => Heard.Add("pressed");
        public void OnPointerReleased() => Heard.Add("released");
    }

    [Fact]
    public void The_pointer_reaches_a_thing_in_the_world_through_the_camera() => Play(async game =>
    {
        new SceneObject("Camera").Add<Camera>();
        var button = Box("Lever", new(0, 0, 5), new(1, 1, 1)).Object.Add<Button>();
        void Point(InputKind kind, float x) => Input.Feed(new(kind) { Position = new(x, Screen.Height / 2f) });
        var middle = Screen.Width / 2f;
        Point(InputKind.PointerMove, middle);
        await game.Frames(3);
        // The call comes once a frame for as long as the pointer stays, not only on arrival.
        Assert.Equal(3, button.Over);
        Point(InputKind.PointerDown, middle);
        await game.Frames();
        Point(InputKind.PointerMove, middle + 400);
        await game.Frames();
        Point(InputKind.PointerUp, middle + 400);
        await game.Frames();
        // The release still goes to the thing that was pressed, though the pointer has left it.
        Assert.Equal(["pressed", "left", "released"], button.Heard);
    });

    /// <summary>
    /// A tap sends press and release together on lifting. Straying 60 pixels, or a second finger
    /// joining in, leaves only the release.
    /// </summary>
    [Theory]
    [InlineData(4, false, "pressed released")]
    [InlineData(60, false, "released")]
    [InlineData(4, true, "released")]
    public void A_finger_presses_a_thing_when_it_is_lifted_and_only_if_it_has_not_looked_around(
        float strays, bool isJoined, string heard) => Play(async game =>
    {
        new SceneObject("Camera").Add<Camera>();
        var button = Box("Lever", new(0, 0, 5), new(1, 1, 1)).Object.Add<Button>();
        await Touch(InputKind.PointerDown, 0);
        Assert.Empty(button.Heard);
        // It comes back, and has looked around all the same.
        await Touch(InputKind.PointerMove, strays);
        if (isJoined)
            foreach (var kind in new[] { InputKind.PointerDown, InputKind.PointerUp }) await Touch(kind, 200, finger: 2);
        await Touch(InputKind.PointerMove, 0);
        Assert.DoesNotContain("pressed", button.Heard);
        await Touch(InputKind.PointerUp, 0);
        // "left" is dropped, since whether the finger leaves the thing depends on how far it
        // strays.
        Assert.Equal(heard, string.Join(' ', button.Heard.Where(static word => word != "left")));

        Task Touch(InputKind kind, float aside, int finger = 1)
        {
            var at = new Vector2(Screen.Width / 2f + aside, Screen.Height / 2f);
            Input.Feed(new(kind) { Pointer = finger, Device = PointerDevice.Touch, Position = at });
            return game.Frames();
        }
    });
}
