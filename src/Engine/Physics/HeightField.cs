/*
 * Answers rays, sweeps, distance questions and height lookups against a grid of ground heights.
 * GroundCollider builds one, puts it into the dynamic tree and replaces it when the ground
 * changes, so the grid's place and box stay as the constructor set them. RayCast and Sweep follow
 * a Walk over the cells, Distance takes the cells under a box, and all three test the triangles
 * that TriangleOf makes. Sweep also sets the shared Physics.StartedInTouch, which Mover clears
 * before a move and reads after it. Carry stands apart: it registers contacts that hold a body
 * above the ground.
 */
using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Diya;

/// <summary>
/// A grid of heights as one thing in the physics world. Only the cells that a question passes are looked at, so that large ground costs no
/// more than small.
/// </summary>
sealed partial class HeightField : IDynamicTreeProxy, IUpdatableBoundingBox, IRayCastable, ISweepTestable, IDistanceTestable
{
    readonly float[,] heights;
    readonly JVector corner;
    readonly float stepX, stepZ;
    readonly int countX, countZ;
    readonly (ulong First, ulong Last) contacts;

    /// <summary>Heights by row (Z) and column (X) from the corner on, <paramref name="stepX"/> and <paramref name="stepZ"/> apart.</summary>
    public HeightField(GroundCollider owner, float[,] heights, JVector corner, float stepX, float stepZ)
    {
        Owner = owner;
        // The array is kept, not copied, while the box below is measured once. New heights
        // therefore need a new field, or the box may no longer enclose them.
        this.heights = heights;
        this.corner = corner;
        this.stepX = stepX;
        this.stepZ = stepZ;
        // Cells, not points: three rows of heights make two rows of cells. GroundCollider.Set
        // refuses fewer than two rows or columns, so there is at least one cell.
        countZ = heights.GetLength(0) - 1;
        countX = heights.GetLength(1) - 1;
        float low = float.MaxValue, high = float.MinValue;
        foreach (var height in heights) (low, high) = (MathF.Min(low, height), MathF.Max(high, height));
        WorldBoundingBox = new(corner + new JVector(0, low, 0), corner + new JVector(countX * stepX, high, countZ * stepZ));
        contacts = World.RequestId(1);
    }

    public GroundCollider Owner { get; }
    public int NodePtr { get; set; } = -1;
    int IPartitionedSetIndex.SetIndex { get; set; } = -1;
    public JVector Velocity => JVector.Zero;
    public JBoundingBox WorldBoundingBox { get; }
    /// <summary>
    /// Nothing to do, as the ground does not move by itself; when its object does, GroundCollider
    /// builds a new field.
    /// </summary>
    public void UpdateWorldBoundingBox(float step) { }

    /// <summary>Two triangles make a cell: number 0 lies at its corner, number 1 opposite.</summary>
    Triangle TriangleOf(int x, int z, int number)
    {
        // Both triangles share the edge from (x + 1, z) to (x, z + 1). Number 1 starts from the
        // opposite corner and swaps the other two, which keeps its front upwards as well.
        var near = Point(x + number, z + number);
        return number == 0 ? new(near, Point(x, z + 1), Point(x + 1, z)) : new(near, Point(x + 1, z), Point(x, z + 1));
    }

    /// <summary>
    /// No point of the cell is higher than its highest corner, so a ray or sweep whose Lowest is
    /// above this can skip both triangles.
    /// </summary>
    float HighestOf(int x, int z) =>
        corner.Y + MathF.Max(MathF.Max(heights[z, x], heights[z, x + 1]), MathF.Max(heights[z + 1, x], heights[z + 1, x + 1]));

    JVector Point(int x, int z) => corner + new JVector(x * stepX, heights[z, x], z * stepZ);

    /// <summary>The height in the world above a point of the ground plane; null outside.</summary>
    public float? HeightAt(float x, float z)
    {
        float column = (x - corner.X) / stepX, row = (z - corner.Z) / stepZ;
        // Written as a negated test so that NaN also gives null. The far edges still belong to the
        // ground.
        if (!(column >= 0 && row >= 0 && column <= countX && row <= countZ)) return null;
        // On the far edge the column equals countX, one past the last cell, so it counts as the
        // end of that last cell.
        int cellX = Math.Min((int)column, countX - 1), cellZ = Math.Min((int)row, countZ - 1);
        float u = column - cellX, v = row - cellZ;
        float a = heights[cellZ, cellX], b = heights[cellZ, cellX + 1], c = heights[cellZ + 1, cellX], d = heights[cellZ + 1, cellX + 1];
        // Same diagonal as in TriangleOf, so the height lies on the triangle that rays meet. With
        // a = 0, b = 1, c = 2, d = 5 and u = v = 0.75, the far triangle gives 5 - 3 * 0.25 - 4 *
        // 0.25 = 3.25.
        return corner.Y + (u + v <= 1 ? a + (b - a) * u + (c - a) * v : d + (c - d) * (1 - u) + (b - d) * (1 - v));
    }

    public JVector NormalAt(float x, float z)
    {
        // Unlike HeightAt, a place beside the ground is clamped to the nearest edge and still gets
        // a normal.
        float column = Math.Clamp((x - corner.X) / stepX, 0, countX), row = Math.Clamp((z - corner.Z) / stepZ, 0, countZ);
        int cellX = Math.Min((int)column, countX - 1), cellZ = Math.Min((int)row, countZ - 1);
        return TriangleOf(cellX, cellZ, column - cellX + row - cellZ <= 1 ? 0 : 1).Front;
    }

    public bool RayCast(in JVector origin, in JVector direction, out JVector normal, out float distance)
    {
        normal = default;
        distance = 0;
        var nearest = float.PositiveInfinity;
        var walk = new Walk(this, origin, direction, JVector.Zero);
        // A hit beyond Reached may yet be beaten by a triangle in the next cells, so the walk ends
        // only once the nearest hit lies within the part already covered.
        while (nearest > walk.Reached && walk.Next())
        {
            foreach (var (x, z) in walk.Cells)
            {
                if (HighestOf(x, z) < walk.Lowest) continue;
                for (var number = 0; number < 2; number++)
                {
                    var triangle = TriangleOf(x, z, number);
                    if (!SolidTriangle.Meets(origin, direction, triangle.A, triangle.B - triangle.A, triangle.C - triangle.A,
                        out var facing, out var at) || at >= nearest)
                        continue;
                    nearest = at;
                    normal = facing;
                    distance = at;
                }
            }
        }
        return nearest < float.PositiveInfinity;
    }

    public bool Sweep<T>(in T support, in JQuaternion turn, in JVector position, in JVector sweep, out JVector pointA,
        out JVector pointB, out JVector normal, out float distance) where T : ISupportMappable
    {
        pointA = pointB = normal = default;
        distance = 0;
        ShapeHelper.CalculateBoundingBox(support, turn, JVector.Zero, out var box);
        var nearest = float.PositiveInfinity;
        // The box is taken about the shape's own origin, which need not be its middle. One from
        // -0.5 to 1.5 gives a middle of 0.5 and an extent of 1, so the walk covers the whole
        // shape.
        var walk = new Walk(this, position + (box.Min + box.Max) * 0.5f, sweep, (box.Max - box.Min) * 0.5f);
        while (nearest > walk.Reached && walk.Next())
        {
            foreach (var (x, z) in walk.Cells)
            {
                if (HighestOf(x, z) < walk.Lowest) continue;
                for (var number = 0; number < 2; number++)
                {
                    var triangle = TriangleOf(x, z, number);
                    // The nearest hit so far shortens the reach, so each hit found lets more
                    // triangles be ruled out without a full sweep.
                    if (IsOutOfReach(support, turn, position, sweep, triangle, MathF.Min(nearest, Physics.Reach))) continue;
                    if (!NarrowPhase.Sweep(support, triangle, turn, JQuaternion.Identity, position, JVector.Zero,
                        sweep, JVector.Zero, out var a, out var b, out var into, out var at))
                        continue;
                    // A triangle that is touched from the start stops nothing, so a mover has to be lifted out of it.
                    if (into == JVector.Zero) Physics.StartedInTouch = true;
                    // A triangle touched from the start is passed over, and the search goes on for
                    // one that does stop the shape.
                    if (into == JVector.Zero || at >= nearest) continue;
                    nearest = at;
                    pointA = a;
                    pointB = b;
                    normal = into;
                    distance = at;
                }
            }
        }
        return nearest < float.PositiveInfinity;
    }

    /// <summary>
    /// Whether a moving shape does not even come to the triangle's plane, from the front, within a distance. Far cheaper than to sweep it.
    /// </summary>
    static bool IsOutOfReach<T>(in T support, in JQuaternion turn, in JVector position, in JVector sweep,
        in Triangle triangle, float reach) where T : ISupportMappable
    {
        var front = JVector.Cross(triangle.B - triangle.A, triangle.C - triangle.A);
        // Front is left unnormalised because its length is on both sides of the last comparison
        // and cancels out. With front (0, 4, 0), sweep (0, -1, 0) and the lowest point 3 above the
        // plane, 12 is compared with 4 * reach, so a reach of 2 rules the triangle out.
        var closing = -JVector.Dot(sweep, front);
        if (closing < 0) return true;
        // The direction is turned into the shape's own space to find the point that would meet the
        // plane first, and that point is turned back below.
        support.SupportMap(JVector.ConjugatedTransform(-front, turn), out var lowest);
        return JVector.Dot(position + JVector.Transform(lowest, turn) - triangle.A, front) > closing * reach;
    }

    public bool Distance<T>(in T support, in JQuaternion turn, in JVector position, out JVector pointA,
        out JVector pointB, out JVector normal, out float distance) where T : ISupportMappable
    {
        pointA = pointB = normal = default;
        distance = float.PositiveInfinity;
        ShapeHelper.CalculateBoundingBox(support, turn, position, out var box);
        foreach (var (x, z) in CellsIn(box.Min, box.Max))
        {
            for (var number = 0; number < 2; number++)
            {
                // False means that the shapes overlap, and one such triangle settles the answer;
                // the out values are then no measure of a gap. Physics.Touching relies on this
                // meaning.
                if (!NarrowPhase.Distance(support, TriangleOf(x, z, number), turn, JQuaternion.Identity,
                    position, JVector.Zero, out var a, out var b, out var away, out var gap))
                    return false;
                if (gap < distance)
                {
                    pointA = a;
                    pointB = b;
                    normal = away;
                    distance = gap;
                }
            }
        }
        // The gap is the smallest among the cells under the shape's box, not over the whole
        // ground.
        return true;
    }

    /// <summary>
    /// Clamping keeps at least one cell in the range, even for a box beside the ground, where the
    /// edge cells are tested instead. With a corner at 0, step 2 and 10 cells, -3 to 25 becomes 0
    /// to 9.
    /// </summary>
    CellRange CellsIn(JVector min, JVector max) => new(
        Math.Clamp((int)MathF.Floor((min.X - corner.X) / stepX), 0, countX - 1),
        Math.Clamp((int)MathF.Floor((min.Z - corner.Z) / stepZ), 0, countZ - 1),
        Math.Clamp((int)MathF.Floor((max.X - corner.X) / stepX), 0, countX - 1),
        Math.Clamp((int)MathF.Floor((max.Z - corner.Z) / stepZ), 0, countZ - 1));

    /// <summary>Holds up a thrown thing: the ground below it counts as a plane, so that nothing falls through however fast it is.</summary>
    public void Carry(RigidBodyShape thing)
    {
        var body = thing.RigidBody!;
        thing.GetCenter(out var local);
        var centre = body.Position + JVector.Transform(local, body.Orientation);
        // The body's orientation is needed to place the centre, and a thing whose centre is beside
        // the ground is not held.
        if (HeightAt(centre.X, centre.Z) is not { } height) return;
        var up = NormalAt(centre.X, centre.Z);
        var ground = new JVector(centre.X, height, centre.Z);
        // The lowest points towards four sides make it lie still.
        for (var side = 0; side < 4; side++)
        {
            var tilt = side switch
            {
                0 => new JVector(0.2f, 0, 0),
                1 => new JVector(-0.2f, 0, 0),
                2 => new JVector(0, 0, 0.2f),
                _ => new JVector(0, 0, -0.2f),
            };
            // Down against the slope with a slight lean to one side, turned into the body's space,
            // as SupportMap expects.
            thing.SupportMap(JVector.ConjugatedTransform(tilt - up, body.Orientation), out var deepest);
            var point = body.Position + JVector.Transform(deepest, body.Orientation);
            var depth = JVector.Dot(ground - point, up);
            // Only points under the plane push back: ground at 1 and a point at 0.9 on level
            // ground give a depth of 0.1. The null body stands for the ground, which has no body
            // of its own.
            if (depth > 0) body.World.RegisterContact(contacts.First, thing.ShapeId, body.World.NullBody, body, point + up * depth, point, up);
        }
    }
}
