/*
 * Runs a cast as a chain of lazy iterators: Cast settles the plan, then yields the waits of
 * GetReady, Channel and LetGo in turn. How long Channel lasts depends on who leads: by itself the
 * caster waits out its own gate, while a server-driven one holds until _applyRequested is set or a
 * time limit passes. The plan carries the effects of both phases, so that Cast can remove them
 * however the phases end.
 */
namespace Qel;

// A cast from its start to the moment it is let go: getting ready, and casting.
public sealed partial class OndaraSkillCaster
{
    const string NoCastClip = "the column has no cast clip — the character stands for the casting time";

    IEnumerable<Wait?> Cast(OndaraSkillDef skill, int level)
    {
        var cast = Plan(skill, level);
        try
        {
            // Channel's body starts only when GetReady has run out, so its gate is worked out
            // after the ready phase and not before.
            foreach (var wait in GetReady(cast).Concat(Channel(cast))) yield return wait;
            // Forgotten here so that the finally spares it: after a full run the ready effect may
            // live out its own lifetime, and only a broken-off cast kills it. The cast effect is
            // killed either way.
            cast.ReadyFx = null;
        }
        finally
        {
            // Nothing is to glow or turn around somebody who has broken off and walked away.
            Kill(cast.ReadyFx);
            Kill(cast.CastFx);
        }
        foreach (var wait in LetGo(cast)) yield return wait;
    }

    IEnumerable<Wait?> GetReady(CastPlan cast)
    {
        effectFiles.FireSelvane(Current, "activating", cast.Opponent, cast.CastMs < 1 ? 2 : cast.CastMs / 1000f + 1);
        effectFiles.PlayAdditions(Current, SkillStages.Ready, cast.Opponent);
        var gate = cast.ReadyGate;
        SetPhase(CastPhases.Ready, gate);
        // With a gate of 1 s and a ReadyMax of 0.4 s, the stance lasts 0.6 s and the clip 0.4 s. A
        // ReadyMax of 0, or one within 0.05 s of the gate, gives the clip the whole gate. The
        // waits add up to the gate in both cases.
        var entersLate = cast.ReadyClip is not null && cast.ReadyMax > 0.05f && cast.ReadyMax < gate - 0.05f;
        var lead = entersLate ? cast.ReadyMax : gate;
        if (entersLate) Tr("anim", $"ready pose enters late: stance {gate - lead:F2}s, then the ready clip for {lead:F2}s");
        else
            PlayOrStand(CasterBody.ReadyState, cast.ReadyClip, lead + 0.1f,
                "the column has no ready clip — the character keeps its standing pose");

        var loops = ShowReadyStage(cast);
        if (entersLate)
        {
            yield return cast.For(gate - lead);
            PlayState(CasterBody.ReadyState, cast.ReadyClip, lead + 0.1f);
        }
        yield return cast.For(lead);
        if (loops) Kill(cast.ReadyFx);
    }

    /// <summary>An effect that is shorter than the phase is repeated as often as it fits; tells whether it is.</summary>
    bool ShowReadyStage(CastPlan cast)
    {
        var stage = cast.Skill.Fx(SkillStages.Ready);
        var gate = cast.ReadyGate;
        var life = stage?.life ?? 0;
        // A life of 0 counts as unknown and does not loop. At a gate of 1 s, an effect of 0.9 s
        // plays once, while one of 0.4 s loops twice and stops at 0.8 s, not in the middle of a
        // third round.
        var loops = life > 0 && life < gate - 0.15f;
        cast.ReadyFx = Spawn(stage, cast.Level, cast.Opponent, loops, gate + 0.5f);
        if (!loops) return false;
        var repeats = Math.Max(1, (int)(gate / life));
        Tr("fx", $"ready fx life {life:F2}s < gate {gate:F2}s → repeats {repeats}x ({life * repeats:F2}s), then stops");
        KillAfter(cast.ReadyFx, life * repeats);
        return true;
    }

    IEnumerable<Wait?> Channel(CastPlan cast)
    {
        var gate = CastGate(cast);
        if (gate <= 0)
        {
            // Without a cast phase there is nothing to wait for, except the server's word when it
            // drives.
            if (!_serverDriven) yield break;
            yield return HoldForApply(serverApplyTimeout);
            if (!EndHold()) Tr("cast", $"instant: no COMPLETED within {serverApplyTimeout:F1}s — applying anyway");
            yield break;
        }
        SetPhase(CastPhases.Cast, gate);
        effectFiles.FireSelvane(Current, "channelling", cast.Opponent, gate + 0.5f);
        effectFiles.PlayAdditions(Current, SkillStages.Cast, cast.Opponent);
        // Has to outlast the longest hold, which is the gate plus serverApplyTimeout.
        var lifetime = gate + (_serverDriven ? serverApplyTimeout + 0.5f : 0.2f);
        cast.CastFx = Spawn(cast.Skill.Fx(SkillStages.Cast), level: 1, cast.Opponent, loop: true, lifetime);
        foreach (var wait in _serverDriven ? CastUntilApplied(cast, gate) : CastFor(cast, gate)) yield return wait;
        StopLoopFx();
    }

    IEnumerable<Wait?> CastFor(CastPlan cast, float gate)
    {
        // A clip of 0.8 s in a gate of 2 s is started three times, for 0.8, 0.8 and 0.4 s. The
        // floor of 0.1 s keeps a clip of no length from looping without end; with no clip, one
        // round fills the gate.
        var round = cast.CastClip is { } clip ? MathF.Max(0.1f, clip.Length) : gate;
        for (var left = gate; left > 0; left -= round)
        {
            if (cast.CastClip is null) Tr("anim", $"{NoCastClip}");
            else PlayState(CasterBody.CastState, cast.CastClip, round);
            yield return cast.For(MathF.Min(round, left));
        }
    }

    IEnumerable<Wait?> CastUntilApplied(CastPlan cast, float gate)
    {
        PlayOrStand(CasterBody.CastState, cast.CastClip, MathF.Max(0.1f, cast.CastClip?.Length ?? 0), NoCastClip);
        // The gate is only the length of the bar: the server's word may end the hold before or
        // after it.
        var limit = gate + serverApplyTimeout;
        yield return HoldForApply(limit);
        if (EndHold()) Tr("cast", $"server COMPLETED after {Now - PhaseStart:F2}s (bar {gate:F2}s)");
        else Tr("cast", $"no COMPLETED within {limit:F1}s — applying anyway so the character is not stuck");
    }

    Wait HoldForApply(float limit)
    {
        // Stays set until EndHold, so each hold is followed by that call.
        HoldingForApply = true;
        return CastPlan.Until(() => _applyRequested, limit);
    }

    /// <summary>Tells whether the server's word has come.</summary>
    bool EndHold()
    {
        HoldingForApply = false;
        return _applyRequested;
    }

    void PlayOrStand(string state, Clip? clip, float fitSeconds, string without, float startSec = 0)
    {
        if (clip is not null) PlayState(state, clip, fitSeconds, startSec);
        else
        {
            body.Standing();
            Tr("anim", $"{without}");
        }
    }
}
