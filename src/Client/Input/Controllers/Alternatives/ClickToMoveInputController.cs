using Qel;

namespace Selvane;

/// <summary>
/// A way to play with the mouse alone, seen from above: the player walks where the left button points. Keys move along the world's axes.
/// No played scene has it: <see cref="SelvaneUniversalInput"/> is what players steer with.
/// </summary>
public sealed partial class ClickToMoveInputController : SelvaneInputController
{
    public readonly PointAndClick clicks = new();
    public readonly MovementFlags movement = new();

    public bool allowKeyMovement = true;
    /// <summary>While set, clicks lead nowhere.</summary>
    public bool attack;

    /// <summary>Shows where a click leads, for so many seconds and so many metres above it.</summary>
    public Template? particleIndicator;
    public float particleLife = 1, particleYOffset = 0.2f;

    readonly WorldPress press = new();
    readonly ClickMarker marker = new();

    public bool IsControllable { get; set; } = true;

    public override bool FacesTargetInCombat => true;

    protected override void OnStarted()
    {
        base.OnStarted();
        ClientAPI.InputControllerActivated(this);
    }

    public override Vector3 GetPlayerMovement()
    {
        if (QelSafeClient.Player is not { } player || Target is not { } body) return Vector3.Zero;
        press.Read();
        if (allowKeyMovement) HandleImmediateKeys(player);
        if (allowKeyMovement && IsMoving)
        {
            body.Rotation = Quaternion.Look(playerAccel);
            clicks.Walk.Stop(body);
            return playerAccel;
        }
        var isDead = ClickWalk.IsDead(body);
        clicks.Walk.Settle(body, isDead);
        if (attack || Abilities.Instance is { isAbilityAoe: true }) return Vector3.Zero;
        if (!isDead) ReadClicks(body);
        if (!SelvaneCursor.PointsAtUI) Zoom();
        return clicks.Walk.arrival ? Vector3.Zero : clicks.moveToPosition(body);
    }

    void ReadClicks(SceneObject body)
    {
        if (press.Began) Feet.Take(Leader.Click, _ => clicks.Walk.Stop(body));
        if (press.IsHeld) clicks.LocatePosition(body);
        if (!press.Ended) return;
        clicks.LocateTarget(body, clicks.layerMask);
        marker.Show(particleIndicator, clicks.Walk.Goal + Vector3.Up * particleYOffset, particleLife);
    }

    void HandleImmediateKeys(SelvanePlayer player)
    {
        if (IsControllable && !ClientAPI.UIHasFocus()) movement.Follow(Controls.MoveVector);
        playerAccel = player.CanMove() && !BlockMovement
            ? new(Axis(movement.Right, movement.Left), 0, Axis(movement.Forward, movement.Backward))
            : Vector3.Zero;

        static int Axis(bool along, bool against) => along ? 1 : against ? -1 : 0;
    }
}
