namespace Selvane;

/// <summary>How an effect's sound is heard.</summary>
/// <param name="Reach">In metres.</param>
/// <param name="Group">Of the mixer; without one of that name, the sound goes straight to the output.</param>
public readonly record struct SoundRecipe(bool IsSpatial, float Volume, float Reach, bool IsLinear, string? Group)
{
    public bool Loops { get; init; }

    /// <summary>Makes an object for the sound, which the caller has to take away; null without a clip.</summary>
    public SceneObject? PlayAt(string name, SoundClip? clip, EffectPlace place)
    {
        if (clip is null) return null;
        var voice = new SceneObject(name, place.Parent) { Position = place.Position };
        PlayOn(voice, clip);
        return voice;
    }

    public void PlayOn(SceneObject thing, SoundClip? clip)
    {
        if (clip is null) return;
        var source = thing.Add<SoundSource>();
        source.Clip = clip;
        source.Volume = Volume;
        source.IsLooping = Loops;
        source.Spatial = IsSpatial ? 1 : 0;
        source.LargestDistance = Reach;
        source.Falloff = IsLinear ? SoundFalloff.Linear : SoundFalloff.Logarithmic;
        source.Group = Group is null ? null : SelvaneSettings.Instance?.masterMixer?.Find(Group);
        source.Play();
    }
}
