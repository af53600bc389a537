namespace Selvane;

/// <summary>A sound by its name, in variants of which one is picked at random.</summary>
public abstract class SoundVariants
{
    const float Reach = 30;

    public string name = "";
    public SoundClip?[] audioClips = [];
    public float volume = 1;

    /// <summary>Lets one variant be heard up to 30 metres around a place. Null when there is none to play.</summary>
    public SoundSource? PlayAt(Vector3 position, string mixerGroup)
    {
        if (audioClips.Length == 0 || audioClips[Chance.Range(0, audioClips.Length)].Live() is not { } clip) return null;
        var speaker = new SceneObject("Audio") { Position = position };
        speaker.DestroyAfter(clip.Length);
        return speaker.Add<SoundSource>(source =>
        {
            source.Clip = clip;
            source.Volume = volume;
            source.PlaysAtStart = true;
            source.Spatial = 1;
            source.LargestDistance = Reach;
            source.Falloff = SoundFalloff.Linear;
            source.Group = SelvaneSettings.Instance?.masterMixer?.Find(mixerGroup);
        });
    }
}

public sealed class SelvaneInventoryAudioEntry : SoundVariants;

public sealed class SelvaneNpcAudioEntry : SoundVariants;

/// <summary>The sounds of items that are handled.</summary>
public sealed class InventoryAudioSettings
{
    public string mixerAudioGroup = "SFX";
    public List<SelvaneInventoryAudioEntry> audio = [];
}

/// <summary>The voices of the world's people.</summary>
public sealed class NpcAudioSettings
{
    public string mixerAudioGroup = "SFX";
    public List<SelvaneNpcAudioEntry> audio = [];
}
