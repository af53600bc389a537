namespace Qel;

/// <summary>The ceremony of an awakening: seal after seal throws up its light, a surge passes over the figure, a chime closes it.</summary>
/// <param name="run">Starts a routine, which goes on behind the closed window.</param>
sealed class AwakeningCeremony(
    SanctumStage stage, SanctumLights lights, ChakraMarks marks, SoundSource voice, Func<IEnumerable<Wait?>, Routine> run, Action refresh)
{
    const float FirstSealMs = 120, NextSealMs = 260, ChimeMs = 300;

    Routine? surgeCo;

    public bool IsPlaying => surgeCo is not null;

    /// <param name="staged">By card.</param>
    public void Play(int[] staged, Colour tint)
    {
        PlayAwakenMoment(staged);
        surgeCo = run(PlayCeremony(tint));
    }

    void PlayAwakenMoment(int[] staged)
    {
        var scheduled = 0;
        foreach (var (index, levels) in staged.Index())
        {
            if (levels < 1) continue;
            stage.WhileOpen(FirstSealMs + NextSealMs * scheduled++, () =>
            {
                marks.Awaken(index, levels);
                QelUIAudio.Tick();
            });
        }
        if (scheduled > 0) stage.WhileOpen(ChimeMs + NextSealMs * scheduled, QelUIAudio.AltarSuccess);
    }

    IEnumerable<Wait?> PlayCeremony(Colour tint)
    {
        voice.PlayOnce(Resources.Load<SoundClip>("Sounds/awaken"));
        stage.Rig.Pulse(tint);
        foreach (var step in lights.Surge(tint)) yield return step;
        surgeCo = null;
        refresh();
    }
}
