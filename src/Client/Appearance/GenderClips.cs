namespace Selvane;

/// <summary>The sounds that an effect has for one gender.</summary>
public sealed class GenderClips
{
    public List<SoundClip?> soundClip = [];
}
