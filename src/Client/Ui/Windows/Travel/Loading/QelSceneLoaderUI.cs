using Selvane;

namespace Qel;

/// <summary>The loading screen. It covers the way into another scene until that has come with all its downloadable content.</summary>
public sealed class QelSceneLoaderUI : Component
{
    public Document? uiDocument;
    /// <summary>In seconds.</summary>
    public float fadeInSeconds = 0.35f, revealSeconds = 0.75f, holdFullSeconds = 0.35f, contentWaitSeconds = 300;

    LoadingCover cover = null!;
    Routine? running;
    string? pendingLevel;
    float alpha, shown;

    public static QelSceneLoaderUI? Live { get; private set; }
    /// <summary>The world's windows stay away while a scene is on its way.</summary>
    public static bool WorldUiBlocked => Live is { IsWorldUiBlocked: true };

    public bool IsWorldUiBlocked { get; private set; }
    public bool IsVisible => alpha > 0;

    protected override void OnCreated()
    {
        Live = this;
        Object.Keep();
        cover = LoadingCover.Of(uiDocument?.Root) ?? throw new InvalidOperationException("The loading screen's layout has no \"ld_root\".");
        cover.Opacity = 0;
    }

    protected override void OnDestroyed()
    {
        if (Live == this) Live = null;
    }

    /// <summary>Goes to another scene. Asked again meanwhile, it goes there next.</summary>
    public void LoadLevel(string level)
    {
        if (level.Length == 0) return;
        if (running is { IsRunning: true }) pendingLevel = level;
        else running = StartRoutine(Run(level));
    }

    IEnumerator<Wait?> Run(string? level)
    {
        IsWorldUiBlocked = true;
        for (; level is not null; (level, pendingLevel) = (pendingLevel, null))
        {
            shown = 0;
            cover.Title = level;
            var load = QelSceneLoad.LoadAsync(level);
            load.allowSceneActivation = false;
            // The scene comes in behind a closed cover only.
            while (!load.Failed && (load.progress < 0.9f || alpha < 1))
            {
                Fade(1, fadeInSeconds);
                Paint(0.02f + 0.53f * load.progress / 0.9f, "Loading the region…");
                yield return null;
            }
            load.allowSceneActivation = true;
            while (!load.isDone) yield return null;
            if (load.Failed) break;
            var (start, hasContent) = (Clock.UnscaledTime, Scenes.FindComponent<DownloadablesManager>() is not null);
            while (hasContent && !DownloadablesManager.AllPrefabsLoaded && Clock.UnscaledTime - start < contentWaitSeconds)
            {
                var isDownloading = DownloadablesManager.TryGetDownload(out var done, out var total) && done < total;
                cover.SetDownload(done, total);
                Paint(0.64f + 0.24f * (total > 0 ? (float)done / total : 0), isDownloading ? "Downloading the map…" : "Preparing the world…");
                yield return null;
            }
        }
        cover.SetDownload(0, 0);
        Paint(1, "Ready.");
        yield return Wait.RealSeconds(holdFullSeconds);
        IsWorldUiBlocked = false;
        while (alpha > 0)
        {
            Fade(0, revealSeconds);
            yield return null;
        }
        if (pendingLevel is { } next)
        {
            pendingLevel = null;
            running = StartRoutine(Run(next));
        }
    }

    void Fade(float to, float seconds) => cover.Opacity = alpha = Maths.MoveTowards(alpha, to, Clock.UnscaledStep / MathF.Max(seconds, 0.05f));

    /// <summary>The bar never falls.</summary>
    void Paint(float progress, string status)
    {
        cover.Progress = shown = MathF.Max(shown, progress);
        cover.Status = status;
    }
}
