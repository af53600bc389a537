namespace Selvane;

/// <summary>
/// The time that one character spends in the world, over any number of scenes: from being let in to a logout, a lost server or a portal to
/// another world.
/// </summary>
public static class Stay
{
    public static bool IsOn { get; private set; }

    /// <summary>Comes once when the character leaves, by whatever road. The player, and what is kept for it, are still there.</summary>
    public static event Action? Ended;

    /// <summary>Another object whenever a world has been left: what was noted under the last one is no longer true.</summary>
    internal static object Token { get; private set; } = new();

    internal static void Begin() => IsOn = true;

    internal static void End()
    {
        if (IsOn)
        {
            IsOn = false;
            Guarded.Raise(Ended);
        }
        Token = new();
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        IsOn = false;
        Ended = null;
        Token = new();
    }
}
