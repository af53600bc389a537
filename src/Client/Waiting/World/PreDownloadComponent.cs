namespace Selvane;

/// <summary>Fetches everything under one label of the downloadable content, and shows how far it has come.</summary>
public sealed class PreDownloadComponent : Component
{
    const float SecondsShown = 2;

    public string preloadLabel = "PreDownload";
    public CanvasLabel? downloadStatusRichText;
    /// <summary>From 0 to 100.</summary>
    public CanvasSlider? downloadProgressSlider;

    ContentLoad? download;

    /// <summary>Told once, and whether all of it has come.</summary>
    public event Action<bool>? CompletionEvent;

    protected override void OnStarted() => StartRoutine(Fetch());
    protected override void OnDestroyed() => download?.Release();

    IEnumerable<Wait?> Fetch()
    {
        download = Bundles.Download(preloadLabel);
        while (!download.IsDone)
        {
            Show(download.Progress * 100, $"Downloading: {download.Progress * 100:F0}%");
            yield return null;
        }
        Show(100, "Download Complete!");
        yield return null;
        CompletionEvent?.Invoke(download.Succeeded);
        yield return Wait.Seconds(SecondsShown);
        downloadStatusRichText.Live()?.Object.Active = false;
        downloadProgressSlider.Live()?.Object.Active = false;
    }

    void Show(float percent, string status)
    {
        downloadProgressSlider.Live()?.Value = percent;
        downloadStatusRichText.Live()?.Text = status;
    }
}
