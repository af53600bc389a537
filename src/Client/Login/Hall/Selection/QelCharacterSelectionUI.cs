/*
 * Ties the character hall together: it finds the manager, the stage and the documents, subscribes
 * to them and binds the pieces to each document. Listen wires the client's events and the keys,
 * then runs the first search. OnFrame repeats the search at intervals, because these objects may
 * come and go, and polls what has changed in between. The pieces share the status line, and reach
 * the manager through callbacks that look it up when called. LetGo gives up the subscriptions and
 * bindings at the end.
 */
using Selvane;

namespace Qel;

/// <summary>
/// The screen of the character hall. It lies over the stage, shows who is picked, and leads on: into the world, to a new character,
/// to another realm. It asks no server itself: that is the back end's and the client's.
/// </summary>
public sealed partial class QelCharacterSelectionUI : ListeningComponent
{
    public const string DeleteLogPref = "qel_delete_log";

    /// <summary>Above the stage, which gets the Escape key when no card is open.</summary>
    const float KeyOrder = 0;

    /// <summary>Looked for in the scene when they are not set.</summary>
    public CharacterSelectionCreationManager? manager;
    public QelCharacterStage? stage;
    /// <summary>How often the scene is searched for them and for documents, in seconds.</summary>
    public float discoveryInterval = 0.75f;

    readonly HallStatus status;
    readonly HallDialog dialog;
    readonly DeletionRite deletion;
    readonly HallQueue queue;
    readonly RealmPanel realms;
    readonly PickedCharacter picked;
    readonly PedestalTag tag = new();
    /// <summary>
    /// Bind and Unbind walk this list, so a piece missing from it would get no elements.
    /// </summary>
    readonly IHallPiece[] pieces;
    readonly List<BoundRoot> boundRoots = [];
    readonly Wiring toElements = new();
    /// <summary>
    /// Whom the handlers hang on now. Kept apart from the public field, which may already name
    /// another manager when the former one has to be released.
    /// </summary>
    CharacterSelectionCreationManager? subscribedManager;
    QelCharacterStage? subscribedStage;
    double nextDiscovery;

    public QelCharacterSelectionUI()
    {
        // The order counts: status is handed to the pieces below it, and dialog to deletion.
        status = new(this);
        dialog = new(status);
        // A callback instead of the manager itself, which is not found yet and may be replaced
        // later.
        deletion = new(dialog, status, () => manager.Live());
        queue = new(status);
        realms = new(status, leaving: () => isEntering = false, arrived: () => manager.Live()?.StartCharacterSelection());
        picked = new(OnEnter, OnDelete);
        pieces = [status, dialog, deletion, deletion.Hold, queue, realms, picked, tag];
    }

    protected override void Listen(Wiring wiring)
    {
        Shader.Globals.Set("_OndaraDayNight", 1f);
        wiring.Event(EVENTS.WORLD_ERROR, happened => OnWorldError(Argument(happened, 0)));
        wiring.Event(EVENTS.LOGIN_RESPONSE, happened => OnLoginResponse(Argument(happened, 0)));
        wiring.Event(EVENTS.LOGIN_QUEUE, happened => queue.ShowQueue(Argument(happened, 0), Argument(happened, 1)));
        wiring.Event(EVENTS.SHOW_SERVER_LIST, realms.ShowRealmPanel);
        wiring.Escape(KeyOrder, CloseTopmostCard);
        wiring.Return(KeyOrder, GoOn);
        wiring.AtEnd(LetGo);
        // Searches at once, so that the screen need not wait for its first frame.
        Discover();
    }

    protected override void OnFrame()
    {
        if (Clock.UnscaledTime >= nextDiscovery) Discover();
        ObservePresentation();
        realms.ObserveRealmConnection();
        deletion.Hold.HoldTick();
        // Comes after ObservePresentation, so that the arrows go by this frame's mode and not the
        // last one's.
        TakeArrows();
        tag.UpdateHoverTag(uiFocused || uiCreating ? null : stage.Live());
    }

    /// <summary>
    /// An argument that was not sent reads as "". A LOGIN_QUEUE with only a count thus gives an
    /// empty message, and the queue still gets both texts.
    /// </summary>
    static string Argument(SelvaneEventData happened, int index) => happened.eventArgs.ElementAtOrDefault(index) ?? "";

    void Discover()
    {
        // At least 0.1 seconds apart: an interval of 0 or less would otherwise search the scene in
        // each frame, while the usual 0.75 stays as it is.
        nextDiscovery = Clock.UnscaledTime + MathF.Max(discoveryInterval, 0.1f);
        // A manager that is still live is kept; the scene is searched only when there is none,
        // inactive objects included.
        SubscribeManager(manager = manager.Live() ?? Scenes.FindComponent<CharacterSelectionCreationManager>(inactive: true));
        SubscribeStage(stage = stage.Live() ?? Scenes.FindComponent<QelCharacterStage>(inactive: true));
        // Follows the two searches, because binding ends in RefreshAll, which reads the manager
        // and the stage.
        RebindDocumentsIfChanged();
        status.KeepSaying(QelLocalize.T(GameServers.OwnRealm?.World.Trouble ?? ""));
    }

    void LetGo()
    {
        SubscribeManager(null);
        SubscribeStage(null);
        Unbind();
        realms.Forget();
    }

    void SubscribeManager(CharacterSelectionCreationManager? value)
    {
        // Discover passes the same manager again and again; subscribing twice would run each
        // handler twice.
        if (value == subscribedManager) return;
        if (subscribedManager is { } former)
        {
            former.stageRosterChanged -= OnRosterChanged;
            former.stageCreationStarted -= OnCreationStarted;
            former.uiSelectionChanged -= OnUiSelectionChanged;
            former.uiDeleteRequested -= OnDeleteRequested;
            // Hands the dialogs back to the manager that is being left; the new one gets the flag
            // set below.
            former.uiToolsOwnsDialogs = false;
        }
        subscribedManager = value;
        if (value is null) return;
        value.stageRosterChanged += OnRosterChanged;
        value.stageCreationStarted += OnCreationStarted;
        value.uiSelectionChanged += OnUiSelectionChanged;
        value.uiDeleteRequested += OnDeleteRequested;
        value.uiToolsOwnsDialogs = true;
    }

    void SubscribeStage(QelCharacterStage? value)
    {
        if (value == subscribedStage) return;
        subscribedStage?.uiStageChanged -= OnStageChanged;
        subscribedStage = value;
        value?.uiStageChanged += OnStageChanged;
    }

    void RebindDocumentsIfChanged()
    {
        var roots = HallScreens.FindMatchingRoots(
            "qel_cs_screen", static root => (root.Find("qel_cs_overviewChrome") ?? root.Find<Button>("qel_cs_enterButton")) is not null);
        // The count alone is not enough: with two bound and two found, one may have been replaced.
        // Then the bound root is missing among those found, and all are bound anew.
        if (roots.Count == boundRoots.Count && boundRoots.TrueForAll(bound => roots.Contains(bound.root))) return;
        Unbind();
        boundRoots.AddRange(roots.Select(root => new BoundRoot(root)));
        boundRoots.ForEach(Bind);
        // Fresh elements show nothing of the present state yet, so all of it is applied again.
        RefreshAll();
    }

    void Bind(BoundRoot bound)
    {
        toElements.ClickIfAny(bound.prevButton, StepPrevious);
        toElements.ClickIfAny(bound.nextButton, StepNext);
        toElements.ClickIfAny(bound.createButton, OnCreate);
        toElements.ClickIfAny(bound.quitButton, OnQuitClicked);
        toElements.ClickIfAny(bound.backButton, OnBack);
        foreach (var piece in pieces) piece.Bind(bound.root, toElements);
    }

    void Unbind()
    {
        toElements.Dispose();
        foreach (var piece in pieces) piece.Unbind();
        foreach (var bound in boundRoots) bound.rosterContainer?.Clear();
        boundRoots.Clear();
    }

    bool CloseTopmostCard()
    {
        // A queue cannot be left, and nothing behind it may change meanwhile.
        if (queue.IsShown) return true;
        // One press closes one thing, the dialog before the realm panel. With neither open, false
        // leaves the key to the stage.
        if (dialog.IsShown) dialog.HideDeleteModal();
        else if (realms.IsRealmPanelShown) realms.HideRealmPanel();
        else return false;
        return true;
    }
}
