namespace Qel;

/// <summary>
/// The templates of coordinated effects by key. It never waits for the network: an effect that is still remote is not drawn this time, and
/// is fetched for the next.
/// </summary>
public static class QelCoordLibrary
{
    /// <summary>All bundles with coordinated effects carry it.</summary>
    const string Label = "qel-coord";
    const string Tag = "[QEL-COORD]";
    const int MostLateLines = 20;

    static readonly Dictionary<string, Template> cache = [];
    static readonly HashSet<string> missing = [], warming = [];
    // They keep their templates loaded for the rest of the run.
    static readonly List<ContentLoad> held = [];
    static int lateLogged;

    public static int Cached => cache.Count;
    public static int Missing => missing.Count;
    public static int Warming => warming.Count;
    public static bool PrefetchStarted { get; private set; }

    /// <summary>The template under a key, or null when there is nothing to draw now.</summary>
    public static Template? Resolve(string? key)
    {
        if (string.IsNullOrEmpty(key)) return null;
        if (cache.TryGetValue(key, out var known) && known.Exists()) return known;
        var template = Resources.Load<Template>(key);
        if (template is null)
        {
            if (missing.Contains(key)) return null;
            Prefetch();
            template = LoadIfAlreadyOnDevice(key);
        }
        if (template is not null) cache[key] = template;
        return template;
    }

    /// <summary>Starts to fetch all coordinated effects, once in a run.</summary>
    public static void Prefetch()
    {
        if (PrefetchStarted) return;
        PrefetchStarted = true;
        Bundles.Download(Label).Completed += static download =>
        {
            Log.Info(download.Succeeded
                ? $"{Tag} coord bundles are on the device; every coord now resolves in-frame."
                : $"{Tag} coord bundles could not all be fetched — coords will be fetched one at a time.");
            download.Release();
        };
    }

    static Template? LoadIfAlreadyOnDevice(string key)
    {
        // Until the catalogues are read nobody knows what there is.
        if (!Bundles.IsReady)
        {
            Warm(key);
            return null;
        }
        if (Bundles.MissingNow(key) is not { } bytes)
            return GiveUp(key, $"no coord named '{key}' — nothing will be drawn for it. Check world_content.coordinated_effects for this row.");
        if (bytes > 0)
        {
            Warm(key);
            if (lateLogged++ < MostLateLines)
                Log.Info($"{Tag} '{key}' is still downloading ({bytes} B) — no visual this time, fetching it for the next one.");
            return null;
        }
        if (QelSceneLoadOp.ActivationHeld)
        {
            Warm(key);
            return null;
        }
        try
        {
            return Bundles.LoadNow<Template>(key) ?? GiveUp(key, $"coord '{key}' failed to load — nothing will be drawn for it.");
        }
        catch (Exception exception)
        {
            return GiveUp(key, $"coord '{key}' could not be resolved ({exception.GetType().Name}) — nothing will be drawn for it.");
        }
    }

    static Template? GiveUp(string key, string why)
    {
        missing.Add(key);
        Log.Warning($"{Tag} {why}");
        return null;
    }

    static void Warm(string key)
    {
        if (cache.ContainsKey(key) || !warming.Add(key)) return;
        var load = Bundles.Load<Template>(key);
        load.Completed += _ =>
        {
            warming.Remove(key);
            if (load.Result is { } template)
            {
                cache[key] = template;
                held.Add(load);
                return;
            }
            load.Release();
            // Bytes that did not come this time may come the next.
            if (Bundles.IsReady && Bundles.MissingNow(key) is null or 0) missing.Add(key);
        };
    }

    [OnLoad(StartStep.GameParts)]
    internal static void ResetStatics()
    {
        cache.Clear();
        missing.Clear();
        warming.Clear();
        held.Clear();
        PrefetchStarted = false;
        lateLogged = 0;
    }
}
