namespace Selvane;

// Finding the ground, and keeping to it.
public abstract partial class MobController3D
{
    /// <summary>A ray that begins in the surface may miss it, so rays from the feet begin so much higher; in metres.</summary>
    const float AboveSoles = 0.2f;
    const float LiftStep = 1.5f;
    const int MostLifts = 20;
    /// <summary>Spheres that feel for ground are a little slimmer than the body, so that they do not begin in a wall.</summary>
    const float Slimmer = 0.9f;

    static readonly Hit[] snapHits = new Hit[8];

    /// <summary>Spreads the looks for ground over the frames.</summary>
    public static bool MovementThrottle { get; set; } = true;

    /// <summary>Whether a creature that has got below the terrain is lifted out of it.</summary>
    public bool checkUnderGround = true;
    public int groundDistanceLayer = Layers.Mask(Layers.Default) | Layers.Mask(20) | Layers.Mask(26) | Layers.Mask(Layers.Ground);
    public float maxGroundDistance = 20;

    /// <summary>How high the body is above the ground, in metres. It is measured only for those who ask: most bodies never do.</summary>
    protected float groundDistance
    {
        get
        {
            if (isGroundDistanceDue && Get<Mover>() is { } mover) field = CheckGroundDistance(mover);
            isGroundDistanceDue = false;
            return field;
        }
    }

    bool isGroundDistanceDue, hasLookedForTerrain;
    /// <summary>The server has put the creature where the client knows no ground. It keeps its height there instead of falling for ever.</summary>
    bool isOverNothing;

    /// <summary>True in one of so many frames; each body has its own.</summary>
    bool IsOwnFrame(int frames) => !MovementThrottle || (Clock.Frame + Id % 8) % frames == 0;

    /// <summary>Servers know no heights: a creature that has no terrain below it is lifted until it has.</summary>
    void LookForTerrain()
    {
        if (groundLayers == 0 || hasLookedForTerrain && !IsOwnFrame(8)) return;
        hasLookedForTerrain = true;
        isOverNothing = false;
        for (var lifts = 0; lifts <= MostLifts; lifts++)
        {
            var place = Carrier.Position + Vector3.Up * (lifts * LiftStep);
            if (!Physics.Ray(place + Vector3.Up * AboveSoles, Vector3.Down, out _, layers: groundLayers, triggers: false)) continue;
            if (lifts > 0) (Carrier.Position, verticalSpeed) = (place, 0);
            return;
        }
        isOverNothing = true;
    }

    /// <summary>Pulls a body that has just left the ground back onto it, where that only slopes away. Answers whether it stands again.</summary>
    static bool SnapToGround(Mover mover, Vector3 move)
    {
        var body = mover.Object;
        var scale = body.Scale;
        var radius = mover.Radius * MathF.Max(MathF.Abs(scale.X), MathF.Abs(scale.Z));
        var height = MathF.Max(mover.Height * MathF.Abs(scale.Y), 2 * radius);
        var slope = Math.Clamp(mover.SlopeLimit, 0, 75) * Maths.Radians;
        var from = body.WorldPoint(mover.Centre) + Vector3.Down * (height / 2 - radius);
        var reach = radius * (1 - Slimmer) + move.Flat.Length * MathF.Tan(slope) + 2 * mover.Skin;
        var count = Physics.SphereAll(from, radius * Slimmer, Vector3.Down, snapHits, reach, triggers: false);

        var nearest = float.PositiveInfinity;
        foreach (var hit in snapHits.AsSpan(0, count))
        {
            var isGround = hit.Distance > 0 && hit.Collider is not Mover && !body.Holds(hit.Object);
            if (isGround && hit.Normal.Y >= MathF.Cos(slope) - 0.001f) nearest = MathF.Min(nearest, hit.Distance);
        }
        return float.IsFinite(nearest) && (mover.Move(Vector3.Down * (nearest + mover.Skin)) & Contacts.Below) != 0;
    }

    float CheckGroundDistance(Mover mover)
    {
        var feet = Object.Position;
        var radius = mover.Radius;
        var layers = groundDistanceLayer;
        var seesGround = Physics.Ray(feet + Vector3.Up * (mover.Height / 2), Vector3.Down, out var hit, maxGroundDistance, layers, triggers: false);
        var distance = seesGround ? feet.Y - hit.Point.Y : maxGroundDistance;
        // On an edge the ray goes past what the body stands on.
        var feelsGround = Physics.Sphere(feet + Vector3.Up * radius, radius * Slimmer, Vector3.Down, out hit, 3, layers, triggers: false);
        return feelsGround ? MathF.Min(distance, hit.Distance - radius * (1 - Slimmer)) : distance;
    }
}
