namespace Selvane;

/// <summary>
/// Brings the downloadable content of its scene when that starts: it loads all templates, places one of each, and then says that the scene is ready.
/// What it loaded goes with it.
/// </summary>
public sealed partial class DownloadablesManager : Component
{
    // Of all managers, so that others can follow the content of a scene without knowing who brings it.
    static readonly List<ContentLoad> inFlight = [];

    /// <summary>Single templates to load.</summary>
    public List<ContentReference> prefabRefs = [];
    /// <summary>Every template that carries one of these labels is loaded.</summary>
    public List<string> labelsToLoad = [];
    /// <summary>The parent of all placed objects; without it they stand at the top of the scene.</summary>
    public SceneObject? parentContainer;
    /// <summary>Placed objects never move.</summary>
    public bool makeStatics = true;
    /// <summary>Takes newer catalogues into use first.</summary>
    public bool refreshCatalog;
    /// <summary>Attempts for each load, and the seconds between them.</summary>
    public int maxRetries = 3;
    public float retryDelaySeconds = 1;

    readonly List<SceneObject> loadedObjects = [];
    readonly List<ContentLoad> handles = [];
    bool isLoading, ended;

    /// <summary>A pass has ended, also when there was nothing to load.</summary>
    public static event Action? OnAllPrefabsLoaded;
    /// <summary>Something was placed: how many so far, and how many were expected.</summary>
    public static event Action<int, int>? OnLoadProgress;
    public static bool AllPrefabsLoaded { get; private set; }

    protected override async void OnStarted() => await InitializeAndLoad();

    protected override void OnDestroyed()
    {
        ended = true;
        Clear();
    }

    /// <summary>The bytes of the loads that are under way; false when there are none to fetch.</summary>
    public static bool TryGetDownload(out long downloaded, out long total)
    {
        downloaded = 0;
        total = 0;
        foreach (var load in inFlight)
        {
            downloaded += load.DownloadedBytes;
            total += load.TotalBytes;
        }
        return total > 0;
    }

    /// <summary>Removes what was placed and gives the content back.</summary>
    public void UnloadAllPrefabs()
    {
        if (isLoading) Log.Warning("[DownloadablesManager] Cannot unload while loading is in progress.", this);
        else Clear();
    }

    void Clear()
    {
        foreach (var placed in loadedObjects) placed.Live()?.Destroy();
        loadedObjects.Clear();
        foreach (var handle in handles) handle.Release();
        handles.Clear();
        AllPrefabsLoaded = false;
    }

    void ApplyStaticBatchingToAll()
    {
        foreach (var placed in loadedObjects)
            if (placed.Exists()) SetStaticRecursively(placed);
    }

    public static void SetStaticRecursively(SceneObject root)
    {
        foreach (var place in root.Tree()) place.IsStatic = true;
    }

    [OnLoad(StartStep.GameParts)]
    static void ResetStatics()
    {
        inFlight.Clear();
        AllPrefabsLoaded = false;
        OnAllPrefabsLoaded = null;
        OnLoadProgress = null;
    }
}
