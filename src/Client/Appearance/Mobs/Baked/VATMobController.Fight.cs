/*
 * Decides when the creature strikes or flinches. Two sources lead to OnAttack and OnHit: the
 * controller's actions, which FollowActions reads in the frame, and combat events, which reach
 * OnCombatEvent. They share lastAttackStart, so news of a blow that an action has just shown does
 * not start a second strike.
 */
using Qel;

namespace Selvane;

// Striking and flinching.
public sealed partial class VATMobController
{
    static readonly HashSet<string> swingResults =
    [
        "CombatDamage", "CombatDamageCritical", "CombatMagicalDamage", "CombatMagicalCritical",
        "CombatMissed", "CombatDodged", "CombatParried", "CombatBlocked", "CombatEvaded",
    ];

    /// <summary>Whether the news of a blow that the creature dealt lets it strike.</summary>
    public static bool SwingOnOwnAttack { get; set; } = true;
    /// <summary>For so many seconds after a strike such news is taken to be of that one.</summary>
    public static float SwingDedup { get; set; } = 0.9f;

    int nextAttack;
    double lastAttackStart = -99, lastActionEnd = -1;

    /// <summary>Nothing harms a totem, but it should be seen to be struck.</summary>
    bool FlinchesOnImmunity => Get<Qel.QelGudaTotemFx>() is not null;

    void FollowActions()
    {
        if (mob is null) return;
        // A new action is known by its later end: after an end of 11 s, 11 is old and 11.5 is new.
        var isNew = mob.OverrideExpires > lastActionEnd + 0.001;
        lastActionEnd = mob.OverrideExpires;
        if (!isNew || mob.CurrentOverrideAnim is not { } action) return;
        if (action == "wound") OnHit();
        else if (action.StartsWith("attack", StringComparison.Ordinal)) OnAttack(action);
    }

    public void OnHit()
    {
        // A blow does not cut a strike short, and without a hit clip there is no sound either.
        if (State is not (St.Attack or St.Dead) && Enter(St.Hit, hitClip)) PlayPooled(hitSounds, 1, soundAudibleDistance);
    }

    public void OnAttack(string name)
    {
        if (State == St.Dead) return;
        lastAttackStart = Clock.Time;
        var clip = name switch { "attack_special" => secondAttack, "attack_special2" => thirdAttack, _ => null };
        // Normal strikes, and special ones without their own clip, take turns: with three clips 0,
        // 1, 2, then 0 again.
        if (clip is null && attackCycle.Length > 0) clip = attackCycle[nextAttack++ % attackCycle.Length];
        if (Enter(St.Attack, clip)) PlayPooled(attackSound, 1, soundAudibleDistance);
    }

    void OnCombatEvent(SelvaneEventData data)
    {
        var blow = new CombatWords(data.eventArgs);
        if (blow is not { Kind: { } type, Shown: not null }) return;
        // After a strike at 10 s, news at 10.5 starts no swing, while news at 11 may.
        var maySwing = SwingOnOwnAttack && Clock.Time - lastAttackStart > SwingDedup && swingResults.Contains(type);
        var hurts = blow.IsDamage || type == "CombatImmune" && FlinchesOnImmunity;
        if (maySwing && IsOwnId(blow.CasterOid)) OnAttack("attack_normal");
        else if (hurts && IsOwnId(blow.TargetOid)) OnHit();
    }

    bool IsOwnId(long oid) => oid != 0 && oid == mob?.Oid;
}
