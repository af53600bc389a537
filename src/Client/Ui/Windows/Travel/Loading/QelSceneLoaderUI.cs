using Selvane;

namespace Qel;

/// <summary>
/// The loading screen, through which every change of scene goes. It covers the old scene, lets the new one in, and lifts when that can be
/// played. There is one for the whole run.
/// </summary>
[Needs(typeof(Document))]
public sealed partial class QelSceneLoaderUI : Component
{
    public enum Stage { Idle, Load, Prepare, Enter, Done }

    /// <summary>A long frame moves the cover no further than one of so many seconds.</summary>
    const float LongestStep = 0.1f;

    public Layout? tree;
    public QelLoaderAtlas? atlas;

    public float fadeInSeconds = 0.35f, revealSeconds = 0.75f;

    /// <summary>So long without real progress, and the status line says that it is slow.</summary>
    public float stallSeconds = 10;

    readonly Wiring wiring = new();
    readonly LoadProgress progress = new();
    LoadingCover? cover;
    QelLoaderAtlas.Entry? entry;
    Routine? running;
    string? pendingLevel;
    bool hooked;
    float alpha, alphaTarget;
    double shownAt;

    public static QelSceneLoaderUI? Live { get; private set; }

    /// <summary>From the moment the cover shows until it begins to lift.</summary>
    public bool IsWorldUiBlocked { get; private set; }

    /// <summary>Until the cover has lifted altogether.</summary>
    public bool IsVisible { get; private set; }

    /// <summary>The scene that the cover is for.</summary>
    public string Target { get; private set; } = "";

    public Stage CurrentStage => progress.Stage;
    public float ShownProgress => progress.Shown;
    public bool FailureShown { get; private set; }
    public bool ArtReady => cover is { Backdrop.IsReady: true };

    /// <summary>Null until the cover was needed for the first time.</summary>
    public Element? Container => cover?.Container;

    bool IsRunning => running is { IsRunning: true };
    bool LeadsIntoTheWorld => entry?.world ?? true;
    string Title => entry?.title is { Length: > 0 } title ? title : QelLoaderAtlas.Pretty(Target);

    static float Since(double moment) => (float)(Clock.UnscaledTime - moment);

    /// <summary>Goes to another scene. Asked again meanwhile, it goes next to the one that was named last.</summary>
    public void LoadLevel(string level)
    {
        if (string.IsNullOrEmpty(level)) return;
        Log.Info($"[QEL Loader] LoadLevel {level}");
        if (preview is not null) EndPreview();
        // A hall that is still on its way would come in over whatever is wanted now.
        handOff?.Stop();
        if (IsTheWayToTheHall(level)) handOff = StartRoutine(LoadCharacterSceneDirect(level));
        else if (IsRunning) pendingLevel = level;
        else running = StartRoutine(Run(level, keepCover: false));
    }

    protected override void OnCreated()
    {
        if (Live.Exists())
        {
            Log.Info("[QEL Loader] a second loader was instantiated; it retires and the first stays authoritative.");
            Object.Destroy();
            return;
        }
        Live = this;
        Object.Name = "Qel_SceneLoader";
        Object.Keep();
        Scenes.SceneLoaded += OnSceneLoaded;
        wiring.Event(EVENTS.PLAYER_TELEPORTED, OnTeleported);
    }

    protected override void OnDestroyed()
    {
        if (Live != this) return;
        Scenes.SceneLoaded -= OnSceneLoaded;
        wiring.Dispose();
        op?.Abandon();
        if (SelvaneClient.Instance is { } client && client.LoadLevelAsync?.Target == this) client.LoadLevelAsync = null;
        Live = null;
    }

    protected override void OnFrame()
    {
        if (Live != this) return;
        if (!hooked) HookClient();
        if (!IsVisible) return;
        var step = MathF.Min(Clock.UnscaledStep, LongestStep);
        alpha = Maths.MoveTowards(alpha, alphaTarget, step / MathF.Max(0.05f, alphaTarget > alpha ? fadeInSeconds : revealSeconds));
        Screen.IsCovered = IsWorldUiBlocked && alpha >= Opaque;
        if (preview is null) progress.Follow(op, step);
        Paint(step);
        StepAudio(step);
    }

    void HookClient()
    {
        if (SelvaneClient.Instance is not { } client) return;
        client.LoadLevelAsync = LoadLevel;
        hooked = true;
    }

    void BeginShow(string level, bool keepCover)
    {
        if (!keepCover) (alpha, shownAt) = (0, Clock.UnscaledTime);
        if (!keepCover || !level.Equals(Target, StringComparison.OrdinalIgnoreCase)) progress.Empty();
        progress.ShowDownload(0, 0);
        Target = level;
        entry = atlas?.Resolve(level);
        IsVisible = true;
        IsWorldUiBlocked = true;
        alphaTarget = 1;
        cover ??= Build();
        cover?.Show(Get<Document>()!.Root, withEntrance: !keepCover);
        cover?.Name(Title, entry, atlas, isPreview: preview is not null);
        StartAmbience();
    }

    /// <summary>Without a cover scenes still change, only in plain sight.</summary>
    LoadingCover? Build()
    {
        if (LoadingCover.From(tree) is not { } built)
        {
            Log.Error("[QEL Loader] there is no layout with an \"ld_root\": the loader cannot draw.", this);
            return null;
        }
        built.Retry += Retry;
        built.GiveUp += GiveUp;
        return built;
    }

    void Paint(float step)
    {
        if (cover is null) return;
        cover.Opacity = alphaTarget > 0.5f ? alpha : Maths.SmoothStep(0, 1, alpha);
        // They go first: what appears behind has words of its own, and the login a wordmark.
        cover.WordsOpacity = alphaTarget > 0.5f ? 1 : Maths.Clamp01(4 * alpha - 3);
        cover.Progress = progress.Shown;
        cover.Stage = progress.Stage;
        cover.Status = cover.ShowsFailure ? "Could not be loaded."
            : preview is { Length: > 0 } ? preview
            : progress.Status(LeadsIntoTheWorld, isStalled: preview is null && progress.HasStoodFor(stallSeconds));
        cover.Detail = preview is null ? progress.Detail(Since(shownAt)) : progress.Bytes;
        cover.Step(step);
    }

    void Hide()
    {
        alpha = 0;
        alphaTarget = 0;
        IsVisible = false;
        IsWorldUiBlocked = false;
        FailureShown = false;
        Screen.IsCovered = false;
        progress.SetStage(Stage.Idle);
        cover?.Hide();
        StopAmbience();
    }

    [OnLoad(StartStep.GameParts)]
    static void ResetStatics()
    {
        Live = null;
        SimulateInsets = default;
    }
}
