using Qel;

namespace Selvane;

/// <summary>
/// Moves a body, and tells its animator by parameters what the body does. Triggers go to the animation driver first, if there is one;
/// a creature with baked movement has neither, and reads here what it is to show.
/// </summary>
public sealed partial class SelvaneStateMachineMobController3D : MobController3D
{
    /// <summary>A body that never moves has so many seconds to settle, and stands when it is so near to the ground.</summary>
    const float SettleSeconds = 2, Settled = 0.07f;

    /// <summary>Spares the steps of a body that only ever stands.</summary>
    public bool characterNoMove;

    Animator? _animator;
    SelvaneClipMixerDriver? _clipMixerDriver;
    string[] weapontypes = [];
    bool shop;
    double startDelay, nextAnimatorSearch;

    /// <summary>Whether the body is to be seen dead: not as a spirit, and not before the blow that kills it has landed.</summary>
    public bool IsDeadState => LiesDead && !CombatImpactSync.HoldsDeath(Oid);

    SelvaneClipMixerDriver? Driver => _clipMixerDriver = _clipMixerDriver.Live() ?? GetInChildren<SelvaneClipMixerDriver>();

    /// <summary>Most bodies have none, and searching all their bones in every frame would cost more than their step.</summary>
    Animator? Animator
    {
        get
        {
            if (_animator.Exists() || Clock.Time < nextAnimatorSearch) return _animator.Live();
            nextAnimatorSearch = Clock.Time + 0.5;
            return _animator = GetInChildren<Animator>();
        }
    }

    protected override void OnStarted() => startDelay = Clock.Time + SettleSeconds;

    protected override void Watch(PropertyWatch properties)
    {
        base.Watch(properties);
        properties.Follow("weaponType", HandleWeaponType);
        properties.Follow("playerShop", value => shop = value.ToBool());
    }

    void HandleWeaponType(EncodedValue value)
    {
        foreach (var old in weapontypes) Animator?.SetBool(old, false);
        weapontypes = WeaponTypes.In(value);
    }

    protected override void OnFrame()
    {
        if (!characterNoMove || groundDistance > Settled || Clock.Time <= startDelay) DoMovement();
    }

    protected override void OnLateFrame()
    {
        base.OnLateFrame();
        if (InCharacterScene) return;
        Animate();
        EndDueActions();
    }

    void Animate()
    {
        if (Animator is not { Table: not null } animator || Get<Mover>() is not { } mover) return;
        animator.SetBool("Dead", IsDeadState);
        if (IsDeadState)
        {
            animator.SetBool("SpecialAttack2", false);
            animator.SetBool("Attack", false);
            return;
        }
        var velocity = mover.Velocity;
        animator.SetInt("MovementState", MovementState);
        animator.SetFloat("Speed", PathInterpolator?.Speed ?? Steed?.speed ?? velocity.Length);
        animator.SetFloat("Speed2D", PathInterpolator?.Speed ?? velocity.Flat.Length);
        animator.SetFloat("GroundDistance", groundDistance);
        animator.SetFloat("Direction", NextDirection(animator.GetFloat("Direction"), velocity.Length));
        animator.SetFloat("RotatingDirection", RotatingDirection);
        animator.SetBool(mountAnim, Mount is not null);
        animator.SetBool("Jump", jumping);
        animator.SetBool("playerShop", shop);
        animator.SetBool("Combat", inCombat);
        animator.SetBool("IsGrounded", IsGrounded());
        ShowWeapons(animator);
        ShowAction(animator);
    }

    float NextDirection(float current, float speed)
    {
        var settings = InputController?.ControllerSettings;
        var goes = speed > Bearing.StandsBelow && RotatingDirection == 0;
        var wanted = goes ? Bearing.Of(Object.Forward, movement) : 0;
        current = Maths.DeltaAngle(0, current);
        if ((movingBack || wasMovingBack) && settings?.rotateCharacterToMoveVector is not true)
        {
            wasMovingBack = false;
            // Who begins or ends walking backwards does not pass through walking sideways.
            if (MathF.Abs(MathF.Abs(current) - MathF.Abs(wanted)) >= 90) return wanted;
        }
        var share = Maths.Clamp01((settings?.rotateSpeed ?? 5) * Clock.Step);
        return Maths.DeltaAngle(0, current + Maths.DeltaAngle(current, wanted) * share);
    }

    /// <summary>One short blade is held like a sword and two like daggers, whatever they are.</summary>
    void ShowWeapons(Animator animator)
    {
        var blades = 0;
        foreach (var type in weapontypes)
        {
            if (type is WeaponTypes.Dagger or WeaponTypes.OneHandSword) blades++;
            else animator.SetBool(type, true);
        }
        animator.SetBool(WeaponTypes.Dagger, blades > 1);
        animator.SetBool(WeaponTypes.OneHandSword, blades == 1);
    }

    public override void StartMount(string mountPrefab)
    {
        base.StartMount(mountPrefab);
        if (Mount is not null) Driver?.SetMounted(mountAnim);
    }

    public override void StopMount()
    {
        if (Mount is null) return;
        Animator?.SetBool(mountAnim, false);
        base.StopMount();
        Driver?.SetMounted("");
    }
}
