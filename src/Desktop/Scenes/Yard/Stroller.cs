using Selvane;

namespace Qel;

/// <summary>A person who goes where the keys say, seen by a camera that follows: W A S D, Shift to walk, Space to jump, the right mouse button to look around, the wheel to come closer.</summary>
[Needs(typeof(Mover))]
sealed class Stroller : Component
{
    const float WalkSpeed = 2, RunSpeed = 5, Haste = 16, JumpSpeed = 4.6f, Gravity = 12;

    public Camera Camera = null!;

    readonly FollowingView view = new();
    Mover mover = null!;
    ClipMixer mixer = null!;
    ClipBlend steps = null!;
    Clip jump = null!;
    Vector3 ahead;
    float speed, falling;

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
    }

    static Clip Clip(string name) => Resources.Load<Clip>("Clips/" + name)!;

    protected override void OnFrame()
    {
        var way = Steering.Steer(Object, view.Way(Object));
        var wanted = way.Length * ((Input.Modifiers & Modifiers.Shift) != 0 ? WalkSpeed : RunSpeed);
        speed = Maths.MoveTowards(speed, wanted, Haste * Clock.Step);
        if (way.Length > 0.05f) ahead = way.Normalised;

        if (mover.IsGrounded)
        {
            falling = -1;
            if (Input.WasPressed(Key.Space) && !Router.IsTyping)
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
        mover.Move((ahead * speed + Vector3.Up * falling) * Clock.Step);
        // Whoever pushes against a wall stands: the feet follow what the body really did.
        steps.Value = MathF.Min(speed, mover.Velocity.Flat.Length);
    }

    protected override void OnLateFrame() => view.Follow(Object, Camera.Object);
    protected override void OnDisabled() => view.End();
}
