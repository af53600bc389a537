using Selvane;

namespace Qel;

public enum StageMode
{
    /// <summary>The camera frames all pedestals.</summary>
    Overview = 0,
    /// <summary>One character is picked and framed.</summary>
    Focused = 1,
    /// <summary>The camera is at the pedestal on which new characters are made.</summary>
    Creating = 2,
}

/// <summary>
/// The set of the character hall. It stands the account's characters on its pedestals, lets the player pick one,
/// flies the camera there, and tells the screens what it shows.
/// </summary>
public sealed partial class QelCharacterStage : Component
{
    const string Tag = "[QelCharacterStage] ";

    /// <summary>Looked for in the scene when it is not set.</summary>
    public CharacterSelectionCreationManager? manager;
    /// <summary>The pedestals. When it is empty, all at and below the stage's object.</summary>
    public List<QelCharacterStageAnchor> anchors = [];
    public SoundSource? characterClickSfx, createClickSfx;
    public bool verboseLogging;

    readonly Wiring whileEnabled = new();
    StageMode mode;
    QelCharacterStageAnchor? focused;

    /// <summary>Raised after every change of the mode; with the picked character while one is focused.</summary>
    public event Action<StageMode, CharacterEntry?>? uiStageChanged;

    public StageMode Mode => mode;
    public QelCharacterStageAnchor? FocusedAnchor => focused;
    public IReadOnlyList<QelCharacterStageAnchor> Anchors => anchors;
    public QelCharacterStageAnchor? CreatePedestal => anchors.Find(static anchor => anchor is { Destroyed: false, kind: QelStageSlotKind.Create });
    public int CharacterAnchorCount => anchors.Count(IsForCharacters);
    public bool IsRosterFull => manager.Live()?.characterEntries?.Count >= CharacterAnchorCount;

    public List<QelCharacterStageAnchor> CharacterPedestals() => anchors.FindAll(IsForCharacters);

    static bool IsForCharacters(QelCharacterStageAnchor anchor) => anchor is { Destroyed: false, kind: QelStageSlotKind.Character };

    protected override void OnCreated()
    {
        manager ??= Scenes.FindComponent<CharacterSelectionCreationManager>();
        // By its tag: a camera that wakes with the stage is not the main one yet.
        stageCamera ??= Scenes.FindTagged("MainCamera")?.Get<Camera>();
        introCamera ??= stageCamera?.Get<CameraIntroMoveWithFade>();
        CollectAnchors();
        if (manager is null)
        {
            Log.Error(Tag + "No CharacterSelectionCreationManager in the scene — the stage cannot drive selection and will stay inert.");
            Enabled = false;
            return;
        }
        manager.stageOwnsPreview = manager.stageOwnsCamera = true;
        manager.stageRosterChanged += OnSelectionShown;
        manager.stageCreationStarted += OnCreationStarted;
        SolveOverviewPose();
        RetargetIntroCamera();
    }

    protected override void OnEnabled()
    {
        whileEnabled.Escape(EscapeOrder, LeaveByEscape);
        buildRoutine = StartRoutine(BuildWhenReady());
    }

    protected override void OnDisabled()
    {
        whileEnabled.Dispose();
        buildRoutine?.Stop();
    }

    protected override void OnDestroyed()
    {
        manager?.stageRosterChanged -= OnSelectionShown;
        manager?.stageCreationStarted -= OnCreationStarted;
    }

    protected override void OnFrame()
    {
        RevealAfterIntro();
        HandleInput();
        DriveCamera();
    }

    /// <summary>Picks the character on a pedestal, in whatever mode the stage is.</summary>
    public void Focus(QelCharacterStageAnchor? anchor, bool instant)
    {
        if (anchor is not { kind: QelStageSlotKind.Character } || EntryFor(anchor) is not { } entry) return;
        mode = StageMode.Focused;
        focused = anchor;
        manager?.CharacterSelected(entry);
        NotifyStageChanged(entry);
        SetCameraTarget(anchor.FocusCameraPosition, anchor.FocusCameraRotation, instant);
        ApplyModelVisibility();
        PlaySfx(characterClickSfx);
        PlayPickFlourish(anchor, entry);
    }

    /// <param name="anchor">The pedestal for new characters when null.</param>
    public void BeginCreation(QelCharacterStageAnchor? anchor = null)
    {
        if ((anchor ?? CreatePedestal) is not { } pedestal) return;
        StandSeated();
        EnterCreation(pedestal);
        PlaySfx(createClickSfx);
        manager?.StartCharacterCreation();
    }

    public void GoToOverview()
    {
        var wasCreating = mode == StageMode.Creating;
        StandSeated();
        EnterOverview();
        if (wasCreating) manager?.StartCharacterSelection();
    }

    public void NotifyStageChanged(CharacterEntry? entry) => uiStageChanged?.Invoke(mode, entry);

    void OnCreationStarted()
    {
        if (mode != StageMode.Creating && CreatePedestal is { } pedestal) EnterCreation(pedestal);
    }

    void OnSelectionShown()
    {
        var wasCreating = mode == StageMode.Creating;
        // Before the build, whose end would otherwise ask the back end for the selection once more.
        if (wasCreating) EnterOverview();
        awaitsNewcomer = wasCreating && RosterChanged;
        RebuildIfRosterChanged();
        if (!wasCreating) NotifyStageChanged(mode == StageMode.Focused ? manager?.characterSelected : null);
    }

    void EnterCreation(QelCharacterStageAnchor pedestal)
    {
        mode = StageMode.Creating;
        focused = pedestal;
        ApplyModelVisibility();
        NotifyStageChanged(null);
        RefocusCurrent();
    }

    void EnterOverview()
    {
        var wasCreating = mode == StageMode.Creating;
        mode = StageMode.Overview;
        focused = null;
        ApplyModelVisibility();
        NotifyStageChanged(null);
        if (wasCreating) ClearCreationLeftovers();
        FrameOverview();
    }

    void CollectAnchors()
    {
        anchors = [.. FindAnchors().OrderBy(anchor => anchor.kind).ThenBy(anchor => anchor.slotIndex)];
        Note($"{anchors.Count} anchor(s) collected.");
    }

    List<QelCharacterStageAnchor> FindAnchors() => anchors.FindAll(anchor => anchor.Exists()) is { Count: > 0 } listed
        ? listed
        : Object.GetAllInChildren<QelCharacterStageAnchor>(inactive: true);

    static void PlaySfx(SoundSource? source)
    {
        if (source.Live() is { Clip: not null, IsActive: true }) source!.Play();
    }

    void Note(string line)
    {
        if (verboseLogging) Log.Info(Tag + line);
    }
}
