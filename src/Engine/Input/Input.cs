namespace Diya;

/// <summary>What the player does with keys, pointer and fingers.</summary>
public static class Input
{
    static readonly List<InputEvent> coming = [], events = [];

    /// <summary>What happened since the last frame, in order.</summary>
    public static IReadOnlyList<InputEvent> Events => events;

    /// <summary>Lets something happen in the next frame, as if the player had done it.</summary>
    public static void Feed(InputEvent happened) => coming.Add(happened);

    [OnLoad(LoadPhase.Reset, -900)]
    static void Reset()
    {
        coming.Clear();
        events.Clear();
        Engine.Each(FrameMoment.Input, static () =>
        {
            events.Clear();
            events.AddRange(coming);
            coming.Clear();
        });
    }
}
