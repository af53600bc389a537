namespace Selvane;

// Where the window stands: centred, where it was left, or where it is dragged to. Places are in layout units from the top left.
public abstract partial class UISelvaneWindowBase
{
    public bool isDraggable;
    /// <summary>Comes up in the middle, unless it remembers a place.</summary>
    public bool showOnCenter;
    /// <summary>Remembers where a drag has ended, under the name of its object.</summary>
    public bool saveWindowPosition;
    /// <summary>0 is the left one, 1 the right.</summary>
    public int DraggingMouseButton;

    /// <summary>A place waits for the first layout, and holds over the middle.</summary>
    bool temporaryBlockCenter;
    Vector2 draggingMouseOffset, screenSize;

    public event Action? onWindowDragEnd;

    public bool IsDragging { get; private set; }

    /// <summary>Whether another window says where this one stands.</summary>
    protected bool HasNeighbour { get; private set; }

    protected Vector2 Pointer => uiDocument?.Panel?.FromScreen(Input.Pointer) ?? default;

    public void MoveToCenter()
    {
        if (!temporaryBlockCenter) WhenLaidOut(window => MoveTo(window, RoomAround(window) / 2));
    }

    /// <summary>A place that would leave part of the window outside is moved in: the screen may be smaller than it was.</summary>
    public void SetPosition(float left, float top)
    {
        temporaryBlockCenter = uiWindow is not null;
        WhenLaidOut(window =>
        {
            MoveWithin(window, new(left, top));
            temporaryBlockCenter = false;
        });
    }

    /// <summary>To the right of another window, as far as the screen reaches.</summary>
    /// <remarks>There is no gap between the two: a click that misses both would lead the player away.</remarks>
    protected void PlaceBeside(UISelvaneWindowBase other)
    {
        HasNeighbour = true;
        other.WhenLaidOut(left => SetPosition(left.Resolved.Left + left.Resolved.Width, left.Resolved.Top));
    }

    /// <summary>Steps aside if it would cover another window.</summary>
    /// <remarks>
    /// One that has just opened still stands where it stood last. It takes its own place after the first layout, and can be measured after the next.
    /// </remarks>
    protected void LeaveInSight(UISelvaneWindowBase other) => uiWindow?.Schedule.AfterLayout(() => uiWindow?.Schedule.AfterLayout(() =>
    {
        if (uiWindow is { } mine && other.uiWindow is { } needed && mine.PanelArea.Overlaps(needed.PanelArea)) PlaceBeside(other);
    }));

    /// <summary>Back to where its sheet has it: a neighbour that has closed no longer says where it stands.</summary>
    protected void LeaveNeighbour()
    {
        if (HasNeighbour && uiWindow is { } window) (window.Style.Left, window.Style.Top) = (null, null);
        HasNeighbour = false;
    }

    bool RestorePosition()
    {
        if (SelvaneSettings.Instance is not { } settings || !settings.HasWindowPosition(Name)) return false;
        var place = settings.GetWindowPosition(Name);
        SetPosition(place.X, place.Y);
        return true;
    }

    void WhenLaidOut(Action<Element> place)
    {
        if (uiWindow is not { } window) return;
        if (window.Resolved.Width > 0 || window.Resolved.Height > 0) place(window);
        else window.Schedule.AfterLayout(() => place(window));
    }

    static Vector2 RoomAround(Element window) => window.Topmost.Box.Size - window.Box.Size;

    static void MoveTo(Element window, Vector2 place) => (window.Style.Left, window.Style.Top) = (place.X, place.Y);

    static void MoveWithin(Element window, Vector2 place)
    {
        var room = RoomAround(window);
        MoveTo(window, new(MathF.Max(0, MathF.Min(place.X, room.X)), MathF.Max(0, MathF.Min(place.Y, room.Y))));
    }

    protected virtual void onDraggableTriggerMouseDown(PointerDown evt)
    {
        ComeToFront();
        // The head also holds the close button, and perhaps tabs.
        var isOnControl = evt.Target!.SelfAndAncestors.TakeWhile(element => element != evt.Current).Any(element => element.Focusable);
        if (uiWindow is null) Log.Warning($"onDraggableTriggerMouseDown Missing Window element.{Name}", this);
        else if (isDraggable && !isOnControl && evt.Button == DraggingMouseButton) draggingBegin();
    }

    protected virtual void draggingBegin()
    {
        draggingMouseOffset = Pointer - new Vector2(uiWindow!.Resolved.Left, uiWindow.Resolved.Top);
        IsDragging = true;
    }

    protected virtual void dragging() => MoveWithin(uiWindow!, Pointer - draggingMouseOffset);
    protected virtual void draggingEnd() => IsDragging = false;
    protected virtual void onDraggingEnd() => onWindowDragEnd?.Invoke();

    /// <summary>Whatever was moved keeps its distance from the top, and the screen may have become lower.</summary>
    void StayOnScreen()
    {
        if (!IsVisible || uiWindow is not { Resolved.Width: > 0 } window || window.Topmost.Box.Size == screenSize) return;
        screenSize = window.Topmost.Box.Size;
        // It may have been centred in this very frame.
        if (window.Style.Top is not null) window.Schedule.AfterLayout(() => MoveWithin(window, new(window.Resolved.Left, window.Resolved.Top)));
    }

    void FollowDrag()
    {
        if (!IsDragging) return;
        if (Input.IsHeld(Key.Mouse0 + DraggingMouseButton))
        {
            dragging();
            return;
        }
        draggingEnd();
        onDraggingEnd();
        if (saveWindowPosition) SelvaneSettings.Instance?.SetWindowPosition(Name, new(uiWindow!.Resolved.Left, uiWindow.Resolved.Top, 0));
    }
}
