/*
 * Pins down the geometry of the engine: the sense and order of turns, how places pass from parent
 * to child, and what becomes of impossible values. Pure mathematics is tested directly, scene
 * objects inside a running game. Vectors are compared by Near, within a thousandth, because turns
 * leave rounding errors.
 */
namespace Tests.Core;

public class PlaceTests
{
    static void Near(Vector3 expected, Vector3 actual) => Assert.True((expected - actual).Length < 1e-3f, $"expected {expected}, got {actual}");

    /// <summary>
    /// A quarter turn about y takes forward to the right, one about x takes it down, and one about
    /// z leaves it alone. In the last row the height is minus the sine of 30 degrees, -0.5.
    /// </summary>
    [Theory]
    [InlineData(0, 90, 0, 1, 0, 0)]
    [InlineData(90, 0, 0, 0, -1, 0)]
    [InlineData(0, 0, 90, 0, 0, 1)]
    [InlineData(30, 45, 60, 0.612f, -0.5f, 0.612f)]
    public void Angles_turn_left_handed_in_the_order_z_x_y(float x, float y, float z, float forwardX, float forwardY, float forwardZ)
    {
        var turn = Quaternion.FromAngles(x, y, z);
        Near(new(forwardX, forwardY, forwardZ), turn * Vector3.Forward);
        // Different angles can describe the same turn, so the effect is compared and not the three
        // numbers.
        Near(turn * Vector3.Right, Quaternion.FromAngles(turn.Angles) * Vector3.Right);
    }

    [Fact]
    public void A_child_goes_with_its_parent_and_keeps_its_place_when_it_moves_house() => Play(game =>
    {
        var parent = new SceneObject("Parent") { Position = new(10, 0, 0), Angles = new(0, 90, 0), LocalScale = new(2, 2, 2) };
        var child = new SceneObject("Child", parent) { LocalPosition = new(0, 0, 1) };
        // The child's (0, 0, 1) is doubled to (0, 0, 2), turned to (2, 0, 0) and moved by 10,
        // which gives 12.
        Near(new(12, 0, 0), child.Position);
        parent.Position = new(0, 5, 0);
        Near(new(2, 5, 0), child.Position);
        // Leaving the parent keeps the place in the world, so the parent's scale and turn pass
        // into the child's local values.
        child.Parent = null;
        Near(new(2, 5, 0), child.Position);
        Near(new(2, 2, 2), child.LocalScale);
        Near(Vector3.Right, child.Forward);
        return Task.CompletedTask;
    });

    [Fact]
    public void A_look_rotation_faces_its_direction_and_a_matrix_undoes_itself()
    {
        var way = new Vector3(1, 2, -3).Normalised;
        Near(way, Quaternion.Look(way) * Vector3.Forward);
        Near(way, Quaternion.FromTo(Vector3.Up, way) * Vector3.Up);
        var place = Matrix.From(new(1, 2, 3), Quaternion.FromAngles(10, 20, 30), new(1, 2, 3));
        Near(new(7, 8, 9), place.Inverse.Point(place.Point(new(7, 8, 9))));
        // A direction is scaled and turned but not moved: forward grows to 3 by the z scale, and
        // the position plays no part.
        Near(Quaternion.FromAngles(10, 20, 30) * new Vector3(0, 0, 3), place.Direction(Vector3.Forward));
    }

    [Fact]
    public void What_is_sent_nowhere_stays_and_is_named() => Play(game =>
    {
        game.Expect("\"Gate/Ghost\" was to go where no place is");
        var ghost = new SceneObject("Ghost", new("Gate")) { Position = Vector3.One };
        // Zero divided by zero is not a number, and it spoils the whole vector.
        ghost.Position += Vector3.Up * (0f / 0);
        ghost.LocalScale = new(float.PositiveInfinity, 1, 1);
        // The position is valid and only the turn is not, yet both are refused: the ghost stays at
        // one and does not go to zero.
        ghost.SetLocalPlace(Vector3.Zero, new(0, float.NaN, 0, 1));
        Assert.Equal((Vector3.One, Vector3.One, Quaternion.Identity), (ghost.Position, ghost.Scale, ghost.Rotation));
        return Task.CompletedTask;
    });

    [Fact]
    public void A_turn_never_stretches_and_nobody_looks_at_nothing() => Play(game =>
    {
        // This quaternion has length √2; used as it stands it would stretch what it turns, so it
        // must be brought to length 1.
        var thing = new SceneObject("Thing") { LocalRotation = new(0, 1, 0, 1) };
        Assert.Equal(1, thing.ToWorld.Direction(Vector3.Forward).Length, 1e-4f);
        var ahead = thing.Forward;
        // The direction to its own position is zero and has no heading, so the old turn is kept.
        thing.LookAt(thing.Position);
        thing.Forward = Vector3.Zero;
        Assert.Equal(ahead, thing.Forward);
        return Task.CompletedTask;
    });

    [Fact]
    public void Turning_takes_the_short_way()
    {
        // From 350 to 10 degrees is 20 through zero, not 340 back, and halfway lies 0, which is
        // straight ahead.
        var a = Quaternion.FromAngles(0, 350, 0);
        var b = Quaternion.FromAngles(0, 10, 0);
        Assert.Equal(20, Quaternion.Angle(a, b), 2);
        Near(Vector3.Forward, Quaternion.Slerp(a, b, 0.5f) * Vector3.Forward);
    }
}
