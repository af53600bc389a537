namespace Diya;

/// <summary>Keys by the numbers under which players' key bindings are stored.</summary>
public enum Key
{
    None = 0,
    Backspace = 8,
    Tab = 9,
    Return = 13,
    Escape = 27,
    Space = 32,
    KeypadEnter = 271,
}
