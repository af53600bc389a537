using Jitter2;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;

namespace Diya;

/// <summary>A part of the physics world that must go wherever its object does.</summary>
interface IFollower
{
    void Follow();
}

/// <summary>
/// The solid side of the world: what rays meet, what stops a mover, what falls. Distances are in metres, layers are bits of a mask.
/// </summary>
public static partial class Physics
{
    static readonly List<IFollower> moved = [];
    static readonly HashSet<(int, int)> strangers = [];
    static World? world;

    /// <summary>The pull on thrown things, in metres per second squared.</summary>
    public static Vector3 Gravity { get; set; } = new(0, -9.81f, 0);

    internal static World World => world ??= new() { BroadPhaseFilter = new ContactFilter() };

    // Who meets whom

    /// <summary>Lets two colliders pass through one another.</summary>
    public static void Ignore(Collider one, Collider other, bool ignore = true)
    {
        var pair = Pair(one, other);
        if (ignore) strangers.Add(pair);
        else strangers.Remove(pair);
    }

    internal static bool Meet(Collider one, Collider other) =>
        one != other
        && (one is not Mover mover || other is not Mover met || mover.MeetsMovers && met.MeetsMovers)
        && (strangers.Count == 0 || !strangers.Contains(Pair(one, other)));

    static (int, int) Pair(Collider one, Collider other) => one.Id < other.Id ? (one.Id, other.Id) : (other.Id, one.Id);

    // Following the scene

    /// <summary>Brings all colliders to where their objects are now. Queries do so by themselves.</summary>
    public static void Sync()
    {
        // A collider that is rebuilt may move others.
        for (var i = 0; i < moved.Count; i++) moved[i].Follow();
        moved.Clear();
    }

    internal static void MarkMoved(IFollower thing) => moved.Add(thing);

    internal static void Forget(Collider collider)
    {
        moved.RemoveAll(other => ReferenceEquals(other, collider));
        if (strangers.Count > 0) strangers.RemoveWhere(pair => pair.Item1 == collider.Id || pair.Item2 == collider.Id);
    }

    /// <summary>The collider that a shape of the physics world belongs to.</summary>
    internal static Collider OwnerOf(IDynamicTreeProxy proxy) => proxy switch
    {
        RigidBodyShape { RigidBody.Tag: Collider collider } => collider,
        RigidBodyShape { RigidBody.Tag: Body body } shape => body.OwnerOf(shape),
        HeightField field => field.Owner,
        _ => throw new InvalidOperationException($"A {proxy.GetType().Name} belongs to no collider."),
    };

    // The fixed step

    internal static void Step()
    {
        if (world is null) return;
        Sync();
        if (Body.AnyAwake)
        {
            Reach = Farthest;
            world.Gravity = Gravity.ToPhysics();
            world.Step(Clock.FixedStep, multiThread: false);
            Body.FollowAll();
        }
        Regions.Update();
    }

    /// <summary>Decides which of the shapes that come near each other in a step touch at all.</summary>
    sealed class ContactFilter : IBroadPhaseFilter
    {
        public bool Filter(IDynamicTreeProxy a, IDynamicTreeProxy b)
        {
            Collider one = OwnerOf(a), other = OwnerOf(b);
            if (one.IsTrigger || other.IsTrigger || !Meet(one, other)) return false;
            if (a is HeightField ground) ground.Carry((RigidBodyShape)b);
            else if (b is HeightField below) below.Carry((RigidBodyShape)a);
            else return true;
            return false;
        }
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        strangers.Clear();
        moved.Clear();
        Gravity = new(0, -9.81f, 0);
        Engine.AtStop(static () =>
        {
            moved.Clear();
            world?.Dispose();
            world = null;
        });
    }
}
