/*
 * Keeps what other code asks the body to show for a time: one named action, one whole number and
 * one fraction, each with the game time at which it ends. The Play methods store these. In the
 * late frame Animate raises the action's flag through ShowAction, and EndDueActions then lowers
 * it, or puts a number back, once its time is past. Triggers are passed on at once and nothing of
 * them is kept.
 */
namespace Selvane;

// What others let the body do for a while: an action, which is a flag of the animator, or a number that later goes back.
public sealed partial class SelvaneStateMachineMobController3D
{
    string? overrideAnimationName;
    /// <summary>
    /// Stays as it is when the action ends, because VATMobController tells a new action by its
    /// later end.
    /// </summary>
    double overrideAnimationExpires;
    (string Name, double Expires, int After)? overrideInt;
    (string Name, double Expires, float After)? overrideFloat;

    /// <summary>The action that runs; null for none.</summary>
    public string? CurrentOverrideAnim => overrideAnimationName;

    /// <summary>When the last action ends, in seconds of game time.</summary>
    public double OverrideExpires => overrideAnimationExpires;

    public override void PlayAnimation(string animationName, float length, string modSpeedParam, float modSpeed)
    {
        SetSpeed(modSpeedParam, modSpeed);
        BeginAction(animationName, length);
    }

    /// <summary>
    /// An unlisted attack type passes on the name that already runs, so that action lasts another
    /// second and no new one begins.
    /// </summary>
    public override void PlayMeleeAttackAnimation(string attackType, string result) =>
        BeginAction(attackType is "normal" or "special" or "special2" ? "attack_" + attackType : overrideAnimationName, 1);

    public override void PlayMeleeRecoilAnimation(string result)
    {
        // A wound does not break into an attack: one begun at 10 s ends at 11, so a recoil at 10.4
        // changes nothing.
        var attacks = overrideAnimationName?.StartsWith("attack", StringComparison.Ordinal) is true && Clock.Time <= overrideAnimationExpires;
        if (!attacks) BeginAction("wound", 0.5f);
    }

    public override void PlayAnimationInt(string animationName, int value, float length, int valueAfter)
    {
        if (string.IsNullOrEmpty(animationName) || Animator is not { } animator) return;
        animator.SetInt(animationName, value);
        overrideInt = (animationName, Clock.Time + length, valueAfter);
    }

    public override void PlayAnimationFloat(string animationName, float value, float length, float valueAfter)
    {
        if (string.IsNullOrEmpty(animationName) || Animator is not { } animator) return;
        animator.SetFloat(animationName, value);
        overrideFloat = (animationName, Clock.Time + length, valueAfter);
    }

    public override void PlayAnimationTrigger(string animationName, string modSpeedParam, float modSpeed)
    {
        // Once the driver has played it, neither the speed nor the trigger reaches the animator.
        if (Driver?.PlayByTrigger(animationName) is true) return;
        SetSpeed(modSpeedParam, modSpeed);
        if (!string.IsNullOrEmpty(animationName)) Animator?.SetTrigger(animationName);
    }

    void SetSpeed(string parameter, float speed)
    {
        if (!string.IsNullOrEmpty(parameter)) Animator?.SetFloat(parameter, speed);
    }

    void BeginAction(string? name, float seconds)
    {
        // Only the old flag is lowered here; ShowAction raises the new one in a late frame. The
        // same name again leaves the flag up and moves the end, and an empty name stops the
        // action.
        if (overrideAnimationName is { } old && old != name)
        {
            SelvaneLogger.LogDebugMessage("clearing old animation");
            Animator?.SetBool(FlagOf(old), false);
        }
        overrideAnimationName = string.IsNullOrEmpty(name) ? null : name;
        // With NaN as the end, no time would be later and the action would never be over.
        overrideAnimationExpires = Clock.Time + (float.IsNaN(seconds) ? 0 : seconds);
        Driver?.Hold(name, seconds);
    }

    void ShowAction(Animator animator)
    {
        if (overrideAnimationName is { } action) animator.SetBool(FlagOf(action), true);
    }

    void EndDueActions()
    {
        var now = Clock.Time;
        if (overrideAnimationName is { } action && now > overrideAnimationExpires)
        {
            Animator?.SetBool(FlagOf(action), false);
            overrideAnimationName = null;
        }
        if (overrideInt is { } whole && now > whole.Expires)
        {
            Animator?.SetInt(whole.Name, whole.After);
            overrideInt = null;
        }
        if (overrideFloat is { } number && now > number.Expires)
        {
            Animator?.SetFloat(number.Name, number.After);
            overrideFloat = null;
        }
    }

    /// <summary>
    /// Raising and lowering both go through here, so they meet the same flag: "attack_special" is
    /// SpecialAttack, and an unlisted name is its own flag.
    /// </summary>
    static string FlagOf(string action) => action switch
    {
        "waving" => "Waving",
        "mining" => "Mining",
        "wound" => "Wound",
        "attack_normal" => "Attack",
        "attack_special" => "SpecialAttack",
        "attack_special2" => "SpecialAttack2",
        _ => action,
    };
}
