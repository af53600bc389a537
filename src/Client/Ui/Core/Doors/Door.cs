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

/// <summary>What can be reached through a <see cref="Door{T}"/>.</summary>
public static class Doors
{
    static readonly List<Component> windows = [];
    /// <summary>Those that have been asked for, by their interface.</summary>
    static readonly Dictionary<Type, Component> found = [];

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
    }

    internal static Component? Find<T>()
    {
        if (found.GetValueOrDefault(typeof(T)).Live() is { } known) return known;
        var window = windows.Find(static window => window is T && !window.Destroyed);
        if (window is not null) found[typeof(T)] = window;
        return window;
    }

    [OnLoad(LoadPhase.Reset, -100)]
    static void Reset()
    {
        windows.Clear();
        found.Clear();
    }
}
