namespace Selvane;

/// <summary>
/// The player's settings and what designers have set for the whole game, in one place for every window. The first instance serves the whole run.
/// The records that it hands out are the live ones: change them in place; they are written within seconds, and when the game is paused or ends.
/// </summary>
[Service(ServiceStep.Settings)]
public sealed partial class SelvaneSettings : GeneralSettings
{
    public static SelvaneSettings? Instance { get; private set; }

    public SelvaneGeneralSettings GetGeneralSettings() => settings.generalSettings;
    public SelvaneAudioSettings GetAudioSettings() => settings.audioSettings;
    public SelvaneVideoSettings GetVideoSettings() => settings.videoSettings;
    public SelvaneKeySettings GetKeySettings() => settings.keySettings;
    public VyCred GetCredentials() => settings.credential;

    /// <summary>The quests that each character follows, by its object id.</summary>
    public Dictionary<long, List<long>> GetQuestListSelected() => settings.questListSelected;

    protected override void OnCreated() => Scenes.SceneLoaded += SceneLoaded;

    protected override void OnStarted()
    {
        if (Instance is not null) return;
        Instance = this;
        Router.OnEscape(UISelvaneWindowBase.Front, CloseLastWindow);
        if (Scenes.FindRoot("EventSystem") is null)
            KeepOne("EventSystem", Resources.Load<CameraScenesSettings>("Settings/CameraScenesSettings")?.defaultEventPrefab);
        LoadSettings();
        Load();
        PrepareStage();
        PrepareSceneLoader();
        if (!Engine.Options.DataIsThrownAway) Every(SaveEvery, SaveInPassing, first: SaveEvery);
    }

    /// <summary>Takes over what designers have set.</summary>
    public void LoadSettings()
    {
        if (Resources.Load<GeneralSettings>("Settings/GeneralSettings") is not { } asset)
        {
            Log.Error("There are no \"Settings/GeneralSettings\": the game looks bare without them.");
            asset = new();
        }
        Log.Info($"SelvaneSettings get GeneralSettings {asset}");
        foreach (var setting in typeof(GeneralSettings).GetFields()) setting.SetValue(this, setting.GetValue(asset));
    }

    protected override void OnPause(bool paused)
    {
        if (paused) Save();
    }

    protected override void OnQuit()
    {
        if (Instance != this) return;
        Log.Info($"Application ending after {Clock.RealTime} seconds");
        Save();
    }

    protected override void OnDestroyed()
    {
        Scenes.SceneLoaded -= SceneLoaded;
        Router.OffEscape(CloseLastWindow);
        Save();
    }
}
