using System.Diagnostics;
using System.Globalization;
using System.Runtime.CompilerServices;
using Qel;

namespace Selvane;

// What skills do to a body: lock it in place, and while it is locked let it dash, dodge or be thrown back.
public abstract partial class MobController3D
{
    public const float SKILL_MOVE_MAX_SECONDS = 3;
    /// <summary>A lock that is shorter only stops the body for a moment, and never cuts a running one short.</summary>
    const float BriefLock = 0.1f;

    bool noMove, skillMove, dodgeMove, knockbackMove;
    double noMoveTime, skillMoveUntil;
    float skillMoveSpeed, dodgeMoveSpeed, knockbackMoveSpeed;
    /// <summary>Where the next dodge goes, for a player who dodges by tapping a direction twice.</summary>
    internal Vector3 dodgeOrientation;
    Vector3 knockbackDirection;
    /// <summary>The effects that began the last dodge and the last dash, which may overlap; only those may end them.</summary>
    long dodgeCoordId = -1, dashCoordId = -1;
    bool _skillMoveBurstLogged, knockbackLogged;

    public bool IsNoMove() => noMove;

    float? ForcedSpeed => knockbackMove ? knockbackMoveSpeed : dodgeMove ? dodgeMoveSpeed : skillMove ? skillMoveSpeed : null;

    /// <summary>Locks the body for so many seconds.</summary>
    [Notice]
    public void NoMove(float seconds)
    {
        if (!float.IsFinite(seconds) || noMove && seconds < BriefLock) return;
        noMove = true;
        noMoveTime = Clock.Time + seconds;
        if (!isPlayer) return;
        InputController?.BlockMovement = true;
        if (seconds < BriefLock) return;
        var armed = skillMove ? $" (skillMove ARMED speed {skillMoveSpeed} — this window will move the player!)" : "";
        Log.Info($"[MOVE] NoMove {seconds:F2}s by {QelCallers()}{armed}");
    }

    /// <summary>A character who is given another model stays locked in it, and somebody must end the lock.</summary>
    void TakeOverLock(MobController3D last)
    {
        noMove = last.noMove;
        noMoveTime = last.noMoveTime;
    }

    void EndLockWhenDue()
    {
        if (!noMove || Clock.Time <= noMoveTime) return;
        noMove = false;
        if (isPlayer) InputController?.BlockMovement = false;
    }

    /// <summary>Arms a dash at a speed; 0 ends any.</summary>
    [Notice]
    public void SkillMove(float speed)
    {
        if (IsSpeed(speed))
        {
            ArmDash(speed);
            if (isPlayer) Log.Info($"[MOVE] skillMove ARMED speed={speed} by {QelCallers()}");
            return;
        }
        if (skillMove && isPlayer) Log.Info($"[MOVE] skillMove cleared by {QelCallers()}");
        skillMove = false;
    }

    /// <summary>Arms a dash for an effect, as "8.5_42"; a speed of 0 ends that effect's dash alone.</summary>
    [Notice]
    public void SkillMove(string order)
    {
        if (Read(order) is not var (speed, id)) return;
        if (IsSpeed(speed))
        {
            ArmDash(speed);
            dashCoordId = id;
            if (isPlayer) Log.Info($"[MOVE] skillMove ARMED speed={speed} ceId={id} by {QelCallers()}");
        }
        else if (id == dashCoordId)
        {
            skillMove = false;
            if (isPlayer) Log.Info($"[MOVE] skillMove cleared (ceId {id})");
        }
    }

    void ArmDash(float speed)
    {
        skillMove = true;
        skillMoveSpeed = speed;
        skillMoveUntil = Clock.Time + SKILL_MOVE_MAX_SECONDS;
        _skillMoveBurstLogged = false;
    }

    /// <summary>Dodges for an effect, as "5_42"; a speed of 0 ends that effect's dodge alone.</summary>
    [Notice]
    public void DodgeMove(string order)
    {
        if (Read(order) is not var (speed, id)) return;
        if (IsSpeed(speed))
        {
            dodgeMove = true;
            dodgeMoveSpeed = speed;
            dodgeCoordId = id;
            dodgeOrientation = DodgeWay();
            if (isPlayer) Feet.Meet(Happening.IsThrown);
        }
        else if (id == dodgeCoordId) dodgeMove = false;
    }

    /// <summary>Where the player steers; who does not, dodges as the settings say.</summary>
    Vector3 DodgeWay()
    {
        // Asking the input turns the player, so nobody else's dodge may.
        if (isPlayer && InputController?.GetPlayerMovement() is { } steered && steered != Vector3.Zero) return steered;
        var settings = SelvaneSettings.Instance;
        return (settings?.GetGeneralSettings().dodgeDirection, Camera.Main?.Object) switch
        {
            (DodgeDirectionEnum.CameraForward, { } camera) => Heading(camera),
            (DodgeDirectionEnum.CameraBackward, { } camera) => -Heading(camera),
            _ => settings?.GetKeySettings().dodgeDoubleTap is true ? dodgeOrientation : Heading(Carrier),
        };

        static Vector3 Heading(SceneObject thing) => Quaternion.About(Vector3.Up, thing.Angles.Y) * Vector3.Forward;
    }

    /// <summary>Throws the body along X and Z at the speed W; a speed of 0 ends that.</summary>
    [Notice]
    public void KnockbackMove(Vector4 push)
    {
        var way = new Vector3(push.X, 0, push.Z).Normalised;
        if (!IsSpeed(push.W)) knockbackMove = false;
        if (!IsSpeed(push.W) || !way.IsFinite || way == Vector3.Zero) return;
        knockbackMove = true;
        knockbackMoveSpeed = push.W;
        knockbackDirection = way;
        knockbackLogged = false;
        if (isPlayer) Feet.Meet(Happening.IsThrown);
    }

    /// <summary>Where a locked player goes, whatever the input says.</summary>
    Vector3 ForcedWay(SelvanePlayer player)
    {
        if (skillMove && Clock.Time > skillMoveUntil)
        {
            Log.Info($"[MOVE] skillMove EXPIRED (armed > {SKILL_MOVE_MAX_SECONDS} s ago, speed {skillMoveSpeed})"
                + " — cleared instead of driving the player forward");
            skillMove = false;
        }
        if (skillMove)
        {
            if (!_skillMoveBurstLogged)
                Log.Info($"[MOVE] skillMove drives the player FORWARD at {skillMoveSpeed} m/s"
                    + $" (noMove window open until {noMoveTime:F2}, now {Clock.Time:F2})");
            _skillMoveBurstLogged = true;
            return player.Orientation * Vector3.Forward;
        }
        if (dodgeMove)
        {
            if (dodgeOrientation.Flat != Vector3.Zero) Carrier.Rotation = Quaternion.Look(dodgeOrientation.Flat);
            return dodgeOrientation;
        }
        if (!knockbackMove) return Vector3.Zero;
        if (!knockbackLogged)
        {
            Log.Warning($"[DoMovement] PLAYER path: knockbackMove=true, CanMove={player.CanMove()} — calling MovePlayer()");
            Log.Warning($"[MovePlayer] KNOCKBACK ACTIVE: dir={knockbackDirection} speed={knockbackMoveSpeed}");
        }
        knockbackLogged = true;
        return knockbackDirection;
    }

    static bool IsSpeed(float speed) => speed > 0 && float.IsFinite(speed);

    static (float Speed, long Id)? Read(string? order) =>
        order?.Split('_') is [var first, var second, ..]
        && float.TryParse(first, CultureInfo.InvariantCulture, out var speed)
        && long.TryParse(second, CultureInfo.InvariantCulture, out var id) ? (speed, id) : null;

    /// <summary>The methods that led to an order, for the log: a player who moves unasked is hard to explain afterwards.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    static string QelCallers()
    {
        var methods = new StackTrace(skipFrames: 2).GetFrames().Take(4).Select(frame => frame.GetMethod());
        return string.Concat(methods.Select(method => $"{method?.DeclaringType?.Name ?? "?"}.{method?.Name} < "));
    }
}
