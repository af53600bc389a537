namespace Qel;

// The plain blows of a weapon, for a caster that no server drives.
public sealed partial class OndaraSkillCaster
{
    const int HitsInACombo = 3;

    public int attackSpeedMs = 1000;

    int _comboHit = 1;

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
        _comboHit = hit % HitsInACombo + 1;
        var clip = weapon.ComboClip(sex, hit);
        var gateMs = attackSpeedMs + ReadyExtraMs;
        Tr("attack", $"weapon {weapon.itemType} {weapon.name} hit{hit} clip={clip?.Name ?? "-"} gate={gateMs}ms impact={weapon.impactFxName}");
        LastAnimSet = clip?.Name ?? "(no combo clip)";
        LockInput();
        var opponent = Alive(externalTarget)?.Root.Position ?? OpponentPoint(null);
        _target = Alive(externalTarget) ?? (useDummy ? OndaraSkillDummy.Ensure(opponent, Object.Position) : null);

        var gate = gateMs / 1000f;
        SetPhase(CastPhases.Attack, gate);
        _attackEventFired = false;
        PlayFx(ForHit(weapon.swingAssets, hit));
        voice.Live()?.PlayOnce(ForHit(weapon.VoiceFor(tribe), hit), Loudness);
        if (clip is not null)
        {
            Fill(_phAtv, clip);
            PlayState(AtvState, clip, gate);
            yield return Until(() => _attackEventFired, gate);
        }

        var time = (float)(Now - PhaseStart);
        Target?.Hit();
        if (_attackEventFired) Tr("hit", $"attack event at {time:F3}s (expected {AttackPointNorm(clip) * gate:F3})");
        else Tr("hit", $"no event → at {time:F3}s");
        ShowWeaponImpact(weapon, opponent);
        PlayFx(ForHit(weapon.attackOkAssets, hit));
        PlayFx(weapon.impactTiming.soundClip, weapon.impactTiming.soundStart);
        yield return Wait.Seconds(MathF.Max(0, gate - time));
    }

    void ShowWeaponImpact(WeaponDef weapon, Vector3 opponent)
    {
        if (weapon.impactPrefabAsset is not { } template) return;
        var impact = TargetDin is { } din ? template.Make(din.Position, din.Rotation, din) : template.Make(opponent + DinLift, FacingBack);
        impact.Name = "FX_impact_" + weapon.impactFxName;
        ApplyScale(impact);
        var life = weapon.impactTiming.life;
        Tr("fx", $"impact {weapon.impactFxName} fxId={weapon.impactFxId} parent={impact.Parent?.Name ?? "world"} scale={impact.Scale.X:F3}",
            $" life={life:F2} prefabAudio={impact.Get<SoundSource>() is not null}");
        impact.Get<OndaraEffectRoot>()?.SetLoop(false);
        Keep(impact, MathF.Max(1.5f, life + 0.5f));
    }

    static SoundClip? ForHit(List<SoundClip?>? sounds, int hit) => sounds is { Count: > 0 } ? sounds[(hit - 1) % sounds.Count] : null;
}
