/*
 * Makes the effect's subject move, either by setting an animator parameter or by playing a clip,
 * and puts the parameter back. Run enters through Animate, which picks the mount, the object's own
 * animators or the character's controller. The controller is handed the length and the later
 * value; a mount's hold is timed here, and OnFrame calls RestoreMount when it runs out. BreakOff
 * ends a held Boolean through EndHeldAction, and OnDestroyed calls RestoreParameters.
 */
namespace Selvane;

// The gesture itself: a parameter that is set and later taken back, or a clip.
public sealed partial class CoordAnimation
{
    public CoordObjectType coordAnimationType = CoordObjectType.AnimationStateMachine;
    public GestureParameter animationType;
    public string animationName = "", animatorCastingSpeedParamName = "castingMod";
    /// <summary>For a plain clip player.</summary>
    public Clip? animationClip;
    public float animationFloatValue, animationFloatValueAfter;
    public int animationIntValue, animationIntValueAfter;
    /// <summary>How long the parameter is held, in seconds.</summary>
    public float animationLength;

    /// <summary>A mount has no controller that would take the parameter back.</summary>
    Animator? mountAnimator;
    /// <summary>
    /// Null while nothing is held; OnFrame's comparison with null is false, so it then restores
    /// nothing.
    /// </summary>
    double? mountExpires;

    /// <summary>
    /// Guards the setting and the taking back alike, so a clip or an empty name touches no
    /// parameter.
    /// </summary>
    bool SetsParameter => coordAnimationType == CoordObjectType.AnimationStateMachine && animationName.Length > 0;
    bool ActsOnMount => onMount && objectType == GestureSubject.Character;

    (float During, float After) Values => animationType switch
    {
        GestureParameter.Float => (animationFloatValue, animationFloatValueAfter),
        GestureParameter.Integer => (animationIntValue, animationIntValueAfter),
        _ => (1, 0),
    };

    /// <summary>A resource node may be made of several parts that each move by themselves.</summary>
    IEnumerable<Animator> ThingsAnimators => thing.Live() switch
    {
        { } own when own.Get<Animator>() is { } animator => [animator],
        { } parts when objectType == GestureSubject.ResourceNode => parts.GetAllInChildren<Animator>(),
        _ => [],
    };

    void Animate()
    {
        if (coordAnimationType == CoordObjectType.AnimationLegacy) PlayClip();
        if (!SetsParameter) return;
        // Returns early, or the rider's controller would get the mount's parameter too.
        if (ActsOnMount)
        {
            AnimateMount();
            return;
        }
        foreach (var animator in ThingsAnimators) SetOn(animator);
        if (character?.Controller is { } controller) PlayOn(controller);
    }

    void PlayClip()
    {
        var player = ActsOnMount ? PartOfMount<ClipPlayer>() : thing?.Get<ClipPlayer>();
        // An unmounted character has no thing, so its player is sought below the body instead.
        if (objectType == GestureSubject.Character && !onMount) player = character?.Body.GetInChildren<ClipPlayer>();
        if (animationClip is null || player is null) return;
        player.Add(animationClip);
        player.Play(animationClip.Name);
    }

    void PlayOn(SelvaneMobController controller)
    {
        switch (animationType)
        {
            case GestureParameter.Boolean:
                controller.PlayAnimation(animationName, animationLength, animatorCastingSpeedParamName, castingMod);
                break;
            case GestureParameter.Float:
                controller.PlayAnimationFloat(animationName, animationFloatValue, animationLength, animationFloatValueAfter);
                break;
            case GestureParameter.Trigger:
                controller.PlayAnimationTrigger(animationName, animatorCastingSpeedParamName, castingMod);
                break;
            case GestureParameter.Integer:
                controller.PlayAnimationInt(animationName, animationIntValue, animationLength, animationIntValueAfter);
                break;
        }
    }

    /// <summary>
    /// For animators driven directly; PlayOn leaves the character's to its controller.
    /// </summary>
    void SetOn(Animator animator)
    {
        animator.SetFloat(animatorCastingSpeedParamName, castingMod);
        animator.Set(animationType, animationName, Values.During);
    }

    /// <summary>
    /// A null or destroyed animator is passed over, so callers need not check whether anything was
    /// set.
    /// </summary>
    void TakeBack(Animator? animator) => animator.Live()?.Set(animationType, animationName, Values.After);

    /// <summary>The rider hangs below the mount, and has such parts too.</summary>
    T? PartOfMount<T>() where T : Component => character?.Mount?.GetAllInChildren<T>().Find(part => !character.Body.Holds(part.Object));

    void AnimateMount()
    {
        if (PartOfMount<Animator>() is not { } animator) return;
        SetOn(animator);
        // A trigger is not held, so it gets no expiry. Any other type set at 10 with a length of 2
        // is taken back on the first frame after 12.
        if (animationType != GestureParameter.Trigger) (mountAnimator, mountExpires) = (animator, Clock.Time + animationLength);
    }

    void RestoreMount()
    {
        TakeBack(mountAnimator);
        mountAnimator = null;
        // Without this OnFrame would come back here every frame.
        mountExpires = null;
    }

    /// <summary>
    /// An empty name with length 0 replaces the held action. BreakOff passes speed 1,
    /// StopForWalking the casting speed.
    /// </summary>
    void EndHeldAction(float speed)
    {
        if (animationType == GestureParameter.Boolean) character?.Controller?.PlayAnimation("", 0, animatorCastingSpeedParamName, speed);
    }

    void RestoreParameters()
    {
        // Comes before the checks, since the mount's hold may not have expired when the effect is
        // destroyed.
        RestoreMount();
        if (!SetsParameter) return;
        if (animationType == GestureParameter.Integer) TakeBack(character?.Body.Live()?.GetInChildren<Animator>());
        if (animationType != GestureParameter.Boolean) return;
        foreach (var animator in ThingsAnimators) TakeBack(animator);
    }
}
