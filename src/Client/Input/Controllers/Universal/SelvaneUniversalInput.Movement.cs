using Qel;

namespace Selvane;

// Who has the say on where the player goes: a chase, then keys and stick, then an automatic walk, then clicks.
public sealed partial class SelvaneUniversalInput
{
    /// <summary>How briskly the player turns to whom it chases, in shares of what is left, a second.</summary>
    const float ChaseTurnRate = 10;
    /// <summary>Keys that are pushed less than this, squared, leave an automatic walk alone.</summary>
    const float AutoPathSlack = 0.0225f;

    public bool AutoPathActive { get; private set; }
    public bool AutoPathArrived => clickWalk.arrival;
    public Vector3 AutoPathPosition => clickWalk.position;

    /// <summary>Leads the player straight to a point. It stays active there, until it is cancelled or the player takes over.</summary>
    /// <param name="lead">The goal ends with it.</param>
    public void AutoPathMoveTo(Vector3 point, Leadership? lead = null)
    {
        clickWalk.GoTo(point, lead);
        AutoPathActive = true;
    }

    /// <summary>The next to lead begins from a run: until he has a goal of his own, the old one is his.</summary>
    internal void HandOver(Leadership lead)
    {
        if (AutoPathActive) clickWalk.Lead = lead;
    }

    public void AutoPathCancel()
    {
        AutoPathActive = false;
        clickWalk.arrival = true;
    }

    public override void OnSetDown(float distance)
    {
        if (distance > Elsewhere) hasTakenItsPlace = false;
    }

    public override Vector3 GetPlayerMovement()
    {
        if (QelSafeClient.Player is not { } player || Target is not { } body) return Vector3.Zero;
        press.Read();
        JumpOnKey(player);
        playerAccel = Vector3.Zero;
        Feet.Watch();
        CancelChaseOnInput();
        if (AutoAttackController.RealMoveIntent()) Feet.Meet(Happening.Steers);
        if (noMove) return Vector3.Zero;
        if (autoChaseHandler is { isChasing: true, chaseTarget: { } chased }) return Chase(player, body, chased);
        // Whoever runs by himself is led by the next tap.
        if (Rules.allowClickMovement && (press.IsHeld || press.Ended) && Feet.AreLedBy(Leader.AutoRun)) return WalkByClicks(player, body);
        if (Rules.allowKeyMovement && SteerByKeys(player, body) is { } way) return way;
        AutoPathActive = AutoPathActive && !clickWalk.arrival && !TakesOverFromAutoPath;
        return AutoPathActive ? moveToPosition(player, body) : WalkByClicks(player, body);
    }

    bool TakesOverFromAutoPath =>
        TakesKeys && Controls.MoveVector.SquaredLength > AutoPathSlack || Rules.allowClickMovement && press.IsHeld;

    void CancelChaseOnInput()
    {
        if (!autoChaseHandler.isChasing || Clock.Time - autoChaseHandler.ChaseStartedAt <= QelTuning.ChaseGrace) return;
        var moveIntent = AutoAttackController.RealMoveIntent();
        var clickIntent = Rules.allowClickMovement && press.Began && !QelSafeClient.UIHasFocus();
        if (!moveIntent && !clickIntent) return;
        var keys = Controls.MoveVector;
        Log.Info(FormattableString.Invariant($"[ATK] chase CANCELLED by input: moveIntent={moveIntent} (MoveVector=({keys.X:F2}, {keys.Y:F2}))")
            + $" clickIntent={clickIntent} overUI={SelvaneCursor.PointsAtUI}");
        autoChaseHandler.StopChase("input intent");
    }

    Vector3 Chase(SelvanePlayer player, SceneObject body, SceneObject chased)
    {
        clickWalk.Stop(body);
        var way = OndaraChaseRouter.Instance is { Detouring: true } router ? router.LastSteer : (chased.Position - body.Position).Flat;
        if (player.CanBeRotated && way != Vector3.Zero)
            body.Rotation = Quaternion.Slerp(body.Rotation, Quaternion.Look(way), Maths.Approach(ChaseTurnRate, Clock.Step));
        return autoChaseHandler.GetChaseDirection();
    }

    /// <summary>Null while the keys ask for nothing.</summary>
    Vector3? SteerByKeys(SelvanePlayer player, SceneObject body)
    {
        if (Rules.mouseLeftAndRightAutoRun) RunOnBothButtons();
        HandleImmediateKeys(player, new(Rules._canRun, Rules._canRoate, Rules.rootMotion, Rules.rotateSpeed * 3));
        if (!IsMoving)
        {
            TellBody(player, "MovingBack", false);
            return null;
        }
        TakeOverByKeys(body);
        var facesItsWay = Rules.rotateCharacterToMoveVector && !View.allowChangePitch;
        if (!Rules.rotateCharacterToMoveVector) movingBack = playerAccel.Z < -0.2f;
        if (facesItsWay) movingBack = false;
        TellBody(player, "MovingBack", movingBack);
        return facesItsWay ? FaceWayOfKeys(body) : WayOfKeys(body);
    }

    void RunOnBothButtons()
    {
        var both = leftButtonDown && rightButtonDown;
        if (mouseRun && !both) movement.Autorun = false;
        mouseRun = both;
    }

    void TakeOverByKeys(SceneObject body)
    {
        var (x, y, z) = (playerAccel.X, playerAccel.Y, playerAccel.Z);
        if (autoChaseHandler.isChasing) autoChaseHandler.StopChase(FormattableString.Invariant($"keyboard accel ({x:F2}, {y:F2}, {z:F2})"));
        NoteMovementByHand();
        clickWalk.Stop(body);
    }

    private protected override void OnStickPushed()
    {
        if (MoveStick.IsBeyond(QelTuning.MoveIntentAxisLow)) NoteMovementByHand();
    }

    static void NoteMovementByHand() => AutoAttackController.Instance?.NotifyPlayerMovement();

    /// <summary>Under a camera that keeps its pitch, keys count from the camera; the further the turn, the faster.</summary>
    Vector3 FaceWayOfKeys(SceneObject body)
    {
        var way = (Object.Rotation * playerAccel).Flat.Normalised;
        if (way == Vector3.Zero) return way;
        var wanted = Quaternion.Look(way);
        body.Rotation = Quaternion.Slerp(body.Rotation, wanted, Maths.Approach(Quaternion.Angle(body.Rotation, wanted) / 12, Clock.Step));
        return way;
    }
}
