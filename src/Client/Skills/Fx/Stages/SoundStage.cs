namespace Qel;

/// <summary>A sound where the stage's anchor is when it starts. It plays to its end, unless the effect loops.</summary>
sealed class SoundStage : OndaraFxEffect.Stage
{
    SoundSource? source;

    public override bool Finished => Ended && source.Live() is not { IsPlaying: true };

    private protected override void Begin()
    {
        var clip = Fx.soundOverride ?? OndaraFxStageOverrides.Lookup(Fx.FxName, Index)?.sound ?? Fx.stageSounds.ElementAtOrDefault(Index);
        if (clip is null || Muted || Fx.muteSound || OndaraFxEffect.AmbientMuted && !Fx.playerOwned) return;

        OndaraFxEffect.SoundStagesStarted++;
        Root.Position = Fx.ResolveAnchor(Def).pos;
        source = Root.Add<SoundSource>();
        source.Clip = clip;
        source.IsLooping = Fx.loop;
        source.Group = Fx.outputGroup ?? OndaraFxEffect.SfxGroup();
        HearFromAfar(source);
        source.Play();
    }

    /// <summary>How the sounds of all skills carry: at full strength for 8 m, and gone at 60.</summary>
    internal static void HearFromAfar(SoundSource source)
    {
        source.Spatial = 0.5f;
        source.Falloff = SoundFalloff.Linear;
        source.Volume = 1;
        source.SmallestDistance = 8;
        source.LargestDistance = 60;
    }

    public override void Tick(float t, float dt) { }

    public override void End()
    {
        base.End();
        if (source.Live() is { IsLooping: true } looping) looping.Stop();
    }
}
