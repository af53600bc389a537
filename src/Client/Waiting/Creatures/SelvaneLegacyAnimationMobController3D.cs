/*
 * Each frame the body is moved first, then one clip is picked from its state: death, mount, jump,
 * a timed override or the gait. Overrides come from PlayAnimation, which the melee attack also
 * uses, and from the currentAnim property, watched through HandleCurrentAnim. Both meet in
 * overrideAnimation and its expiry, which Animate reads in OnFrame, so no such call starts a clip
 * by itself. Once the player moves, OnFrame sends a command that sets currentAnim back to null.
 */
namespace Selvane;

/// <summary>Moves a body that has a plain clip player, and fades to the clip that fits. No played scene has it.</summary>
public sealed class SelvaneLegacyAnimationMobController3D : MobController3D
{
    public Clip? idleAnimation, walkAnimation, runAnimation, jumpPoseAnimation, swimIdleAnimation, swimAnimation, mountAnimation;
    public Clip? unarmedAttackedAnimation, specialAttack, waveAnimation, deathAnimation;
    public float walkMaxAnimationSpeed = 0.75f, runMaxAnimationSpeed = 1, jumpAnimationSpeed = 1.15f, landAnimationSpeed = 1;

    ClipPlayer? _animation;
    /// <summary>Shown in place of standing, until it expires.</summary>
    Clip? overrideAnimation;
    /// <summary>
    /// Compared with Clock.Time; a value behind the clock ends the override at the next Animate.
    /// </summary>
    double overrideAnimationExpires;

    /// <summary>
    /// Built anew at each read, so a changed clip or speed counts from the next frame.
    /// </summary>
    GaitClips Gaits => new(idleAnimation, walkAnimation, runAnimation, jumpPoseAnimation, swimIdleAnimation, swimAnimation)
    {
        RunThreshold = runThreshold,
        Speeds = (walkMaxAnimationSpeed, runMaxAnimationSpeed, jumpAnimationSpeed, landAnimationSpeed),
    };

    protected override void Watch(PropertyWatch properties)
    {
        base.Watch(properties);
        properties.Follow("currentAnim", HandleCurrentAnim);
    }

    void HandleCurrentAnim(EncodedValue value)
    {
        // The huge length holds the action until the property changes or another call sets a new
        // expiry. For "null", -1 lies behind the clock, so Animate drops the clip.
        if (IsAction(value, out var name)) PlayAnimation(name, float.MaxValue, "", 1);
        else overrideAnimationExpires = -1;
    }

    /// <summary>
    /// A value that is no string is treated as "null", so "Waving" gives true and a number gives
    /// false.
    /// </summary>
    static bool IsAction(EncodedValue value, out string name) => (name = value.Is(out string? text) ? text : "null") != "null";

    protected override void OnFrame()
    {
        DoMovement();
        _animation = _animation.Live() ?? GetInChildren<ClipPlayer>();
        if (_animation is null) return;
        var velocity = controller.Live()?.Velocity ?? Vector3.Zero;
        Animate(_animation, velocity);
        // What the player was showing the others ends with the first step.
        if (isPlayer && GaitClips.Moves(velocity) && node is not null && IsAction(node.FindProperty("currentAnim"), out _))
            NetworkAPI.SendTargetedCommand(Oid, "/setStringProperty currentAnim null");
    }

    void Animate(ClipPlayer player, Vector3 velocity)
    {
        // Expiry is checked before the choice, so an outdated clip cannot win this frame. The
        // order of the cases is their priority, and a mount or jump without a clip falls through
        // to the next. Moving or swimming hides an override without ending it: a one second attack
        // shows again if the body stops in time.
        if (Clock.Time > overrideAnimationExpires) overrideAnimation = null;
        var swims = MovementState == MOVEMENT_STATE_SWIMMING;
        if (LiesDead) GaitClips.Play(player, deathAnimation);
        else if (Mount is not null && mountAnimation is not null) GaitClips.Play(player, mountAnimation);
        else if (jumping && jumpPoseAnimation is not null) Gaits.PlayJump(player, jumpingReachedApex);
        else if (overrideAnimation is not null && !swims && !GaitClips.Moves(velocity)) GaitClips.Play(player, overrideAnimation);
        else Gaits.PlayGait(player, velocity, swims);
    }

    public override void PlayAnimation(string animationName, float length, string modSpeedParam, float modSpeed)
    {
        // Set for unknown names too: they keep the present clip and only move its expiry.
        overrideAnimationExpires = Clock.Time + length;
        overrideAnimation = animationName switch
        {
            "attack_normal" or "Attack" => unarmedAttackedAnimation,
            "Waving" => waveAnimation,
            "special_attack" => specialAttack,
            _ => overrideAnimation,
        };
    }

    public override void PlayMeleeAttackAnimation(string attackType, string result) => PlayAnimation("attack_normal", 1, "", 1);
    /// <summary>
    /// Picks no clip: an override already set now ends half a second from here, whether that is
    /// sooner or later than before.
    /// </summary>
    public override void PlayMeleeRecoilAnimation(string result) => overrideAnimationExpires = Clock.Time + 0.5;

    // A clip player has no parameters.

    public override void PlayAnimationInt(string animationName, int value, float length, int valueAfter) =>
        SelvaneLogger.LogError($"Was Run function PlayAnimationInt on Legacy Controller :{animationName}");

    public override void PlayAnimationFloat(string animationName, float value, float length, float valueAfter) =>
        SelvaneLogger.LogError($"Was Run function PlayAnimationFloat on Legacy Controller :{animationName}");

    public override void PlayAnimationTrigger(string animationName, string modSpeedParam, float modSpeed) =>
        SelvaneLogger.LogError($"Was Run function PlayAnimationTrigger on Legacy Controller :{animationName}");
}
