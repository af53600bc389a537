using Qel;

namespace Selvane;

// From the first fade to the last.
public abstract partial class SceneLoader
{
    /// <summary>The longest waits for a player, and for a view that is whole, in seconds.</summary>
    const float LongestArrival = 20;

    /// <summary>How long a scene gets to come in, and to settle once it has, in seconds.</summary>
    public float ActivationSeconds = 2, SettlingSeconds = 2;

    IEnumerable<Wait?> StartAsyncOperation()
    {
        foreach (var wait in Fade(LoaderPiece.Root, to: 1, FadeInSpeed)) yield return wait;
        var load = async = VySceneLoaderUtils.LoadLevelAsync(CurrentLoadLevel.SceneName);
        load.allowSceneActivation = GetSkipType == SceneSkipType.InstantComplete && CurrentLoadLevel.LoadingType != LoadingType.Fake;
        yield return Wait.While(() => load.keepWaiting);
        // The load has said why. Trying again and again would only say it again.
        if (!load.Failed || waitingLevel is not null) yield break;
        StartRoutine(LoadNextSceneIE());
        // The world waits for a player who cannot come.
        if (Stay.IsOn) SelvaneClient.Instance?.Disconnected();
    }

    IEnumerable<Wait?> StartFakeLoading()
    {
        for (; lerpValue < 1; lerpValue = MathF.Min(1, lerpValue + Clock.Step / CurrentLoadLevel.FakeLoadingTime)) yield return null;
    }

    IEnumerable<Wait?> LoadSceneDelay()
    {
        while (async is { isDone: false }) yield return Wait.Seconds(1);
        LoadLevel(waitingLevel!);
    }

    void UpdateUI(QelSceneLoadOp load)
    {
        var isFake = CurrentLoadLevel.LoadingType == LoadingType.Fake;
        if (!isFake)
        {
            // A scene that is held back never gets beyond nine tenths.
            var target = MathF.Min(1, load.progress + (GetSkipType == SceneSkipType.InstantComplete ? 0 : 0.1f));
            lerpValue = Maths.Lerp(lerpValue, target, DeltaTime * SceneSmoothLoad);
        }
        if (!FinishLoad && (isFake ? lerpValue >= 1 : load.isDone || lerpValue > 0.99f)) OnFinish();
        ShowProgress();
    }

    void OnFinish()
    {
        FinishLoad = true;
        Show(LoaderPiece.Flash, true);
        if (GetSkipType is SceneSkipType.Instant or SceneSkipType.InstantComplete)
        {
            LoadNextScene();
            return;
        }
        canSkipWithKey = GetSkipType == SceneSkipType.AnyKey;
        Show(canSkipWithKey ? LoaderPiece.KeyHint : LoaderPiece.ContinueButton, true);
        SignalTheEnd();
    }

    void SignalTheEnd()
    {
        if (FinishSound is not null) (finishSource ??= Add<SoundSource>()).PlayOnce(FinishSound, FinishSoundVolume);
        StartRoutine(Fade(LoaderPiece.Wheel, to: 0, FadeOutSpeed, delay: 0.5f));
        if (FadeLoadingBarOnFinish) StartRoutine(Fade(LoaderPiece.Bar, to: 0, FadeOutSpeed, delay: 1));
    }

    IEnumerable<Wait?> SceneCheck()
    {
        SelvaneLogger.LogDebugMessage("Loading screen  streamer SceneCheck");
        async!.allowSceneActivation = true;
        yield return Wait.Seconds(ActivationSeconds);
        StartRoutine(StreamerCheck());
    }

    IEnumerable<Wait?> SceneCheckTeleport()
    {
        SelvaneLogger.LogDebugMessage("Loading screen stremer SceneCheckTeleport");
        yield return Wait.Seconds(1);
        StartRoutine(StreamerCheck());
    }

    IEnumerable<Wait?> StreamerCheck()
    {
        SelvaneLogger.LogDebugMessage("Loading screen StreamerCheck  ");
        while (!teleport && !loadedMainScene)
        {
            if (async is null or { Failed: true }) yield break;
            yield return Wait.Seconds(0.3f);
        }
        if (!teleport && QelSceneLoaderUI.FreeAssetsOnMapChange) Resources.UnloadUnused();
        yield return Wait.Seconds(SettlingSeconds);
        // A scene stutters until all that is in view has been drawn once, and there is nothing to play without a player.
        var start = Clock.UnscaledTime;
        while ((Stay.IsOn && !QelSafeClient.HasPlayer || !Screen.IsComplete) && Clock.UnscaledTime - start < LongestArrival) yield return null;
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_SCENE_END, "");
        SignalTheEnd();
        StartRoutine(LoadNextSceneIE());
    }

    IEnumerable<Wait?> LoadNextSceneIE()
    {
        load_leval = false;
        SetOpacity(LoaderPiece.Curtain, 0);
        foreach (var wait in Fade(LoaderPiece.Curtain, to: 1, FadeInSpeed)) yield return wait;
        Show(LoaderPiece.Root, false);
        async = null;
        sceneNameInLoading = "";
        teleport = false;
        loadedMainScene = false;
        foreach (var wait in Fade(LoaderPiece.Curtain, to: 0, FadeOutSpeed)) yield return wait;
        Source.Volume = 0;
        StopRoutines();
    }

    protected IEnumerable<Wait?> Fade(LoaderPiece piece, float to, float speed, float delay = 0)
    {
        if (OpacityOf(piece) is null) yield break;
        if (delay > 0) yield return Wait.Seconds(delay);
        while (OpacityOf(piece) is { } opacity && opacity != to)
        {
            SetOpacity(piece, Maths.MoveTowards(opacity, to, DeltaTime * speed));
            yield return null;
        }
    }
}
