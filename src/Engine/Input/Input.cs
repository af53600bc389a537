namespace Diya;

/// <summary>
/// Keys, pointer and fingers: as events, in order, and as a state that stands still within a frame. When the window loses the keyboard, everything
/// held is let go.
/// </summary>
public static partial class Input
{
    static readonly List<InputEvent> coming = [], events = [];

    /// <summary>All that happened since the last frame, in order.</summary>
    public static IReadOnlyList<InputEvent> Events => events;

    /// <summary>Whether the window has the keyboard.</summary>
    public static bool HasFocus { get; private set; } = true;

    /// <summary>Lets something happen in the next frame, as if the player had done it.</summary>
    public static void Feed(InputEvent happened) => coming.Add(happened);

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        coming.Clear();
        events.Clear();
        ForgetState();
        HasFocus = true;
        Engine.Each(FrameStep.Input, Update);
    }

    static void Update()
    {
        events.Clear();
        StartFrame();
        foreach (var happened in coming)
        {
            if (happened.Kind == InputKind.FocusLost) LetGo();
            Happen(happened);
        }
        coming.Clear();
        UpdateAxes();
        foreach (var happened in events)
        {
            if (happened.Kind is not (InputKind.FocusLost or InputKind.FocusGained)) continue;
            var focused = HasFocus = happened.Kind == InputKind.FocusGained;
            Engine.Tell(component => component.OnFocus(focused));
        }
    }

    /// <summary>
    /// Keys that wrote text come up when the writing ends: input methods can keep the news of their release to themselves. The key that
    /// ended it is still being pressed.
    /// </summary>
    internal static void EndTyping()
    {
        for (var key = Key.None; key < Key.RightShift; key++)
            if (held[(int)key] && !pressed[(int)key]) Feed(new(InputKind.KeyUp) { Key = key });
    }

    static void Happen(InputEvent happened)
    {
        // The system never heard that it came up, and takes a new press for the old one.
        if (happened is { Kind: InputKind.KeyDown, Repeated: true } && !IsHeld(happened.Key)) happened = happened with { Repeated = false };
        events.Add(happened);
        Apply(happened);
    }
}
