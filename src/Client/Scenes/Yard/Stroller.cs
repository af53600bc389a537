/*
 * Moves a body by the keys in OnFrame and lets the camera follow in OnLateFrame, when the body has
 * its new place. The two share the heading: the mouse changes it there, and the next frame turns
 * the keys' direction by it, so forward is away from the camera. Walking and running are one blend
 * driven by speed, and the jump is a clip of its own that plays until the body is on the ground
 * again.
 */
namespace Qel;

/// <summary>A person who goes where the keys say, seen by a camera that follows: W A S D, Shift to walk, Space to jump, the right mouse button to look around, the wheel to come closer.</summary>
[Needs(typeof(Mover))]
sealed class Stroller : Component
{
    /// <summary>
    /// A jump rises about 0.88: JumpSpeed squared over twice Gravity, 21.16 / 24.
    /// </summary>
    const float WalkSpeed = 2, RunSpeed = 5, TurnSpeed = 540, JumpSpeed = 4.6f, Gravity = 12;

    /// <summary>
    /// Has to be set before the first OnLateFrame, which uses it unchecked.
    /// </summary>
    public Camera Camera = null!;

    Mover mover = null!;
    ClipMixer mixer = null!;
    ClipBlend steps = null!;
    Clip jump = null!;
    float speed, falling, heading, pitch = 12, distance = 5.2f;
    Vector3 seen;

    protected override void OnCreated()
    {
        mover = Get<Mover>()!;
        (mover.Radius, mover.Height, mover.Centre) = (0.32f, 1.8f, new(0, 0.9f, 0));
        mixer = GetInChildren<Skeleton>()!.Object.GetOrAdd<ClipMixer>();
        steps = new() { SpeedsUpBeyond = true };
        steps.Add(Clip("Stand"), 0, inStep: false);
        steps.Add(Clip("Walk"), WalkSpeed);
        steps.Add(Clip("Run"), RunSpeed);
        jump = Clip("Jump");
        mixer.Play(steps);
        seen = Object.Position;
    }

    static Clip Clip(string name) => Resources.Load<Clip>("Clips/" + name)!;

    protected override void OnFrame()
    {
        var wish = new Vector3(Input.Axis("Horizontal"), 0, Input.Axis("Vertical"));
        // Clamped so that two keys at once are no faster than one: (1, 0, 1) has length 1.41 and
        // becomes 1.
        var way = Quaternion.About(Vector3.Up, heading) * Vector3.ClampLength(wish, 1);
        var wanted = way.Length * ((Input.Modifiers & Modifiers.Shift) != 0 ? WalkSpeed : RunSpeed);
        speed = Maths.MoveTowards(speed, wanted, 16 * Clock.Step);
        if (way.Length > 0.05f) Object.Rotation = Quaternion.RotateTowards(Object.Rotation, Quaternion.Look(way), TurnSpeed * Clock.Step);

        if (mover.IsGrounded)
        {
            // A slight push downwards, in place of the speed gathered in the fall, which would
            // otherwise stay for the next drop.
            falling = -1;
            if (Input.WasPressed(Key.Space))
            {
                falling = JumpSpeed;
                mixer.Play(jump, 0.1f);
            }
            else if (!mixer.States.Contains(steps) || mixer.Current != steps)
            {
                mixer.Play(steps, 0.15f);
            }
        }
        else
        {
            falling -= Gravity * Clock.Step;
        }
        // Goes where the body faces, not where the keys point, so a change of direction is walked
        // as a curve.
        mover.Move((Object.Forward * speed + Vector3.Up * falling) * Clock.Step);
        // Whoever pushes against a wall stands: the feet follow what the body really did.
        steps.Value = MathF.Min(speed, mover.Velocity.Flat.Length);
    }

    protected override void OnLateFrame()
    {
        if (Input.IsHeld(Key.Mouse1))
        {
            heading += Input.PointerStep.X * 0.25f;
            pitch = Math.Clamp(pitch - Input.PointerStep.Y * 0.2f, -10, 70);
        }
        distance = Math.Clamp(distance * (1 + Input.Wheel.Y * 0.1f), 1.5f, 14);
        // The exponent makes the lag independent of the frame rate; at 60 frames a second about
        // 21% of the gap closes each frame.
        seen = Vector3.Lerp(seen, Object.Position, 1 - MathF.Exp(-14 * Clock.UnscaledStep));
        var turn = Quaternion.FromAngles(pitch, heading, 0);
        var eye = seen + new Vector3(0, 1.75f, 0);
        var back = turn * Vector3.Back;
        // Only the room for this frame shrinks at an obstacle; the chosen distance stays and
        // returns when the way is free. The body's own layer is left out, as the cast begins at
        // the body.
        var room = Physics.Sphere(eye, 0.25f, back, out var hit, distance, ~Layers.Mask(Object.Layer), triggers: false) ? hit.Distance : distance;
        Camera.Object.SetPlace(eye + back * room, turn);
    }
}
