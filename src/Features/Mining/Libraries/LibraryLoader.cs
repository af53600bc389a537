namespace Qel;

/// <summary>Fetches one downloadable record and keeps it for the run. After a failure it waits longer each time before it tries again.</summary>
sealed class LibraryLoader<T>(string address, string tag) where T : class
{
    /// <summary>In seconds.</summary>
    const int FirstDelay = 5, LongestDelay = 120;

    bool requested;
    int fails;
    double retryAt;

    public T? Loaded { get; private set; }
    /// <summary>The last attempt came to nothing.</summary>
    public bool Failed => fails > 0;

    public event Action? Ready;

    /// <summary>Asks for the library. It may be called in every frame: nothing is tried again unless it is.</summary>
    public void Request()
    {
        if (requested || Clock.UnscaledTime < retryAt) return;
        requested = true;
        Load();
    }

    void Load()
    {
        var handle = Bundles.Load<T>(address);
        handle.Completed += _ => OnLoaded(handle);
    }

    void OnLoaded(ContentLoad<T> handle)
    {
        if (handle is { Succeeded: true, Result: { } library })
        {
            Loaded = library;
            fails = 0;
            Listeners.Tell($"{tag} library ready handler", Ready);
            return;
        }
        handle.Release();
        Fail(handle.Error?.Message ?? "no result");
    }

    void Fail(string why)
    {
        var delay = Math.Min(LongestDelay, FirstDelay << Math.Min(fails, 5));
        fails += 1;
        requested = false;
        retryAt = Clock.UnscaledTime + delay;
        Log.Warning($"{tag} library '{address}' did not load ({why}) - retry {fails} in {delay} s");
    }
}
