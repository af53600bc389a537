namespace Selvane;

/// <summary>Plays the sounds of items that are handled. There is one such sound at a time: a new one cuts off the last.</summary>
[Service(ServiceStep.Items)]
public sealed class SelvaneInventoryAudioManager : Component
{
    string mixerAudioGroup = "SFX";
    List<SelvaneInventoryAudioEntry> audio = [];
    SoundSource? playingAudio;

    public static SelvaneInventoryAudioManager? Instance { get; private set; }

    protected override void OnStarted()
    {
        if (Instance is not null) return;
        Instance = this;
        LoadSettings();
    }

    public void LoadSettings()
    {
        var settings = Resources.Load<InventoryAudioSettings>("Settings/InventoryAudioSettings");
        Log.Info($"SelvaneInventoryAudioEntry get InventoryAudioSettings {settings}");
        if (settings is not null) (mixerAudioGroup, audio) = (settings.mixerAudioGroup, settings.audio);
    }

    /// <summary>Plays one of the sounds of an item's definition, if it has any: <c>Play(id, sounds => sounds.fall, drop)</c>.</summary>
    public static void Play(int templateId, Func<ItemAudioProfileData, string?> pick, SceneObject? target)
    {
        var definitions = SelvanePrefabManager.Instance;
        if (definitions?.GetItemTemplateByID(templateId) is not { audioProfile: > 0 and var profile } || target.Live() is not { } place) return;
        if (definitions.GetItemAudioProfileByID(profile) is { } sounds && pick(sounds) is { Length: > 0 } name) Instance?.PlayAudio(name, place);
    }

    public static void PlayAtPlayer(int templateId, Func<ItemAudioProfileData, string?> pick) =>
        Play(templateId, pick, ClientAPI.GetPlayerObject()?.SceneObject);

    /// <summary>-1 when there is no entry of exactly that name.</summary>
    public int AudioClipIndex(string name) => audio.FindIndex(entry => entry.name == name);

    public void PlayAudio(string name, SceneObject target)
    {
        if (playingAudio.Live() is { } last)
        {
            last.Stop();
            last.Object.Destroy();
        }
        var index = AudioClipIndex(name);
        if (index < 0) Log.Warning($"Audi Clip Not Found {name}");
        playingAudio = index < 0 ? null : audio[index].PlayAt(target.Position, mixerAudioGroup);
    }
}
