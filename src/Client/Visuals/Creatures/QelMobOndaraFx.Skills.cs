/*
 * Plays the effects of creatures' abilities from the lanes of the table. OnAbility handles the
 * cast: it lights the caster at once and starts a Bullet routine for what flies, which shows the
 * impact itself at the end. OnCombatEvent shows the impact of abilities without a flight when the
 * wound is reported. Both get their lanes from LanesFor, so they agree on which of the two shows
 * it.
 */
using Selvane;

namespace Qel;

// A creature's ability: light at the caster, something that flies, and its impact.
public static partial class QelMobOndaraFx
{
    /// <summary>The longest flight, in seconds.</summary>
    public const float BulletTimeout = 3;

    /// <summary>In seconds: a cast of no more than the first counts as untold, and is given the second.</summary>
    const float ShortestCast = 0.05f, UsualCast = 0.8f;

    const float ImpactLife = 2, BulletGrace = 0.5f;
    const string Breast = "Din";

    public static bool SkillFx = true;

    public static void WarmAbility(int abilityId) => Warnings.Guard("warm", () =>
    {
        // Before the table has come there are no rows, and nothing is downloaded.
        if (abilities.TryGetValue(abilityId, out var row)) prefabs.Warm(row.lanes.Select(static lane => lane.fx));
    });

    /// <param name="length">Seconds of the cast; 0 for those of the table.</param>
    public static void OnAbility(int abilityId, SceneObject? caster, SceneObject? target, float length) => Warnings.Guard("ability", () =>
    {
        if (!Enabled || !SkillFx || caster.Live() is not { } by || !Ready() || !Sight.IsNear(by.Position, SkillRange)) return;
        var (lanes, usualLength) = LanesFor(abilityId, by);
        // The caller's length goes first, then the table's. With 0 from the caller and 0.03 in the
        // table, 0.8 is taken.
        var seconds = length > ShortestCast ? length : usualLength > ShortestCast ? usualLength : UsualCast;
        foreach (var lane in lanes.Where(static lane => lane.fx.Length > 0))
        {
            // Light at the caster outlasts the cast by a second; what flies leaves at half of the
            // cast, after 0.4 of 0.8 seconds.
            if (lane.lane is "activate" or "cast") OneShot(lane.fx, by, lane.Socket, seconds + 1);
            else if (lane.lane == "follow" && target is not null) host.StartRoutine(Bullet(lane.fx, lanes, by, target, seconds / 2));
        }
    });

    static (Lane[] Lanes, float Length) LanesFor(int abilityId, SceneObject? caster)
    {
        if (abilities.TryGetValue(abilityId, out var row)) return (row.lanes, row.len);
        // An ability without a row falls back on the creature's general attack, but only for a
        // caster with a creature's controller. The length 0 makes OnAbility use its own.
        return (caster?.Get<VATMobController>() is null ? [] : MobFor(caster)?.atk ?? [], 0);
    }

    static IEnumerable<Wait?> Bullet(string fx, Lane[] lanes, SceneObject caster, SceneObject target, float delay)
    {
        yield return Wait.Seconds(delay);
        // Either of them may have gone, or the world changed, during the wait.
        if (caster.Destroyed || target.Destroyed || Sight.IsLoading || PrefabFor(fx) is not { } look) yield break;
        var name = "FX_mobfollow_" + fx;
        var bolt = OndaraFxProjectile.Launch(look, caster.Position, target, target.Position, EffectScale, homing: true, name: name);
        bolt.maxSeconds = BulletTimeout;
        // Waits half a second beyond the bolt's own limit, 3.5 seconds in all, so that the routine
        // ends even if the bolt never reports its arrival.
        for (var flown = 0f; bolt is { Destroyed: false, Arrived: false } && flown < BulletTimeout + BulletGrace; flown += Clock.Step)
            yield return null;
        // The impact is shown after a timeout too, as long as the target still exists.
        if (target.Destroyed) yield break;
        foreach (var impact in lanes.Where(static lane => lane.lane == "impact")) OneShot(impact.fx, target, Breast, ImpactLife);
    }

    /// <summary>
    /// Registered at the end of Parse, so the rows are there before the first event comes in.
    /// </summary>
    static void OnCombatEvent(SelvaneEventData happened) => Warnings.Guard("combat", () =>
    {
        if (!Enabled || !SkillFx || new CombatWords(happened.eventArgs) is not { IsWound: true, Ability: { } ability } words) return;
        var (lanes, _) = LanesFor(ability, words.Caster?.SceneObject);
        // What flies shows its impact when it arrives.
        if (lanes.Any(static lane => lane.lane == "follow")) return;
        // Only the last impact lane is played here, whereas a bolt plays each of them.
        if (lanes.LastOrDefault(static lane => lane.lane == "impact") is not { } impact) return;
        if (words.Target?.SceneObject is { } target && Sight.IsNear(target.Position, SkillRange))
            OneShot(impact.fx, target, Breast, ImpactLife);
    });
}
