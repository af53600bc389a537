/*
 * Listens to combat events and, when a player's skill wounds somebody other than its current
 * target, has that player's caster play the impact on the victim too. OnCombatEvent sorts out
 * wounds that do not count, and Echo checks bodies and distance and remembers who was served in
 * the running cast.
 */
using System.Runtime.CompilerServices;
using Selvane;

namespace Qel;

/// <summary>The server names one target for each cast. This shows an area skill's impact on all the others whom it has hurt.</summary>
public static class QelAoeImpactEcho
{
    sealed class Echoes
    {
        public double CastStartedAt;
        public readonly HashSet<long> Victims = [];
    }

    /// <summary>
    /// The keys are held weakly, so an entry does not keep its caster alive.
    /// </summary>
    static readonly ConditionalWeakTable<OndaraSkillCaster, Echoes> _casts = [];

    public static bool Enabled { get; set; } = true;
    /// <summary>In metres from the camera.</summary>
    public static float Range { get; set; } = 45;
    public static int MaxPerCast { get; set; } = 12;

    [OnLoad(StartStep.BeforeFirstScene)]
    public static void Register()
    {
        // Taken off first, so that a second call does not leave the handler registered twice.
        SelvaneEventSystem.UnregisterEvent(EVENTS.COMBAT_EVENT, OnCombatEvent);
        SelvaneEventSystem.RegisterEvent(EVENTS.COMBAT_EVENT, OnCombatEvent);
    }

    static void OnCombatEvent(SelvaneEventData heard)
    {
        if (!Enabled || new CombatWords(heard.eventArgs) is not { IsWound: true } blow) return;
        try
        {
            if (blow.Caster is not { ObjectType: ObjectNodeType.User } by || IsPlainBlow(by, blow.Ability)) return;
            if (blow.Target is { } on && on != by) Echo(by, on);
        }
        catch (Exception failure)
        {
            Log.Warning("[Qel AoeImpactEcho] the echo failed", failure);
        }
    }

    static bool IsPlainBlow(SelvaneObjectNode by, int? ability) =>
        ability is not > 0 || ability == by.Properties.GetValueOrDefault("combat.autoability").ToInt();

    static void Echo(SelvaneObjectNode by, SelvaneObjectNode victim)
    {
        if (by.SceneObject.Live()?.Get<OndaraSkillCaster>() is not { Current: not null } caster || victim.SceneObject.Live() is not { } body) return;
        // Either body may be a part of the other, so both directions are tested before the victim
        // counts as the cast's own target.
        if (caster.CurrentTargetRoot is { } own && (own.Holds(body) || body.Holds(own))) return;
        if (Camera.Main is not { } camera || Vector3.Distance(camera.Object.Position, body.Position) > Range) return;
        var echoes = _casts.GetOrCreateValue(caster);
        // Another start time means a new cast, whose victims are counted afresh. Within one cast a
        // victim is echoed once, however often it is wounded, and with a limit of 12 the
        // thirteenth gets nothing.
        if (echoes.CastStartedAt != caster.CastStartedAt) echoes.Victims.Clear();
        echoes.CastStartedAt = caster.CastStartedAt;
        if (echoes.Victims.Count < MaxPerCast && echoes.Victims.Add(victim.Oid)) caster.PlayImpactOn(OndaraSelvaneTarget.For(body));
    }
}
