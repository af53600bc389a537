namespace Qel;

/// <summary>
/// Which of several things have been asked of the server and are not answered yet, so that none is asked twice. After some seconds of
/// silence it may be asked again.
/// </summary>
sealed class Asked<T>(double seconds) where T : notnull
{
    readonly Dictionary<T, double> until = [];

    public bool Contains(T thing) => until.TryGetValue(thing, out var end) && Clock.UnscaledTime < end;

    /// <summary>True when it may be asked for.</summary>
    public bool Begin(T thing)
    {
        if (Contains(thing)) return false;
        until[thing] = Clock.UnscaledTime + seconds;
        return true;
    }

    public void Clear() => until.Clear();
}
