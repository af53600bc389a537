namespace Selvane;

// How everybody but the player moves: as the server says.
public abstract partial class MobController3D
{
    /// <summary>Nearer than this to its place on the path, a body slows down; in metres.</summary>
    const float NearPath = 0.1f;
    /// <summary>Only at this pace or below does a body lean to the ground that it walks on.</summary>
    const float AlignsUpToSpeed = 2;

    /// <summary>Whether a body on a path leans to the surface instead of only turning.</summary>
    public bool alignSurface = true;
    public int AlignmentLayerMask = Layers.Mask(Layers.Alignment);
    /// <summary>Seconds of walking before it begins to lean.</summary>
    public float RayCastUpdateSeconds = 0.1f;

    float RayCastUpdateTimer;

    Vector3 MobStep()
    {
        var isHeld = dead || wnomove;
        if (isHeld || checkUnderGround && SelvaneClient.Instance?.SelvaneState == GameState.World) LookForTerrain();
        if (!isHeld) return MoveMob();
        lastLocTimestamp = Clock.Time;
        return OnlyFall();
    }

    public override Vector3 MoveMob()
    {
        // A body that is new, or has waited for a scene, does not make up for all that time in one step.
        var seconds = lastLocTimestamp < 0 ? Clock.Step : (float)(Clock.Time - lastLocTimestamp);
        lastLocTimestamp = Clock.Time;
        DesiredDisplacement = PathInterpolator is { } path ? FollowPath(path, seconds) : GoOn();

        if (IsBelowWater && MovementState != MOVEMENT_STATE_SWIMMING)
        {
            EndJump();
            Swim();
        }
        if (IsAboveWater && MovementState is not (MOVEMENT_STATE_SWIMMING or MOVEMENT_STATE_FLYING)) ApplyGravity();
        else verticalSpeed = 0;
        ApplyJumping();
        isGroundDistanceDue |= jumping || IsFallingFast || IsOwnFrame(4);
        return DesiredDisplacement + VerticalStep;
    }

    bool IsFallingFast => verticalSpeed < -0.5f && !IsGrounded();

    Vector3 FollowPath(SelvanePathInterpolator path, float seconds)
    {
        if (path.Interpolate(Clock.Time) is not { } sample)
        {
            PathInterpolator = null;
            return LastDirection = Vector3.Zero;
        }
        LastDirection = sample.Direction;
        if (!SelvaneMobNode.useMoveMobNodeForPathInterpolator) return Vector3.Zero;
        var way = sample.Location - Carrier.Position;
        if (MovementState is not (MOVEMENT_STATE_SWIMMING or MOVEMENT_STATE_FLYING)) way = way.Flat;
        var step = Vector3.ClampLength((way.Length > NearPath ? way.Normalised : way) * (seconds * path.Speed), way.Length);
        if (step == Vector3.Zero) return step;
        RayCastUpdateTimer += Clock.Step;
        if (path.Speed <= AlignsUpToSpeed && !inCombat) FaceAlongPath(Quaternion.Look(step));
        return step;
    }

    void FaceAlongPath(Quaternion look)
    {
        if (!alignSurface)
        {
            World?.GetObjectNode(Oid)?.Orientation = look;
            return;
        }
        if (RayCastUpdateTimer < RayCastUpdateSeconds) return;
        var body = Carrier;
        if (!Physics.Ray(body.Position + Vector3.Up * 0.25f, -body.Up, out var hit, 2, AlignmentLayerMask) || hit.Object == body) return;
        body.Rotation = Quaternion.Slerp(body.Rotation, Quaternion.FromTo(body.Up, hit.Normal) * look, Clock.Step * 5);
    }

    /// <summary>Without a path the body keeps its last direction, or turns on the spot.</summary>
    Vector3 GoOn()
    {
        var step = LastDirection * Clock.Step + WorkOffSyncOffset();
        if (RotatingDirection != 0 && float.IsFinite(RotatingDirection) && step is { X: 0, Z: 0 })
            Carrier.Turn(Vector3.Up, RotatingDirection * Clock.Step);
        return step;
    }

    /// <summary>Brings the body to where the server has it: briskly while it stands, and so slowly that nobody sees it while it goes.</summary>
    Vector3 WorkOffSyncOffset()
    {
        if (SyncOffset == Vector3.Zero || ClientAPI.Instance is not { } settings) return Vector3.Zero;
        var stands = LastDirection == Vector3.Zero;
        if (stands && SyncOffset.Length <= settings.staticSyncPositionDiffTolerance) return Vector3.Zero;
        var rate = stands ? settings.staticSyncFrameMultiply : settings.movingSyncFrameMultiply;
        var step = Vector3.ClampLength(SyncOffset, rate * Clock.Step);
        SyncOffset -= step;
        return step;
    }
}
