using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.Dynamics;
using Jitter2.LinearMath;

namespace Diya;

/// <summary>
/// A solid shape, or with <see cref="IsTrigger"/> a region, that follows its object. Rays and moving shapes meet it on the object's layer.
/// </summary>
public abstract class Collider : Component, IFollower
{
    Vector3 builtScale;
    bool isListed;

    /// <summary>A region: nothing is stopped by it, but who enters and leaves is told to <see cref="IRegionVisitor"/>.</summary>
    public bool IsTrigger
    {
        get;
        set
        {
            field = value;
            if (isListed) Regions.Watch(this, value);
        }
    }

    /// <summary>The pointer reaches an <see cref="IPointerTarget"/> that lies in it or right behind it.</summary>
    public bool YieldsPointer { get; set; }

    /// <summary>The middle of the shape, seen from the object.</summary>
    public Vector3 Centre { get; set { field = value; Rebuild(); } }

    /// <summary>The upright box around the shape in the world.</summary>
    public virtual Bounds Bounds
    {
        get
        {
            Physics.Sync();
            var proxies = Proxies;
            if (proxies.Length == 0) return new(Object.WorldPoint(Centre), Vector3.Zero);
            var box = proxies[0].WorldBoundingBox;
            for (var i = 1; i < proxies.Length; i++) box = JBoundingBox.CreateMerged(box, proxies[i].WorldBoundingBox);
            return Bounds.FromCorners(box.Min.ToEngine(), box.Max.ToEngine());
        }
    }

    /// <summary>The point of the shape nearest to another; that point itself when it lies inside.</summary>
    public Vector3 ClosestPoint(Vector3 point)
    {
        Physics.Sync();
        var from = point.ToPhysics();
        var upright = JQuaternion.Identity;
        var support = SupportPrimitives.CreatePoint();
        var nearest = point;
        var best = float.PositiveInfinity;
        foreach (var proxy in Proxies)
        {
            if (!((IDistanceTestable)proxy).Distance(support, upright, from, out _, out var on, out _, out var distance)) return point;
            if (distance < best) (nearest, best) = (on.ToEngine(), distance);
        }
        return nearest;
    }

    /// <summary>Its stand-ins in the physics world.</summary>
    internal IDynamicTreeProxy[] Proxies { get; private protected set; } = [];

    /// <summary>The library's body that carries the shapes: an own one, or that of the <see cref="Body"/> above.</summary>
    internal RigidBody? Carrier { get; private set; }

    internal Body? Body { get; private set; }

    private protected abstract RigidBodyShape[] MakeShapes(Vector3 scale);

    protected internal override void OnEnabled()
    {
        isListed = true;
        if (IsTrigger) Regions.Watch(this, true);
        Object.Moved += MarkMoved;
        Build();
    }

    protected internal override void OnDisabled()
    {
        isListed = false;
        if (IsTrigger) Regions.Watch(this, false);
        Object.Moved -= MarkMoved;
        Physics.Forget(this);
        TakeDown();
    }

    /// <summary>Makes the shapes anew after a change of their measures.</summary>
    protected void Rebuild()
    {
        if (!isListed) return;
        TakeDown();
        Build();
    }

    /// <summary>Changes hands when a body comes or goes.</summary>
    internal void Join(Body? body)
    {
        if (Body == body || !isListed) return;
        TakeDown();
        Build();
    }

    void MarkMoved() => Physics.MarkMoved(this);

    private protected virtual void Build()
    {
        builtScale = Object.Scale;
        var shapes = MakeShapes(builtScale);
        Proxies = shapes;
        if (shapes.Length == 0) return;
        Body = GetInParents<Body>() is { Running: true } body ? body : null;
        if (Body is not null)
        {
            Proxies = Body.Take(this, shapes);
            Carrier = Body.Carrier;
            return;
        }
        Carrier = Physics.World.CreateRigidBody();
        Carrier.Tag = this;
        Carrier.MotionType = MotionType.Static;
        Place();
        Carrier.AddShapes(shapes, MassInertiaUpdateMode.Preserve);
    }

    private protected virtual void TakeDown()
    {
        if (Body is not null) Body.GiveBack(this);
        else if (Carrier is not null) Physics.World.Remove(Carrier);
        Body = null;
        Carrier = null;
        Proxies = [];
    }

    /// <summary>Follows the object to its new place.</summary>
    void IFollower.Follow() => Follow();

    private protected virtual void Follow()
    {
        // Also settles the object, so that it tells of its next move.
        var scale = Object.Scale;
        if (scale != builtScale) Rebuild();
        else if (Body is null && Carrier is not null) Place();
        _ = Object.ToWorld;
    }

    void Place()
    {
        Carrier!.Position = WorldCentre.ToPhysics();
        Carrier.Orientation = WorldTurn.ToPhysics();
    }

    internal virtual Vector3 WorldCentre => Object.WorldPoint(Centre);
    internal virtual Quaternion WorldTurn => Object.Rotation;
}
