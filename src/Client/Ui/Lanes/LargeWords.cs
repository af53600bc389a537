namespace Qel;

/// <summary>
/// A new level, a new name, a boss's rise or fall: each wants the top of the screen for itself, so they take turns. Whoever comes meanwhile
/// waits until the last has gone.
/// </summary>
public static class LargeWords
{
    static object? speaker;
    static double until;

    /// <summary>Somebody has the top of the screen.</summary>
    public static bool AreShown => Clock.UnscaledTime < until;

    public static bool MayShow(object who) => who == speaker || !AreShown;

    /// <summary>Gives somebody the turn for so long, also when he has it already.</summary>
    public static void Take(object who, float seconds)
    {
        speaker = who;
        until = Clock.UnscaledTime + seconds;
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        speaker = null;
        until = 0;
    }
}
