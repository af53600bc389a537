/*
 * Receives requests for scenes and news of teleports, and holds the state that the whole loading
 * screen shares. On start it hands LoadLevel to the client as its way to load scenes. LoadLevel
 * resets everything through Begin, fills the screen and starts the routines; OnTeleported does the
 * same without a scene. OnFrame then turns the circle, moves the bar and listens for a key, until
 * LoadNextScene or the teleport's routine leads to the end, where async and teleport are cleared.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>The framework's loading screen: it stands between scenes, and covers long teleports. Its object must outlive scenes.</summary>
[Needs(typeof(Document), typeof(SoundSource))]
public sealed partial class UISelvaneSceneLoader : ListeningComponent
{
    const float Order = 1000;

    /// <summary>For scenes whose entry does not say.</summary>
    public SceneSkipType SkipType = SceneSkipType.Button;

    /// <summary>In a second: how quickly the bar catches up, and how much opacity comes and goes.</summary>
    public float SceneSmoothLoad = 3, FadeInSpeed = 2, FadeOutSpeed = 2;

    /// <summary>Degrees in a second.</summary>
    public float LoadingCircleSpeed = 300;
    public float minTeleportDistanceToShow = 15;
    public bool useTimeScale, FadeLoadingBarOnFinish;

    /// <summary>The percentage stands for {0}.</summary>
    public string LoadingTextFormat = "{0}";

    Element? RootUI, ContinueUI, SkipKeyText, FlashImage, FadeImage, LoadingCircle, LoadingCircleBackground;
    Label? ProgressText;
    ProgressBar? FilledImage;
    Slider? LoadBarSlider;
    VySceneLoaderManager Manager = null!;
    VySceneLoaderInfo CurrentLoadLevel = new();
    /// <summary>
    /// Null when no load is under way, also during a teleport. OnFrame and LoadNextScene go by
    /// this.
    /// </summary>
    QelSceneLoadOp? async;
    string sceneNameInLoading = "";
    /// <summary>
    /// Set only while LoadSceneDelay waits to load it.
    /// </summary>
    string? waitingLevel;
    /// <summary>
    /// load_leval is true from the start of a scene load until the closing fade and keeps teleports
    /// out. loadedMainScene tells that the scene asked for has arrived.
    /// </summary>
    bool load_leval, teleport, FinishLoad, loadedMainScene, canSkipWithKey;
    float lerpValue;

    SceneSkipType GetSkipType => CurrentLoadLevel.SkipTypeWith(SkipType);
    /// <summary>
    /// Unscaled unless asked otherwise, so the screen keeps moving when game time is slowed or
    /// stopped.
    /// </summary>
    float DeltaTime => useTimeScale ? Clock.Step : Clock.UnscaledStep;

    /// <summary>Asked while a scene is still on its way, it goes next to the one that was named last.</summary>
    public void LoadLevel(string level)
    {
        if (async is { isDone: false })
        {
            // Only the first request starts the wait, so this test must come before the
            // assignment. If B and then C are asked for while A loads, C follows A and B is
            // dropped.
            if (waitingLevel is null) StartRoutine(LoadSceneDelay());
            waitingLevel = level;
            return;
        }
        Get<Document>()!.Order = Order;
        // Must come before any routine is started, since it stops all that are running.
        Begin(level);
        CurrentLoadLevel = Manager.GetSceneInfo(level);
        SetupUI(CurrentLoadLevel);
        StartRoutine(StartAsyncOperation());
        if (CurrentLoadLevel.LoadingType == LoadingType.Fake) StartRoutine(StartFakeLoading());
    }

    /// <summary>Goes on into the scene that is ready.</summary>
    public void LoadNextScene()
    {
        // Nothing to go on to, as during a teleport or after the end.
        if (async is null) return;
        // A second key press must not start SceneCheck again.
        canSkipWithKey = false;
        UITools.HideElements(ContinueUI, SkipKeyText);
        FadeAudio(fadeIn: false);
        StartRoutine(SceneCheck());
    }

    protected override void OnCreated()
    {
        // Without a manager an empty one stands in, so the other methods need no null check.
        Manager = VySceneLoaderUtils.GetSceneLoaderManager() ?? new();
        (Source.Volume, Source.IsLooping, Source.Clip) = (0, true, BackgroundAudio ?? Source.Clip);
        Object.Index = int.MaxValue;
    }

    protected override void OnStarted() => SelvaneClient.Instance?.LoadLevelAsync = LoadLevel;

    protected override void Listen(Wiring wiring)
    {
        var document = Get<Document>()!;
        document.Enabled = true;
        if (document.Root is { } root) registerUI(root, wiring);
        UITools.HideElement(RootUI);
        wiring.Event(EVENTS.PLAYER_TELEPORTED, OnTeleported);
        Scenes.SceneLoaded += OnSceneLoaded;
        // The event belongs to Scenes and not to the wiring, so it has to be released by hand.
        wiring.AtEnd(() => Scenes.SceneLoaded -= OnSceneLoaded);
    }

    protected override void OnDestroyed()
    {
        // Taken back only if it is still this object's own method; another loader may have put its
        // own there since.
        if (SelvaneClient.Instance is { } client && client.LoadLevelAsync?.Target == this) client.LoadLevelAsync = null;
    }

    protected override void OnFrame()
    {
        if (!teleport && async is null) return;
        // Kept below 360: at 350 degrees, a step of 0.05 seconds adds 15 and gives 5.
        LoadingCircle?.Style.Rotate = ((LoadingCircle.Style.Rotate ?? 0) + DeltaTime * LoadingCircleSpeed) % 360;
        // A failed load no longer moves the bar or finishes.
        if (async is { Failed: false }) UpdateUI(async);
        if (canSkipWithKey && Input.AnyWasPressed) LoadNextScene();
    }

    void registerUI(Element root, Wiring wiring)
    {
        (RootUI, ContinueUI, SkipKeyText) = (root.Find("LoaderRoot"), root.Find("ContinueUI"), root.Find("SkipKeyText"));
        (FlashImage, FadeImage, BackgroundImage) = (root.Find("FlashImage"), root.Find("FadeImage"), root.Find("BackgroundImage"));
        (SceneNameText, DescriptionText) = (root.Find<Label>("SceneNameText"), root.Find<Label>("DescriptionText"));
        (ProgressText, TipText) = (root.Find<Label>("LoadingText"), root.Find<Label>("TipsText"));
        (FilledImage, LoadBarSlider) = (root.Find<ProgressBar>("BarSlider"), root.Find<Slider>("LoadBarSlider"));
        (LoadingCircle, LoadingCircleBackground) = (root.Find("LoadingCircle"), root.Find("LoadingCircleBackground"));
        // Only these two are reported. The loader copes with their absence, as with that of the
        // other elements.
        if (LoadingCircleBackground is null) Log.Error("UI LoadingCircleBackground element not found.", this);
        if (LoadingCircle is null) Log.Error("UI LoadingCircle element not found.", this);
        if (root.Find("ContinueButton") is { } button) wiring.Click(button, LoadNextScene);
        FadeImage?.Style.Opacity = 0;
    }

    /// <summary>Nothing of the last load is left for this one. A teleport has no scene.</summary>
    void Begin(string level)
    {
        // Comes first, so that no fade or loop of the last load works against the new values.
        StopRoutines();
        (sceneNameInLoading, load_leval, teleport) = (level, level.Length > 0, level.Length == 0);
        (async, waitingLevel, lerpValue) = (null, null, 0);
        FinishLoad = loadedMainScene = canSkipWithKey = false;
        UITools.HideElements(ContinueUI, SkipKeyText, FlashImage);
        LoadBarSlider?.Style.Opacity = 1;
        ShowProgress();
        // The last journey left this image opaque, and it clears while the new screen comes up.
        StartRoutine(Fade(FadeImage, to: 0, FadeOutSpeed));
        StartRoutine(Fade(LoadingCircleBackground, to: 1, FadeOutSpeed, delay: 0.1f));
    }

    void ShowProgress()
    {
        FilledImage?.Value = lerpValue;
        LoadBarSlider?.Value = lerpValue;
        // A value of 0.456 is shown as 46.
        ProgressText?.Text = string.Format(CultureInfo.InvariantCulture, LoadingTextFormat, $"{lerpValue * 100:F0}");
    }

    /// <summary>
    /// Once true it stays true, even if further scenes are loaded afterwards. Upper and lower case
    /// do not matter.
    /// </summary>
    void OnSceneLoaded(Scene scene, SceneMode mode) =>
        loadedMainScene |= scene.Name.Equals(sceneNameInLoading, StringComparison.OrdinalIgnoreCase);

    void OnTeleported(SelvaneEventData news)
    {
        SelvaneLogger.LogDebugMessage($"Scene Loader {news.eventType} {load_leval}");
        // Ignored while a scene is loading, which has the screen already, and when the first
        // argument is not a number.
        if (load_leval || !float.TryParse(news.eventArgs.FirstOrDefault(), CultureInfo.InvariantCulture, out var distance)) return;
        // With a limit of 15, a distance of exactly 15 does not bring up the screen.
        if (distance <= minTeleportDistanceToShow) return;
        Begin("");
        BackgroundImage?.Style.Opacity = 1;
        ShowTips();
        // Opaque at once and without a fade, unlike a scene load, because the player has already
        // been moved.
        RootUI?.Style.Opacity = 1;
        UITools.ShowElement(RootUI);
        StartRoutine(SceneCheckTeleport());
    }
}
