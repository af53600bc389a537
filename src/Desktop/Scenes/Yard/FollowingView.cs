using Selvane;

namespace Qel;

/// <summary>
/// A camera's place behind the one it follows: the right mouse button turns it, the wheel brings it closer. It goes neither into walls nor under water.
/// </summary>
sealed class FollowingView
{
    const float Nearest = 1.5f, Farthest = 14, LowestPitch = -10, HighestPitch = 70;
    /// <summary>What a camera needs around itself, so that its near plane cuts nothing.</summary>
    const float Room = 0.25f, AboveWater = 0.35f;
    /// <summary>How briskly it follows steps, turns of the wheel and room that opens, in shares of the way that is left, a second.</summary>
    const float Climb = 10, Zoom = 9, Widen = 5;

    static readonly Vector3 eyes = new(0, 1.75f, 0);
    static readonly int passable = Layers.Mask("Ignore Raycast", "Water", "UI", "Player", "Targetable");

    readonly BodyOutOfView bodyOutOfView = new();
    SceneObject? followed;
    float pitch = 12, wanted = 5.2f, distance = 5.2f, room = 5.2f, height;

    /// <summary>Whether the pointer turns it now.</summary>
    public bool Turns { get; private set; }

    /// <summary>Where it looks, in degrees to the right of +Z.</summary>
    float heading;

    /// <summary>The way through the world that keys mean, seen from here: forwards is where the view looks.</summary>
    public Vector3 Way(SceneObject body)
    {
        if (followed != body) Begin(body);
        return Quaternion.About(Vector3.Up, heading) * Vector3.ClampLength(new(Input.Axis("Horizontal"), 0, Input.Axis("Vertical")), 1);
    }

    /// <summary>Places the camera for this frame.</summary>
    public void Follow(SceneObject body, SceneObject camera)
    {
        if (followed != body) Begin(body);
        ReadPointer();
        var step = Clock.UnscaledStep;
        distance = Ease(distance, wanted, Zoom, step);
        // The body takes steps in jerks and falls fast; the view follows softly, but never lets it out of sight.
        height = Math.Clamp(Ease(height, body.Position.Y, Climb, step), body.Position.Y - 0.4f, body.Position.Y + 0.4f);

        var turn = Quaternion.FromAngles(pitch, heading, 0);
        var (from, back) = (body.Position with { Y = height } + eyes, turn * Vector3.Back);
        var free = FreeWay(from, back, ~(passable | Layers.Mask(body.Layer)));
        // At once out of a wall, gently back.
        room = free < room ? free : Ease(room, free, Widen, step);
        camera.SetPlace(from + back * room, turn);
        bodyOutOfView.Follow(body, room);
    }

    static float Ease(float from, float to, float pace, float step) => Maths.Lerp(from, to, Maths.Approach(pace, step));

    void Begin(SceneObject body)
    {
        followed = body;
        heading = MathF.Atan2(body.Forward.X, body.Forward.Z) * Maths.Degrees;
        (height, room) = (body.Position.Y, distance);
    }

    void ReadPointer()
    {
        if (Input.WasPressed(Key.Mouse1)) Turns = !Router.HasPointer(0);
        Turns &= Input.IsHeld(Key.Mouse1);
        Cursor.IsStill = Turns;
        if (Turns)
        {
            heading = Maths.Repeat(heading + Input.PointerStep.X * 0.25f, 360);
            pitch = Math.Clamp(pitch - Input.PointerStep.Y * 0.2f, LowestPitch, HighestPitch);
        }
        if (!Router.HasPointer(0)) wanted = Math.Clamp(wanted * (1 + Input.Wheel.Y * 0.1f), Nearest, Farthest);
    }

    float FreeWay(Vector3 from, Vector3 back, int obstacles)
    {
        var free = Physics.Sphere(from, Room, back, out var wall, distance, obstacles, triggers: false) ? wall.Distance : distance;
        if (back.Y < 0 && Water.LevelAt(from) is { } level) free = MathF.Min(free, MathF.Max(0, (from.Y - level - AboveWater) / -back.Y));
        return free;
    }

    /// <summary>Gives the pointer back.</summary>
    public void End()
    {
        bodyOutOfView.Show();
        if (Turns) Cursor.IsStill = Turns = false;
        followed = null;
    }
}
