namespace Qel;

/// <summary>
/// The way to a window that lives in a project above, or that differs between the set-ups: <c>Door&lt;IMailDoor&gt;.Window?.Toggle()</c>.
/// Whatever <see cref="StandsInAttribute">stands in the set-up</see> is found under each interface that it implements.
/// </summary>
public static class Door<T> where T : class
{
    /// <summary>Null where the set-up has no such window, and outside of its time.</summary>
    public static T? Window => Doors.Find<T>() as T;
}

/// <summary>Finds the window, or another component, behind a <see cref="Door{T}"/>.</summary>
public static class Doors
{
    static readonly List<Component> windows = [];
    /// <summary>The answers so far, by interface; null where nothing stands behind it.</summary>
    static readonly Dictionary<Type, Component?> found = [];

    /// <summary>For a window that somebody makes by hand; until it is destroyed it is found before those of the set-up.</summary>
    public static void Add(Component window)
    {
        windows.RemoveAll(other => other.Destroyed || other == window);
        windows.Insert(0, window);
        found.Clear();
    }

    internal static void AddAll(IEnumerable<Component> fresh)
    {
        windows.RemoveAll(static window => window.Destroyed);
        windows.AddRange(fresh);
        found.Clear();
    }

    internal static Component? Find<T>()
    {
        // Some are asked for in every frame, also where the set-up has none.
        if (found.TryGetValue(typeof(T), out var known) && known is not { Destroyed: true }) return known;
        return found[typeof(T)] = windows.Find(static window => window is T && !window.Destroyed);
    }

    [OnLoad(StartStep.GameParts)]
    static void Reset()
    {
        windows.Clear();
        found.Clear();
    }
}
