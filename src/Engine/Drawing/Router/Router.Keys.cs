namespace Diya;

public static partial class Router
{
    static readonly List<Func<bool>> escapes = [];
    static IUiLayer? keyboard;
    static int typedIn = -1;

    /// <summary>The layer that keys go to; null leaves them to the game.</summary>
    public static IUiLayer? Keyboard
    {
        get => keyboard;
        set
        {
            if (keyboard == value) return;
            var last = keyboard;
            keyboard = value;
            last?.OnKeyboardLost();
        }
    }

    /// <summary>
    /// Whether keys write text, so that no hotkey may have them. It holds to the end of the frame in which typing ended: the Return key that sends a line opens nothing.
    /// </summary>
    public static bool IsTyping => typedIn == Clock.Frame || keyboard is { IsTyping: true };

    /// <summary>
    /// Has something closed by the Escape key when nobody else made use of the key, the last that came first. The action answers whether there was something to close.
    /// </summary>
    public static void OnEscape(Func<bool> close) => escapes.Add(close);
    public static void OffEscape(Func<bool> close) => escapes.Remove(close);

    static void RouteKey(in InputEvent happened)
    {
        if (keyboard is { } layer && layer.OnKey(happened)) return;
        if (happened is { Kind: InputKind.KeyDown, Key: Key.Tab } && (happened.Modifiers & ~Modifiers.Shift) == 0 && keyboard is null)
        {
            // Who has a window before him is not playing; the HUD leaves the middle free.
            if (Pick(new(Screen.Width / 2f, Screen.Height / 2f), out var front) is { } hit) front!.TakeKeyboard(hit, last: happened.Modifiers != 0);
            return;
        }
        if (happened is not { Kind: InputKind.KeyDown, Key: Key.Escape, Repeated: false }) return;
        for (var i = escapes.Count - 1; i >= 0; i--)
            if (i < escapes.Count && escapes[i]()) return;
    }
}
