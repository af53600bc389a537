/*
 * Each access to Text picks its store anew by the window's state, and the load step empties the
 * private one.
 */
using static SDL.SDL3;

namespace Diya;

/// <summary>The system's clipboard; without a window, one of the game's own.</summary>
public static class Clipboard
{
    static string own = "";

    public static string Text
    {
        get => IsShared ? SDL_GetClipboardText() ?? "" : own;
        set
        {
            // Kept even while shared, so reads after the window closes still give the last text
            // set here.
            own = value;
            if (IsShared && !SDL_SetClipboardText(value)) Log.Warning($"The clipboard takes no text: {SDL_GetError()}");
        }
    }

    static bool IsShared => Window.IsOpen && Engine.Options.Screen == ScreenKind.Window;

    [OnLoad(StartStep.EngineParts)]
    static void Reset() => own = "";
}
