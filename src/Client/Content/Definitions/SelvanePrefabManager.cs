namespace Selvane;

/// <summary>
/// The definitions of items, abilities, stats and whatever else the game is made of, with their icons, as the definition server gave them.
/// The first one that starts stays for the whole run. It begins with what earlier runs have kept, and asks the server for what has changed since.
/// </summary>
[Service(ServiceStep.Settings)]
public sealed partial class SelvanePrefabManager : Component
{
    /// <summary>The definitions.</summary>
    public SelvanePrefabData prefabsdatadata = new();
    /// <summary>The icons, by path.</summary>
    public Dictionary<string, SelvaneIconData> prefabIconData = [];

    internal bool loadOnStartup, forceLoadAllPrefabsFromServer, useOldStoreIconsInDefinitions;

    /// <summary>How many kinds of definitions have arrived whole since an administrator had the server read them anew.</summary>
    public int reloaded;

    /// <summary>Null until one has started.</summary>
    public static SelvanePrefabManager? Instance { get; private set; }

    /// <summary>The server lets administrators have it read its definitions anew.</summary>
    public bool PrefabReloading { get; private set; }
    /// <summary>The number of <see cref="reloaded"/> kinds at which that counts as done.</summary>
    public int ToReload => 11;
    /// <summary>At its last try the server could not read its definitions, so what comes back is what it had before.</summary>
    public bool ReloadFailed { get; private set; }

    public void LoadSettings()
    {
        var settings = Resources.Load<PrefabManagerSettings>("Settings/PrefabManagerSettings") ?? new();
        Log.Info($"SelvanePrefabManager get GeneralSettings {settings}");
        loadOnStartup = settings.loadOnStartup;
        forceLoadAllPrefabsFromServer = settings.forceLoadAllPrefabsFromServer;
        useOldStoreIconsInDefinitions = settings.useOldStoreIconsInDefinitions;
    }

    protected override void OnStarted()
    {
        if (Instance is not null) return;
        Instance = this;
        // Its scene is only where the game begins.
        Object.Keep();
        LoadSettings();
        ReadFiles();
        Listen();
        AskAtStart();
        SelvaneEventSystem.DispatchEvent(EVENTS.LOAD_PREFAB, "");
    }

    protected override void OnDestroyed()
    {
        if (Instance != this) return;
        StopListening();
        WriteFiles();
        Instance = null;
    }
}
