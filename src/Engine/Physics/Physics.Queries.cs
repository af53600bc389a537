using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Diya;

// Questions to the world. A ray that starts inside a collider, and a shape that starts in touch with one, pass through that one.
public static partial class Physics
{
    const int All = -1;
    // Far beyond any map, and still exact enough to be multiplied.
    const float Farthest = 100_000;

    // What the question under way asks for; the library's filters are static so that a question allocates nothing.
    static int askedLayers;
    static bool askedTriggers;
    static Collider? asking;
    static Vector3 askedFrom, askedWay;
    static List<Hit>? found;
    /// <summary>How far the question under way goes. The library does not tell its shapes.</summary>
    internal static float Reach { get; private set; } = Farthest;

    static readonly DynamicTree.RayCastFilterPre rayPre = IsAskedFor;
    static readonly DynamicTree.RayCastFilterPost rayPost = Accept;
    static readonly DynamicTree.SweepCastFilterPre sweepPre = IsAskedFor;
    static readonly DynamicTree.SweepCastFilterPost sweepPost = Accept;
    static readonly List<Hit> many = [];
    static readonly List<IDynamicTreeProxy> near = [];

    /// <summary>The first collider that a ray meets.</summary>
    public static bool Ray(Vector3 from, Vector3 way, out Hit hit, float length = float.PositiveInfinity, int layers = All, bool triggers = true)
    {
        hit = default;
        way = way.Normalised;
        if (way == Vector3.Zero || !Ask(from, way, length, layers, triggers, null)) return false;
        if (!World.DynamicTree.RayCast(from.ToPhysics(), way.ToPhysics(), Reach, rayPre, rayPost, out var proxy, out var normal, out var distance))
            return false;
        hit = new(OwnerOf(proxy!), from + way * distance, normal.ToEngine(), distance);
        return true;
    }

    public static bool Ray(Ray ray, out Hit hit, float length = float.PositiveInfinity, int layers = All, bool triggers = true) =>
        Ray(ray.Origin, ray.Direction, out hit, length, layers, triggers);

    /// <summary>Finds the thing that the pointer means: the first collider, or a target behind those that yield the pointer.</summary>
    public static bool Pointed(Ray ray, out Hit hit, float length = float.PositiveInfinity, int layers = All)
    {
        if (!Ray(ray, out hit, length, layers)) return false;
        if (!hit.Collider.YieldsPointer) return true;
        RayAll(ray.Origin, ray.Direction, default, length, layers);
        foreach (var behind in many)
        {
            if (behind.Collider.YieldsPointer) continue;
            if (behind.Object.Get<IPointerTarget>() is not null) hit = behind;
            break;
        }
        return true;
    }

    /// <summary>Every collider along a ray, the nearest first. What does not fit into the list's room is left out; the count is given.</summary>
    public static int RayAll(Vector3 from, Vector3 way, Span<Hit> into, float length = float.PositiveInfinity, int layers = All, bool triggers = true)
    {
        way = way.Normalised;
        if (way == Vector3.Zero || !Ask(from, way, length, layers, triggers, null)) return 0;
        found = many;
        World.DynamicTree.RayCast(from.ToPhysics(), way.ToPhysics(), Reach, rayPre, rayPost, out _, out _, out _);
        return Hand(into);
    }

    public static Hit[] RayAll(Vector3 from, Vector3 way, float length = float.PositiveInfinity, int layers = All, bool triggers = true)
    {
        RayAll(from, way, default, length, layers, triggers);
        return [.. many];
    }

    /// <summary>The first collider that a moving ball meets. The hit's distance is how far the ball gets.</summary>
    public static bool Sphere(Vector3 from, float radius, Vector3 way, out Hit hit, float length = float.PositiveInfinity,
        int layers = All, bool triggers = true) =>
        Sweep(Ball(radius), from, JQuaternion.Identity, way, out hit, length, layers, triggers);

    public static int SphereAll(Vector3 from, float radius, Vector3 way, Span<Hit> into, float length = float.PositiveInfinity,
        int layers = All, bool triggers = true)
    {
        Sweep(Ball(radius), from, JQuaternion.Identity, way, out _, length, layers, triggers, all: many);
        return Hand(into);
    }

    // What is touched comes in the order of how near its middle is, so that the first one is most likely meant and a full list lacks the farthest.

    /// <summary>The colliders that a ball touches, nearest first.</summary>
    public static void InSphere(Vector3 centre, float radius, List<Collider> into, int layers = All, bool triggers = true) =>
        Overlap(Ball(radius), centre, JQuaternion.Identity, into, layers, triggers);

    public static void InBox(Vector3 centre, Vector3 size, Quaternion turn, List<Collider> into, int layers = All, bool triggers = true) =>
        Overlap(Block(size), centre, turn.ToPhysics(), into, layers, triggers);

    // The library takes no shape without a size.
    static float Some(float size) => size > 0.001f ? size : 0.001f;
    static SupportPrimitives.Sphere Ball(float radius) => SupportPrimitives.CreateSphere(Some(radius));
    static SupportPrimitives.Box Block(Vector3 size) => SupportPrimitives.CreateBox(new(Some(size.X / 2), Some(size.Y / 2), Some(size.Z / 2)));

    static bool Ask(Vector3 from, Vector3 way, float length, int layers, bool triggers, Collider? who)
    {
        found = null;
        many.Clear();
        if (world is null) return false;
        Sync();
        askedFrom = from;
        askedWay = way;
        Reach = MathF.Min(length, Farthest);
        askedLayers = layers;
        askedTriggers = triggers;
        asking = who;
        return true;
    }

    static bool IsAskedFor(IDynamicTreeProxy proxy)
    {
        var owner = OwnerOf(proxy);
        return (askedLayers >> owner.Object.Layer & 1) != 0 && (askedTriggers || !owner.IsTrigger) && (asking is null || Meet(asking, owner));
    }

    static bool Accept(DynamicTree.RayCastResult result)
    {
        if (result.Normal == JVector.Zero) return false;
        return found is null || Note(result.Entity!, askedFrom + askedWay * result.Lambda, result.Normal.ToEngine(), result.Lambda);
    }

    static bool Accept(DynamicTree.SweepCastResult result)
    {
        if (result.Normal == JVector.Zero)
        {
            StartedInTouch = true;
            return false;
        }
        if (result.Entity is SolidTriangle triangle && JVector.Dot(triangle.Front, askedWay.ToPhysics()) > 0) return false;
        return found is null || Note(result.Entity!, result.PointB.ToEngine(), -result.Normal.ToEngine(), result.Lambda);
    }

    /// <summary>Keeps a hit and refuses it, so that the search goes on. Of a collider of many shapes the nearest hit counts.</summary>
    static bool Note(IDynamicTreeProxy proxy, Vector3 point, Vector3 normal, float distance)
    {
        var owner = OwnerOf(proxy);
        var at = found!.Count - 1;
        while (at >= 0 && found[at].Collider != owner) at--;
        if (at < 0) found.Add(new(owner, point, normal, distance));
        else if (distance < found[at].Distance) found[at] = new(owner, point, normal, distance);
        return false;
    }

    static int Hand(Span<Hit> into)
    {
        found = null;
        many.Sort(static (a, b) => a.Distance.CompareTo(b.Distance));
        var count = Math.Min(many.Count, into.Length);
        for (var i = 0; i < count; i++) into[i] = many[i];
        return count;
    }

    static bool Sweep<T>(in T support, Vector3 from, in JQuaternion turn, Vector3 way, out Hit hit, float length,
        int layers, bool triggers, Collider? who = null, List<Hit>? all = null) where T : ISupportMappable
    {
        hit = default;
        way = way.Normalised;
        if (way == Vector3.Zero || !Ask(from, way, length, layers, triggers, who)) return false;
        found = all;
        if (!World.DynamicTree.SweepCast(support, turn, from.ToPhysics(), way.ToPhysics(), Reach, sweepPre, sweepPost,
            out var proxy, out _, out var point, out var normal, out var distance)) return false;
        hit = new(OwnerOf(proxy!), point.ToEngine(), -normal.ToEngine(), distance);
        return true;
    }

    static void Overlap<T>(in T support, Vector3 centre, in JQuaternion turn, List<Collider> into, int layers, bool triggers) where T
        : ISupportMappable
    {
        if (!Ask(centre, default, 0, layers, triggers, null)) return;
        var place = centre.ToPhysics();
        var start = into.Count;
        FindNear(support, centre, turn);
        foreach (var proxy in near)
        {
            if (!IsAskedFor(proxy)) continue;
            var owner = OwnerOf(proxy);
            if (into.Contains(owner)) continue;
            if (!((IDistanceTestable)proxy).Distance(support, turn, place, out _, out _, out _, out _)) into.Add(owner);
        }
        // With a comparer in place of a comparison, every sort would allocate.
        System.Runtime.InteropServices.CollectionsMarshal.AsSpan(into)[start..].Sort(byDistance);
    }

    static readonly Comparison<Collider> byDistance = static (a, b) =>
        Vector3.SquaredDistance(a.WorldCentre,
            askedFrom).CompareTo(Vector3.SquaredDistance(b.WorldCentre, askedFrom)) is not 0 and var order ? order : a.Id.CompareTo(b.Id);
}
