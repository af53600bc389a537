using SDL;
using static SDL.SDL3;

namespace Diya;

/// <summary>
/// Typing of text. While it is on, text and compositions arrive as events; while it is off, keys are only keys, and no composition window
/// gets in the way of play.
/// </summary>
public static unsafe class TextEntry
{
    static Rect caret;
    static string? taken;

    public static bool IsOn { get; private set; }

    /// <summary>Starts typing at a caret: its place in pixels from the bottom left, beside which the system shows its candidates.</summary>
    public static void Start(Rect caret, bool password = false, bool numbers = false)
    {
        IsOn = true;
        if (!Window.IsOpen) return;
        var properties = SDL_CreateProperties();
        SDL_SetNumberProperty(properties, SDL_PROP_TEXTINPUT_TYPE_NUMBER,
            (long)((password, numbers) switch
            {
                (true, true) => SDL_TextInputType.SDL_TEXTINPUT_TYPE_NUMBER_PASSWORD_HIDDEN,
                (true, false) => SDL_TextInputType.SDL_TEXTINPUT_TYPE_TEXT_PASSWORD_HIDDEN,
                (false, true) => SDL_TextInputType.SDL_TEXTINPUT_TYPE_NUMBER,
                _ => SDL_TextInputType.SDL_TEXTINPUT_TYPE_TEXT,
            }));
        SDL_StartTextInputWithProperties(Window.Handle, properties);
        SDL_DestroyProperties(properties);
        TextEntry.caret = default;
        Move(caret);
    }

    /// <summary>The caret stands elsewhere now.</summary>
    public static void Move(Rect caret)
    {
        if (!IsOn || caret == TextEntry.caret || !Window.IsOpen) return;
        TextEntry.caret = caret;
        var density = WindowInput.Density;
        var area = new SDL_Rect
        {
            x = (int)(caret.X / density),
            y = (int)((Screen.Height - caret.Y - caret.Height) / density),
            w = Math.Max(1, (int)(caret.Width / density)),
            h = Math.Max(1, (int)(caret.Height / density)),
        };
        SDL_SetTextInputArea(Window.Handle, &area, 0);
    }

    /// <summary>Ends a composition whose text was taken as it stood.</summary>
    public static void EndComposition(string text)
    {
        if (!IsOn || !Window.IsOpen) return;
        taken = text;
        SDL_ClearComposition(Window.Handle);
    }

    /// <summary>
    /// Some input methods write an ended composition by themselves, a moment later: then the keyboard may be in another field, which must
    /// not have it.
    /// </summary>
    internal static bool WasTaken(string? text)
    {
        var late = text is not null && text == taken;
        taken = null;
        return late;
    }

    public static void Stop()
    {
        if (!IsOn) return;
        IsOn = false;
        Input.EndTyping();
        if (Window.IsOpen) SDL_StopTextInput(Window.Handle);
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        IsOn = false;
        caret = default;
        taken = null;
        Engine.AtStop(Stop);
    }
}
