namespace Selvane;

/// <summary>Lists of listeners by name that may change while they are called: a change makes a new array.</summary>
static class Handlers
{
    public static void Add<T>(Dictionary<string, T[]> lists, string name, T handler) where T : Delegate =>
        lists[name] = [.. lists.GetValueOrDefault(name) ?? [], handler];

    /// <summary>Removes one occurrence; a name without listeners is dropped.</summary>
    public static void Remove<T>(Dictionary<string, T[]> lists, string name, T handler) where T : Delegate
    {
        if (!lists.TryGetValue(name, out var list) || Array.IndexOf(list, handler) is not (>= 0 and var at)) return;
        if (list.Length == 1) lists.Remove(name);
        else lists[name] = [.. list[..at], .. list[(at + 1)..]];
    }
}
