using Qel;

namespace Selvane;

/// <summary>
/// The base of the canvas windows. One starts hidden and is hidden by its group alone, so it goes on listening and counting; the cross of its title
/// bar hides it, as Escape does when it lies in front, and its key toggles it unless the player types.
/// </summary>
[Needs(typeof(CanvasGroup))]
public abstract class CanvasWindowBase : ListeningComponent, IDoor, IMeaningful
{
    /// <summary>Among the layers that Escape closes: below the cards and questions.</summary>
    const float EscapeOrder = 32000;

    /// <summary>The first one within the window when not set.</summary>
    public CanvasPanelTitleBar? titleBar;

    /// <summary>For a small window that belongs to another one: it lies over that, and closes with it.</summary>
    public CanvasWindowBase? owner;

    public bool IsOpen { get; private set; }

    /// <summary>The open page, for a window that turns its pages below the pointer: the next press waits until the player has seen it.</summary>
    protected virtual object? OpenPage => null;

    object? IMeaningful.Meaning => OpenPage ?? this;

    /// <summary>Takes items of the bags that are clicked while the window is open. Null leaves them to the windows behind it.</summary>
    public virtual ItemTaker<CanvasSelvaneActivatable>? TakesItems => null;

    /// <summary>Whether the window's own key went down in this frame.</summary>
    protected virtual bool KeyWasPressed => false;

    public void Show()
    {
        if (!IsOpen) QelUIAudio.Open();
        SelvaneSettings.Instance?.OpenWindow(this);
        Get<CanvasGroup>()!.Shown = IsOpen = true;
        Router.OnEscape(EscapeOrder, HideTheFrontOne);
        SelvaneUIUtility.BringToFront(Object);
        MessageDispatcher.Instance.HoldPicture();
        Shown();
    }

    public void Hide()
    {
        // A window's pop-up may go with the scene before the window does.
        if (Get<CanvasGroup>() is not { } group) return;
        var wasOpen = IsOpen;
        SelvaneSettings.Instance?.CloseWindow(this);
        group.Shown = IsOpen = false;
        Router.OffEscape(HideTheFrontOne);
        if (wasOpen) Hidden();
    }

    public void Toggle()
    {
        if (IsOpen) Dismiss();
        else Show();
    }

    /// <summary>The player goes to another place, which closes the window as he would.</summary>
    public virtual void TravelOn() => Dismiss();

    /// <summary>
    /// The player is done with it, and closes it by its cross, its key or Escape. What calls off, sends or forgets something that was begun
    /// belongs here.
    /// </summary>
    protected virtual void Dismiss() => Hide();

    /// <summary>Escape, while it lies in front: for a window that has something to put away before itself.</summary>
    protected virtual void CloseLayer() => Dismiss();

    /// <summary>Asked for once more, it comes out from behind whatever lies over it, and the talk that led to it makes room.</summary>
    protected void ComeOut()
    {
        SelvaneUIUtility.BringToFront(Object);
        SelvaneEventSystem.DispatchEvent(EVENTS.MERCHANT_UI_OPENED, "");
    }

    /// <summary>The bags belong to a window that works with them: Escape is for that one first.</summary>
    protected void OpenBags()
    {
        if (Door<IInventoryDoor>.Window is not { IsOpen: false } bags) return;
        bags.Open();
        SelvaneUIUtility.BringToFront(Object);
    }

    void IDoor.Open() => Show();
    void IDoor.Close() => Hide();

    /// <summary>At each <see cref="Show"/>, also of a window that is open already: for requests, and for filling it.</summary>
    protected virtual void Shown() { }

    /// <summary>When an open window has closed, by whatever road: for its pop-ups, and for what it has borrowed.</summary>
    protected virtual void Hidden() { }

    protected override void OnCreated()
    {
        titleBar ??= GetInChildren<CanvasPanelTitleBar>(inactive: true);
        titleBar?.SetOnPanelClose(Dismiss);
        Get<CanvasGroup>()!.Shown = false;
    }

    protected override void OnFrame()
    {
        if (KeyWasPressed && !ClientAPI.UIHasFocus()) Toggle();
        if (IsOpen && owner is not null) FollowOwner(owner);
    }

    /// <summary>A window that goes with its scene gives back what it has borrowed.</summary>
    protected override void OnDisabled()
    {
        if (IsOpen) Hide();
        base.OnDisabled();
    }

    /// <summary>A press on the owner has brought it to the front.</summary>
    void FollowOwner(CanvasWindowBase owner)
    {
        if (!owner.IsOpen) Hide();
        else if (owner.Object.Parent == Object.Parent && owner.Object.Index > Object.Index) SelvaneUIUtility.BringToFront(Object);
    }

    /// <summary>A press may have brought another window to the front than the one that was opened last.</summary>
    bool HideTheFrontOne()
    {
        var open = Object.Parent?.Children.Select(static sibling => sibling.Get<CanvasWindowBase>())
            .Where(static window => window is { IsOpen: true });
        (open?.LastOrDefault() ?? this).CloseLayer();
        return true;
    }
}
