namespace Diya;

public static partial class Router
{
    static readonly KeyLine escapes = new(), returns = new();
    static readonly List<Key> taken = [];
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
    /// Whether keys write text, so that no hotkey may have them. It holds to the end of the frame in which typing ended: the Return key
    /// that sends a line opens nothing.
    /// </summary>
    public static bool IsTyping => KeysLocked || typedIn == Clock.Frame || keyboard is { IsTyping: true };

    /// <summary>While set, no key reaches the UI, and the game leaves them alone as if the player were typing.</summary>
    public static bool KeysLocked { get; set; }

    /// <summary>
    /// Claims a press of this frame as a hotkey. True for the first who asks, and for nobody while the player types or when the UI has made
    /// use of it.
    /// </summary>
    public static bool Take(Key key)
    {
        if (!Input.WasPressed(key) || IsTyping || taken.Contains(key)) return false;
        taken.Add(key);
        return true;
    }

    /// <summary>
    /// Has something closed by the Escape key. Layers are asked from the highest order down, of equal ones the later first,
    /// until one answers that it had something to close. Nobody is asked while the player types.
    /// </summary>
    public static void OnEscape(float order, Func<bool> close) => escapes.Join(order, close);

    public static void OffEscape(Func<bool> close) => escapes.Leave(close);

    /// <summary>
    /// Has Return, or the keypad's Enter, press what a layer offers first, unless the player went to another button with the keyboard.
    /// Layers are asked as for Escape.
    /// </summary>
    public static void OnReturn(float order, Func<bool> press) => returns.Join(order, press);

    public static void OffReturn(Func<bool> press) => returns.Leave(press);

    internal static bool TakeReturn() => returns.Ask();

    internal static int WaitingCount => escapes.Count + returns.Count;

    static void RouteKey(in InputEvent happened)
    {
        var writes = keyboard is { IsTyping: true } ? keyboard : null;
        if ((KeysLocked || UseKey(happened)) && happened.Kind == InputKind.KeyDown) Input.Spend(happened.Key);
        // In a long frame a field is clicked and written in at once, and the system has not been told yet that somebody writes.
        if (happened is { Kind: InputKind.KeyDown, Text: { } letter } && !KeysLocked && writes is not null && writes == keyboard)
            writes.OnKey(new(InputKind.Text) { Text = letter });
    }

    static bool UseKey(in InputEvent happened)
    {
        if (keyboard is { } layer && layer.OnKey(happened)) return true;
        if (happened is { Kind: InputKind.KeyDown, Key: Key.Tab } && (happened.Modifiers & ~Modifiers.Shift) == 0 && keyboard is null)
        {
            // Who has a window before him is not playing; the HUD leaves the middle free.
            var hit = Pick(new(Screen.Width / 2f, Screen.Height / 2f), out var front);
            return hit is not null && front!.TakeKeyboard(hit, last: happened.Modifiers != 0);
        }
        return happened is { Kind: InputKind.KeyDown, Repeated: false } && !IsTyping && happened.Key switch
        {
            Key.Escape => escapes.Ask(),
            Key.Return or Key.KeypadEnter => TakeReturn(),
            _ => false,
        };
    }
}
