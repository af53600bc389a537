namespace Qel;

/// <summary>Shows anew what the server's clock changes, whenever its minute has turned.</summary>
sealed class MinuteHand
{
    readonly List<Action> following = [];
    int lastMinute;

    /// <summary>Whether the clock had arrived when the page was painted.</summary>
    public bool HasTime => lastMinute >= 0;

    static int MinuteNow => QelServerClock.Known ? QelServerClock.ServerNow.Minute : -1;

    /// <summary>The page is painted anew, and nothing on it follows the clock yet.</summary>
    public void Clear()
    {
        following.Clear();
        lastMinute = MinuteNow;
    }

    /// <summary>Shows it now, and at each turn until the page is painted anew.</summary>
    public void Each(Action show)
    {
        show();
        following.Add(show);
    }

    public void Tick()
    {
        if (MinuteNow == lastMinute) return;
        lastMinute = MinuteNow;
        foreach (var show in following.ToArray()) show();
    }
}
