namespace Selvane;

/// <summary>Clicks into the world that a tool waits for. They select nobody, use nothing and lead nowhere.</summary>
public static class WorldClicks
{
    static int takenIn = -2;

    /// <summary>Whichever of the tool and its askers comes first in a frame.</summary>
    public static bool AreTaken => Clock.Frame - takenIn <= 1 || WorldBuilderInterface.TakesClicks;

    /// <summary>To be called in each frame in which a click is waited for.</summary>
    public static void Take() => takenIn = Clock.Frame;
}
