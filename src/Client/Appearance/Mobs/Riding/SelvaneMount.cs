namespace Selvane;

/// <summary>A mount. Its rider's controller moves it; it shows that, plays the effects of getting on and off, and then takes itself away.</summary>
public sealed class SelvaneMount : Component
{
    /// <summary>How long a mount stays for the effect of getting off.</summary>
    const float LingerSeconds = 1;

    /// <summary>Where the rider is hung.</summary>
    public SceneObject? mountSocket;
    /// <summary>The name of the rider's pose.</summary>
    public string riderAnimation = "Mount";
    public Template? mountCoordEffect, dismountCoordEffect;
    public int movementState;

    // For a mount with a clip player.
    public Clip? idleAnimation, walkAnimation, runAnimation, jumpPoseAnimation, swimIdleAnimation, swimAnimation;
    public float walkMaxAnimationSpeed = 0.75f, runMaxAnimationSpeed = 1, jumpAnimationSpeed = 1.15f, landAnimationSpeed = 1;
    public float runThreshold = 2.5f;

    /// <summary>The ground that a mount with an animator leans to.</summary>
    public int groundMask;

    internal MobController3D? mc3d;

    long riderOid;
    bool jumping, jumpingReachedApex;
    double? destroyTime;
    Mover? controller;
    ClipPlayer? _animation;
    Animator? _animator;

    /// <summary>In metres a second.</summary>
    public float speed { get; private set; }

    /// <summary>The rider has got off, and the mount is about to go.</summary>
    public bool IsLeaving => destroyTime is not null;

    public void SetRider(long oid)
    {
        riderOid = oid;
        StartMount();
    }

    public void StartMount() => Show(mountCoordEffect);

    /// <summary>True when there is an effect for getting off; the mount then stays for it, and goes by itself.</summary>
    public bool StartDismount()
    {
        if (dismountCoordEffect is null) return false;
        Show(dismountCoordEffect);
        destroyTime = Clock.Time + LingerSeconds;
        return true;
    }

    public void SetJumping(bool jumps) => jumping = jumps;
    public void SetJumpingReachedApex(bool reached) => jumpingReachedApex = reached;

    /// <summary>Nothing: the mount goes with its rider.</summary>
    [Notice]
    public void despawn() { }

    void Show(Template? effect)
    {
        if (effect is null) return;
        CoordinatedEffectSystem.ExecuteCoordinatedEffect(effect.Name, new() { ["sourceOID"] = new OID(riderOid), ["ceId"] = -1L });
    }

    protected override void OnStarted()
    {
        controller = Get<Mover>();
        _animation = OwnPart<ClipPlayer>();
        _animator = OwnPart<Animator>();
    }

    /// <summary>The rider hangs below the mount, and has such parts too.</summary>
    T? OwnPart<T>() where T : Component => Object.GetAllInChildren<T>().Find(part => mc3d?.Object.Holds(part.Object) is not true);

    protected override void OnFrame()
    {
        if (Clock.Time > destroyTime)
        {
            if (mc3d is { } rider) rider.Leave(Object);
            else Object.Destroy();
            return;
        }
        var velocity = controller?.Velocity ?? Vector3.Zero;
        speed = velocity.Length;
        if (_animation.Live() is { } player) PlayClips(player, velocity);
        else if (_animator.Live() is { } animator) Animate(animator);
    }

    void PlayClips(ClipPlayer player, Vector3 velocity)
    {
        var gaits = new GaitClips(idleAnimation, walkAnimation, runAnimation, jumpPoseAnimation, swimIdleAnimation, swimAnimation)
        {
            RunThreshold = runThreshold,
            Speeds = (walkMaxAnimationSpeed, runMaxAnimationSpeed, jumpAnimationSpeed, landAnimationSpeed),
        };
        if (jumping && jumpPoseAnimation is not null) gaits.PlayJump(player, jumpingReachedApex);
        else gaits.PlayGait(player, velocity, swims: movementState == MobController3D.MOVEMENT_STATE_SWIMMING);
    }

    void Animate(Animator animator)
    {
        animator.SetInt("MovementState", movementState);
        animator.SetFloat("Speed", speed);
        if (mc3d.Live() is not { } rider) return;
        animator.SetFloat("Direction", DirectionOf(rider));
        animator.SetBool("Jump", jumping);
        if (!Physics.Ray(Object.Position + Vector3.Up * 0.5f, Vector3.Down, out var hit, 1.5f, groundMask)) return;
        var leaning = Quaternion.FromTo(Object.Up, hit.Normal) * Object.Rotation;
        animator.Object.Rotation = Quaternion.Slerp(animator.Object.Rotation, leaning, Clock.Step * 15);
    }

    /// <summary>Mounts know straight backwards only as 180.</summary>
    float DirectionOf(MobController3D rider)
    {
        if (speed <= Bearing.StandsBelow || rider.RotatingDirection != 0)
            return Vector3.Dot(Object.Forward, rider.Movement.Normalised) < -0.4f ? 180 : 0;
        return Bearing.Of(Object.Forward, rider.Movement) is var bearing and not -180 ? bearing : 180;
    }
}
