namespace Qel;

// What an awakening looks and sounds like: seal after seal throws up its light, a surge passes over the figure, a chime closes it.
public sealed partial class QelChakraWindow
{
    const float FirstSealMs = 120, NextSealMs = 260, ChimeMs = 300, BreathMs = 900;
    const float SurgeAttack = 0.12f, SurgeDecay = 1.1f;
    /// <summary>Seconds for which the ring shows expected levels at the most.</summary>
    const double GhostSeconds = 60;

    /// <summary>By card, the level that is expected after the awakening; 0 for none.</summary>
    readonly int[] awakenTarget = new int[SkillRail.Length];
    double awakenGhostUntil;
    Routine? surgeCo;
    bool pulseHi;

    void PlayAwakenMoment(int[] staged)
    {
        awakenGhostUntil = Clock.UnscaledTime + GhostSeconds;
        var scheduled = 0;
        foreach (var (index, levels) in staged.Index())
        {
            if (levels < 1) continue;
            awakenTarget[index] = cards[index].Level + levels;
            WhileStaged(FirstSealMs + NextSealMs * scheduled++, () =>
            {
                seals[index].Awaken(levels);
                QelUIAudio.Tick();
            });
        }
        if (scheduled > 0) WhileStaged(ChimeMs + NextSealMs * scheduled, QelUIAudio.AltarSuccess);
    }

    IEnumerable<Wait?> PlayCeremony(Colour tint)
    {
        sfxSource.PlayOnce(Resources.Load<SoundClip>("Sounds/awaken"));
        stageRig.Pulse(tint);
        flareTime = 0;
        var surge = Need("Surge");
        surge.Displayed = true;
        for (var time = 0f; time < SurgeAttack + SurgeDecay; time += Clock.UnscaledStep)
        {
            surge.Style.Tint = tint.WithAlpha(Swell(time, SurgeAttack, SurgeDecay));
            yield return Wait.NextFrame;
        }
        surge.Displayed = false;
        surgeCo = null;
        RefreshChakra();
    }

    /// <summary>From 0 up to 1 and down to 0 again.</summary>
    static float Swell(float time, float attack, float decay) => Maths.Clamp01(time <= attack ? time / attack : 1 - (time - attack) / decay);

    void BreatheAwakenGlow()
    {
        pulseHi = !pulseHi || CalmMotion.IsOn;
        SyncAwakenGlow();
    }

    /// <summary>It breathes slowly, but goes out at once.</summary>
    void SyncAwakenGlow()
    {
        var glow = Need("ck_awakenglow");
        glow.Style.Transitions = MayAwaken ? null : [];
        glow.Style.Opacity = !MayAwaken ? 0 : pulseHi ? 0.62f : 0.22f;
    }
}
