/*
 * Takes the loader from a request to a lifted cover. Run repeats Travel, whose legs fetch the
 * scene, let it in and wait for content, player and steady frames, for as long as a further level
 * is pending. Then Reveal lifts the cover, and StartPending serves a request that came during the
 * lift. Long jumps within a scene take the shorter RunTeleport. OnFrame moves alpha and the bar
 * while these routines wait for them, and OnSceneLoaded reports the arrival, or an abort when
 * another scene takes over.
 */
using System.Globalization;
using Selvane;

namespace Qel;

// The way from one scene into the next. Each leg waits frame by frame, so that all can be broken off at any moment.
public sealed partial class QelSceneLoaderUI
{
    /// <summary>
    /// Opaque also stands for a full bar, and 1 - Opaque, or 0.001, for a cover that has lifted.
    /// </summary>
    const float LongestArrival = 120, Opaque = 0.999f;

    /// <summary>The least times, in seconds: of the whole cover, before the scene comes in, and of the full bar.</summary>
    public float minShowSeconds = 2.5f, holdBeforeActivateSeconds = 0.7f, holdFullSeconds = 0.35f;

    /// <summary>The longest waits, in seconds.</summary>
    public float playerWaitSeconds = 25, contentWaitSeconds = 300;

    /// <summary>Shorter jumps within a scene are not covered.</summary>
    public float minTeleportDistanceToShow = 10000;
    public float teleportHoldSeconds = 1.2f;

    /// <summary>
    /// Null until the first Fetch; afterwards it keeps the last load, even when the journey is
    /// over.
    /// </summary>
    QelSceneLoadOp? op;
    LoadTimings timings = new();
    bool abortRequested;

    public static bool FreeAssetsOnMapChange { get; set; } = true;

    bool IsSentOn => pendingLevel is not null;

    /// <summary>
    /// Clears as it reads, so that a request is served once.
    /// </summary>
    string? TakePending()
    {
        var level = pendingLevel;
        pendingLevel = null;
        return level;
    }

    /// <summary>
    /// A scene that is not loaded as the single one changes nothing. A single one with another name
    /// than Target, case aside, has replaced what the journey was for, and ends it.
    /// </summary>
    void OnSceneLoaded(Scene scene, SceneMode mode)
    {
        if (mode != SceneMode.Single || !IsRunning) return;
        if (scene.Name.Equals(Target, StringComparison.OrdinalIgnoreCase)) progress.Arrive();
        else abortRequested = true;
    }

    IEnumerable<Wait?> Run(string level, bool keepCover)
    {
        abortRequested = false;
        // BeginShow empties the progress only for a new cover or another level, and a jump may
        // hand over to the very scene it was in.
        if (keepCover) progress.Empty();
        BeginShow(level, keepCover);
        while (true)
        {
            foreach (var wait in UntilAborted(Travel())) yield return wait;
            if (abortRequested || TakePending() is not { } next) break;
            // The same scene may be asked for again, and BeginShow would then leave the bar full.
            if (CurrentStage == Stage.Done) progress.Empty();
            BeginShow(next, keepCover: true);
        }
        // Put together before Reveal, so that the time of lifting is not counted.
        var report = abortRequested ? null : $"[QEL Loader] '{Target}' revealed after {timings.Report(Since(shownAt))}";
        foreach (var wait in Reveal()) yield return wait;
        if (report is not null) Log.Info(report);
        StartPending();
    }

    /// <summary>
    /// The legs take their next step before the flag is looked at, so their code up to the next
    /// wait still runs once after an abort. They may also end in that step, which is why Run asks
    /// for the flag again.
    /// </summary>
    IEnumerable<Wait?> UntilAborted(IEnumerable<Wait?> legs) => legs.TakeWhile(_ => !abortRequested);

    /// <summary>Ends early when another scene was asked for.</summary>
    IEnumerable<Wait?> Travel()
    {
        foreach (var wait in Fetch()) yield return wait;
        // Fetch ends with a failed load only when another level is pending, and Run takes that up.
        if (op!.Failed) yield break;
        foreach (var wait in Activate()) yield return wait;
        if (IsSentOn)
        {
            Log.Info($"[QEL Loader] '{Target}' arrived with '{pendingLevel}' already requested; going straight on.");
            yield break;
        }
        foreach (var wait in AwaitContent()) yield return wait;
        // A pending level cuts these two short, while the wait for content before them runs to its
        // end or its ceiling.
        foreach (var wait in AwaitPlayer().Concat(Settle()).TakeWhile(_ => !IsSentOn)) yield return wait;
        if (IsSentOn) yield break;
        cover?.Flare();
        foreach (var wait in FillTheBar()) yield return wait;
        while (Since(shownAt) < minShowSeconds) yield return null;
    }

    IEnumerable<Wait?> Fetch()
    {
        timings = new();
        progress.Depart();
        do
        {
            progress.SetStage(Stage.Load);
            op = QelSceneLoad.LoadAsync(Target);
            // Set before the first wait, so that the scene parks at 0.9. Otherwise it could come
            // in while the old one is still in sight.
            op.allowSceneActivation = false;
            while (!op.IsParked && !op.Failed) yield return null;
            if (!op.Failed) break;
            foreach (var wait in Failure()) yield return wait;
        }
        while (!IsSentOn);
        timings.Lap("scene");
    }

    /// <summary>A scene takes a long frame to come in, and does so behind a closed cover only.</summary>
    IEnumerable<Wait?> Activate()
    {
        while (alpha < Opaque || Since(shownAt) < holdBeforeActivateSeconds) yield return null;
        yield return Wait.Frames(2);
        progress.SetStage(Stage.Prepare);
        op!.allowSceneActivation = true;
        timings.Lap("hold");
        // SceneArrived is set through OnSceneLoaded. If that does not happen within 120 s, the
        // journey goes on without it, so the cover cannot stay shut for good here.
        var activatedAt = Clock.UnscaledTime;
        do yield return null;
        while (!progress.SceneArrived && Since(activatedAt) <= LongestArrival);
        if (!progress.SceneArrived)
            Log.Warning($"[QEL Loader] '{Target}' did not arrive within {LongestArrival} s of activation; revealing anyway.");
        if (QelPerfGuards.TakeMemoryWarning() || FreeAssetsOnMapChange) FreeAssets();
        timings.Lap("activate");
    }

    void FreeAssets()
    {
        var start = Clock.RealTime;
        Resources.UnloadUnused();
        Log.Info($"[QEL-MEMFREE] released unused assets in {(Clock.RealTime - start) * 1000:F0} ms before {Target}");
    }

    IEnumerable<Wait?> AwaitContent()
    {
        yield return Wait.Frames(2);
        if (Scenes.FindComponent<DownloadablesManager>() is not null)
        {
            var start = Clock.UnscaledTime;
            while (!DownloadablesManager.AllPrefabsLoaded && Since(start) < contentWaitSeconds) yield return null;
            if (!DownloadablesManager.AllPrefabsLoaded)
                Log.Warning($"[QEL Loader] map content still loading after {contentWaitSeconds} s; revealing anyway.");
        }
        timings.Lap("map");
        progress.SetStage(Stage.Enter);
    }

    IEnumerable<Wait?> AwaitPlayer()
    {
        // A scene without an atlas entry counts as world and waits for a player; one whose entry
        // says otherwise passes at once.
        var start = Clock.UnscaledTime;
        while (LeadsIntoTheWorld && !QelSafeClient.HasPlayer && Since(start) < playerWaitSeconds) yield return null;
        if (LeadsIntoTheWorld && !QelSafeClient.HasPlayer)
            Log.Warning($"[QEL Loader] no player {playerWaitSeconds} s after '{Target}' arrived; revealing anyway.");
        timings.Lap("player");
    }

    IEnumerable<Wait?> FillTheBar()
    {
        progress.SetStage(Stage.Done);
        while (progress.Shown < Opaque) yield return null;
        yield return Wait.RealSeconds(holdFullSeconds);
    }

    IEnumerable<Wait?> Reveal()
    {
        // An abort sends no end event and drops the pending level. A level asked for later, during
        // the lift, is kept for StartPending.
        if (abortRequested)
        {
            Log.Warning($"[QEL Loader] load of '{Target}' abandoned: another scene took over.");
            op?.Abandon();
            pendingLevel = null;
        }
        else
        {
            SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_SCENE_END, Target);
        }
        IsWorldUiBlocked = false;
        FailureShown = false;
        // OnFrame brings alpha down from here. Hide has to wait for that, since it would take the
        // cover away at once.
        alphaTarget = 0;
        cover?.LetGo();
        PlaySting();
        while (alpha > 1 - Opaque) yield return null;
        Hide();
    }

    void StartPending()
    {
        running = null;
        if (TakePending() is not { } level) return;
        Log.Info($"[QEL Loader] '{level}' was requested while the last cover was lifting; loading it now.");
        running = StartRoutine(Run(level, keepCover: false));
    }

    void OnTeleported(SelvaneEventData news)
    {
        if (IsRunning || preview is not null) return;
        // A missing or unreadable distance covers nothing. By default a jump of exactly 10000 is
        // not covered either, but one of 10001 is.
        if (!float.TryParse(news.eventArgs.FirstOrDefault(), CultureInfo.InvariantCulture, out var distance)) return;
        if (distance > minTeleportDistanceToShow) running = StartRoutine(RunTeleport());
    }

    IEnumerable<Wait?> RunTeleport()
    {
        abortRequested = false;
        BeginShow(Scenes.Active.Name, keepCover: false);
        // Closes the cover at once instead of fading it in, as the jump has already been made.
        alpha = 1;
        progress.SetStage(Stage.Enter);
        foreach (var wait in UntilAborted(HoldTeleport().Concat(Settle())).TakeWhile(_ => !IsSentOn)) yield return wait;
        if (!abortRequested && TakePending() is { } level)
        {
            // Without Reveal the cover stays closed for the new Run. It keeps shownAt too, so the
            // time since the jump counts towards minShowSeconds.
            running = StartRoutine(Run(level, keepCover: true));
            yield break;
        }
        foreach (var wait in UntilAborted(FillTheBar()).Concat(Reveal())) yield return wait;
        StartPending();
    }

    /// <summary>
    /// With the defaults, a player who is there at once is covered for 1.2 s, one who appears after
    /// 3 s for 3 s, and a missing one for 25 s.
    /// </summary>
    IEnumerable<Wait?> HoldTeleport()
    {
        while (Since(shownAt) < teleportHoldSeconds || !QelSafeClient.HasPlayer && Since(shownAt) < playerWaitSeconds) yield return null;
    }
}
