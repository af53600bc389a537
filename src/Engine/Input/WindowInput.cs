/*
 * Receives the window's raw SDL events through Take, which sorts them by type and hands input on
 * to Input.Feed as InputEvents. Positions are turned from SDL's top-left origin into pixels from
 * the bottom left on the way. The fingers list carries state between events: it gives a touch its
 * pointer number from press to release, and a left button that plays a finger goes through the
 * same list. Text also passes TextEntry, which holds back a composition that was already taken.
 * Minimizing and restoring are told to the components instead of being fed as input.
 */
using SDL;
using static SDL.SDL3;

namespace Diya;

/// <summary>Turns what the system reports about the window into input events.</summary>
static unsafe class WindowInput
{
    /// <summary>
    /// The index plus one is the pointer number, and a default entry is a free slot. Entries are
    /// not removed on release, since that would renumber the fingers still down.
    /// </summary>
    static readonly List<(SDL_TouchID, SDL_FingerID)> fingers = [];
    /// <summary>The finger that the left button stands for.</summary>
    static readonly (SDL_TouchID, SDL_FingerID) mouse = (SDL_MOUSE_TOUCHID, (SDL_FingerID)1);

    /// <summary>Pixels per unit of the system's coordinates.</summary>
    public static float Density => Window.IsOpen && SDL_GetWindowPixelDensity(Window.Handle) is > 0 and var density ? density : 1;

    static void Take(SDL_Event raw)
    {
        switch (raw.Type)
        {
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP: TakeKey(raw.key); break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                // WasTaken also forgets the text it compares, so the order matters: after
                // EndComposition("ka") the first "ka" is dropped and a second one is fed.
                if (raw.text.GetText() is { } text && !TextEntry.WasTaken(text)) Input.Feed(new(InputKind.Text) { Text = text });
                break;

            case SDL_EventType.SDL_EVENT_TEXT_EDITING: TakeComposition(raw.edit.GetText() ?? "", raw.edit.start, raw.edit.length); break;

            case SDL_EventType.SDL_EVENT_MOUSE_MOTION: TakeMotion(raw.motion); break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP: TakeButton(raw.button); break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: TakeWheel(raw.wheel); break;

            case SDL_EventType.SDL_EVENT_FINGER_DOWN: TakeFinger(raw.tfinger, InputKind.PointerDown); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: TakeFinger(raw.tfinger, InputKind.PointerMove); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: TakeFinger(raw.tfinger, InputKind.PointerUp); break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: TakeFinger(raw.tfinger, InputKind.PointerCancel); break;

            // Button is -1 because 0 would name the left button.
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE: Input.Feed(new(InputKind.PointerGone) { Button = -1 }); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: Input.Feed(new(InputKind.FocusLost)); break;
            // A good moment to save: nobody plays, and a desktop may end what it does not show.
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED:
                // Components hear of the pause before the save, so preferences they set in OnPause
                // are still written.
                Engine.Tell(static component => component.OnPause(true));
                Preferences.Save();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED: Engine.Tell(static component => component.OnPause(false)); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: Input.Feed(new(InputKind.FocusGained)); break;
        }
    }

    static Modifiers Held => KeyTranslation.Modifiers(SDL_GetModState());

    /// <summary>
    /// With density 2 and a screen 1200 pixels high, (100, 50) becomes (200, 1100).
    /// </summary>
    static Vector2 Place(float x, float y)
    {
        var density = Density;
        return new(x * density, Screen.Height - y * density);
    }

    static void TakeKey(in SDL_KeyboardEvent key)
    {
        // Called for its side effect: text that follows a new key press is freshly typed and must
        // not be mistaken for a late composition.
        if (key.down) TextEntry.WasTaken(null);
        // While typing is on, letters arrive as Text events, so the key carries none; otherwise
        // they would come twice.
        Input.Feed(new(key.down ? InputKind.KeyDown : InputKind.KeyUp)
        {
            Key = KeyTranslation.Find(key.key, key.scancode),
            Repeated = key.repeat,
            Modifiers = KeyTranslation.Modifiers(key.mod),
            Text = key.down && !TextEntry.IsOn ? Letter(key) : null,
        });
    }

    /// <summary>What a key writes by itself, without any input method.</summary>
    static string? Letter(in SDL_KeyboardEvent key) =>
        (KeyTranslation.Modifiers(key.mod) & ~Modifiers.Shift) == 0
        && (uint)SDL_GetKeyFromScancode(key.scancode, key.mod, false) is >= ' ' and < 0x110000 and not 127 and var letter
            ? char.ConvertFromUtf32((int)letter)
            : null;

    static void TakeMotion(in SDL_MouseMotionEvent motion)
    {
        // The mouse is in the list from the press that TakeButton passed on until its release, so
        // a drag in between moves that finger.
        if (fingers.Contains(mouse)) TakeFinger(mouse, Place(motion.x, motion.y), InputKind.PointerMove);
        // A finger hovers over nothing, so no hint stays where one has tapped, or turned the wheel.
        else if (Input.MouseIsFinger && motion.state == 0) Input.Feed(new(InputKind.PointerGone) { Button = -1 });
        else if (IsRepeated(motion.which)) return;
        else if (!Cursor.IsStill) Input.Feed(new(InputKind.PointerMove) { Position = Place(motion.x, motion.y), Modifiers = Held });
        else Input.Feed(new(InputKind.PointerMove)
        {
            Position = Input.Pointer,
            Push = new Vector2(motion.xrel, -motion.yrel) * Density,
            Modifiers = Held,
        });
    }

    static void TakeButton(in SDL_MouseButtonEvent button)
    {
        // Must come before anything is fed, or a tap would count once as a finger and once as a
        // mouse button.
        if (IsRepeated(button.which)) return;
        if (Input.MouseIsFinger && button.Button == SDLButton.SDL_BUTTON_LEFT)
        {
            TakeFinger(mouse, Place(button.x, button.y), button.down ? InputKind.PointerDown : InputKind.PointerUp);
            return;
        }
        // SDL counts left 1, middle 2, right 3, so right and middle change places; further buttons
        // move down by one, 4 becoming 3.
        Input.Feed(new(button.down ? InputKind.PointerDown : InputKind.PointerUp)
        {
            Button = button.Button switch
            {
                SDLButton.SDL_BUTTON_LEFT => 0,
                SDLButton.SDL_BUTTON_RIGHT => 1,
                SDLButton.SDL_BUTTON_MIDDLE => 2,
                var other => (int)other - 1,
            },
            Clicks = button.clicks,
            Position = Cursor.IsStill ? Input.Pointer : Place(button.x, button.y),
            Modifiers = Held,
        });
    }

    /// <summary>The system repeats the first finger as a mouse; we have our own way for that.</summary>
    static bool IsRepeated(SDL_MouseID mouse) => mouse == SDL_TOUCH_MOUSEID;

    static void TakeWheel(in SDL_MouseWheelEvent wheel)
    {
        // Flipped events carry reversed values, which this turns back. SDL's positive Y points
        // away from the player, hence the further minus below.
        var turned = wheel.direction == SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED ? -1 : 1;
        Input.Feed(new(InputKind.Wheel)
        {
            Wheel = new Vector2(wheel.x, -wheel.y) * turned,
            Position = Place(wheel.mouse_x, wheel.mouse_y),
            Modifiers = Held,
        });
    }

    /// <summary>The system counts in letters, our texts in 16-bit units.</summary>
    static void TakeComposition(string text, int start, int length)
    {
        // Steps over whole letters, two units for a surrogate pair; the final Min keeps a lone
        // high surrogate at the end from pointing past the text.
        int Units(int letters)
        {
            var at = 0;
            for (; letters > 0 && at < text.Length; letters--) at += char.IsHighSurrogate(text[at]) ? 2 : 1;
            return Math.Min(at, text.Length);
        }
        // An empty text reports the end of a composition and leaves the memory alone, since the
        // late text may still follow.
        if (text.Length > 0) TextEntry.WasTaken(null);
        var caret = start < 0 ? text.Length : Units(start);
        // For "😀ab" with start 1 and length 1, the caret is at 2 and the marked part ends at 3, so
        // Marked is 1.
        Input.Feed(new(InputKind.Composition) { Text = text, Caret = caret, Marked = length <= 0 ? 0 : Units(Math.Max(0, start) + length) - caret });
    }

    /// <summary>
    /// SDL gives touches as fractions from the top left: y 0.25 on a height of 1000 becomes 750.
    /// </summary>
    static void TakeFinger(in SDL_TouchFingerEvent finger, InputKind kind) =>
        TakeFinger((finger.touchID, finger.fingerID), new(finger.x * Screen.Width, (1 - finger.y) * Screen.Height), kind);

    static void TakeFinger((SDL_TouchID, SDL_FingerID) key, Vector2 place, InputKind kind)
    {
        var number = fingers.IndexOf(key);
        if (number < 0)
        {
            // A move or release of a finger that was not seen going down has no number, so it is
            // dropped.
            if (kind != InputKind.PointerDown) return;
            // The lowest free slot is reused before the list grows: when finger 1 lifts while 2
            // stays down, the next touch is 1 again.
            number = fingers.IndexOf(default);
            if (number < 0)
            {
                number = fingers.Count;
                fingers.Add(key);
            }
            else
            {
                fingers[number] = key;
            }
        }
        // The slot is freed before the event is fed; the event still carries the number found
        // above.
        if (kind is InputKind.PointerUp or InputKind.PointerCancel) fingers[number] = default;
        Input.Feed(new(kind)
        {
            Pointer = number + 1,
            Device = PointerDevice.Touch,
            Position = place,
            Clicks = 1,
            Modifiers = Held,
        });
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        fingers.Clear();
        Window.Happened += Take;
    }
}
