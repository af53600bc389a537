using Jitter2.Collision.Shapes;

namespace Diya;

/// <summary>The sides on which a mover touched something in its last move.</summary>
[Flags]
public enum Contacts { None = 0, Sides = 1, Above = 2, Below = 4 }

/// <summary>
/// Moves a person or a creature through the world: an upright capsule that slides along walls, climbs steps and slopes and stays on the ground.
/// It only goes where it is told to; falling is told, too. While it is disabled it neither moves nor stops others.
/// </summary>
public sealed class Mover : Collider
{
    const int MostSlides = 4;
    // A contact steeper than this, with nothing to stand on below the middle, is no foothold: one slips off the edge.
    const float Foothold = 0.6f;
    static readonly List<Mover> all = [];

    public float Radius { get; set { field = value; Rebuild(); } } = 0.5f;
    /// <summary>With both ends.</summary>
    public float Height { get; set { field = value; Rebuild(); } } = 2;
    /// <summary>In degrees; steeper ground is slid down.</summary>
    public float SlopeLimit { get; set; } = 45;
    public float StepHeight { get; set; } = 0.3f;
    /// <summary>
    /// How deep below the capsule's surface the reckoning is done. Deeper is more forgiving where walls meet; the surface itself always
    /// touches.
    /// </summary>
    public float Skin { get; set; } = 0.02f;

    /// <summary>False lets it walk through all other movers, and them through it.</summary>
    public bool MeetsMovers { get; set; } = true;

    /// <summary>
    /// The way that the moves of the last frame, or of the last fixed step, really made together, in metres per second. Zero once a frame passes
    /// without any.
    /// </summary>
    public Vector3 Velocity =>
        Clock.Frame - movedInFrame < 2 || movedInStep && Clock.FixedTime - movedAt < 1.5 * Clock.FixedStep ? velocity : Vector3.Zero;
    public Contacts Contacts { get; private set; }
    public bool IsGrounded => (Contacts & Contacts.Below) != 0;

    /// <summary>Something was touched on the way.</summary>
    public event Action<Hit>? Touched;

    internal static IReadOnlyList<Mover> All => all;

    // The move under way. The inner capsule keeps a skin's distance from everything.
    Vector3 centre;
    float radius, height, skin;
    bool stood;

    Vector3 velocity;
    double movedAt;
    int movedInFrame;
    bool movedInStep;

    protected internal override void OnEnabled()
    {
        all.Add(this);
        base.OnEnabled();
    }

    protected internal override void OnDisabled()
    {
        all.Remove(this);
        stood = false;
        Contacts = Contacts.None;
        velocity = Vector3.Zero;
        base.OnDisabled();
    }

    private protected override RigidBodyShape[] MakeShapes(Vector3 scale)
    {
        var shape = CapsuleCollider.Capsule(Radius, Height, scale);
        radius = shape.Radius;
        height = shape.Length + 2 * shape.Radius;
        return [shape];
    }

    /// <summary>A capsule does not turn with its object.</summary>
    internal override Quaternion WorldTurn => Quaternion.Identity;

    /// <summary>Moves by so much, as far as the world allows; tells on which sides something was touched.</summary>
    public Contacts Move(Vector3 by)
    {
        if (!IsActive || !Created) return Contacts.None;
        Physics.Sync();
        var start = centre = WorldCentre;
        skin = Math.Clamp(Skin, 0.005f, radius / 2);
        Contacts = Contacts.None;
        Physics.StartedInTouch = false;

        if (by.Y > 0) Rise(by.Y);
        var level = Level(by);
        if (level != Vector3.Zero) Walk(level);
        if (by.Y <= 0) Sink(-by.Y);
        else stood = false;
        if (Physics.StartedInTouch) centre += Physics.WayOut(this, centre, radius, height);

        Object.Position += centre - start;
        Count(centre - start);
        return Contacts;
    }

    void Count(Vector3 gone)
    {
        var (now, time) = Clock.InFixedStep ? (Clock.FixedTime, Clock.FixedStep) : (Clock.Time, Clock.Step);
        if (now != movedAt || movedInStep != Clock.InFixedStep) velocity = Vector3.Zero;
        movedAt = now;
        movedInFrame = Clock.Frame;
        movedInStep = Clock.InFixedStep;
        if (time > 0) velocity += gone / time;
    }

    static Vector3 Level(Vector3 way) => new(way.X, 0, way.Z);

    bool Sweep(Vector3 from, Vector3 way, float length, out Hit hit) =>
        Physics.SweepMover(this, from, radius - skin, height - 2 * skin, way, length, out hit);

    /// <summary>How far one can go towards a hit and still keep the skin's distance.</summary>
    float Room(in Hit hit, Vector3 way) => MathF.Max(0, hit.Distance - skin / MathF.Max(0.05f, -Vector3.Dot(way, hit.Normal)));

    void Touch(Contacts side, in Hit hit)
    {
        Contacts |= side;
        Touched?.Invoke(hit);
    }

    void Rise(float by)
    {
        if (Sweep(centre, Vector3.Up, by + 2 * skin, out var ceiling) && Room(ceiling, Vector3.Up) is var room && room < by)
        {
            Touch(Contacts.Above, ceiling);
            by = room;
        }
        centre += Vector3.Up * by;
    }

    /// <summary>Goes over the ground: up slopes without losing speed, up steps, along walls.</summary>
    void Walk(Vector3 wanted)
    {
        var left = wanted;
        var lastWall = Vector3.Zero;
        for (var slides = 0; slides <= MostSlides; slides++)
        {
            var length = left.Length;
            if (length < 1e-5f) return;
            var way = left / length;
            if (!Sweep(centre, way, length + 4 * skin, out var hit) || Room(hit, way) is var room && room >= length)
            {
                centre += left;
                return;
            }
            centre += way * room;
            var ahead = Level(left - way * room);
            if (IsGentle(hit.Normal))
            {
                // As far over the ground as on the flat, and as high as the slope then is.
                left = ahead - Vector3.Up * (Vector3.Dot(ahead, hit.Normal) / hit.Normal.Y);
                continue;
            }
            if (StepUp(ref ahead))
            {
                left = ahead;
                continue;
            }
            Touch(Contacts.Sides, hit);
            var wall = Level(hit.Normal).Normalised;
            if (wall == Vector3.Zero) return;
            left = ahead - wall * Vector3.Dot(ahead, wall);
            // In a corner, and never back.
            if (lastWall != Vector3.Zero && Vector3.Dot(left, lastWall) < 0 || Vector3.Dot(left, wanted) <= 0) return;
            lastWall = wall;
        }
    }

    bool IsGentle(Vector3 normal) => normal.Y >= MathF.Cos(SlopeLimit * Maths.Radians) - 0.001f;

    /// <summary>Tries to go on at the height of a step, down onto it. What is left of the way is less by what was gone.</summary>
    bool StepUp(ref Vector3 ahead)
    {
        var length = ahead.Length;
        if (StepHeight <= 0 || !stood || length < 1e-5f) return false;
        var way = ahead / length;
        var lift = StepHeight;
        if (Sweep(centre, Vector3.Up, lift + 2 * skin, out var ceiling)) lift = MathF.Min(lift, Room(ceiling, Vector3.Up));
        if (lift < 0.01f) return false;
        var high = centre + Vector3.Up * lift;
        var gone = length;
        if (Sweep(high, way, length + 4 * skin, out var wall)) gone = MathF.Min(length, Room(wall, way));
        if (gone < 1e-4f) return false;
        high += way * gone;
        if (Sweep(high, -Vector3.Up, lift + 2 * skin, out var ground))
        {
            if (!IsFoothold(ground, high)) return false;
            lift = MathF.Min(lift, Room(ground, -Vector3.Up));
        }
        centre = high - Vector3.Up * lift;
        ahead -= way * gone;
        return true;
    }

    /// <summary>Falls by so much; who stood on the ground stays on it where it goes down by no more than a step.</summary>
    void Sink(float by)
    {
        var reach = stood ? MathF.Max(by, StepHeight) : by;
        stood = false;
        if (!Sweep(centre, -Vector3.Up, reach + 2 * skin, out var ground) || Room(ground, -Vector3.Up) is var room && room > reach)
        {
            centre -= Vector3.Up * by;
            return;
        }
        if (IsFoothold(ground, centre))
        {
            stood = true;
            centre -= Vector3.Up * room;
            Touch(Contacts.Below, ground);
            return;
        }
        if (room > by)
        {
            centre -= Vector3.Up * by;
            return;
        }
        centre -= Vector3.Up * room;
        Touch(Contacts.Below, ground);
        Slip(-Vector3.Up * (by - room), ground.Normal);
    }

    /// <summary>Slides down what is too steep to stand on.</summary>
    void Slip(Vector3 left, Vector3 slope)
    {
        for (var slides = 0; slides < MostSlides; slides++)
        {
            left -= slope * Vector3.Dot(left, slope);
            var length = left.Length;
            if (length < 1e-5f || left.Y >= 0) return;
            var way = left / length;
            if (!Sweep(centre, way, length + 4 * skin, out var hit) || Room(hit, way) is var room && room >= length)
            {
                centre += left;
                return;
            }
            centre += way * room;
            left -= way * room;
            // Between two slopes that hold from both sides one comes to rest.
            if (Vector3.Dot(hit.Normal, slope) < 0 || IsGentle(hit.Normal)) return;
            slope = hit.Normal;
        }
    }

    /// <summary>
    /// Whether one can stand where the capsule's round end touches: on gentle ground, or on an edge with something flat behind it.
    /// </summary>
    bool IsFoothold(in Hit ground, Vector3 from)
    {
        if (IsGentle(ground.Normal)) return true;
        var behind = ground.Point - Level(ground.Normal).Normalised * 0.02f + Vector3.Up * 0.05f;
        if (!Physics.RayDown(this, behind, 0.1f, out var top) || !IsGentle(top.Normal)) return false;
        return ground.Normal.Y >= Foothold || Physics.RayDown(this, from, ground.Distance + height / 2 + StepHeight, out _);
    }
}
