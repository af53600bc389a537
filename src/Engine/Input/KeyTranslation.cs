/*
 * Gives our number for a key and our flags for the modifiers held with it. WindowInput asks Find
 * for the key of a key event; Find tries Special first, then the character the key writes, then
 * its place on the keyboard, and the first hit wins. Key.None is both the answer for an unknown
 * key and the sign that Special has left the choice to Find. Nothing is remembered between calls.
 */
using SDL;

namespace Diya;

/// <summary>From the system's keys to ours.</summary>
static class KeyTranslation
{
    /// <summary>
    /// A key counts by what it writes, so that bindings follow the player's layout; one that writes nothing we have a number for, such as a
    /// Cyrillic letter, by its place on the keyboard.
    /// </summary>
    public static Key Find(SDL_Keycode writes, SDL_Scancode place)
    {
        // Place goes first here, so keypad, arrow and modifier keys keep their own numbers
        // whatever the layout makes them write.
        var special = Special(place);
        if (special != Key.None) return special;
        var code = (Key)(int)writes;
        // Our numbers match the ASCII codes here: Escape writes 27, which is Key.Escape. Zero
        // would be Key.None, and codes from 128 up must not be taken for keys of ours that share
        // the number by chance, as KeypadEnter is 271.
        if ((int)writes is > 0 and < 128 && Enum.IsDefined(code)) return code;
        // A key that writes ф (1092) at the place of A ends here as Key.A. The sums rely on
        // letters and digits following one another in Key as they do in SDL, where 0 comes after 9
        // and so has its own line.
        return place switch
        {
            >= SDL_Scancode.SDL_SCANCODE_A and <= SDL_Scancode.SDL_SCANCODE_Z => Key.A + (place - SDL_Scancode.SDL_SCANCODE_A),
            >= SDL_Scancode.SDL_SCANCODE_1 and <= SDL_Scancode.SDL_SCANCODE_9 => Key.Alpha1 + (place - SDL_Scancode.SDL_SCANCODE_1),
            SDL_Scancode.SDL_SCANCODE_0 => Key.Alpha0,
            SDL_Scancode.SDL_SCANCODE_MINUS => Key.Minus,
            SDL_Scancode.SDL_SCANCODE_EQUALS => Key.Equals,
            SDL_Scancode.SDL_SCANCODE_LEFTBRACKET => Key.LeftBracket,
            SDL_Scancode.SDL_SCANCODE_RIGHTBRACKET => Key.RightBracket,
            SDL_Scancode.SDL_SCANCODE_BACKSLASH => Key.Backslash,
            SDL_Scancode.SDL_SCANCODE_SEMICOLON => Key.Semicolon,
            SDL_Scancode.SDL_SCANCODE_APOSTROPHE => Key.Quote,
            SDL_Scancode.SDL_SCANCODE_GRAVE => Key.BackQuote,
            SDL_Scancode.SDL_SCANCODE_COMMA => Key.Comma,
            SDL_Scancode.SDL_SCANCODE_PERIOD => Key.Period,
            SDL_Scancode.SDL_SCANCODE_SLASH => Key.Slash,
            _ => Key.None,
        };
    }

    /// <summary>
    /// Return, Tab, Escape, Backspace and Space are left to Find, which knows them by their codes.
    /// F13 starts a second range because SDL does not number it right after F12.
    /// </summary>
    static Key Special(SDL_Scancode place) => place switch
    {
        >= SDL_Scancode.SDL_SCANCODE_F1 and <= SDL_Scancode.SDL_SCANCODE_F12 => Key.F1 + (place - SDL_Scancode.SDL_SCANCODE_F1),
        >= SDL_Scancode.SDL_SCANCODE_F13 and <= SDL_Scancode.SDL_SCANCODE_F15 => Key.F13 + (place - SDL_Scancode.SDL_SCANCODE_F13),
        >= SDL_Scancode.SDL_SCANCODE_KP_1 and <= SDL_Scancode.SDL_SCANCODE_KP_9 => Key.Keypad1 + (place - SDL_Scancode.SDL_SCANCODE_KP_1),
        SDL_Scancode.SDL_SCANCODE_KP_0 => Key.Keypad0,
        SDL_Scancode.SDL_SCANCODE_KP_PERIOD => Key.KeypadPeriod,
        SDL_Scancode.SDL_SCANCODE_KP_DIVIDE => Key.KeypadDivide,
        SDL_Scancode.SDL_SCANCODE_KP_MULTIPLY => Key.KeypadMultiply,
        SDL_Scancode.SDL_SCANCODE_KP_MINUS => Key.KeypadMinus,
        SDL_Scancode.SDL_SCANCODE_KP_PLUS => Key.KeypadPlus,
        SDL_Scancode.SDL_SCANCODE_KP_ENTER => Key.KeypadEnter,
        SDL_Scancode.SDL_SCANCODE_KP_EQUALS => Key.KeypadEquals,
        SDL_Scancode.SDL_SCANCODE_UP => Key.UpArrow,
        SDL_Scancode.SDL_SCANCODE_DOWN => Key.DownArrow,
        SDL_Scancode.SDL_SCANCODE_RIGHT => Key.RightArrow,
        SDL_Scancode.SDL_SCANCODE_LEFT => Key.LeftArrow,
        SDL_Scancode.SDL_SCANCODE_INSERT => Key.Insert,
        SDL_Scancode.SDL_SCANCODE_HOME => Key.Home,
        SDL_Scancode.SDL_SCANCODE_END => Key.End,
        SDL_Scancode.SDL_SCANCODE_PAGEUP => Key.PageUp,
        SDL_Scancode.SDL_SCANCODE_PAGEDOWN => Key.PageDown,
        SDL_Scancode.SDL_SCANCODE_NUMLOCKCLEAR => Key.Numlock,
        SDL_Scancode.SDL_SCANCODE_CAPSLOCK => Key.CapsLock,
        SDL_Scancode.SDL_SCANCODE_SCROLLLOCK => Key.ScrollLock,
        SDL_Scancode.SDL_SCANCODE_RSHIFT => Key.RightShift,
        SDL_Scancode.SDL_SCANCODE_LSHIFT => Key.LeftShift,
        SDL_Scancode.SDL_SCANCODE_RCTRL => Key.RightControl,
        SDL_Scancode.SDL_SCANCODE_LCTRL => Key.LeftControl,
        SDL_Scancode.SDL_SCANCODE_RALT => Key.RightAlt,
        SDL_Scancode.SDL_SCANCODE_LALT => Key.LeftAlt,
        SDL_Scancode.SDL_SCANCODE_RGUI => Key.RightCommand,
        SDL_Scancode.SDL_SCANCODE_LGUI => Key.LeftCommand,
        SDL_Scancode.SDL_SCANCODE_MODE => Key.AltGr,
        SDL_Scancode.SDL_SCANCODE_HELP => Key.Help,
        SDL_Scancode.SDL_SCANCODE_PRINTSCREEN => Key.Print,
        SDL_Scancode.SDL_SCANCODE_SYSREQ => Key.SysReq,
        SDL_Scancode.SDL_SCANCODE_PAUSE => Key.Pause,
        SDL_Scancode.SDL_SCANCODE_APPLICATION or SDL_Scancode.SDL_SCANCODE_MENU => Key.Menu,
        _ => Key.None,
    };

    /// <summary>
    /// SDL's masks cover the left and the right key together, so either one sets the flag. Locks
    /// such as Caps Lock are dropped.
    /// </summary>
    public static Modifiers Modifiers(SDL_Keymod held) =>
        ((held & SDL_Keymod.SDL_KMOD_SHIFT) != 0 ? Diya.Modifiers.Shift : 0)
        | ((held & SDL_Keymod.SDL_KMOD_CTRL) != 0 ? Diya.Modifiers.Control : 0)
        | ((held & SDL_Keymod.SDL_KMOD_ALT) != 0 ? Diya.Modifiers.Alt : 0)
        | ((held & SDL_Keymod.SDL_KMOD_GUI) != 0 ? Diya.Modifiers.Command : 0);
}
