using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>The pieces of an older loading screen. None of them has to be there.</summary>
public enum LoaderPiece
{
    /// <summary>All of the screen.</summary>
    Root,
    Picture,
    Tip,
    Bar,
    Wheel,
    /// <summary>Shown when the scene is ready.</summary>
    Flash,
    ContinueButton,
    KeyHint,
    /// <summary>Lies over all the rest, and fades.</summary>
    Curtain,
}

/// <summary>
/// The older loading screens, but for their elements: they stand between scenes, and cover long teleports. Whoever carries one decides
/// whether it outlives a scene; only then does it close by itself.
/// </summary>
[Needs(typeof(SoundSource))]
public abstract partial class SceneLoader : ListeningComponent, ILoadingScreen
{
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

    VySceneLoaderInfo CurrentLoadLevel = new();
    QelSceneLoadOp? async;
    string sceneNameInLoading = "";
    string? waitingLevel;
    bool load_leval, teleport, FinishLoad, loadedMainScene, canSkipWithKey;
    float lerpValue;

    /// <summary>The scenes and tips that it knows.</summary>
    protected VySceneLoaderManager Manager { get; private set; } = null!;
    public SceneSkipType GetSkipType => CurrentLoadLevel.SkipTypeWith(SkipType);
    public float DeltaTime => useTimeScale ? Clock.Step : Clock.UnscaledStep;
    public abstract bool IsWorldUiBlocked { get; }

    protected abstract void Show(LoaderPiece piece, bool shown);
    /// <summary>Null for one that the screen does not have.</summary>
    protected abstract float? OpacityOf(LoaderPiece piece);
    protected abstract void SetOpacity(LoaderPiece piece, float opacity);
    protected abstract void ShowProgress(float share, string text);
    protected abstract void ShowNames(string name, string description);
    protected abstract void ShowTip(string tip);
    protected abstract void ShowPicture(Texture picture);
    protected abstract void TurnWheel(float degrees);

    /// <summary>Asked while a scene is still on its way, it goes next to the one that was named last.</summary>
    public virtual void LoadLevel(string level)
    {
        if (async is { isDone: false })
        {
            if (waitingLevel is null) StartRoutine(LoadSceneDelay());
            waitingLevel = level;
            return;
        }
        Begin(level);
        CurrentLoadLevel = Manager.GetSceneInfo(level);
        SetupUI(CurrentLoadLevel);
        StartRoutine(StartAsyncOperation());
        if (CurrentLoadLevel.LoadingType == LoadingType.Fake) StartRoutine(StartFakeLoading());
    }

    /// <summary>Goes on into the scene that is ready.</summary>
    public void LoadNextScene()
    {
        if (async is null) return;
        canSkipWithKey = false;
        Hide(LoaderPiece.ContinueButton, LoaderPiece.KeyHint);
        FadeAudio(fadeIn: false);
        StartRoutine(SceneCheck());
    }

    protected override void OnCreated()
    {
        Manager = VySceneLoaderUtils.GetSceneLoaderManager() ?? new();
        Source.Volume = 0;
        Source.IsLooping = true;
        Source.Clip = BackgroundAudio ?? Source.Clip;
        Object.Index = int.MaxValue;
    }

    protected override void OnStarted() => SelvaneClient.Instance?.LoadLevelAsync = LoadLevel;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.PLAYER_TELEPORTED, OnTeleported);
        Scenes.SceneLoaded += OnSceneLoaded;
        wiring.AtEnd(() => Scenes.SceneLoaded -= OnSceneLoaded);
    }

    protected override void OnDestroyed()
    {
        if (SelvaneClient.Instance is { } client && client.LoadLevelAsync?.Target == this) client.LoadLevelAsync = null;
    }

    protected override void OnFrame()
    {
        if (!teleport && async is null) return;
        TurnWheel(DeltaTime * LoadingCircleSpeed);
        if (async is { Failed: false }) UpdateUI(async);
        if (canSkipWithKey && SelvaneInputSystemManager.Instance.SceneLoaderWasPressed) LoadNextScene();
    }

    /// <summary>Nothing of the last load is left for this one. A teleport has no scene.</summary>
    void Begin(string level)
    {
        StopRoutines();
        sceneNameInLoading = level;
        load_leval = level.Length > 0;
        teleport = level.Length == 0;
        async = null;
        waitingLevel = null;
        lerpValue = 0;
        FinishLoad = loadedMainScene = canSkipWithKey = false;
        Hide(LoaderPiece.ContinueButton, LoaderPiece.KeyHint, LoaderPiece.Flash);
        SetOpacity(LoaderPiece.Bar, 1);
        ShowProgress();
        StartRoutine(Fade(LoaderPiece.Curtain, to: 0, FadeOutSpeed));
        StartRoutine(Fade(LoaderPiece.Wheel, to: 1, FadeOutSpeed, delay: 0.1f));
    }

    void Hide(params ReadOnlySpan<LoaderPiece> pieces)
    {
        foreach (var piece in pieces) Show(piece, false);
    }

    void ShowProgress() =>
        ShowProgress(lerpValue, string.Format(CultureInfo.InvariantCulture, LoadingTextFormat, $"{lerpValue * 100:F0}"));

    void OnSceneLoaded(Scene scene, SceneMode mode) =>
        loadedMainScene |= scene.Name.Equals(sceneNameInLoading, StringComparison.OrdinalIgnoreCase);

    void OnTeleported(SelvaneEventData news)
    {
        SelvaneLogger.LogDebugMessage($"Scene Loader {news.eventType} {load_leval}");
        if (load_leval || !float.TryParse(news.eventArgs.FirstOrDefault(), CultureInfo.InvariantCulture, out var distance)) return;
        if (distance <= minTeleportDistanceToShow) return;
        Begin("");
        SetOpacity(LoaderPiece.Picture, 1);
        ShowTips();
        SetOpacity(LoaderPiece.Root, 1);
        Show(LoaderPiece.Root, true);
        StartRoutine(SceneCheckTeleport());
    }
}
