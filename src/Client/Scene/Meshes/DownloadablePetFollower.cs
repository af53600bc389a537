namespace Selvane;

/// <summary>Lets a pet trail behind the character whose model it hangs on, and settle at its place when that one stands.</summary>
public sealed class DownloadablePetFollower : Component
{
    const string Speed = "Speed";
    const float MovesFrom = 0.1f, SecondsToSettle = 0.15f;
    /// <summary>Metres that nobody runs in a moment: the owner was set down elsewhere.</summary>
    const float Journey = 12;

    /// <summary>The fastest that it goes while its owner stands, and while that one moves; in metres a second.</summary>
    public float followSpeed = 4.5f, returnSpeed = 6;
    /// <summary>How far behind it may trail.</summary>
    public float maxFollowLag = 3;
    /// <summary>How often it steps; 0 for in every frame.</summary>
    public float updateRateHz = 60;

    SceneObject? owner, followAnchor;
    Animator? ownerAnimator, petAnimator;
    Vector3 velocity, place, ownerPlace;
    double lastTick;

    protected override void OnCreated() => petAnimator = Get<Animator>();

    protected override void OnEnabled()
    {
        if (!owner.Exists()) StartRoutine(Bind());
        else Begin();
    }

    // A frame later, when a pet that was just made hangs where it belongs.
    IEnumerable<Wait?> Bind()
    {
        yield return null;
        followAnchor = Object.Parent;
        owner = followAnchor?.GetInParents<SelvaneStateMachineMobController3D>()?.Object;
        ownerAnimator = owner?.Get<Animator>();
        if (owner is null) Log.Warning($"{Name}: No owner found in parent chain.", this);
        else Begin();
    }

    void Begin()
    {
        place = followAnchor!.Position;
        ownerPlace = owner!.Position;
        velocity = default;
        lastTick = Clock.Time;
        Object.Position = place;
    }

    protected override void OnLateFrame()
    {
        if (owner.Live() is not { } leader || followAnchor.Live() is not { } anchor) return;
        var step = (float)(Clock.Time - lastTick);
        if (step > 0 && step * updateRateHz >= 0.999f || step > 0 && updateRateHz <= 0) Tick(leader, anchor.Position, step);
        // Its owner carries it along, so it is put back in every frame.
        Object.Position = place;
    }

    void Tick(SceneObject leader, Vector3 home, float step)
    {
        lastTick = Clock.Time;
        var speed = ownerAnimator.Live()?.GetFloat(Speed) ?? (leader.Position - ownerPlace).Flat.Length / step;
        ownerPlace = leader.Position;
        var moves = speed > MovesFrom;
        var target = moves ? home - leader.Forward * Math.Clamp(1.2f * speed, 0.5f, maxFollowLag) : home;
        if ((home - place).Length > Journey) (place, velocity) = (home, default);
        else place = Maths.SmoothDamp(place, target, ref velocity, SecondsToSettle, step, moves ? returnSpeed : followSpeed);
        petAnimator?.SetFloat(Speed, speed);
    }
}
