/*
 * Each frame compares the target's position and id with those of the frame before, and decides
 * from that whether to take a step. Arriving clears isMovingToTarget, and only a change in the
 * target sets it again.
 */
using Qel;

namespace Selvane;

/// <summary>
/// Walks towards the creature that the player has targeted until it is within reach, and again when that one moves or another is chosen.
/// </summary>
public sealed class CharacterMoveToTarget : Component
{
    const string MobTag = "Mob";
    const float Pace = 5, TurnPace = 10;

    /// <summary>In metres.</summary>
    public float attackDistance = 5;

    Mover? characterController;
    Vector3 previousTargetPosition;
    long previousTargetId = -1;

    public bool isMovingToTarget { get; private set; }

    protected override void OnStarted() => characterController = QelSafeClient.Player?.SceneObject?.Get<Mover>();

    protected override void OnFrame()
    {
        if (QelSafeClient.Target is not { } target || target.SceneObject.Live() is not { Tag: MobTag } goal) return;
        isMovingToTarget |= goal.Position != previousTargetPosition || target.Oid != previousTargetId;
        // Runs after the line above, so a target that moves but stays within attackDistance starts
        // no walk.
        isMovingToTarget &= Vector3.Distance(Object.Position, goal.Position) > attackDistance;
        if (isMovingToTarget) StepTowards(goal.Position);
        previousTargetPosition = goal.Position;
        previousTargetId = target.Oid;
    }

    void StepTowards(Vector3 goal)
    {
        var way = (goal - Object.Position).Normalised;
        // Without a usable Mover the object is shifted directly.
        if (characterController is { Destroyed: false, Enabled: true } mover) mover.Move(way * (Pace * Clock.Step));
        else Object.Position += way * (Pace * Clock.Step);
        // A zero way has no direction to look in.
        if (way != Vector3.Zero) Object.Rotation = Quaternion.Slerp(Object.Rotation, Quaternion.Look(way), TurnPace * Clock.Step);
    }
}
