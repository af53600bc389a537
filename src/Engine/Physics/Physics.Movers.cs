using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.DataStructures;
using Jitter2.LinearMath;

namespace Diya;

// What movers and regions ask.
public static partial class Physics
{
    /// <summary>Set when a sweep began in touch with something, which it then passed through.</summary>
    internal static bool StartedInTouch { get; set; }

    /// <summary>A mover's own sweep: it meets what its layer meets, and no regions.</summary>
    internal static bool SweepMover(Mover mover, Vector3 centre, float radius, float height, Vector3 way, float length, out Hit hit) =>
        Sweep(SupportPrimitives.CreateCapsule(radius, MathF.Max(0, height / 2 - radius)), centre, JQuaternion.Identity,
            way, out hit, length, All, false, mover);

    internal static bool RayDown(Mover mover, Vector3 from, float length, out Hit hit)
    {
        hit = default;
        if (!Ask(from, -Vector3.Up, length, All, false, mover)) return false;
        if (!World.DynamicTree.RayCast(from.ToPhysics(), -JVector.UnitY, Reach, rayPre, rayPost, out var proxy, out var normal, out var distance))
            return false;
        hit = new(OwnerOf(proxy!), from - Vector3.Up * distance, normal.ToEngine(), distance);
        return true;
    }

    /// <summary>The way out of everything solid that a mover has got into, by being put there or because something closed on it.</summary>
    internal static Vector3 WayOut(Mover mover, Vector3 centre, float radius, float height)
    {
        var capsule = SupportPrimitives.CreateCapsule(radius, MathF.Max(0, height / 2 - radius));
        var out_ = Vector3.Zero;
        var upright = JQuaternion.Identity;
        FindNear(capsule, centre, upright);
        askedLayers = All;
        askedTriggers = false;
        asking = mover;
        foreach (var proxy in near)
        {
            if (!IsAskedFor(proxy)) continue;
            var place = (centre + out_).ToPhysics();
            switch (proxy)
            {
                case HeightField field:
                    if (field.HeightAt(place.X, place.Z) is { } ground && ground - (place.Y - height / 2) is > 0 and var deep)
                        out_ += Vector3.Up * deep;
                    break;

                case SolidTriangle triangle:
                    if (triangle.Distance(capsule, upright, place, out _, out _, out _, out _)) break;
                    var front = triangle.Front;
                    capsule.SupportMap(-front, out var deepest);
                    triangle.GetWorldVertices(out var corner, out _, out _);
                    // One that has its middle behind a triangle stands on the other side, as before the back of a thin fence.
                    if (JVector.Dot(corner - place - deepest, front) is > 0 and var sunk && JVector.Dot(place - corner, front) > 0)
                        out_ += front.ToEngine() * sunk;
                    break;

                case RigidBodyShape shape:
                    var body = shape.RigidBody!;
                    if (NarrowPhase.MprEpa(capsule, shape, upright, body.Orientation, place, body.Position,
                        out _, out _, out var into, out var depth) && depth > 0)
                        out_ -= into.ToEngine() * depth;
                    break;
            }
        }
        return out_;
    }

    /// <summary>
    /// The triggers that a moving collider touches, and for a trigger also all else. Two that both move are found once, by the older one.
    /// </summary>
    internal static void Touching(Collider visitor, List<Collider> into)
    {
        foreach (var proxy in visitor.Proxies)
        {
            if (proxy is not RigidBodyShape shape) continue;
            var body = shape.RigidBody!;
            near.Clear();
            var sink = new CollectionSink<IDynamicTreeProxy>(near);
            World.DynamicTree.Query(ref sink, shape.WorldBoundingBox);
            foreach (var other in near)
            {
                var owner = OwnerOf(other);
                if (!owner.IsTrigger && !visitor.IsTrigger || !Meet(visitor, owner) || into.Contains(owner)) continue;
                if (owner.Id < visitor.Id && Regions.Moves(owner)) continue;
                if (!((IDistanceTestable)other).Distance(shape, body.Orientation, body.Position, out _, out _, out _, out _)) into.Add(owner);
            }
        }
    }

    static void FindNear<T>(in T support, Vector3 centre, in JQuaternion turn) where T : ISupportMappable
    {
        ShapeHelper.CalculateBoundingBox(support, turn, centre.ToPhysics(), out var box);
        near.Clear();
        var sink = new CollectionSink<IDynamicTreeProxy>(near);
        World.DynamicTree.Query(ref sink, box);
    }
}
