using Qel;

namespace Selvane;

/// <summary>Walks the player straight to the target on the key Y, until it is there or the player steers.</summary>
public sealed class MovementKiller : Component
{
    const float Reach = 1, Steers = 0.1f;

    /// <summary>In metres a second.</summary>
    public float speed = 5;

    Vector3? targetReachedPosition;
    Leadership? lead;

    /// <summary>The object to walk to; the player's last target.</summary>
    public SceneObject? Target { get; set; }
    public bool isMovingToTarget => lead is { IsOn: true };

    public void MovePlayerToTarget()
    {
        if (Target.Exists()) lead = Feet.Take(Leader.Journey, static _ => { });
        else Log.Info("Target not defined!");
    }

    public void StopPlayerMovement() => Feet.Leave(lead);

    protected override void OnFrame()
    {
        if (SelvaneClient.Instance?.WorldManager is not { Player: { SceneObject: { } body } player } world) return;
        // Looking for it goes through all the bones.
        var animator = isMovingToTarget || body.Position == targetReachedPosition ? body.GetInChildren<Animator>() : null;
        if (animator is { Table: not null, Current: { NormalTime: < 1 } state } && !state.Is("RunBlendTree")) StopPlayerMovement();
        if (world.Target?.SceneObject is { } aimedAt) Target = aimedAt;
        if (Input.WasPressed(Key.Y) && !ClientAPI.UIHasFocus()) MovePlayerToTarget();

        var steers = MathF.Abs(Input.Axis("Horizontal")) > Steers || MathF.Abs(Input.Axis("Vertical")) > Steers;
        var isHeld = !player.CanMove() || player.MobController is MobController3D controller && controller.IsHeld;
        if (steers || isHeld || !Target.Exists()) StopPlayerMovement();
        if (isMovingToTarget && player.GetControllingTransform()?.Get<Mover>() is { } mover) Walk(mover, Target!.Position, animator);
        else if (body.Position == targetReachedPosition) Halt(animator);
    }

    void Walk(Mover mover, Vector3 goal, Animator? animator)
    {
        var walker = mover.Object;
        var way = (goal - walker.Position).Flat;
        if (way != Vector3.Zero) walker.Rotation = Quaternion.Look(way);
        mover.Move(way.Normalised * (speed * Clock.Step));
        // Over the ground: below somebody on a ledge the walk would never end.
        if ((goal - walker.Position).Flat.Length > Reach)
        {
            animator?.SetFloat("Speed2D", mover.Velocity.Length / speed);
            return;
        }
        StopPlayerMovement();
        targetReachedPosition = walker.Position;
        Halt(animator);
    }

    static void Halt(Animator? animator)
    {
        animator?.SetFloat("Speed", 0);
        animator?.SetFloat("Speed2D", 0);
    }
}
