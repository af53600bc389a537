namespace Selvane;

/// <summary>Keeps a gap of so many seconds between two messages of a kind.</summary>
public sealed class Throttle(float seconds)
{
    double freeAt = double.NegativeInfinity;
    (Action Action, object Stay)? waiting;
    bool isWatched;

    /// <summary>Whether an action waits for the end of the gap.</summary>
    public bool IsWaiting => waiting?.Stay == Stay.Token;

    /// <summary>False within the gap; else true, and a new gap begins.</summary>
    public bool Try()
    {
        if (Clock.UnscaledTime < freeAt) return false;
        freeAt = Clock.UnscaledTime + seconds;
        return true;
    }

    /// <summary>Runs the action now, or when the gap is over. Of several within one gap the latest runs, so the last change is never lost.</summary>
    public void Soon(Action action)
    {
        waiting = (action, Stay.Token);
        RunWaiting();
    }

    /// <summary>Runs an action that must not wait, in place of the one that does.</summary>
    public void Now(Action action)
    {
        Cancel();
        freeAt = Clock.UnscaledTime + seconds;
        action();
    }

    /// <summary>Drops the action that waits. So does the end of the stay.</summary>
    public void Cancel() => waiting = null;

    void RunWaiting()
    {
        if (!IsWaiting) return;
        if (Clock.UnscaledTime >= freeAt)
        {
            Now(waiting!.Value.Action);
        }
        else if (!isWatched)
        {
            isWatched = true;
            Clock.Later(freeAt - Clock.UnscaledTime, () =>
            {
                isWatched = false;
                RunWaiting();
            });
        }
    }
}
