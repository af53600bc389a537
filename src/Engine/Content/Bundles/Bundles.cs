namespace Diya;

/// <summary>
/// Downloadable content by key: texts, pictures, sounds, records and placement lists, in bundles that any static web server offers.
/// Catalogues say what there is; what is not on the device is fetched when it is asked for. Whoever loads something releases it.
/// </summary>
public static partial class Bundles
{
    const string CatalogueFile = "catalog.json";
    const int LargestCatalogue = 64 << 20;

    static readonly List<Catalogue> catalogues = [];
    static readonly Dictionary<string, string> newer = [];
    static ContentLoad? started;

    /// <summary>
    /// The web address that the remote catalogue and its bundles lie under; empty for none. After a change the catalogues are read anew.
    /// </summary>
    public static string Address
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            started = null;
            catalogues.RemoveAll(static old => old.IsRemote);
        }
    } = "";

    /// <summary>The catalogues in which keys are looked up, in this order.</summary>
    public static IReadOnlyList<Catalogue> Catalogues => catalogues;

    /// <summary>The catalogues have been read.</summary>
    public static bool IsReady => started is { Succeeded: true };

    /// <summary>How many bundles are fetched at once.</summary>
    public static int MostRequests { get => BundleStore.MostRequests; set => BundleStore.MostRequests = value; }

    /// <summary>
    /// Reads the catalogue that came with the game and the remote one, or its last good copy. Everything else waits for this and starts it
    /// when nobody has.
    /// </summary>
    public static ContentLoad Start() => started ??= Begin(new ContentLoad("catalogues"), async _ =>
    {
        var own = Path.Combine(Engine.Options.ContentFolder, "bundles");
        await ReadFile(Path.Combine(own, CatalogueFile), own);
        if (Address.Length == 0) return;
        var (fresh, error) = await Fetch(Address);
        if (fresh is not null && Accept(fresh))
        {
            BundleStore.KeepOnly(catalogues[^1].Bundles);
            return;
        }
        if (error.Length > 0) Log.Info($"The catalogue of {Address} is not to be had ({error}); the last one counts.");
        await ReadFile(Files.DataPath("content", CatalogueFile), Address);
    });

    /// <summary>A catalogue on the device that is in disorder, or cannot be read, does not keep the others from being used.</summary>
    static async Task ReadFile(string file, string address)
    {
        if (!File.Exists(file)) return;
        try
        {
            Use(Catalogue.Read(await Clock.KeepPaceWith(File.ReadAllTextAsync(file)), address));
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"\"{file}\" is not used: {exception.Message}");
        }
    }

    static async Task<(string? Text, string Error)> Fetch(string address)
    {
        var answer = await Web.Send(new($"{address.TrimEnd('/')}/{CatalogueFile}") { Seconds = 10, LargestAnswer = LargestCatalogue });
        return answer.Succeeded ? (answer.Text, "") : (null, answer.Error);
    }

    /// <summary>Takes a catalogue into use and keeps it for the next start; false when it is in disorder.</summary>
    static bool Accept(string text)
    {
        try
        {
            Use(Catalogue.Read(text, Address));
        }
        catch (InvalidDataException exception)
        {
            Log.Warning("The new catalogue is refused", exception);
            return false;
        }
        Keep(text);
        return true;
    }

    /// <summary>A full disk does not keep the catalogue from being used now.</summary>
    static void Keep(string text)
    {
        try
        {
            Files.Replace(Files.DataPath("content", CatalogueFile), System.Text.Encoding.UTF8.GetBytes(text));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning("The catalogue of downloads cannot be kept for the next start", exception);
        }
    }

    /// <summary>Takes a catalogue into use. There is one of each kind, and the one that came with the game is asked first.</summary>
    static void Use(Catalogue catalogue)
    {
        catalogues.RemoveAll(old => old.IsRemote == catalogue.IsRemote);
        catalogues.Insert(catalogue.IsRemote ? catalogues.Count : 0, catalogue);
    }

    /// <summary>Asks the server for newer catalogues; gives the addresses of those that changed.</summary>
    public static ContentLoad<IReadOnlyList<string>> CheckCatalogues() =>
        Begin(new ContentLoad<IReadOnlyList<string>>("catalogue check"), async load =>
    {
        await Ready();
        newer.Clear();
        if (Address.Length > 0)
        {
            var (text, error) = await Fetch(Address);
            if (text is null) throw new IOException(error);
            if (Catalogue.Read(text, Address).Stamp != catalogues.Find(static old => old.IsRemote)?.Stamp) newer[Address] = text;
        }
        load.Result = [.. newer.Keys];
    });

    /// <summary>
    /// Takes newer catalogues into use, all or those with these addresses. Assets that changed are fetched when they are next asked for.
    /// </summary>
    public static ContentLoad UpdateCatalogues(IEnumerable<string>? addresses = null) => Begin(new ContentLoad("catalogue update"), async _ =>
    {
        if (newer.Count == 0)
        {
            var check = CheckCatalogues();
            await check.Task;
            if (check.Error is { } error) throw error;
        }
        foreach (var address in (addresses ?? newer.Keys).ToArray())
            if (newer.Remove(address, out var text) && !Accept(text))
                throw new InvalidDataException($"The new catalogue of {address} is in disorder.");
    });

    static async Task Ready()
    {
        var start = Start();
        await start.Task;
        if (start.Error is { } error) throw error;
    }

    static TLoad Begin<TLoad>(TLoad load, Func<TLoad, Task> work) where TLoad : ContentLoad
    {
        load.Task = Run();
        return load;

        async Task Run()
        {
            // Nobody sees it finished before having it in hand.
            await Task.Yield();
            Exception? error = null;
            try
            {
                await work(load);
            }
            catch (Exception exception)
            {
                error = exception;
            }
            load.Finish(error);
        }
    }

    [OnLoad(StartStep.EngineParts)]
    static void Reset()
    {
        catalogues.Clear();
        loaded.Clear();
        newer.Clear();
        started = null;
        Address = "";
        Scenes.Sources.Add(new BundleScenes());
    }
}
