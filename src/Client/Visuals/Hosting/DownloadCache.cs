namespace Qel;

/// <summary>Downloaded assets by name. Nobody waits for one, each is asked for once, and one that failed stays missing.</summary>
/// <param name="folder">What stands before a name in its key.</param>
/// <param name="missing">Hears the key of each that could not be had.</param>
public sealed class DownloadCache<T>(string folder, Action<string>? missing = null) where T : class
{
    readonly Dictionary<string, ContentLoad<T>> loads = [];

    /// <summary>Null until it is there; the first question starts its download.</summary>
    public T? Get(string? name)
    {
        if (string.IsNullOrEmpty(name)) return null;
        if (loads.TryGetValue(name, out var known)) return known.Result;
        var load = loads[name] = Bundles.Load<T>(folder + name);
        load.Completed += done =>
        {
            if (done is { IsValid: true, Succeeded: false }) missing?.Invoke(done.Name);
        };
        return null;
    }

    public void Warm(params IEnumerable<string?> names)
    {
        foreach (var name in names) Get(name);
    }

    /// <summary>Gives back all that it holds.</summary>
    public void Release()
    {
        foreach (var load in loads.Values) load.Release();
        loads.Clear();
    }
}
