using Qel;

namespace Selvane;

// From keys and stick to the way of the player.
public abstract partial class SteeringInputController
{
    /// <summary>Sideways counts half as much as ahead.</summary>
    const float Strafe = 0.5f;

    public readonly MovementFlags movement = new();

    /// <summary>Both mouse buttons are held, and mean ahead.</summary>
    protected bool mouseRun;
    protected bool movingBack;

    bool walk;
    /// <summary>Half of what the stick has turned the player by in this frame, in degrees.</summary>
    float halfTurn;

    public bool IsControllable { get; set; } = true;

    /// <summary>How a stick moves the player. It turns at so many shares of what is left, a second.</summary>
    private protected readonly record struct StickRules(bool Runs, bool Turns, bool RootMotion, float TurnRate);

    /// <summary>Whether keys are meant for the game.</summary>
    private protected bool TakesKeys => IsControllable && !_keyChange && !ClientAPI.UIHasFocus();

    /// <summary>Fills <c>playerAccel</c>, and turns the player to where the stick points.</summary>
    private protected void HandleImmediateKeys(SelvanePlayer player, StickRules stick)
    {
        playerAccel = Vector3.Zero;
        halfTurn = 0;
        var canMove = CanMove(player);
        if (TakesKeys) ReadKeys(player, stick with { Turns = stick.Turns && canMove });
        else movement.Release();
        if (!canMove) return;
        if (movement.Forward || movement.Autorun && !Feet.MustWait || mouseRun) playerAccel.Z += 1;
        if (movement.Backward) playerAccel.Z -= 1;
        if (movement.StrafesLeft) playerAccel.X -= Strafe;
        if (movement.StrafesRight) playerAccel.X += Strafe;
    }

    bool CanMove(SelvanePlayer player)
    {
        var isSpirit = player.Properties.GetValueOrDefault("state").Is(out string? state) && state == "spirit";
        return player.CanMove() && !BlockMovement && !noMove && (isSpirit || !player.CheckBooleanProperty("deadstate"));
    }

    void ReadKeys(SelvanePlayer player, StickRules stick)
    {
        movement.Follow(Controls.MoveVector);
        if (MoveStick.Axes is var axes && axes != Vector2.Zero)
        {
            if (autoRun) AutoRunOFF();
            OnStickPushed();
            movement.MoveForward(stick.Runs && stick.RootMotion);
            if (stick.Turns && player.CanBeRotated) UpdateSmoothedMovementDirection(axes, stick.TurnRate);
        }
        else
        {
            movement.MoveForward(false);
        }
        if (autoRun && stick.Turns && stick.Runs && !Feet.MustWait)
        {
            if (stick.RootMotion) movement.MoveForward(true);
            if (Object.Forward.Flat is var ahead && ahead != Vector3.Zero) Target?.Rotation = Quaternion.Look(ahead);
        }
        movement.StrafeLeft(Controls.StrafeLeftPressed);
        movement.StrafeRight(Controls.StrafeRightPressed);
        if (Controls.AutoRunWasReleased) ToggleRunByKey();
        if (Controls.WalkRunWasReleased) walk = !walk;
        TellBody(player, "SetWalk", walk);
    }

    void ToggleRunByKey()
    {
        // The button has begun it.
        if (autoRun)
        {
            AutoRunOFF();
            return;
        }
        movement.ToggleAutorun();
        if (movement.Autorun) runLead = Feet.Take(Leader.AutoRun, _ => movement.Autorun = false);
        else Feet.Leave(runLead);
    }

    private protected virtual void OnStickPushed() { }

    // Eased as an angle: a blend of two directions never gets round to the one that is exactly opposite.
    void UpdateSmoothedMovementDirection(Vector2 axes, float rate)
    {
        if (Target is not { } body) return;
        var wanted = Object.Angles.Y + MathF.Atan2(axes.X, axes.Y) * Maths.Degrees;
        var turn = Maths.DeltaAngle(PlayerYaw, wanted) * Maths.Approach(rate, Clock.Step);
        body.Rotation = Quaternion.About(Vector3.Up, PlayerYaw + turn);
        halfTurn = turn / 2;
    }

    /// <summary>
    /// The way that the keys ask for, in the world. It counts from where the player looked in the middle of the frame: only so is a bend as wide at
    /// 30 frames a second as at 144.
    /// </summary>
    private protected Vector3 WayOfKeys(SceneObject body) => Quaternion.About(Vector3.Up, -halfTurn) * body.Rotation * playerAccel;

    private protected void JumpOnKey(SelvanePlayer player)
    {
        if (!Controls.JumpWasPressed || !TakesKeys || !CanMove(player)) return;
        if (player.MobController is MobController3D body && body.IsGroundedWithTimeout() && !body.IsJumping()) body.Object.Send("StartJump");
    }

    // Boxed once, since the body is told in every frame.
    static readonly object yes = true, no = false;

    private protected static void TellBody(SelvanePlayer player, string notice, bool value) => player.SceneObject?.Send(notice, value ? yes : no);
}
