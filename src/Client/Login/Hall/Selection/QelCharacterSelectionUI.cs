using Selvane;

namespace Qel;

/// <summary>
/// The screen of the character hall. It lies over the stage, shows who is picked, and leads on: into the world, to a new character,
/// to another realm. It asks no server itself: that is the back end's and the client's.
/// </summary>
public sealed partial class QelCharacterSelectionUI : ListeningComponent
{
    /// <summary>Above the stage, which gets the Escape key when no card is open.</summary>
    const float KeyOrder = 0;

    /// <summary>Looked for in the scene when they are not set.</summary>
    public CharacterSelectionCreationManager? manager;
    public QelCharacterStage? stage;
    /// <summary>How often the scene is searched for them and for documents, in seconds.</summary>
    public float discoveryInterval = 0.75f;

    readonly List<BoundRoot> boundRoots = [];
    readonly Wiring toElements = new();
    CharacterSelectionCreationManager? subscribedManager;
    QelCharacterStage? subscribedStage;
    double nextDiscovery;

    protected override void Listen(Wiring wiring)
    {
        Shader.Globals.Set("_OndaraDayNight", 1f);
        wiring.Event(EVENTS.WORLD_ERROR, happened => OnWorldError(Argument(happened, 0)));
        wiring.Event(EVENTS.LOGIN_RESPONSE, happened => OnLoginResponse(Argument(happened, 0)));
        wiring.Event(EVENTS.LOGIN_QUEUE, happened => ShowQueue(Argument(happened, 0), Argument(happened, 1)));
        wiring.Event(EVENTS.SHOW_SERVER_LIST, ShowRealmPanel);
        wiring.Escape(KeyOrder, CloseTopmostCard);
        wiring.Return(KeyOrder, GoOn);
        wiring.AtEnd(LetGo);
        Discover();
    }

    protected override void OnFrame()
    {
        if (Clock.UnscaledTime >= nextDiscovery) Discover();
        ObservePresentation();
        ObserveRealmConnection();
        HoldTick();
        TakeArrows();
        UpdateHoverTag();
    }

    static string Argument(SelvaneEventData happened, int index) => happened.eventArgs.ElementAtOrDefault(index) ?? "";

    void Discover()
    {
        nextDiscovery = Clock.UnscaledTime + MathF.Max(discoveryInterval, 0.1f);
        SubscribeManager(manager = manager.Live() ?? Scenes.FindComponent<CharacterSelectionCreationManager>(inactive: true));
        SubscribeStage(stage = stage.Live() ?? Scenes.FindComponent<QelCharacterStage>(inactive: true));
        RebindDocumentsIfChanged();
    }

    void LetGo()
    {
        SubscribeManager(null);
        SubscribeStage(null);
        Unbind();
        realmConnectTask = null;
        pendingRealmName = null;
    }

    void SubscribeManager(CharacterSelectionCreationManager? value)
    {
        if (value == subscribedManager) return;
        if (subscribedManager is { } former)
        {
            former.stageRosterChanged -= OnRosterChanged;
            former.stageCreationStarted -= OnCreationStarted;
            former.uiSelectionChanged -= OnUiSelectionChanged;
            former.uiDeleteRequested -= OnDeleteRequested;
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
        if (roots.Count == boundRoots.Count && boundRoots.TrueForAll(bound => roots.Contains(bound.root))) return;
        Unbind();
        boundRoots.AddRange(roots.Select(root => new BoundRoot(root)));
        boundRoots.ForEach(Bind);
        RefreshAll();
    }

    void Bind(BoundRoot bound)
    {
        Click(bound.enterButton, OnEnter);
        Click(bound.prevButton, StepPrevious);
        Click(bound.nextButton, StepNext);
        Click(bound.createButton, OnCreate);
        Click(bound.quitButton, OnQuitClicked);
        Click(bound.backButton, OnBack);
        Click(bound.deleteButton, OnDelete);
        Click(bound.deleteCancelButton, HideDeleteModal);
        Click(bound.dialogOkButton, OnConfirmOk);
        Click(bound.realmToggleButton, ToggleRealmPanel);
        Click(bound.realmCloseButton, HideRealmPanel);
        Click(bound.realmConnectButton, ConnectSelectedRealm);
        BindDeleteRite(bound);

        HallScreens.Spin(bound.spin, 0.25f);
        HallScreens.Spin(bound.queueSpin, 0.6f);
        HallScreens.Spin(bound.statusSpin, 1.6f);
        Hide(bound.deleteFacts, bound.deleteSteps, bound.deleteWorldDialog, bound.statusPanel, bound.queuePanel, bound.realmPanel);
        bound.queueCancelButton?.Enabled = false;
        bound.queueCancelButton?.Tooltip = "Queue cancellation is not available.";
    }

    void Unbind()
    {
        toElements.Dispose();
        DisarmDeleteRite();
        foreach (var bound in boundRoots)
        {
            bound.rosterContainer?.Clear();
            bound.realmList?.Clear();
        }
        boundRoots.Clear();
    }

    void Click(Button? button, Action action)
    {
        if (button is not null) toElements.Click(button, action);
    }

    static void Hide(params ReadOnlySpan<Element?> elements)
    {
        foreach (var element in elements) element?.Displayed = false;
    }

    bool CloseTopmostCard()
    {
        // A queue cannot be left, and nothing behind it may change meanwhile.
        if (boundRoots.Exists(static bound => bound.queuePanel is { Displayed: true })) return true;
        if (boundRoots.Exists(static bound => bound.deleteWorldDialog is { Displayed: true })) HideDeleteModal();
        else if (IsRealmPanelShown) HideRealmPanel();
        else return false;
        return true;
    }
}
