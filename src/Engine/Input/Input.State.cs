namespace Diya;

public static partial class Input
{
    const int KeyCount = (int)Key.Mouse6 + 1;
    static readonly bool[] held = new bool[KeyCount], pressed = new bool[KeyCount], released = new bool[KeyCount];
    /// <summary>Presses of this frame that the UI has made use of.</summary>
    static readonly bool[] spent = new bool[KeyCount];
    static readonly List<Touch> touches = [];
    /// <summary>The number of the finger that works as the mouse does, for whoever only asks for that.</summary>
    static int leadingFinger;
    /// <summary>In pixels: how far a finger that taps may slip.</summary>
    const float TapSlop = 16;
    static Vector2 lastPointer, pressedAt;
    static bool pointerSeen;
    /// <summary>The leading finger was put down beside the windows.</summary>
    static bool tapsWorld;

    /// <summary>Whether a key or mouse button is down.</summary>
    public static bool IsHeld(Key key) => Has(held, key);
    /// <summary>Whether it went down in this frame, unless the UI has made use of that: the Space that presses a button is no jump.</summary>
    public static bool WasPressed(Key key) => Has(pressed, key) && !spent[(int)key];
    /// <summary>Whether it went up in this frame.</summary>
    public static bool WasReleased(Key key) => Has(released, key);

    public static bool AnyHeld => held.AsSpan().Contains(true);
    public static bool AnyWasPressed => pressed.AsSpan().Contains(true);

    /// <summary>The modifier keys that are down.</summary>
    public static Modifiers Modifiers =>
        (IsHeld(Key.LeftShift) || IsHeld(Key.RightShift) ? Modifiers.Shift : 0)
        | (IsHeld(Key.LeftControl) || IsHeld(Key.RightControl) ? Modifiers.Control : 0)
        | (IsHeld(Key.LeftAlt) || IsHeld(Key.RightAlt) ? Modifiers.Alt : 0)
        | (IsHeld(Key.LeftCommand) || IsHeld(Key.RightCommand) ? Modifiers.Command : 0);

    /// <summary>The mouse's left button touches the screen as a finger does.</summary>
    public static bool MouseIsFinger { get; set; }

    /// <summary>Where the mouse, or else the leading finger, is: in pixels from the bottom left.</summary>
    public static Vector2 Pointer { get; private set; }
    /// <summary>How far it moved since the last frame.</summary>
    public static Vector2 PointerStep { get; private set; }
    /// <summary>How far the wheel turned in this frame, in notches; positive Y turns towards the player.</summary>
    public static Vector2 Wheel { get; private set; }

    /// <summary>The fingers on the screen, in the order they came; one that was lifted stays for that frame.</summary>
    public static IReadOnlyList<Touch> Touches => touches;

    /// <summary>
    /// The finger that also works as the mouse does: the first one, until another comes down beside the windows while it rests on one,
    /// as a thumb does on a stick. None once it is lifted, though others may still be down.
    /// </summary>
    public static Touch? LeadingFinger => touches.FindLastIndex(static touch => touch.Pointer == leadingFinger) is >= 0 and var at ? touches[at] : null;

    /// <summary>
    /// Whether the leading finger has left the spot that it was put on, or was taken away: then it turns the view, and taps nothing. A mouse may
    /// wander, since it has other buttons for that.
    /// </summary>
    public static bool FingerStrays { get; private set; }

    /// <summary>
    /// Whether the pointer has chosen a place in the world, for whoever waits for that: the mouse as its button goes down, a finger as it is lifted,
    /// if it has not strayed. What lies over the world for the mouse is for the asker to find out.
    /// </summary>
    public static bool WorldWasClicked =>
        LeadingFinger is null ? WasPressed(Key.Mouse0) : tapsWorld && WasReleased(Key.Mouse0) && !FingerStrays;

    /// <summary>
    /// Whether what is done in this frame can be the second of a quick pair. It may have been done right after the last frame: one that took
    /// long, such as to open what the first click asked for, does not part a double click.
    /// </summary>
    /// <param name="first">The <see cref="Clock.UnscaledTime"/> of the frame that was told of the first.</param>
    public static bool FollowsWithin(double seconds, double first) => Clock.UnscaledTime - Clock.UnscaledStep - first <= seconds;

    static bool Has(bool[] keys, Key key) => (uint)key < KeyCount && keys[(int)key];

    internal static void Spend(Key key)
    {
        if (Has(pressed, key)) spent[(int)key] = true;
    }

    static void StartFrame()
    {
        Array.Clear(pressed);
        Array.Clear(spent);
        Array.Clear(released);
        Wheel = default;
        lastPointer = Pointer;
        touches.RemoveAll(static touch => !touch.IsDown);
        for (var i = 0; i < touches.Count; i++) touches[i] = touches[i] with { Phase = TouchPhase.Still, Step = default };
    }

    static void Apply(in InputEvent happened)
    {
        switch (happened.Kind)
        {
            case InputKind.KeyDown: Press(happened.Key); break;
            case InputKind.KeyUp: Release(happened.Key); break;
            case InputKind.Wheel: Wheel += happened.Wheel; break;
            case InputKind.PointerDown or InputKind.PointerMove or InputKind.PointerUp or InputKind.PointerCancel:
                if (happened.Device == PointerDevice.Touch) ApplyTouch(happened);
                else ApplyMouse(happened, happened.Button);
                break;
        }
    }

    static void ApplyMouse(in InputEvent happened, int button)
    {
        if (happened.Kind == InputKind.PointerDown) (pressedAt, FingerStrays) = (happened.Position, false);
        else if (happened.Device == PointerDevice.Touch)
            FingerStrays |= happened.Kind == InputKind.PointerCancel || Vector2.Distance(happened.Position, pressedAt) > TapSlop;
        if (happened.Kind != InputKind.PointerCancel)
        {
            Pointer = happened.Position;
            // The first place it is seen at is no movement.
            if (!pointerSeen) lastPointer = Pointer;
            lastPointer -= happened.Push;
            pointerSeen = true;
        }
        if ((uint)button > 6) return;
        if (happened.Kind == InputKind.PointerDown) Press(Key.Mouse0 + button);
        else if (happened.Kind != InputKind.PointerMove) Release(Key.Mouse0 + button);
    }

    static void ApplyTouch(in InputEvent happened)
    {
        var pointer = happened.Pointer;
        var at = touches.FindIndex(touch => touch.Pointer == pointer && touch.IsDown);
        if (happened.Kind == InputKind.PointerDown)
        {
            if (at < 0)
            {
                if (Leads(happened)) (leadingFinger, held[(int)Key.Mouse0], tapsWorld) = (pointer, false, Router.Pick(happened.Position) is null);
                // Two of them turn and zoom the view, even when one rests.
                else if (Router.Pick(happened.Position) is null) FingerStrays = true;
                touches.Add(new(pointer, TouchPhase.Began, happened.Position, default));
            }
        }
        else if (at >= 0)
        {
            var touch = touches[at];
            var phase = happened.Kind switch
            {
                InputKind.PointerUp => TouchPhase.Ended,
                InputKind.PointerCancel => TouchPhase.Cancelled,
                // Whoever looks once a frame must see that it began.
                _ => touch.Phase == TouchPhase.Began ? TouchPhase.Began : TouchPhase.Moved,
            };
            var position = phase == TouchPhase.Cancelled ? touch.Position : happened.Position;
            touches[at] = new(pointer, phase, position, touch.Step + position - touch.Position);
        }
        if (pointer == leadingFinger) ApplyMouse(happened, 0);
    }

    static bool Leads(in InputEvent comesDown) =>
        LeadingFinger is not { IsDown: true } || Router.HasPointer(leadingFinger) && Router.Pick(comesDown.Position) is null;

    static void Press(Key key)
    {
        if ((uint)key >= KeyCount || key == Key.None || held[(int)key]) return;
        held[(int)key] = pressed[(int)key] = true;
    }

    static void Release(Key key)
    {
        if (!Has(held, key)) return;
        held[(int)key] = false;
        released[(int)key] = true;
    }

    /// <summary>Lets everything go: keys come up, and what a pointer had begun is called off rather than done.</summary>
    static void LetGo()
    {
        foreach (var touch in touches.ToArray())
            if (touch.IsDown)
                Happen(new(InputKind.PointerCancel) { Pointer = touch.Pointer, Device = PointerDevice.Touch, Position = touch.Position });
        for (var key = Key.None; key <= Key.Mouse6; key++)
        {
            if (!held[(int)key]) continue;
            Happen(key >= Key.Mouse0
                ? new(InputKind.PointerCancel) { Button = key - Key.Mouse0, Position = Pointer }
                : new(InputKind.KeyUp) { Key = key });
        }
    }

    static void ForgetState()
    {
        Array.Clear(held);
        Array.Clear(pressed);
        Array.Clear(released);
        touches.Clear();
        Pointer = lastPointer = PointerStep = Wheel = default;
        pointerSeen = FingerStrays = false;
        horizontal = vertical = 0;
    }
}
