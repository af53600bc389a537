namespace Selvane;

/// <summary>
/// Moves a body over the ground. Creatures go where the server says, along their paths or on in their direction; the player goes where the input says, and the server is told.
/// </summary>
public abstract class MobController3D : SelvaneMobController
{
    const float Gravity = 20, GroundedSpeed = -2.5f;
    /// <summary>Frames between two looks for the ground below a creature, and how far below and above it the ground may be.</summary>
    const int GroundInterval = 4;
    const float GroundAbove = 1.2f, GroundBelow = 2.5f;

    float verticalSpeed, ground = float.NaN;
    double lastLocTimestamp;

    /// <summary>What the body goes in this frame, in metres.</summary>
    protected Vector3 movement;

    /// <summary>How fast it really goes over the ground, in metres a second.</summary>
    public float Speed { get; private set; }

    static SelvaneWorldManager? World => SelvaneClient.Instance?.WorldManager;

    [Notice]
    public override void ObjectNodeReady()
    {
        base.ObjectNodeReady();
        lastLocTimestamp = Clock.Time;
        if (isPlayer && ClientAPI.Instance is { } settings) Object.Position += Vector3.Up * settings.spawnMobAdditionalY;
    }

    protected void DoMovement()
    {
        if (World is not { SceneLoaded: true }) return;
        var before = Object.Position;
        movement = isPlayer ? MovePlayer() : MoveMob();
        if (isPlayer && Get<Mover>() is { } mover) mover.Move(movement);
        else if (movement != Vector3.Zero) Object.Position = OnGround(before + movement);
        Speed = Clock.Step > 0 ? (Object.Position - before).Flat.Length / Clock.Step : 0;
    }

    public override Vector3 MoveMob()
    {
        var since = (float)(Clock.Time - lastLocTimestamp);
        lastLocTimestamp = Clock.Time;
        DesiredDisplacement = PathInterpolator is { } path ? AlongPath(path, since) : LastDirection * Clock.Step + WorkOffSyncOffset();
        if (RotatingDirection != 0 && DesiredDisplacement.Flat == Vector3.Zero) Object.Turn(Vector3.Up, RotatingDirection * Clock.Step);
        return DesiredDisplacement;
    }

    Vector3 AlongPath(SelvanePathInterpolator path, float since)
    {
        if (path.Interpolate(Clock.Time) is not { } place)
        {
            PathInterpolator = null;
            LastDirection = Vector3.Zero;
            return Vector3.Zero;
        }
        LastDirection = place.Direction;
        return Vector3.ClampLength((place.Location - Object.Position).Flat, since * path.Speed);
    }

    /// <summary>Brings the body to where the server has it, so slowly that nobody sees it jump.</summary>
    Vector3 WorkOffSyncOffset()
    {
        if (SyncOffset == Vector3.Zero || ClientAPI.Instance is not { } settings) return Vector3.Zero;
        var stands = LastDirection == Vector3.Zero;
        if (stands && SyncOffset.Length <= settings.staticSyncPositionDiffTolerance) return Vector3.Zero;
        var step = Vector3.ClampLength(SyncOffset, (stands ? settings.staticSyncFrameMultiply : settings.movingSyncFrameMultiply) * Clock.Step);
        SyncOffset -= step;
        return step;
    }

    /// <summary>Servers know no heights: a creature stands on what is below it. Each looks in a frame of its own.</summary>
    Vector3 OnGround(Vector3 place)
    {
        if (!FollowTerrain) return place;
        if (float.IsNaN(ground) || (Clock.Frame + Id) % GroundInterval == 0)
            ground = Physics.Ray(place + Vector3.Up * GroundAbove, Vector3.Down, out var hit, GroundAbove + GroundBelow, groundLayers, triggers: false) ? hit.Point.Y : place.Y;
        return place with { Y = Maths.MoveTowards(place.Y, ground, MathF.Max(2, Speed) * Clock.Step) };
    }

    public override Vector3 MovePlayer()
    {
        if (World is not { Player: { } player } world || Get<Mover>() is not { } mover) return Vector3.Zero;
        var wish = player.CanMove() ? world.ActiveInputController.Live()?.GetPlayerMovement() ?? Vector3.Zero : Vector3.Zero;
        // Who walks looks where he goes; who stands turns as he was told.
        if (wish != Vector3.Zero) player.StopTurning();
        else player.Tick(Clock.Step);
        verticalSpeed = mover.IsGrounded || !FollowTerrain ? GroundedSpeed : verticalSpeed - Gravity * Clock.Step;
        var velocity = Vector3.ClampLength(wish, 1) * RunSpeed;
        player.SetDirection(velocity, Object.Position, SelvaneTimeTool.CurrentTime);
        player.Orientation = Object.Rotation;
        return (velocity + Vector3.Up * verticalSpeed) * Clock.Step;
    }

    protected override void OnLateFrame()
    {
        if (isPlayer) World?.ActiveInputController.Live()?.RunCameraUpdate();
    }

    // The base of all controllers that play animations shows none itself.
    public override void PlayAnimation(string animationName, float length, string modSpeedParam, float modSpeed) { }
    public override void PlayMeleeAttackAnimation(string attackType, string result) { }
    public override void PlayMeleeRecoilAnimation(string result) { }
    public override void WaterRegionEntered(int id) { }
    public override void WaterRegionLeft(int id) { }

    // Sent by the world manager when the player aims at somebody else.
    [Notice]
    public void StartTarget() { }
    [Notice]
    public void StopTarget() { }
}
