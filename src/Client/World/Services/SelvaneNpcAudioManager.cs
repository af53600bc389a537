namespace Selvane;

/// <summary>Lets the people of the world speak, each one line at a time. Who is further away than 30 metres is not heard.</summary>
[Service(ServiceStep.World)]
public sealed class SelvaneNpcAudioManager : Component
{
    readonly Dictionary<long, SoundSource> playingAudio = [];
    string mixerAudioGroup = "SFX";
    List<SelvaneNpcAudioEntry> audio = [];

    public static SelvaneNpcAudioManager? Instance { get; private set; }

    protected override void OnStarted()
    {
        if (Instance is not null) return;
        Instance = this;
        var settings = Resources.Load<NpcAudioSettings>("Settings/NpcAudioSettings");
        Log.Info($"SelvaneNpcAudioManager get NpcAudioSettings {settings}");
        if (settings is not null) (mixerAudioGroup, audio) = (settings.mixerAudioGroup, settings.audio);
    }

    /// <summary>-1 when there is no entry of exactly that name.</summary>
    public int AudioClipIndex(string name) => audio.FindIndex(entry => entry.name == name);

    /// <summary>Says a line where somebody stands. A line that he is still saying ends.</summary>
    public void PlayAudio(string clipName, SceneObject npc, long oid)
    {
        if (playingAudio.Remove(oid, out var last) && last.Exists())
        {
            last.Stop();
            last.Object.Destroy();
        }
        var index = AudioClipIndex(clipName);
        if (index < 0)
        {
            Log.Warning($"Audi Clip Not Found {clipName}");
            return;
        }
        if (audio[index].PlayAt(npc.Position, mixerAudioGroup) is { } voice) playingAudio[oid] = voice;
    }
}
