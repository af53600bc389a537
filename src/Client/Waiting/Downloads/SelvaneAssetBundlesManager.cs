namespace Selvane;

/// <summary>
/// Opens the bundles that came with the game, and gives models out of them by name. There is one; a second stays idle.
/// No played scene has it.
/// </summary>
public class SelvaneAssetBundlesManager : Component
{
    static SelvaneAssetBundlesManager? instance;

    readonly List<BundleFile> assetBundles = [];
    readonly Dictionary<string, Template> modelsAssets = [];

    /// <summary>File names in the game's bundle folder, in the order in which models are looked for.</summary>
    public List<string> listBundlesNames = [];

    public static SelvaneAssetBundlesManager? Instance => instance.Live();

    protected override void OnStarted()
    {
        if (instance.Exists()) return;
        instance = this;
        LoadSettings();
        StartRoutine(LoadAssets());
    }

    protected virtual void LoadSettings()
    {
        if (Resources.Load<AssetBundlesSettings>("Settings/AssetBundlesSettings") is not { } settings) return;
        Log.Info($"SelvaneAssetBundlesManager get AssetBundlesSettings {settings}");
        listBundlesNames = settings.listBundlesNames;
    }

    IEnumerator<Wait?> LoadAssets()
    {
        foreach (var name in listBundlesNames.Where(static name => !string.IsNullOrEmpty(name)))
        {
            if (!BundleFile.Exists(name))
            {
                Log.Error($"Asset Bundle File {name} not exist");
                continue;
            }
            var open = BundleFile.Open(name);
            yield return Wait.Task(open);
            if (!open.IsCompletedSuccessfully || open.Result is not { } bundle)
            {
                SelvaneLogger.LogError($"Failed to load Asset {name}!");
                yield break;
            }
            assetBundles.Add(bundle);
        }
    }

    /// <summary>The model of that name in the first bundle that has one; null while none does.</summary>
    public Template? GetModel(string modelName)
    {
        if (modelsAssets.TryGetValue(modelName, out var known)) return known;
        var model = assetBundles.Select(bundle => bundle.Load<Template>(modelName)).FirstOrDefault(static found => found is not null);
        if (model is not null) modelsAssets[modelName] = model;
        return model;
    }
}
