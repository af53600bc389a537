using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Diya;

/// <summary>
/// Lets an object with its colliders fall, bounce and roll. A kinematic one is moved by code alone; it pushes others and is noticed by regions.
/// </summary>
public sealed class Body : Component, IFollower
{
    static readonly List<Body> all = [];
    // A body that was touched by code wakes only within the next step.
    static bool roused;
    readonly Dictionary<IDynamicTreeProxy, Collider> owners = [];
    readonly List<Collider> colliders = [];
    RigidBody? carrier;
    // Where the shapes' middle lies, seen from the object: things turn about it.
    Vector3 middle;
    bool following;

    public float Mass { get; set { field = value; Weigh(); } } = 1;
    public bool IsKinematic { get; set { field = value; SetMotion(); } }
    public bool HasGravity { get; set { field = value; carrier?.AffectedByGravity = value; } } = true;
    /// <summary>0 slides, 1 sticks.</summary>
    public float Friction { get; set { field = value; carrier?.Friction = value; } } = 0.6f;
    /// <summary>How much of its speed a fall gives back, 0 to 1.</summary>
    public float Bounce { get; set { field = value; carrier?.Restitution = value; } } = 0.1f;

    /// <summary>In metres per second.</summary>
    public Vector3 Velocity
    {
        get => carrier?.Velocity.ToEngine() ?? Vector3.Zero;
        set
        {
            if (carrier is null || IsKinematic || !value.IsFinite) return;
            carrier.Velocity = value.ToPhysics();
            Rouse();
        }
    }

    /// <summary>About which axis it turns, as long as the degrees per second.</summary>
    public Vector3 Spin
    {
        get => (carrier?.AngularVelocity.ToEngine() ?? Vector3.Zero) * Maths.Degrees;
        set
        {
            if (carrier is null || IsKinematic || !value.IsFinite) return;
            carrier.AngularVelocity = (value * Maths.Radians).ToPhysics();
            Rouse();
        }
    }

    /// <summary>Changes the speed at once by a push of so many newton seconds, through the middle or at a point of the world.</summary>
    public void Push(Vector3 impulse, Vector3? at = null)
    {
        if (carrier is null || IsKinematic || !impulse.IsFinite) return;
        if (at is { } point) carrier.ApplyImpulse(impulse.ToPhysics(), point.ToPhysics());
        else carrier.ApplyImpulse(impulse.ToPhysics());
        Rouse();
    }

    void Rouse()
    {
        carrier!.SetActivationState(true);
        roused = true;
    }

    internal static bool AnyAwake => roused || all.Exists(static body => body is { IsKinematic: false, carrier.IsActive: true });

    internal RigidBody Carrier => carrier!;

    internal Collider OwnerOf(IDynamicTreeProxy shape) => owners[shape];

    internal static IReadOnlyList<Body> All => all;

    internal IReadOnlyList<Collider> Colliders => colliders;

    protected internal override void OnEnabled()
    {
        all.Add(this);
        carrier = Physics.World.CreateRigidBody();
        carrier.Tag = this;
        carrier.Friction = Friction;
        carrier.Restitution = Bounce;
        carrier.AffectedByGravity = HasGravity;
        carrier.EnableCcd = true;
        Object.Moved += MarkMoved;
        Place();
        SetMotion();
        foreach (var collider in Object.GetAllInChildren<Collider>().ToArray()) collider.Join(this);
    }

    protected internal override void OnDisabled()
    {
        all.Remove(this);
        Object.Moved -= MarkMoved;
        foreach (var collider in Colliders.ToArray()) collider.Join(null);
        Physics.World.Remove(carrier!);
        carrier = null;
    }

    /// <summary>Takes a collider's shapes over; gives them as they lie in the body.</summary>
    internal RigidBodyShape[] Take(Collider collider, RigidBodyShape[] shapes)
    {
        var away = Object.Rotation.Inverse;
        var turn = away * collider.WorldTurn;
        var offset = away * (collider.WorldCentre - Object.Position);
        if (owners.Count == 0)
        {
            shapes[0].CalculateBoundingBox(turn.ToPhysics(), offset.ToPhysics(), out var box);
            middle = ((box.Min + box.Max) * 0.5f).ToEngine();
            Place();
        }
        var placed = Array.ConvertAll(shapes, shape =>
            (RigidBodyShape)new TransformedShape(shape, (offset - middle).ToPhysics(), JMatrix.CreateFromQuaternion(turn.ToPhysics())));
        colliders.Add(collider);
        foreach (var shape in placed) owners[shape] = collider;
        carrier!.AddShapes(placed, MassInertiaUpdateMode.Preserve);
        Weigh();
        return placed;
    }

    internal void GiveBack(Collider collider)
    {
        var shapes = owners.Where(entry => entry.Value == collider).Select(entry => (RigidBodyShape)entry.Key).ToArray();
        carrier!.RemoveShapes(shapes, MassInertiaUpdateMode.Preserve);
        foreach (var shape in shapes) owners.Remove(shape);
        colliders.Remove(collider);
    }

    void Weigh()
    {
        if (carrier is not null && owners.Count > 0 && !IsKinematic) carrier.SetMassInertia(MathF.Max(0.001f, Mass));
    }

    void SetMotion()
    {
        if (carrier is null) return;
        carrier.MotionType = IsKinematic ? MotionType.Static : MotionType.Dynamic;
        Weigh();
        if (!IsKinematic) Rouse();
    }

    /// <summary>Code has moved the object.</summary>
    void MarkMoved()
    {
        if (!following) Physics.MarkMoved(this);
    }

    void IFollower.Follow() => Place();

    void Place()
    {
        if (carrier is null) return;
        carrier.Position = (Object.Position + Object.Rotation * middle).ToPhysics();
        carrier.Orientation = Object.Rotation.ToPhysics();
        if (!IsKinematic) Rouse();
    }

    /// <summary>Brings the objects to where their bodies fell.</summary>
    internal static void FollowAll()
    {
        roused = false;
        for (var i = 0; i < all.Count; i++)
        {
            var body = all[i];
            if (body.IsKinematic || !body.carrier!.IsActive) continue;
            body.following = true;
            var turn = body.carrier.Orientation.ToEngine();
            body.Object.SetPlace(body.carrier.Position.ToEngine() - turn * body.middle, turn);
            _ = body.Object.ToWorld;
            body.following = false;
        }
    }
}
