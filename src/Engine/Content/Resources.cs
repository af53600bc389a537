using System.Runtime.CompilerServices;

namespace Diya;

/// <summary>
/// The game's built-in resources by path, without a file ending: templates, pictures, models, sounds, texts, records.
/// A path is only ever looked up here, never joined to a folder, so it may come from a server.
/// </summary>
public static class Resources
{
    static readonly Dictionary<string, List<object>> made = new(StringComparer.OrdinalIgnoreCase);
    static readonly List<(string Prefix, Type Type, Func<string, object?> Make)> makers = [];
    static readonly HashSet<(string, Type)> missing = [];
    // What was put here ready made and could not be had again.
    static readonly HashSet<object> given = new(ReferenceEqualityComparer.Instance);

    /// <summary>Puts a finished resource under a path.</summary>
    public static void Add(string path, object resource)
    {
        given.Add(resource);
        Keep(path, resource);
    }

    static void Keep(string path, object resource)
    {
        path = Clean(path);
        missing.RemoveWhere(entry => entry.Item1.Equals(path, StringComparison.OrdinalIgnoreCase));
        if (!made.TryGetValue(path, out var all)) made[path] = all = [];
        all.RemoveAll(other => other.GetType() == resource.GetType());
        all.Add(resource);
    }

    /// <summary>
    /// Names a maker for resources whose path starts with a prefix. It is asked once for each path, on first use, and answers null for what
    /// it does not know. Later makers are asked first; one with an empty prefix may give a stand-in for anything.
    /// </summary>
    public static void AddMaker<T>(string prefix, Func<string, T?> make) where T : class => makers.Add((prefix, typeof(T), make));

    /// <summary>The resource of that kind at a path, or null.</summary>
    public static T? Load<T>(string? path) where T : class
    {
        if (path is null) return null;
        path = Clean(path);
        if (made.TryGetValue(path, out var all)
            && all.OfType<T>().FirstOrDefault(known => known is not EngineObject { Destroyed: true }) is { } ready)
            return ready;
        if (path.Length == 0 || missing.Contains((path, typeof(T)))) return null;
        if (ContentFiles.Read<T>(path) is { } file)
        {
            Keep(path, file);
            return file;
        }
        for (var i = makers.Count - 1; i >= 0; i--)
        {
            var (prefix, type, make) = makers[i];
            if (!typeof(T).IsAssignableFrom(type) || !path.StartsWith(prefix, StringComparison.OrdinalIgnoreCase)) continue;
            if (make(path) is not T fresh) continue;
            Keep(path, fresh);
            return fresh;
        }
        missing.Add((path, typeof(T)));
        return null;
    }

    /// <summary>Destroys a resource that nobody shows any longer; the next time it is asked for it is made anew.</summary>
    public static void Unload(object? resource)
    {
        if (resource is null) return;
        foreach (var all in made.Values) all.Remove(resource);
        given.Remove(resource);
        (resource as EngineObject)?.Destroy();
    }

    /// <summary>
    /// Lets go of everything that was read or made here and that nobody holds any longer; it comes back when it is asked for again.
    /// The whole game stands still for it, so it is best done while a curtain is down.
    /// </summary>
    public static void UnloadUnused()
    {
        var loose = Loosen();
        GC.Collect();
        foreach (var (path, resource) in loose)
            if (resource.TryGetTarget(out var held)) made[path].Add(held);
        NativeHeap.GiveBack();
    }

    // By itself, so that no reference stays behind on the stack.
    [MethodImpl(MethodImplOptions.NoInlining)]
    static List<(string Path, WeakReference<object> Resource)> Loosen()
    {
        var loose = new List<(string, WeakReference<object>)>();
        foreach (var (path, all) in made)
        {
            foreach (var resource in all)
                if (!given.Contains(resource)) loose.Add((path, new(resource)));
            all.RemoveAll(static resource => !given.Contains(resource));
        }
        return loose;
    }

    /// <summary>Whether anything, of whatever kind, has been put under a path.</summary>
    public static bool Has(string path) => made.ContainsKey(Clean(path));

    /// <summary>The kind of what has been put under a path; null when nothing has.</summary>
    public static Type? KindAt(string path) => made.GetValueOrDefault(Clean(path))?.FirstOrDefault()?.GetType();

    /// <summary>The paths of the content files below a folder.</summary>
    public static IEnumerable<string> FilesBelow(string folder) => ContentFiles.Below(Clean(folder));

    /// <summary>Every resource of a kind that was put at or below a path, and the content files there.</summary>
    public static IEnumerable<T> LoadAll<T>(string below) where T : class
    {
        below = Clean(below);
        foreach (var path in ContentFiles.Below(below)) Load<T>(path);
        return made.Where(entry => below.Length == 0 || entry.Key.Equals(below, StringComparison.OrdinalIgnoreCase)
                || entry.Key.StartsWith(below + "/", StringComparison.OrdinalIgnoreCase))
            .OrderBy(entry => entry.Key, StringComparer.OrdinalIgnoreCase).SelectMany(entry => entry.Value.OfType<T>());
    }

    /// <summary>Old records and servers give whole file names, such as ".../Resources/x/y.prefab"; what counts is "x/y".</summary>
    public static string Clean(string path)
    {
        var folder = path.IndexOf("Resources/", StringComparison.OrdinalIgnoreCase);
        if (folder >= 0) path = path[(folder + 10)..];
        var dot = path.LastIndexOf('.');
        if (dot > path.LastIndexOf('/') && path[dot..] is ".prefab"
            or ".asset" or ".png" or ".tga" or ".mat" or ".txt" or ".json" or ".bytes" or ".wav" or ".ogg" or ".mp3")
            path = path[..dot];
        return path.Replace('\\', '/').Trim('/');
    }

    [OnLoad(StartStep.Groundwork)]
    static void Reset()
    {
        made.Clear();
        given.Clear();
        makers.Clear();
        missing.Clear();
    }
}
