/*
 * Keeps a list of the shields being held and answers combat events with a flash on the struck
 * holder. WatchShieldHits adds a shield and hooks the event handler at the first one;
 * OnShieldCombat drops the watches that are over, then plays the flash for those whose holder was
 * the target.
 */
using Selvane;

namespace Qel;

/// <summary>Lets a shield flash whenever a blow is aimed at whoever holds it.</summary>
public static class ShieldFlashes
{
    /// <summary>In seconds.</summary>
    const float ShieldHitFlashMinInterval = 0.35f;

    /// <summary>For each shield, the skill whose state stage is its flash.</summary>
    static readonly Dictionary<int, int> ShieldHitFlashSkill = new() { [2500] = 3102, [2530] = 3145 };
    static readonly List<ShieldWatch> s_shieldWatch = [];
    static bool s_combatHooked;

    sealed record ShieldWatch(OndaraSkillCaster Caster, SceneObject Status, int PcSkillId, long Oid)
    {
        /// <summary>
        /// Far enough back that the first blow flashes even when the clock stands at 0.
        /// </summary>
        public double Last { get; set; } = -10;
        public SceneObject? Flash { get; set; }
        public bool IsOver => Caster.Destroyed || Status.Destroyed;
    }

    public static bool ShieldHitFlash { get; set; } = true;

    public static void WatchShieldHits(OndaraSkillCaster holder, int effectId, SceneObject statusVisual)
    {
        if (!ShieldHitFlash || !ShieldHitFlashSkill.TryGetValue(effectId, out var skill)) return;
        if (holder.GetInParents<SelvaneNode>() is not { Oid: not 0 and var oid }) return;
        // A shield that is put on again replaces its old watch, or one blow would set off two
        // flashes.
        s_shieldWatch.RemoveAll(watch => watch.IsOver || watch.Caster == holder && watch.PcSkillId == skill);
        s_shieldWatch.Add(new(holder, statusVisual, skill, oid));
        if (!s_combatHooked) SelvaneEventSystem.RegisterEvent(EVENTS.COMBAT_EVENT, OnShieldCombat);
        s_combatHooked = true;
    }

    static void OnShieldCombat(SelvaneEventData heard)
    {
        s_shieldWatch.RemoveAll(static watch => watch.IsOver);
        if (!ShieldHitFlash || s_shieldWatch.Count == 0 || new CombatWords(heard.eventArgs) is not { Kind: { } kind } blow) return;
        if (!SelvaneCombat.IsSwingResult(kind) && kind != "CombatResisted") return;
        var struck = blow.TargetOid;
        foreach (var watch in s_shieldWatch)
        {
            // The interval runs for each shield by itself: blows at 1.0, 1.2 and 1.4 s flash at
            // 1.0 and 1.4.
            if (watch.Oid != struck || Clock.Time - watch.Last < ShieldHitFlashMinInterval) continue;
            OndaraSkillCaster.Kill(watch.Flash);
            watch.Last = Clock.Time;
            watch.Flash = watch.Caster.PlayStateFlash(watch.PcSkillId);
        }
    }
}
