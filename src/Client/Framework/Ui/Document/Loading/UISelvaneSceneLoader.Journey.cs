/*
 * Holds the routines that carry a load or a teleport from the first fade to the last.
 * StartAsyncOperation covers the view and starts the load, UpdateUI moves the bar, and OnFinish
 * either goes on or waits for the player. LoadNextScene then leads through SceneCheck and
 * StreamerCheck to LoadNextSceneIE, which uncovers the view and clears the state. A teleport joins
 * at SceneCheckTeleport.
 */
using Qel;

namespace Selvane;

// From the first fade to the last.
public sealed partial class UISelvaneSceneLoader
{
    IEnumerable<Wait?> StartAsyncOperation()
    {
        // The load starts only when the screen is opaque, so the old scene is not seen to go.
        foreach (var wait in Fade(RootUI, to: 1, FadeInSpeed)) yield return wait;
        var load = async = VySceneLoaderUtils.LoadLevelAsync(CurrentLoadLevel.SceneName);
        // Otherwise the finished scene is held back until SceneCheck releases it.
        load.allowSceneActivation = GetSkipType == SceneSkipType.InstantComplete && CurrentLoadLevel.LoadingType != LoadingType.Fake;
        yield return Wait.While(() => load.keepWaiting);
        // The load has said why. Trying again and again would only say it again.
        if (load.Failed && waitingLevel is null) StartRoutine(LoadNextSceneIE());
    }

    IEnumerable<Wait?> StartFakeLoading()
    {
        // With a FakeLoadingTime of 4, a step of 0.02 seconds adds 0.005. The last step is cut to
        // exactly 1, which UpdateUI waits for.
        for (; lerpValue < 1; lerpValue = MathF.Min(1, lerpValue + Clock.Step / CurrentLoadLevel.FakeLoadingTime)) yield return null;
    }

    IEnumerable<Wait?> LoadSceneDelay()
    {
        while (async is { isDone: false }) yield return Wait.Seconds(1);
        // The name is read after the wait, so the last one asked for wins.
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
        // The bar covers only a part of the remaining way in each frame and may never quite reach
        // 1, so 0.99 is enough. FinishLoad lets OnFinish run once for each load.
        if (!FinishLoad && (isFake ? lerpValue >= 1 : load.isDone || lerpValue > 0.99f)) OnFinish();
        ShowProgress();
    }

    void OnFinish()
    {
        FinishLoad = true;
        UITools.ShowElement(FlashImage);
        if (GetSkipType is SceneSkipType.Instant or SceneSkipType.InstantComplete)
        {
            LoadNextScene();
            return;
        }
        canSkipWithKey = GetSkipType == SceneSkipType.AnyKey;
        UITools.ShowElement(canSkipWithKey ? SkipKeyText : ContinueUI);
        SignalTheEnd();
    }

    void SignalTheEnd()
    {
        if (FinishSound is not null) (finishSource ??= Add<SoundSource>()).PlayOnce(FinishSound, FinishSoundVolume);
        StartRoutine(Fade(LoadingCircleBackground, to: 0, FadeOutSpeed, delay: 0.5f));
        if (FadeLoadingBarOnFinish) StartRoutine(Fade(LoadBarSlider, to: 0, FadeOutSpeed, delay: 1));
    }

    IEnumerable<Wait?> SceneCheck()
    {
        SelvaneLogger.LogDebugMessage("Loading screen  streamer SceneCheck");
        // Lets a scene that was held back become active. Without this StreamerCheck would wait for
        // it in vain.
        async!.allowSceneActivation = true;
        yield return Wait.Seconds(2);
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
        // OnSceneLoaded ends this wait for a scene; a teleport has none and passes. After a failed
        // load the routine gives up here, as StartAsyncOperation deals with that.
        while (!teleport && !loadedMainScene)
        {
            if (async is null or { Failed: true }) yield break;
            yield return Wait.Seconds(0.3f);
        }
        yield return Wait.Seconds(2);
        SelvaneEventSystem.DispatchEvent(EVENTS.LOADING_SCENE_END, "");
        SignalTheEnd();
        StartRoutine(LoadNextSceneIE());
    }

    IEnumerable<Wait?> LoadNextSceneIE()
    {
        // From here on OnTeleported listens again.
        load_leval = false;
        FadeImage?.Style.Opacity = 0;
        foreach (var wait in Fade(FadeImage, to: 1, FadeInSpeed)) yield return wait;
        UITools.HideElement(RootUI);
        (async, sceneNameInLoading, teleport, loadedMainScene) = (null, "", false, false);
        Source.Volume = 0;
        // The loop of pictures has no end of its own and must be stopped. This comes last, after
        // the state has been cleared.
        StopRoutines();
    }

    IEnumerable<Wait?> Fade(Element? element, float to, float speed, float delay = 0)
    {
        if (element is null) yield break;
        if (delay > 0) yield return Wait.Seconds(delay);
        // The exact comparison works because MoveTowards stops on the target and does not
        // overshoot. At a speed of 2, going from 0 to 1 takes half a second; a speed of 0 would
        // never end.
        while (UITools.OpacityOf(element) != to)
        {
            element.Style.Opacity = Maths.MoveTowards(UITools.OpacityOf(element), to, DeltaTime * speed);
            yield return null;
        }
    }
}
