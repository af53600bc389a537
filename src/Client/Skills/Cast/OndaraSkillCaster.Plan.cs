/*
 * Settles a cast before its first wait: Plan fills a CastPlan with clips, start offsets and gates,
 * and sets the state that the rest of the caster reads, such as Current and CastStartedAt.
 * SetGates fixes the three times from the table and the overrides. CastGate is asked later, when
 * the cast phase begins, and weighs them against the server's length.
 */
namespace Qel;

// What is settled in the first moment of a cast: its clips and its times.
public sealed partial class OndaraSkillCaster
{
    CastPlan Plan(OndaraSkillDef skill, int level)
    {
        var cast = new CastPlan(skill, level);
        Current = skill;
        CurrentLevel = level;
        CastStartedAt = Now;
        // Goes by the table's time, not by an override; a missing row counts as no cast phase.
        CurrentHasCastPhase = cast.First?.castMs > 0;
        var over = Ov(skill.pcSkillId);
        var set = Clips.ApplyClipOverrides(Clips.ResolveAnimSet(skill), over);
        cast.ReadyClip = set?.readyClip;
        cast.CastClip = set?.castClip;
        cast.AtvClip = set?.atvClip;
        // Zero stands for "not set": only then does SkipRestPose look for a start, so a positive
        // override wins.
        cast.AtvStart = MathF.Max(0, over?.atvStartSec ?? 0);
        cast.ReadyMax = MathF.Max(0, over?.readyMaxSec ?? 0);
        TraceStart(cast, set);
        LastAnimSet = set?.set ?? "(no column for this weapon)";
        if (set is null) LastMessage = $"{skill.name}: no {CurrentColumnKey()} clip column — the client would refuse the animation";
        if (cast.AtvStart <= 0) SkipRestPose(cast);
        LockInput();
        body.Fill(cast.ReadyClip, cast.CastClip, cast.AtvClip ?? cast.ReadyClip);
        SetGates(cast, over);
        Aim(cast);
        return cast;
    }

    void SkipRestPose(CastPlan cast)
    {
        // The clip that plays last before the attack: the cast clip, or the ready clip if there is
        // none.
        var before = cast.CastClip ?? cast.ReadyClip;
        cast.AtvStart = SkillTransitions.TableStartSec(before, cast.AtvClip);
        if (cast.AtvStart > 0)
            Tr("anim", $"transition table: {before!.Name} → {cast.AtvClip!.Name} start={cast.AtvStart:F3}s (skips the rest-pose frame)");
    }

    void SetGates(CastPlan cast, SkillOverride? over)
    {
        // A missing row counts as 0 ms. An override of -1 means none, whereas 0 is a real one and
        // is traced as such.
        var ready = cast.First?.readyMs ?? 0;
        var casting = cast.First?.castMs ?? 0;
        var apply = cast.First?.applyMs ?? 0;
        cast.ReadyMs = SkillOverride.Gate(ready, over?.readyMs ?? -1);
        cast.CastMs = SkillOverride.Gate(casting, over?.castMs ?? -1);
        cast.ApplyMs = SkillOverride.Gate(apply, over?.applyMs ?? -1);
        if (over is { readyMs: >= 0 } or { castMs: >= 0 } or { applyMs: >= 0 })
            Tr("cast", $"gate override {ready}/{casting}/{apply} → {cast.ReadyMs}/{cast.CastMs}/{cast.ApplyMs} ms");
    }

    /// <summary>The cast phase takes what is left of the server's time, so that the blow lands when the server says.</summary>
    float CastGate(CastPlan cast)
    {
        var own = cast.CastMs / 1000f;
        if (!(_serverCastSeconds > 0)) return own;
        if (_serverDriven) return _serverCastSeconds;
        // With 2 s from the server, a ready gate of 0.5 s and a blow lead of 0.3 s, 1.2 s are left
        // for casting.
        var fitted = MathF.Max(0, _serverCastSeconds - cast.ReadyGate - cast.BlowLead);
        // A skill without a cast time is not given one, and a difference of up to 0.02 s is left
        // alone.
        if (own <= 0 || MathF.Abs(fitted - own) <= 0.02f) return own;
        Tr("cast", $"fit to server length {_serverCastSeconds:F2}s: cast {own:F2}s → {fitted:F2}s");
        return fitted;
    }

    void TraceStart(CastPlan cast, SkillAnimSet? set)
    {
        var skill = cast.Skill;
        var first = cast.First;
        var own = cast.Own;
        Tr("cast",
            $"{skill.pcSkillId} {skill.name} lv{cast.Level} tribe={tribe} sex={sex} weapon={weaponType} column={CurrentColumnKey()}",
            $" set={set?.set ?? "none"} ready={WithLength(cast.ReadyClip)} cast={cast.CastClip?.Name ?? "-"} atv={WithLength(cast.AtvClip)}",
            $" gates ready={first?.readyMs ?? -1} cast={first?.castMs ?? -1} apply={first?.applyMs ?? -1}",
            $" cooldown={own?.cooldownMs ?? -1} duration={own?.durationMs ?? -1} type={skill.skillTypeName}");

        // The cast keeps both branches FormattableString, so the length is formatted with the
        // culture of the text around it.
        static FormattableString WithLength(Clip? clip) => clip is null ? (FormattableString)$"-" : $"{clip.Name}/{clip.Length:F2}";
    }
}
