namespace Selvane;

// Falling and jumping.
public abstract partial class MobController3D
{
    /// <summary>After so many metres a drop counts as a fall, and the server is told.</summary>
    const float FallsFrom = 1;
    const float FallGuardSeconds = 60;

    /// <summary>In metres a second, each second.</summary>
    public float gravity = 20;
    /// <summary>Presses a standing body to the ground; in metres a second.</summary>
    public float defaultverticalSpeed = -2.5f;
    /// <summary>Without it the body neither falls nor jumps.</summary>
    public bool isControllable = true;
    public bool canJump = true;
    public float jumpHeight = 1.5f;
    // In seconds: the least time between two jumps, how long a wish to jump holds, and how long ground that was left still counts.
    public float jumpRepeatTime = 0.05f, jumpTimeout = 0.15f, groundedTimeout = 0.25f;

    float verticalSpeed;
    double lastJumpTime = -1, lastGroundedTime, _fallGuardStart = -1;
    float? fallStartHeight;
    bool isFalling;

    public bool IsJumping() => jumping;
    public bool IsGroundedWithTimeout() => Clock.Time < lastGroundedTime + groundedTimeout;
    public float CalculateJumpVerticalSpeed(float height) => MathF.Sqrt(2 * height * gravity);

    /// <summary>At the speed of the frame's middle: only so is a jump as high at 30 frames a second as at 144.</summary>
    Vector3 VerticalStep => verticalSpeed == 0 ? Vector3.Zero : Vector3.Up * ((verticalSpeed - gravity * Clock.Step / 2) * Clock.Step);

    [Notice]
    public void StartJump()
    {
        lastJumpButtonTime = (float)Clock.Time;
        World?.SendJumpStarted();
    }

    /// <summary>The step of a body that cannot move by itself.</summary>
    Vector3 OnlyFall()
    {
        if (IsAboveWater) ApplyGravity();
        else verticalSpeed = 0;
        return VerticalStep;
    }

    /// <summary>Answers whether the body stands.</summary>
    bool ApplyGravity()
    {
        // One who is held in the air gathers no speed.
        if (IsFallGuardOn() || isOverNothing || controller is { Enabled: false })
        {
            Hover();
            return false;
        }
        if (!isControllable) return true;
        if (jumping && !jumpingReachedApex && verticalSpeed <= 0) ReachApex();
        var stands = IsGrounded();
        if (!FollowTerrain)
        {
            Hover();
        }
        else if (stands)
        {
            verticalSpeed = defaultverticalSpeed;
            if (isFalling && isPlayer) World?.SendFallEnded();
            isFalling = false;
            fallStartHeight = null;
        }
        else
        {
            Fall();
        }
        return stands;
    }

    void Hover()
    {
        verticalSpeed = 0;
        EndJump();
        isFalling = false;
        fallStartHeight = null;
    }

    void Fall()
    {
        verticalSpeed -= gravity * Clock.Step;
        var height = Carrier.Position.Y;
        fallStartHeight ??= height;
        if (isFalling || fallStartHeight - height <= FallsFrom) return;
        isFalling = true;
        // The server would take anybody's fall for the player's.
        if (isPlayer) World?.SendFallStarted();
    }

    void ApplyJumping()
    {
        var now = Clock.Time;
        var isWanted = now < lastJumpButtonTime + jumpTimeout && now >= lastJumpTime + jumpRepeatTime;
        if (!isWanted || !canJump || noMove || FollowTerrain && !IsGrounded()) return;
        SelvaneLogger.LogDebugMessage($"Applying jump for mob: {Name}");
        verticalSpeed = CalculateJumpVerticalSpeed(jumpHeight);
        jumping = true;
        jumpingReachedApex = false;
        lastJumpTime = now;
        Steed?.SetJumpingReachedApex(false);
        Steed?.SetJumping(true);
        if (MovementState == MOVEMENT_STATE_WALKING) Object.Send("DidJump");
    }

    void ReachApex()
    {
        jumpingReachedApex = true;
        Steed?.SetJumpingReachedApex(true);
        Object.Send("DidJumpReachApex");
    }

    void Land()
    {
        lastGroundedTime = Clock.Time;
        if (!jumping) return;
        EndJump();
        Object.Send("DidLand");
    }

    void EndJump()
    {
        jumping = false;
        Steed?.SetJumping(false);
    }

    /// <summary>Nobody falls while the ground may still be on its way, but nobody waits for it for ever.</summary>
    bool IsFallGuardOn()
    {
        if (DownloadablesManager.AllPrefabsLoaded)
        {
            _fallGuardStart = -1;
            return false;
        }
        if (_fallGuardStart < 0) _fallGuardStart = Clock.Time;
        return Clock.Time < _fallGuardStart + FallGuardSeconds;
    }
}
