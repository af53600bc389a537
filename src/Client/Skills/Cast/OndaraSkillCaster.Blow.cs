/*
 * Carries a cast from its release to its cooldown. LetGo sets the order: Activate starts the
 * gesture and any bullet, Strike reports the hit once the clip's event or the gate has come,
 * AwaitProjectiles holds until the flight is over, and only then do the target's reaction and the
 * impact follow. The steps share the current target, the body's attack event and the bullets,
 * which fly in a routine of their own. PlayImpactOn and PlayStageOnce play single stages outside
 * this order.
 */
using Selvane;

namespace Qel;

// A cast from the moment it is let go: the gesture, the hit, and what stays.
public sealed partial class OndaraSkillCaster
{
    /// <summary>In seconds.</summary>
    const float ImpactLife = 2.5f, LongestPulseHold = 4;

    /// <summary>Their state stage is shown by the server's status, for as long as that lasts.</summary>
    static readonly HashSet<int> StateByStatusCoord = [3313];

    IEnumerable<Wait?> LetGo(CastPlan cast)
    {
        var began = Now;
        Activate(cast);
        if (cast.AwaitsMark) yield return CastPlan.Until(() => body.AttackEventFired, cast.ApplyGate);
        // Taken before the wait for projectiles, so the time they hold the cast does not shorten
        // the rest of the gate below.
        var hitAt = (float)(Now - began);
        Strike(cast, hitAt);
        foreach (var wait in AwaitProjectiles()) yield return wait;
        // Not before now: nobody flinches from a bolt that is still on its way.
        Target?.Hit();
        ShowImpact(cast);
        ExpectResult();

        SetPhase(CastPhases.Hit, 0);
        // An apply time of 50 ms or less leaves no room for the gesture, so the clip's full length
        // is added: 40 ms with a 0.9 s clip adds 0.9 s, and 800 ms adds nothing.
        var followThrough = cast.ApplyMs <= 50 ? cast.AtvClip?.Length ?? 0 : 0;
        yield return Wait.Seconds(MathF.Max(0, cast.ApplyGate - hitAt) + followThrough);
        var cooldown = (cast.Own?.cooldownMs ?? 0) / 1000f;
        // Stored as the moment at which the cooldown ends, not as a length. A skill without one
        // leaves the table untouched.
        if (cooldown > 0) cooldowns[cast.Skill.pcSkillId] = Now + cooldown;
        Tr("end", $"cooldown {cooldown:F1}s");
    }

    void Activate(CastPlan cast)
    {
        var gate = cast.ApplyGate;
        SetPhase(CastPhases.Apply, MathF.Max(gate, 0.05f));
        // The target has had the whole cast to walk on, and a bolt that flies straight would go where it once stood.
        if (CurrentTargetRoot is { } root && Target == externalTarget) cast.Opponent = root.Position;
        // Outlasts the gate by a second and is never below 2 s: a gate of 0.5 gives 2, and one of
        // 3 gives 4.
        var lifetime = MathF.Max(2, gate + 1);
        effectFiles.FireSelvane(Current, "activated", cast.Opponent, lifetime);
        effectFiles.FireSelvane(Current, "completed", cast.Opponent, lifetime);
        effectFiles.PlayAdditions(Current, SkillStages.Activate, cast.Opponent);
        Spawn(cast.Skill.Fx(SkillStages.Activate), cast.Level, cast.Opponent, loop: false, lifetime);
        PlayVoice(cast.Skill);
        PlaySoundFallback(cast.Skill);
        // Cleared before the clip starts, because LetGo waits on this flag and an old event would
        // bring the hit forward.
        body.AttackEventFired = false;
        // A gate of 0.05 s or less is too short to fit a clip into, so the clip then gets its own
        // length, or 0 if there is none.
        var fit = gate > 0.05f ? gate : cast.AtvClip?.Length ?? 0;
        PlayOrStand(CasterBody.AtvState, cast.AtvClip, fit,
            "the column has no activate clip — the attack point fires at once", cast.AtvStart);
        if (cast.Skill.Fx(SkillStages.Follow) is { } follow) Send(cast, follow);
    }

    void Send(CastPlan cast, SkillFxStage follow)
    {
        if (!cast.Shoots) Tr("fx", $"follow suppressed: type {cast.Skill.skillType} takes the client's SetWithOutFollow path (no bullet)");
        else if (target.IsSelf) Spawn(follow, cast.Level, cast.Opponent, loop: false, lifetime: 2, forceSelf: true);
        else
        {
            // A copy for this flight: once serial has moved on, isOver turns true and the bullet
            // no longer belongs to the running cast.
            var own = serial;
            StartRoutine(bullets.Fly(cast, follow, cast.AwaitsMark ? cast.BlowLead : Bullets.UsualFlight, isOver: () => serial != own));
        }
    }

    /// <summary>
    /// Apart from the weapon's sound for one skill type, this only logs; LetGo makes the target
    /// react later.
    /// </summary>
    void Strike(CastPlan cast, float hitAt)
    {
        if (!cast.AwaitsMark) Tr("hit", $"immediate ({(cast.ApplyMs <= 200 ? "apply ≤ 200 ms" : "no clip")})");
        else if (body.AttackEventFired) Tr("hit", $"attack event at {hitAt:F3}s (expected {cast.BlowLead:F3})");
        else Tr("hit", $"no attack event within the apply gate ({cast.ApplyGate:F2}s) → hit at gate end");

        if (target.Root is { } dummy) Tr("hit", $"dummy at {dummy.Position:F2} din={target.Din?.Name}");
        else Tr("hit", $"point {cast.Opponent:F2}");
        if (cast.Skill.skillType == SkillTypes.Strike) PlayWeaponAttackOk(database?.Weapon(weaponType));
    }

    IEnumerable<Wait?> AwaitProjectiles()
    {
        var began = Now;
        if (bullets.IsFlying)
        {
            // Ends when the bullet has landed or is overdue, so a lost one cannot hold the cast
            // forever.
            yield return Wait.While(() => bullets.IsFlying && bullets.IsInTime);
            Tr("hit", $"impact held {Now - began:F2}s for the follow object to land");
        }
        if (UsingSelvaneVfx && effectFiles.ProjectileEta > Now)
        {
            // ProjectileEta is a moment on the clock, and the wait is capped: an arrival 6 s ahead
            // is waited for 4 s.
            yield return CastPlan.Until(() => Now >= effectFiles.ProjectileEta, LongestPulseHold);
            Tr("atv", $"pulse held {Now - began:F2}s for the coord projectile to land");
        }
    }

    void ShowImpact(CastPlan cast)
    {
        effectFiles.FireSelvane(Current, "pulse", cast.Opponent, ImpactLife);
        effectFiles.PlayAdditions(Current, SkillStages.Impact, cast.Opponent);
        Spawn(cast.Skill.Fx(SkillStages.Impact), cast.Level, cast.Opponent, loop: false, ImpactLife, forceSelf: target.IsSelf);
        ShowStateStage(cast);
        // When the server tells of statuses, ExecuteStatus draws them, and drawing them here too
        // would show them twice.
        if (!statusFromServer) SpawnStatusVisuals(cast.Skill, cast.Own, target.IsSelf, cast.Opponent);
        effectFiles.PlayAdditions(Current, SkillStages.State, cast.Opponent);
    }

    void ShowStateStage(CastPlan cast)
    {
        var lasts = cast.Skill.skillType == SkillTypes.LastingState;
        if (StateByStatusCoord.Contains(cast.Skill.pcSkillId) || cast.Skill.skillType == SkillTypes.Stateless || lasts && statusFromServer) return;
        // A lasting state is held to between 2 and 60 s: 500 ms gives 2, 90000 ms gives 60, and no
        // duration gives 6. Others get 4 s.
        var lifetime = !lasts ? 4 : cast.Own?.durationMs is > 0 and { } milliseconds ? Math.Clamp(milliseconds / 1000f, 2, 60) : 6;
        Spawn(cast.Skill.Fx(SkillStages.State), cast.Level, cast.Opponent, loop: lasts, lifetime);
    }

    /// <summary>The player is owed a number or a word for a skill that has reached somebody else.</summary>
    void ExpectResult()
    {
        // TakeCaster sets logCasts from IsPlayer, so here it stands for the player's own casts. A
        // target without a node above it has no id to expect a result for.
        if (logCasts && !target.IsSelf && CurrentTargetRoot?.GetInParents<SelvaneNode>() is { } node)
            QelCombatText.Instance.Live()?.ExpectResult(node.Oid);
    }

    /// <summary>The impact of the running cast on somebody else whom it has reached.</summary>
    public void PlayImpactOn(IOndaraTarget? t)
    {
        if (CastTarget.Alive(t)?.Root is not { } root || Current?.Fx(SkillStages.Impact) is not { } impact) return;
        // The target is swapped only while the effect spawns; the finally block gives the running
        // cast its own back even if that throws.
        var own = target.Target;
        target.Target = t;
        try
        {
            Spawn(impact, Math.Max(1, CurrentLevel), root.Position, loop: false, ImpactLife);
        }
        finally
        {
            target.Target = own;
        }
    }

    /// <summary>Plays one stage of any skill on the caster.</summary>
    public SceneObject? PlayStageOnce(int pcSkillId, string stage)
    {
        if (database?.Get(pcSkillId)?.Fx(stage) is not { } st) return null;
        // The life of level 1 comes first, then the stage's, then 3 s. With none on the level and
        // 2 on the stage, the effect gets 2.25 s.
        var life = st.ForLevel(1) is { life: > 0 } lowest ? lowest.life : st.life > 0 ? st.life : 3;
        return Spawn(st, level: 1, Object.Position, loop: false, life + 0.25f, forceSelf: true);
    }
}
