namespace Diya;

public abstract class KeyEvent : UiEvent
{
    public Key Key { get; set; }
    public Modifiers Modifiers { get; set; }
    internal override bool NeedsEnabled => true;

    /// <summary>Control, or Command where the system uses that for shortcuts.</summary>
    public bool IsShortcut => MakeShortcut(Modifiers);

    internal static bool MakeShortcut(Modifiers held) => (held & (Modifiers.Control | Modifiers.Command)) != 0 && (held & Modifiers.Alt) == 0;
}

public sealed class KeyDown : KeyEvent
{
    /// <summary>
    /// The character that the key writes by itself: a line feed for Return, else usually 0, since typed text comes as <see cref="TextTyped"/>.
    /// </summary>
    public char Character { get; set; }
    /// <summary>The key is held and repeats.</summary>
    public bool Repeated { get; set; }
}

public sealed class KeyUp : KeyEvent;

/// <summary>Text that was typed, or chosen from the system's candidates.</summary>
public sealed class TextTyped : UiEvent
{
    public string Text { get; set; } = "";
    internal override bool NeedsEnabled => true;
}

/// <summary>Text that is being composed and will be replaced; empty when that ended.</summary>
public sealed class TextComposed : UiEvent
{
    public string Text { get; set; } = "";
    public int Caret { get; set; }
    public int Marked { get; set; }
    internal override bool NeedsEnabled => true;
}

/// <summary>Press this element as if by hand: sent by Return and Space, and by code.</summary>
public sealed class Submit : UiEvent
{
    internal override bool NeedsEnabled => true;
}

/// <summary>The element takes the keyboard.</summary>
public sealed class FocusIn : UiEvent
{
    /// <summary>The element that had the keyboard before.</summary>
    public Element? From { get; set; }
}

/// <summary>The element gives the keyboard away; this comes before the other's <see cref="FocusIn"/>.</summary>
public sealed class FocusOut : UiEvent
{
    /// <summary>The element that gets the keyboard.</summary>
    public Element? To { get; set; }
}
