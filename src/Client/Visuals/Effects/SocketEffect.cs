namespace Selvane;

/// <summary>An effect that shows something at a socket, from the game's own templates or from downloaded ones, and sounds by gender.</summary>
public abstract class SocketEffect : CharacterEffect
{
    /// <summary>Its sounds count for every gender that has none of its own.</summary>
    const int AnyGender = 0;

    public string slot = "";
    public Template? particle;
    /// <summary>One of them is drawn.</summary>
    public List<Template> particleObjectList = [];
    public bool ignoreOverrideLength;

    public bool useDownloadable;
    /// <summary>One of them is drawn.</summary>
    public List<ContentReference> downloadableParticleList = [];
    public float downloadableAdditionalY, downloadableParticleDelay;
    public Vector3 downloadablePositionOffset, downloadableScale = Vector3.One;

    // The entries at one place belong together.
    public List<int> genderIds = [];
    public List<GenderClips> genderClips = [];
    public bool soundClip3D = true, linear = true;
    public float soundVolume = 1;
    public int maxDistance = 100;
    public string mixerGroupName = "SFX";

    protected bool Downloads => useDownloadable && downloadableParticleList.Count > 0;
    protected Vector3 DownloadableOffset => downloadablePositionOffset + Vector3.Up * downloadableAdditionalY;
    protected SoundRecipe Recipe => new(soundClip3D, soundVolume, maxDistance, linear, mixerGroupName);

    protected SoundClip? DrawSoundFor(Performer? character)
    {
        var own = genderIds.IndexOf(character?.Gender ?? -1);
        return genderClips.ElementAtOrDefault(own >= 0 ? own : genderIds.IndexOf(AnyGender)) is { } set ? Chance.Pick(set.soundClip) : null;
    }
}
