namespace Diya;

/// <summary>PointerGone: the mouse left the window.</summary>
public enum InputKind
{
    PointerDown, PointerMove, PointerUp, PointerCancel, PointerGone, Wheel, KeyDown, KeyUp, Text, Composition, FocusLost, FocusGained,
}

public enum PointerDevice { Mouse, Touch, Pen }

[Flags]
public enum Modifiers { None = 0, Shift = 1, Control = 2, Alt = 4, Command = 8 }

/// <summary>One thing the player did, as the window reported it or a test made it up.</summary>
public readonly record struct InputEvent(InputKind Kind)
{
    /// <summary>0 is the mouse; each finger has its own number, the lowest that is free.</summary>
    public int Pointer { get; init; }
    public PointerDevice Device { get; init; }
    /// <summary>In screen pixels from the bottom left.</summary>
    public Vector2 Position { get; init; }
    /// <summary>How far a pointer was pushed that is held in its place, in pixels.</summary>
    public Vector2 Push { get; init; }
    /// <summary>0 left, 1 right, 2 middle.</summary>
    public int Button { get; init; }
    public int Clicks { get; init; }
    /// <summary>In notches; positive Y turns towards the player.</summary>
    public Vector2 Wheel { get; init; }
    public Key Key { get; init; }
    public bool Repeated { get; init; }
    public Modifiers Modifiers { get; init; }
    /// <summary>
    /// Typed text, or the text being composed; empty when the composition ended. With a key that went down while nobody wrote, the letter that it
    /// would have written.
    /// </summary>
    public string? Text { get; init; }
    /// <summary>Where the caret stands in the text being composed, and how much of it is marked, in 16-bit units.</summary>
    public int Caret { get; init; }
    public int Marked { get; init; }
}
