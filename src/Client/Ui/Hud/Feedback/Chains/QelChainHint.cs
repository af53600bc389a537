using System.Runtime.CompilerServices;
using Selvane;

namespace Qel;

/// <summary>Keeps the one chain that the player has opened, rings the skills that would follow it, and knows the hit that did.</summary>
public static class QelChainHint
{
    public const float ChainSeconds = 4;
    /// <summary>The ring ends so much earlier, so that a skill pressed in its last moment still arrives in time.</summary>
    const float SafetySeconds = 0.3f;
    const int FirstAutoAttack = 230240, AutoAttacks = 32;

    static readonly ConditionalWeakTable<Element, ChainRing> glows = [];
    static int primedSource;
    static long primedTarget;
    static double primedAt;
    static string?[]? lastFiredArgs;

    /// <summary>Rings and tags; tags alone.</summary>
    public static bool Enabled = true, PopEnabled = true;

    static float Age => (float)(Clock.UnscaledTime - primedAt);

    /// <summary>Whether a combat event is the player's critical follow-up, before or after the chain has heard of it.</summary>
    public static bool IsChainHit(string?[]? args) => Enabled && PopEnabled && args is not null && (args == lastFiredArgs || Fires(args));

    /// <summary>The share of the time that is left to follow with an ability on the present target, or -1.</summary>
    public static float Remaining01(int abilityId)
    {
        var left = 1 - Age / (ChainSeconds - SafetySeconds);
        return left > 0 && WouldFire(abilityId, QelSafeClient.Target?.Oid ?? 0) ? left : -1;
    }

    /// <summary>Shows, moves on or hides the ring of a skill slot.</summary>
    public static void PaintSlot(Element? slot, SelvaneAbility? ability)
    {
        if (slot is null) return;
        var left = Enabled && ability is not null ? Remaining01(ability.id) : -1;
        if (left >= 0) glows.GetValue(slot, static slot => new(slot)).Show(left);
        else if (glows.TryGetValue(slot, out var ring)) ring.Hide();
    }

    [OnLoad(StartStep.BeforeFirstScene)]
    static void Boot()
    {
        primedSource = 0;
        primedTarget = 0;
        lastFiredArgs = null;
        SelvaneEventSystem.RegisterEvent(EVENTS.COMBAT_EVENT, OnCombat);
    }

    static void OnCombat(SelvaneEventData news)
    {
        if (LocalSkillDamage(news.eventArgs) is not var (ability, target)) return;
        if (Fires(news.eventArgs)) lastFiredArgs = news.eventArgs;
        var opens = QelChainTable.TryAbility(ability, out var skill, out _) && target != 0 && QelChainTable.IsSource(skill);
        primedSource = opens ? skill : 0;
        primedTarget = target;
        primedAt = Clock.UnscaledTime;
    }

    static bool Fires(string?[] args) =>
        new CombatWords(args).Kind == CombatWords.Critical && LocalSkillDamage(args) is var (ability, target) && WouldFire(ability, target);

    static bool WouldFire(int ability, long target) =>
        primedSource != 0 && target == primedTarget && Age <= ChainSeconds
        && QelChainTable.TryAbility(ability, out var skill, out _) && QelChainTable.Follows(skill, primedSource);

    static (int Ability, long Target)? LocalSkillDamage(string?[] args)
    {
        if (new CombatWords(args) is not { IsDamage: true, IsByPlayer: true, Ability: > 0 and var ability } blow) return null;
        return IsAutoAttack(ability) ? null : (ability, blow.TargetOid);
    }

    static bool IsAutoAttack(int ability) =>
        ability is >= FirstAutoAttack and < FirstAutoAttack + AutoAttacks
        || ability == QelSafeClient.Stat(QelSafeClient.Player, "combat.autoability");
}
