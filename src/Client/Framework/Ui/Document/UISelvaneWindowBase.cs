using Qel;

namespace Selvane;

/// <summary>
/// A window of the framework, on the object of its document. It finds its elements once, listens while it is enabled,
/// and tells the settings when it opens and closes. Whoever overrides a hook calls the base first.
/// </summary>
public abstract partial class UISelvaneWindowBase : Component, IDoor
{
    internal const float Front = 50, Back = 20;
    const float FadeStart = 0.01f;

    /// <summary>The moments at which a window shows itself; at the others it hides.</summary>
    [Flags]
    public enum WindowShowEnum
    {
        OnEnable = 2,
        Start = 4,
    }

    public WindowShowEnum autoShow = WindowShowEnum.OnEnable | WindowShowEnum.Start;
    public string windowElementName = "Window";
    public bool showUseFade;
    /// <summary>While shown, the Escape key closes it.</summary>
    public bool hideOnEscKey;
    /// <summary>While shown, the mouse is for windows and does not turn the view.</summary>
    public bool hideCursorOnHide = true;

    protected Element? uiScreen, uiWindow, uiWindowDraggableTrigger;
    protected Label? uiWindowTitle;
    protected Button? uiWindowCloseButton;
    readonly string? layout;
    readonly bool isHud;
    bool isInitialize;

    /// <summary>For a window whose scene gives it a document, and says how it behaves.</summary>
    protected UISelvaneWindowBase() { }

    /// <summary>
    /// Brings its own document and behaves as most do: closed at first, then in the middle or where it was left, closed by Escape.
    /// </summary>
    /// <param name="isHud">Always there, below the windows, and leaves the pointer to the world.</param>
    protected UISelvaneWindowBase(string layout, bool isHud = false)
    {
        this.layout = layout;
        this.isHud = isHud;
        hideCursorOnHide = !isHud;
        if (!isHud)
        {
            autoShow = 0;
            isDraggable = true;
            showOnCenter = true;
            saveWindowPosition = true;
            hideOnEscKey = true;
        }
    }

    public event Action? onShowEvent, onHideEvent;

    public Document? uiDocument => field ??= Get<Document>() ?? (layout is null ? null : DocumentUi.Show(Object, layout, RestingOrder));
    public bool IsVisible { get; private set; }
    public bool HideOnEscKey => hideOnEscKey;

    float RestingOrder => isHud ? DocumentUi.Hud : Back;
    bool IDoor.IsOpen => IsVisible;

    /// <summary>The button of the <see cref="UISelvaneMenuBar">menu bar</see> that opens and closes it, such as "toolbar-mailbox".</summary>
    public virtual string? MenuBarButton => null;

    /// <summary>Takes items of the bags that are clicked while the window is open. Null leaves them to the windows behind it.</summary>
    public virtual ItemTaker<UISelvaneActivatable>? TakesItems => null;

    /// <summary>Whether the window's own key went down in this frame.</summary>
    protected virtual bool KeyWasPressed => false;

    protected bool isRegisteredUI { get; private set; }

    /// <summary>The wiring of the window's elements; <see cref="unregisterUI"/> takes all of it back.</summary>
    protected Wiring Wiring { get; } = new();

    /// <summary>An element that the window's layout must have.</summary>
    protected T Need<T>(string name) where T : Element, new() => uiWindow!.Need<T>(name);
    protected Element Need(string name) => Need<Element>(name);

    protected override void OnEnabled() => Begin(WindowShowEnum.OnEnable);

    /// <summary>One that waits to be opened may have been, since it woke.</summary>
    protected override void OnStarted()
    {
        if (autoShow != 0) Begin(WindowShowEnum.Start);
    }

    /// <summary>A window that goes with its scene puts away what it has borrowed. What always stands there has nothing to put away.</summary>
    protected override void OnDisabled()
    {
        if (IsVisible && autoShow == 0) Hide();
        LeaveLists();
        IsVisible = false;
        Deinitialize();
    }

    protected override void OnFrame()
    {
        if (KeyWasPressed && !ClientAPI.UIHasFocus()) Toggle();
        FollowDrag();
        StayOnScreen();
        Fade();
    }

    void Begin(WindowShowEnum moment)
    {
        Initialize();
        if (autoShow.HasFlag(moment)) Show();
        else Hide();
    }

    protected virtual void Initialize()
    {
        if (isInitialize) return;
        registerUI();
        registerEvents();
        registerExtensionMessages();
        isInitialize = true;
    }

    protected virtual void Deinitialize()
    {
        if (!isInitialize) return;
        unregisterExtensionMessages();
        unregisterEvents();
        unregisterUI();
        isInitialize = false;
    }

    /// <summary>Finds and wires the elements. False when that had been done already: an override then returns at once.</summary>
    protected virtual bool registerUI()
    {
        if (isRegisteredUI) return false;
        uiDocument?.Enabled = true;
        FindElements(uiDocument?.Root);
        if (uiWindowCloseButton is not null) Wiring.Click(uiWindowCloseButton, onWindowCloseButtonClicked);
        if (uiWindowDraggableTrigger is not null) Wiring.On<PointerDown>(uiWindowDraggableTrigger, onDraggableTriggerMouseDown, Way.Down);
        if (isDraggable && uiWindow is not null) Wiring.On<PointerDown>(uiWindow, _ => ComeToFront(), Way.Down);
        if (UISelvaneAudioManager.Instance is { } sounds && uiDocument?.Root is { } root) Wiring.AtEnd(sounds.RegisterTree(root));
        return isRegisteredUI = true;
    }

    void FindElements(Element? root)
    {
        uiScreen = root?.Find("Screen") ?? root;
        uiWindow = root?.Find(windowElementName);
        var scope = uiWindow ?? root;
        uiWindowTitle = scope?.Find<Label>("Window-title");
        uiWindowCloseButton = scope?.Find<Button>("Window-close-button");
        uiWindowDraggableTrigger = scope?.Find("Window-Draggable-Trigger");

        if (uiScreen is null) SelvaneLogger.LogError("UI Screen element not found.");
        if (uiWindow is null) SelvaneLogger.LogDebugMessage("UI Window element not found.");
        if (uiWindowTitle is null) SelvaneLogger.LogDebugMessage("UI Window Title element not found.");
        if (uiWindowCloseButton is null) SelvaneLogger.LogDebugMessage("UI Window Close Button element not found.");
        if (uiWindowDraggableTrigger is not null) return;
        SelvaneLogger.LogDebugMessage(isDraggable ? "Missing draggable-trigger element." : "UI Window Draggable Trigger element not found.");
    }

    /// <summary>False when nothing was wired.</summary>
    protected virtual bool unregisterUI()
    {
        if (!isRegisteredUI) return false;
        Wiring.Dispose();
        isRegisteredUI = false;
        return true;
    }

    protected virtual void registerEvents() { }
    protected virtual void unregisterEvents() { }
    protected virtual void registerExtensionMessages() { }
    protected virtual void unregisterExtensionMessages() { }

    /// <summary>
    /// The player is done with the window, and closes it by its cross, its key or Escape. What calls off, sends or forgets something that was
    /// begun belongs here; <see cref="Hide"/> only puts away.
    /// </summary>
    protected internal virtual void onWindowCloseButtonClicked() => Hide();

    /// <summary>Escape, while it lies in front: for a window that has something to put away before itself.</summary>
    protected internal virtual void CloseLayer() => onWindowCloseButtonClicked();

    /// <summary>For the events that a window has registered.</summary>
    public virtual void OnEvent(SelvaneEventData eData) { }

    /// <summary>Brings what the window shows up to date.</summary>
    public virtual void UpdateData() { }

    public void Toggle()
    {
        if (IsVisible) onWindowCloseButtonClicked();
        else Show();
    }

    void IDoor.Open() => Show();
    void IDoor.Close() => Hide();

    /// <summary>Closes the window when the player travels; the pieces that always stand round the view stay.</summary>
    void IDoor.TravelOn()
    {
        if (hideOnEscKey) onWindowCloseButtonClicked();
    }

    public virtual void Show()
    {
        EnterLists();
        if (!isRegisteredUI) registerUI();
        var isRestored = RestorePosition();
        UITools.ShowElement(showUseFade ? uiWindow : uiScreen);
        if (showUseFade) uiWindow?.Style.Opacity = FadeStart;
        IsVisible = true;
        MessageDispatcher.Instance.HoldPicture();
        onShowEvent?.Invoke();
        ComeToFront();
        if (showOnCenter && !(isRestored && saveWindowPosition)) MoveToCenter();
    }

    public virtual void Hide()
    {
        LeaveLists();
        if (!isRegisteredUI && IsActive) registerUI();
        if (!showUseFade) UITools.HideElement(uiScreen);
        if (IsVisible) PutAwayWhatBelongsToIt();
        IsVisible = false;
        onHideEvent?.Invoke();
        uiDocument?.Order = RestingOrder;
    }

    void PutAwayWhatBelongsToIt()
    {
        Question.WithdrawAll(this);
        UISelvaneTooltip.Instance?.Hide();
    }

    /// <summary>It has opened another window that belongs to it.</summary>
    public void StayInFront()
    {
        if (IsVisible) ComeToFront();
    }

    /// <summary>Asked for once more, it comes out from behind whatever lies over it, and the talk that led to it makes room.</summary>
    protected void ComeOut()
    {
        ComeToFront();
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UI_OPENED, "");
    }

    /// <summary>What lies over what, Escape and the bags go by one order: that in which windows came forward.</summary>
    protected void ComeToFront()
    {
        if (isHud) return;
        if (IsVisible) EnterLists();
        uiDocument?.Order = Front;
        SelvaneSettings.Instance?.WindowOnTop = this;
    }

    /// <summary>A window that comes forward moves to the end of the lists; it never stands in one twice.</summary>
    void EnterLists()
    {
        LeaveLists();
        if (isHud || SelvaneSettings.Instance is not { } settings) return;
        settings.OpenDocumentWindow(this);
        if (hideOnEscKey) settings.OpenDocumentWindowEscKey(this);
        if (hideCursorOnHide) settings.OpenWindow(this);
    }

    void LeaveLists()
    {
        if (SelvaneSettings.Instance is not { } settings) return;
        settings.CloseDocumentWindow(this);
        settings.CloseDocumentWindowEscKey(this);
        settings.CloseWindow(this);
    }

    void Fade()
    {
        if (!showUseFade || uiWindow is null) return;
        var opacity = UITools.OpacityOf(uiWindow);
        if (IsVisible && opacity < 1) UITools.FadeInElement(uiWindow);
        else if (!IsVisible && opacity > 0) UITools.FadeOutElement(uiWindow);
    }
}
