namespace Diya;

/// <summary>Something that the mouse, a finger or a pen does.</summary>
public abstract class PointerEvent : UiEvent
{
    /// <summary>0 is the mouse; each finger has its own number.</summary>
    public int Pointer { get; set; }
    public PointerDevice Device { get; set; }
    /// <summary>In the panel's units from the top left.</summary>
    public Vector2 Position { get; set; }
    /// <summary>How far it moved since its last event, in the panel's units.</summary>
    public Vector2 Step { get; set; }
    /// <summary>0 left, 1 right, 2 middle; -1 while only moving.</summary>
    public int Button { get; set; }
    /// <summary>2 for the second press of a double click.</summary>
    public int Clicks { get; set; }
    /// <summary>
    /// The press fell on the same element as the one right before it. The window also counts a quick press on something close by as the second
    /// of a double click, though it may be meant.
    /// </summary>
    public bool IsRepeated { get; set; }
    public Modifiers Modifiers { get; set; }

    /// <summary>The position in the units of the element whose listener is being called.</summary>
    public Vector2 LocalPosition => (Current ?? Target)?.ToLocal(Position) ?? Position;

    internal override bool NeedsEnabled => true;
}

public sealed class PointerDown : PointerEvent;
public sealed class PointerMove : PointerEvent;
public sealed class PointerUp : PointerEvent;

/// <summary>The system took the pointer away: what it began must not be completed.</summary>
public sealed class PointerCancel : PointerEvent;

/// <summary>The pointer came onto an element or something in it. Told to every element that it entered, one by one.</summary>
public sealed class PointerEnter : CrossingEvent;
public sealed class PointerLeave : CrossingEvent;

/// <summary>As the pointer's own events, but only for the mouse and the first finger, and after the click they belong to.</summary>
public sealed class MouseDown : PointerEvent;
public sealed class MouseUp : PointerEvent;
public sealed class MouseEnter : CrossingEvent;
public sealed class MouseLeave : CrossingEvent;

/// <summary>Pressed and let go on the same element, with the left button or a finger.</summary>
public sealed class Click : PointerEvent
{
    // A key clicks too, and must not inherit the count or the modifiers of the last click that used this event.
    protected override void Begin()
    {
        base.Begin();
        Pointer = 0;
        Device = default;
        Position = default;
        Step = default;
        Button = 0;
        Clicks = 1;
        IsRepeated = false;
        Modifiers = default;
    }
}

/// <summary>The element does not hold the pointer any more, for whatever reason.</summary>
public sealed class CaptureLost : PointerEvent
{
    internal override bool NeedsEnabled => false;
}

public sealed class WheelTurn : PointerEvent
{
    internal const float LinesPerNotch = 6;

    /// <summary>In lines, six to a notch; positive Y turns towards the player.</summary>
    public Vector2 Turned { get; set; }
}

/// <summary>An event that only the crossed element itself notices, disabled or not: a disabled button still says why.</summary>
public abstract class CrossingEvent : PointerEvent
{
    internal override bool NeedsEnabled => false;
    protected override void Begin() => GoesDown = GoesUp = false;
}
