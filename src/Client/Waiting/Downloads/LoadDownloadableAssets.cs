namespace Selvane;

/// <summary>Loads the list of monsters, and stays when another scene comes. No played scene has it.</summary>
public sealed class LoadDownloadableAssets : Component
{
    const string ListKey = "Monsters";

    /// <summary>0 to 1.</summary>
    public float downloadProgress;

    protected override void OnCreated() => Object.Keep();

    protected override void OnStarted() => StartRoutine(DownloadAssets());

    IEnumerator<Wait?> DownloadAssets()
    {
        var load = Bundles.Load<List<string>>(ListKey);
        load.Completed += AssetsDownloadComplete;
        Log.Info("Starting assets download");
        while (!load.IsDone)
        {
            downloadProgress = load.Progress;
            Log.Info($"Download progress: {downloadProgress * 100}%");
            yield return null;
        }
        Log.Info("Download Complete, starting next operation");
    }

    static void AssetsDownloadComplete(ContentLoad load)
    {
        if (load.Succeeded) Log.Info("Assets downloaded successfully.");
    }
}
