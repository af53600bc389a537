using Selvane;

namespace Qel;

/// <summary>
/// What the player does with his own hands: he searches, harvests, opens or speaks. Who leads him ends with it, and automatic play waits until it is
/// done. What a lead does by itself is none, nor is a drop that is picked up in passing, nor a portal.
/// </summary>
public static class HandWork
{
    // In seconds: until the window of a talk has come, and from one window to the next.
    const float Opens = 2, Changes = 0.5f;

    static Func<bool>? lasts;
    static Func<bool>? talk;

    public static bool IsUnderWay
    {
        get
        {
            if (lasts?.Invoke() is false) lasts = null;
            return lasts is not null;
        }
    }

    /// <param name="stillLasts">Null for what is done at once.</param>
    public static void Begin(Func<bool>? stillLasts = null)
    {
        lasts = stillLasts;
        Feet.Meet(Happening.SetsToWork);
    }

    /// <summary>A talk, or the use of something that has a window: it lasts until that is closed.</summary>
    public static void BeginAtWindow()
    {
        // The next page of a talk belongs to it.
        if (talk is null || lasts != talk || !IsUnderWay) talk = UntilWindowsClose();
        Begin(talk);
    }

    /// <summary>The player has turned to something else.</summary>
    internal static void Leave() => lasts = null;

    static Func<bool> UntilWindowsClose()
    {
        var (before, until) = (OpenWindows, Clock.Time + Opens);
        return () =>
        {
            if (OpenWindows > before) until = Clock.Time + Changes;
            return Clock.Time < until;
        };
    }

    /// <summary>Without the bags, which a merchant opens and leaves open.</summary>
    static int OpenWindows => GameWindow.All.Where(static window => window.IsOpen).Concat(SelvaneSettings.Instance?.OpenedWindows ?? [])
        .Count(static window => window is not IInventoryDoor);
}
