/*
 * Walks a capsule-shaped Mover over floors, stairs, slopes, walls and rough ground, and checks
 * where its feet end up and how evenly they get there. Person wraps the Mover and adds the gravity
 * that its callers must supply; Walk moves it in a plain loop with a fixed step, so seconds of
 * walking pass without a frame of the game. Tests build their solids first, then mostly call
 * Standing, which lets a person settle and makes sure it is grounded. The traces that Walk returns
 * are then compared with heights or measured by Shaking.
 */
using static Tests.Physical.QueryTests;

namespace Tests.Physical;

/// <summary>A person 1.8 m tall walks at 5 m/s through small built places, under gravity, thirty frames a second.</summary>
public class MoverTests
{
    const float Frame = 1 / 30f, Speed = 5;

    sealed class Person
    {
        /// <summary>
        /// The centre is half the height up, so the object's position is at the feet, and Feet can
        /// be compared with floor heights directly.
        /// </summary>
        readonly Mover mover = new SceneObject("Person")
            .Add<Mover>(mover =>
            {
                mover.Radius = 0.3f;
                mover.Height = 1.8f;
                mover.Centre = new(0, 0.9f, 0);
            });
        /// <summary>
        /// Downward speed in m/s, kept between calls of Walk, so a fall goes on where the last call
        /// left it.
        /// </summary>
        float fall;

        public Person(Vector3 place) => mover.Object.Position = place;

        public Mover Mover => mover;
        public Vector3 Feet => mover.Object.Position;

        /// <summary>Walks for some seconds; gives the place of every frame.</summary>
        public List<Vector3> Walk(Vector3 way, float seconds)
        {
            var trace = new List<Vector3>();
            for (var time = 0f; time < seconds; time += Frame)
            {
                // On the ground a speed of 1 m/s remains, which holds the person down on slopes
                // and steps that lead downwards. In the air it grows by 9.81 / 30, about 0.33 m/s
                // a frame.
                fall = mover.IsGrounded ? 1 : fall + 9.81f * Frame;
                mover.Move((way.Normalised * Speed - Vector3.Up * fall) * Frame);
                trace.Add(Feet);
            }
            return trace;
        }

        /// <summary>
        /// Gravity still acts, since only the sideways part is zero. It relies on the zero vector
        /// staying zero when normalised.
        /// </summary>
        public List<Vector3> Stand(float seconds) => Walk(Vector3.Zero, seconds);
    }

    /// <summary>
    /// The longest way between two successive frames, in metres. A trace needs at least two places,
    /// or Max throws on the empty sequence.
    /// </summary>
    static float Shaking(List<Vector3> trace) => trace.Zip(trace.Skip(1), (a, b) => (b - a).Length).Max();

    /// <summary>
    /// One second of falling must be enough to reach the ground, so start places lie close above
    /// it.
    /// </summary>
    static Person Standing(Vector3 place)
    {
        var person = new Person(place);
        person.Stand(1);
        Assert.True(person.Mover.IsGrounded);
        return person;
    }

    [Fact]
    public void One_stands_on_the_floor_and_not_above_it() => Play(game =>
    {
        Box("Floor", new(0, -0.5f, 0), new(50, 1, 50));
        var person = Standing(new(0, 1, 0));
        Assert.Equal(0, person.Feet.Y, 2e-3f);
        Assert.Equal(0, Shaking(person.Stand(2)), 1e-5f);
        var trace = person.Walk(Vector3.Right, 2);
        Assert.Equal(10, person.Feet.X, 0.2f);
        Assert.All(trace, feet => Assert.Equal(0, feet.Y, 2e-3f));
        return Task.CompletedTask;
    });

    /// <summary>
    /// The second move is blocked by the floor and adds nothing, so the length stays 3. Were only
    /// the last move of a frame counted, it would be about 0.
    /// </summary>
    [Fact]
    public void Speed_counts_all_moves_of_a_frame_and_ends_with_them() => Play(async game =>
    {
        Box("Floor", new(0, -0.5f, 0), new(50, 1, 50));
        var mover = Standing(Vector3.Zero).Mover;
        for (var frame = 0; frame < 3; frame++)
        {
            await game.Frames();
            mover.Move(new Vector3(3, 0, 0) * Clock.Step);
            // Held to the ground, as walkers are.
            mover.Move(new Vector3(0, -1, 0) * Clock.Step);
            Assert.Equal(3, mover.Velocity.Length, 0.01f);
        }
        await game.Frames(2);
        Assert.Equal(Vector3.Zero, mover.Velocity);
    });

    [Fact]
    public void Stairs_are_climbed_and_walked_down_without_a_leap() => Play(game =>
    {
        Box("Floor", new(0, -0.5f, 0), new(60, 1, 60));
        // Step n is 0.2 n high and centred at half of that, so it stands on the floor: the tenth
        // has its top at 2 m, level with the box behind it.
        for (var step = 1; step <= 10; step++) Box("Step", new(0, step * 0.1f, 5 + step * 0.35f), new(3, step * 0.2f, 0.35f));
        Box("Top", new(0, 1, 5 + 10.5f * 0.35f + 5), new(3, 2, 10));
        var person = Standing(new(0, 0.1f, 0));
        var trace = person.Walk(Vector3.Forward, 2.6f);
        Assert.Equal(2, person.Feet.Y, 0.01f);
        Assert.Equal(13, person.Feet.Z, 0.6f);
        // One step is 0.2 m high, so a rise of 0.25 m in a frame would mean that two were taken at
        // once.
        Assert.True(trace.Zip(trace.Skip(1), (a, b) => b.Y - a.Y).Max() < 0.25f);
        foreach (var feet in person.Walk(-Vector3.Forward, 2.6f))
        {
            Assert.True(person.Mover.IsGrounded);
            // The ray starts inside the person's own capsule region, so hits on the Mover itself
            // are skipped. The feet may hang up to a step's height above the tread below, while
            // the round foot still rests on the edge behind.
            var below = Physics.RayAll(feet + Vector3.Up * 0.5f, -Vector3.Up).First(hit => hit.Collider != person.Mover);
            Assert.InRange(feet.Y - below.Point.Y, -0.01f, 0.21f);
        }
        Assert.Equal(0, person.Feet.Y, 0.01f);
        // Half way up, on the edge of a step, one stands still.
        person.Walk(Vector3.Forward, 1.3f);
        // A moment to settle, so that the end of the walk is not measured as shaking.
        person.Stand(0.1f);
        Assert.Equal(0, Shaking(person.Stand(1)), 1e-5f);
        return Task.CompletedTask;
    });

    [Fact]
    public void Walls_are_slid_along_and_corners_hold_without_shaking() => Play(game =>
    {
        Box("Floor", new(0, -0.5f, 0), new(60, 1, 60));
        Box("Wall", new(0, 2, 5), new(20, 4, 1));
        Box("Side", new(10, 2, 0), new(1, 4, 20));
        var person = Standing(new(0, 0.1f, 0));
        var touched = 0;
        person.Mover.Touched += hit => touched += hit.Collider.Object.Name == "Wall" ? 1 : 0;
        person.Walk(new(1, 0, 1), 2);
        // The wall's near face is at 5 - 0.5 = 4.5, and the capsule's radius keeps the centre 0.3
        // before it. Sideways the walk goes on: 10 m on the diagonal give about 7.07 m along X.
        Assert.Equal(4.5f - 0.3f, person.Feet.Z, 0.01f);
        Assert.InRange(person.Feet.X, 6, 7.5f);
        Assert.True((person.Mover.Contacts & Contacts.Sides) != 0 && touched > 0);
        person.Walk(new(1, 0, 1), 2);
        Assert.Equal(9.5f - 0.3f, person.Feet.X, 0.01f);
        // This way leads into both walls at once, where pushing out of one could push into the
        // other.
        Assert.True(Shaking(person.Walk(new(1, 0, 0.7f), 1)) < 1e-3f);
        // And one gets away again.
        person.Walk(new(-1, 0, -1), 1);
        Assert.True(person.Feet.X < 7);
        return Task.CompletedTask;
    });

    [Theory]
    [InlineData(15)]
    [InlineData(30)]
    [InlineData(40)]
    public void Slopes_are_walked_up_and_down_and_stood_on(float angle) => Play(game =>
    {
        var rise = MathF.Tan(angle * Maths.Radians);
        Ground(80, (_, z) => MathF.Max(0, z) * rise);
        var person = Standing(new(0.3f, 0.1f, -3));
        // 13 m from -3 lead to 10, so the expected Z also demands that the slope takes nothing
        // from the horizontal speed.
        var trace = person.Walk(Vector3.Forward, 2.6f);
        Assert.Equal(10, person.Feet.Z, 0.5f);
        // The round foot touches the slope beside its lowest point.
        var gap = 0.3f / MathF.Cos(angle * Maths.Radians) - 0.3f;
        Assert.Equal(person.Feet.Z * rise + gap, person.Feet.Y, 0.02f);
        Assert.Equal(0, Shaking(person.Stand(3)), 1e-4f);
        // 7.5 m back from about 10 end near 2.5, still on the slope, so the formula holds for the
        // whole way.
        foreach (var feet in person.Walk(-Vector3.Forward, 1.5f))
        {
            Assert.True(person.Mover.IsGrounded);
            Assert.Equal(feet.Z * rise + gap, feet.Y, 0.02f);
        }
        return Task.CompletedTask;
    });

    [Fact]
    public void Feet_that_have_sunk_a_little_into_the_ground_come_out_on_top() => Play(game =>
    {
        Ground(80, (_, _) => 0);
        // Made without Standing, because the start below the surface is what is tested.
        var person = new Person(new(0.3f, -0.05f, 0.4f));
        person.Walk(Vector3.Forward, 2);
        Assert.Equal(0, person.Feet.Y, 0.02f);
        return Task.CompletedTask;
    });

    [Fact]
    public void Too_steep_a_slope_is_not_climbed_but_slid_down() => Play(game =>
    {
        Ground(80, (_, z) => MathF.Max(0, z) * MathF.Tan(60 * Maths.Radians));
        var person = Standing(new(0, 0.1f, -3));
        person.Walk(Vector3.Forward, 2);
        Assert.True(person.Feet.Y < 0.35f, $"climbed to {person.Feet}");
        // The slope is 5 × tan 60, about 8.7 m high here, so the person first drops on it and then
        // has to slide to the foot.
        person.Mover.Object.Position = new(0, 12, 5);
        person.Stand(20);
        Assert.Equal(0, person.Feet.Y, 0.02f);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_ceiling_stops_a_jump_and_an_edge_lets_go() => Play(game =>
    {
        Box("Floor", new(0, -0.5f, 0), new(10, 1, 10));
        Box("Ceiling", new(0, 3, 0), new(4, 1, 4));
        var person = Standing(new(0, 0.1f, 0));
        // Side contacts are masked out, so only the ceiling may be reported. Its underside is at
        // 2.5 m, which leaves the feet at 2.5 - 1.8 = 0.7.
        Assert.Equal(Contacts.Above, person.Mover.Move(new(0, 2, 0)) & ~Contacts.Sides);
        Assert.Equal(2.5f - 1.8f, person.Feet.Y, 0.01f);
        person.Stand(1);
        Assert.Equal(0, person.Feet.Y, 0.01f);
        person.Walk(Vector3.Right, 2);
        Assert.True(person.Feet.Y < -1, $"hangs at {person.Feet}");
        return Task.CompletedTask;
    });

    [Fact]
    public void Who_was_put_into_something_solid_comes_out_and_who_is_disabled_stays() => Play(game =>
    {
        Box("Floor", new(0, -0.5f, 0), new(50, 1, 50));
        Box("Block", new(0, 1, 0), new(2, 2, 2));
        var person = new Person(new(0.9f, 0, 0));
        person.Stand(1);
        // Either way out is accepted: sideways to 1 + 0.3 = 1.3, or up to the block's top at 2.
        Assert.True(person.Feet.X > 1.29f || person.Feet.Y > 1.99f, $"stuck at {person.Feet}");
        person.Mover.Enabled = false;
        var place = person.Feet;
        person.Walk(Vector3.Right, 1);
        Assert.Equal(place, person.Feet);
        return Task.CompletedTask;
    });

    [Fact]
    public void Rough_ground_made_of_triangles_neither_catches_nor_drops_anyone() => Play(game =>
    {
        var height = (float x, float z) => MathF.Sin(x * 0.9f) * 0.5f + MathF.Cos(z * 0.7f) * 0.4f + MathF.Sin((x + z) * 2.1f) * 0.08f;
        var ground = Ground(100, height);
        for (var angle = 0; angle < 360; angle += 40)
        {
            var person = Standing(new(0.2f, 1.5f, 0.1f));
            var way = Quaternion.FromAngles(0, angle, 0) * Vector3.Forward;
            // 30 m from the middle stay within the ground, which reaches 50 m each way; outside it
            // HeightAt gives null.
            foreach (var feet in person.Walk(way, 6))
                Assert.InRange(feet.Y - ground.HeightAt(feet)!.Value, -0.02f, 0.2f);
            Assert.True(Vector3.Dot(person.Feet, way) > 28.5f, $"came only to {person.Feet} on the way {way}");
            // Removed at once, so that no earlier walker is an obstacle for the next.
            person.Mover.Object.DestroyNow();
        }
        return Task.CompletedTask;
    });

    [Fact]
    public void The_causeway_leads_over_its_stairs_to_the_temple_and_into_the_waters_edge() => Play(async game =>
    {
        // The template is made with the help of the assembly named in the options, and gets a
        // frame before anyone is set on it.
        Resources.Load<Template>("Places/TempleTown")!.Make();
        await game.Frames();
        var person = Standing(new(0, 0.1f, -8));
        var trace = person.Walk(Vector3.Forward, 14);
        // 70 m of walking from -8 could lead to 62, so passing 48 leaves room for what the stairs
        // cost.
        Assert.True(person.Feet is { Y: > 2, Z: > 48 }, $"came only to {person.Feet}");
        Assert.True(trace.Zip(trace.Skip(1), (a, b) => MathF.Abs(b.Y - a.Y)).Max() < 0.2f);
        person.Mover.Object.Position = new(0, 0.1f, 11);
        person.Walk(Vector3.Right, 4);
        Assert.InRange(person.Feet.Y, -1.4f, -0.8f);
        // Walking on to the right must move the feet by less than a millimetre a frame: the edge
        // holds the person.
        Assert.True(Shaking(person.Walk(Vector3.Right, 1)) < 1e-3f);
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Diya.Art.ArtMakers).Assembly] });
}
