/*
 * Raises a cover on LOADING_PREFAB_SHOW, moves its bar with each update event and drops it on
 * LOADING_PREFAB_HIDE. While isLoading is set, OnFrame measures the time since Show against two
 * limits: past the first the skip button appears, past the second Skip is called. Skip does not
 * drop the cover directly but dispatches the hide event, to which this component listens as well.
 */
using System.Globalization;

namespace Selvane;

/// <summary>Covers the canvas while the game's definitions are fetched. The player can go on when that takes too long.</summary>
public sealed class CanvasLoadingPrefabData : ListeningComponent
{
    const string Initializing = "Game is initializing… No files are being downloaded at this point.";

    public SceneObject? background;
    public CanvasSlider? progressBar;
    public CanvasButton? skipButton;
    public CanvasLabel? statusMessageText;

    /// <summary>Seconds until the player may go on, and until the cover goes by itself; with 0 it never does.</summary>
    public float skipTimeout = 30, autoHideTimeout = 120;

    double loadingStartTime;
    bool isLoading, skipShown;

    protected override void OnStarted() => Log.Info($"Downloads and all that is kept lie in {Files.DataFolder}");

    protected override void Listen(Wiring wiring)
    {
        // The cover starts out hidden, however the scene was saved.
        Hide();
        wiring.Event(EVENTS.LOADING_PREFAB_SHOW, Show);
        wiring.Event(EVENTS.LOADING_PREFAB_UPDATE, ShowCounts);
        wiring.Event(EVENTS.LOADING_PREFAB_HIDE, Hide);
        if (skipButton is not { } skip) return;
        skip.Clicked += Skip;
        wiring.AtEnd(() => skip.Clicked -= Skip);
    }

    protected override void OnFrame()
    {
        if (!isLoading) return;
        var passed = Clock.Time - loadingStartTime;
        // skipShown lets this happen once for each wait. Zero has no special meaning here: the
        // button then comes as soon as any time has passed.
        if (!skipShown && passed > skipTimeout)
        {
            skipShown = true;
            skipButton?.Object.Active = true;
        }
        if (autoHideTimeout <= 0 || passed <= autoHideTimeout) return;
        Log.Warning($"[{nameof(CanvasLoadingPrefabData)}] the definitions did not come within {autoHideTimeout} s: the loading screen goes.");
        Skip();
    }

    /// <summary>All who show the same wait close with it.</summary>
    public void Skip()
    {
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_PREFAB_HIDE);
        // Clears isLoading, so OnFrame does not call Skip again in the next frame. Hide does the
        // same, and a second time changes nothing.
        EndWaiting();
    }

    void Show()
    {
        background?.Active = true;
        isLoading = true;
        skipShown = false;
        loadingStartTime = Clock.Time;
        skipButton?.Object.Active = false;
        statusMessageText?.Text = Initializing;
    }

    void Hide()
    {
        EndWaiting();
        background?.Active = false;
    }

    void EndWaiting()
    {
        isLoading = false;
        skipButton?.Object.Active = false;
        statusMessageText?.Text = "";
    }

    void ShowCounts(SelvaneEventData news)
    {
        // Needs at least two arguments, the loaded count and the total; further ones are ignored.
        if (progressBar is null || news.eventArgs is not [var first, var second, ..]) return;
        if (!int.TryParse(first, CultureInfo.InvariantCulture, out var loaded)) return;
        // High is assigned before Value. "3" and "12" put the bar at 3 of 12; if either text is no
        // whole number, the bar stays as it was.
        if (int.TryParse(second, CultureInfo.InvariantCulture, out var total)) (progressBar.High, progressBar.Value) = (total, loaded);
    }
}
