/*
 * Plays a weapon's basic attack without any word from a server. TryNormalAttack refuses while a
 * cast runs or when the weapon has no row, and otherwise hands the Attack routine to Perform.
 * Attack swings, waits for the clip's attack event or the end of the gate, shows the hit, and then
 * waits out the rest of the gate.
 */
namespace Qel;

// The plain blows of a weapon, for a caster that no server drives.
public sealed partial class OndaraSkillCaster
{
    const int HitsInACombo = 3;

    public int attackSpeedMs = 1000;

    int _comboHit = 1;

    /// <summary>
    /// An empty reason is what marks success, so each refusal must set a text.
    /// </summary>
    public bool TryNormalAttack(out string reason)
    {
        if (IsCasting) reason = Busy;
        else if (database?.Weapon(weaponType) is not { } weapon) reason = LastMessage = $"no PCAttackAni row for item type {weaponType}";
        else
        {
            reason = "";
            Perform(Attack(weapon));
        }
        return reason.Length == 0;
    }

    IEnumerable<Wait?> Attack(WeaponDef weapon)
    {
        var hit = _comboHit;
        // Runs 1, 2, 3 and back to 1, since 3 % 3 + 1 is 1. It advances as the blow starts,
        // whether or not the clip exists.
        _comboHit = hit % HitsInACombo + 1;
        var clip = weapon.ComboClip(sex, hit);
        var gateMs = attackSpeedMs + CastPlan.ReadyExtraMs;
        Tr("attack", $"weapon {weapon.itemType} {weapon.name} hit{hit} clip={clip?.Name ?? "-"} gate={gateMs}ms impact={weapon.impactFxName}");
        LastAnimSet = clip?.Name ?? "(no combo clip)";
        LockInput();
        // The point is settled first because a dummy, if one is needed, is placed there.
        var opponent = CastTarget.Alive(externalTarget)?.Root.Position ?? OpponentPoint(null);
        target.Target = CastTarget.Alive(externalTarget) ?? (useDummy ? OndaraSkillDummy.Ensure(opponent, Object.Position) : null);

        var gate = gateMs / 1000f;
        SetPhase(CastPhases.Attack, gate);
        // Must be cleared before the clip plays: an event left from an earlier blow would end the
        // wait below at once.
        body.AttackEventFired = false;
        PlayFx(ForHit(weapon.swingAssets, hit));
        voice.Live()?.PlayOnce(ForHit(weapon.VoiceFor(tribe), hit), CastSounds.Loudness);
        // Without a clip there is no event to wait for, so the hit falls at once and the whole
        // gate is waited afterwards.
        if (clip is not null)
        {
            body.FillAttack(clip);
            PlayState(CasterBody.AtvState, clip, gate);
            yield return CastPlan.Until(() => body.AttackEventFired, gate);
        }

        var time = (float)(Now - PhaseStart);
        Target?.Hit();
        if (body.AttackEventFired) Tr("hit", $"attack event at {time:F3}s (expected {AttackPointNorm(clip) * gate:F3})");
        else Tr("hit", $"no event → at {time:F3}s");
        ShowWeaponImpact(weapon, opponent);
        PlayFx(ForHit(weapon.attackOkAssets, hit));
        PlayFx(weapon.impactTiming.soundClip, weapon.impactTiming.soundStart);
        // Keeps the blow as long as its gate: with a gate of 1.2 s and a hit at 0.5 s, 0.7 s
        // remain.
        yield return Wait.Seconds(MathF.Max(0, gate - time));
    }

    void ShowWeaponImpact(WeaponDef weapon, Vector3 opponent)
    {
        if (weapon.impactPrefabAsset is not { } template) return;
        var impact = target.Din is { } din
            ? template.Make(din.Position, din.Rotation, din)
            : template.Make(opponent + target.DinLift, target.FacingBack);
        impact.Name = "FX_impact_" + weapon.impactFxName;
        effects.ApplyScale(impact);
        var life = weapon.impactTiming.life;
        Tr("fx", $"impact {weapon.impactFxName} fxId={weapon.impactFxId} parent={impact.Parent?.Name ?? "world"} scale={impact.Scale.X:F3}",
            $" life={life:F2} prefabAudio={impact.Get<SoundSource>() is not null}");
        impact.Get<OndaraEffectRoot>()?.SetLoop(false);
        // Kept half a second past its life, but at least 1.5 s: a life of 0.8 gives 1.5, and 2
        // gives 2.5.
        effects.Keep(impact, MathF.Max(1.5f, life + 0.5f));
    }

    /// <summary>
    /// Wraps around when there are fewer sounds than hits: with two sounds, hit 3 plays the first
    /// again.
    /// </summary>
    static SoundClip? ForHit(List<SoundClip?>? sounds, int hit) => sounds is { Count: > 0 } ? sounds[(hit - 1) % sounds.Count] : null;
}
