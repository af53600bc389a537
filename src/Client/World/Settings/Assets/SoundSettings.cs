namespace Selvane;

/// <summary>A sound by its name, in variants of which one is picked at random.</summary>
public abstract class SoundVariants
{
    public string name = "";
    public SoundClip?[] audioClips = [];
    public float volume = 1;
}

public sealed class SelvaneInventoryAudioEntry : SoundVariants;

public sealed class SelvaneNpcAudioEntry : SoundVariants;

/// <summary>What handling items sounds like.</summary>
public sealed class InventoryAudioSettings
{
    public string mixerAudioGroup = "SFX";
    public List<SelvaneInventoryAudioEntry> audio = [];
}

/// <summary>What the people of the world say.</summary>
public sealed class NpcAudioSettings
{
    public string mixerAudioGroup = "SFX";
    public List<SelvaneNpcAudioEntry> audio = [];
}
