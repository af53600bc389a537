using static System.FormattableString;

namespace Selvane;

/// <summary>
/// Takes a character's movement out of its hands for a while, and may let it dash, dodge or jump. Only the player's own client
/// moves the body; everybody else sees the steps that it reports. All times are seconds.
/// </summary>
public sealed class CoordLockMove : CharacterEffect
{
    public float lockMove = 1, lockRotation;
    public bool moveCanUnlockRotation = true;

    public bool moveCharacter, dodgeCharacter;
    /// <summary>In metres a second; unless the speed is the server's, in whole metres.</summary>
    public float moveSpeed;
    public bool serverSpeed;
    public float activationMoveDelay, duringTime;

    public bool jumpCharacter;
    public float activationJumpDelay;

    Performer? subject;
    double? lockRotationTime;
    /// <summary>Under which the move runs. The effect's id is taken from it before a cancel, and those without one would all share it.</summary>
    long? moveId;

    SceneObject? PlayersBody => subject is { IsPlayer: true } ? subject.Body.Live() : null;
    string MoveNotice => dodgeCharacter ? "DodgeMove" : "SkillMove";

    protected override void Begin()
    {
        if (duration > 0) EndAfter(duration);
        if ((subject = Subject) is null) return;
        ReadCastingMod();
        // Before the lock: a dodge goes where the player steers.
        if (moveCharacter || dodgeCharacter) AfterDelay(Scaled(activationMoveDelay), StartRun);
        subject.Body.Send("NoMove", lockMove, required: true);
        if (lockRotation > 0) (lockRotationTime, subject.Node.CanBeRotated) = (Clock.Time + lockRotation, false);
        if (jumpCharacter && Caster is { IsPlayer: true }) AfterDelay(Scaled(activationJumpDelay), Jump);
    }

    protected override void OnFrame()
    {
        if (lockRotationTime is null) return;
        var steers = moveCanUnlockRotation && PlayersBody is not null && ClientAPI.GetInputController()?.GetPlayerMovement().Length > 0;
        if (steers || Clock.Time > lockRotationTime) UnlockRotation();
    }

    protected override void BreakOff()
    {
        StopRun();
        base.BreakOff();
    }

    protected override void OnDestroyed()
    {
        StopRun();
        base.OnDestroyed();
    }

    void StartRun()
    {
        After(duringTime, StopRun);
        if (PlayersBody is not { } body) return;
        var speed = serverSpeed ? MathF.Truncate(subject!.Node.GetPropertyStatWithPrecision("movement_speed")) : moveSpeed;
        moveId = id == -1 ? -1L - Id : id;
        body.Send(MoveNotice, Invariant($"{speed}_{moveId}"), required: true);
    }

    void StopRun()
    {
        if (moveId is { } own) PlayersBody?.Send(MoveNotice, Invariant($"0_{own}"), required: true);
        moveId = null;
        UnlockRotation();
    }

    void UnlockRotation()
    {
        if (lockRotationTime is not null) subject!.Node.CanBeRotated = true;
        lockRotationTime = null;
    }

    void Jump() => PlayersBody?.Send("StartJump", required: true);
}
