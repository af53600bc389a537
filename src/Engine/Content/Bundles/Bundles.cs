namespace Diya;

/// <summary>
/// Downloadable content by key: texts, pictures, sounds, records and placement lists, in bundles that any static web server offers. Catalogues say what there is;
/// what is not on the device is fetched when it is asked for. Whoever loads something releases it.
/// </summary>
public static class Bundles
{
    const string CatalogueFile = "catalog.json";
    const int LargestCatalogue = 64 << 20;

    static readonly List<Catalogue> catalogues = [];
    static readonly Dictionary<(string File, string Path, Type Type), Loaded> loaded = [];
    static readonly Dictionary<string, string> newer = [];
    static ContentLoad? started;
    static int underWay;

    /// <summary>The web address that the remote catalogue and its bundles lie under; empty for none. Set it before <see cref="Start"/>.</summary>
    public static string Address { get; set; } = "";

    /// <summary>The catalogues in which keys are looked up, in this order.</summary>
    public static IReadOnlyList<Catalogue> Catalogues => catalogues;

    /// <summary>How many bundles are fetched at once.</summary>
    public static int MostRequests { get => BundleStore.MostRequests; set => BundleStore.MostRequests = value; }

    /// <summary>An asset in memory and how many hold it.</summary>
    sealed class Loaded
    {
        public required Task<object> Value;
        public int Holders;
    }

    /// <summary>Reads the catalogue that came with the game and the remote one, or its last good copy. Everything else waits for this and starts it when nobody has.</summary>
    public static ContentLoad Start() => started ??= Begin(new ContentLoad("catalogues"), async _ =>
    {
        var own = Path.Combine(Engine.Options.ContentFolder, "bundles");
        if (File.Exists(Path.Combine(own, CatalogueFile))) catalogues.Add(Catalogue.Read(await File.ReadAllTextAsync(Path.Combine(own, CatalogueFile)), own));
        if (Address.Length == 0) return;
        var (fresh, error) = await Fetch(Address);
        if (fresh is not null && Accept(fresh)) return;
        if (error.Length > 0) Log.Info($"The catalogue of {Address} is not to be had ({error}); the last one counts.");
        var kept = Files.DataPath("content", CatalogueFile);
        if (File.Exists(kept)) catalogues.Add(Catalogue.Read(await File.ReadAllTextAsync(kept), Address));
    });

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
            var catalogue = Catalogue.Read(text, Address);
            Files.Replace(Files.DataPath("content", CatalogueFile), System.Text.Encoding.UTF8.GetBytes(text));
            catalogues.RemoveAll(static old => old.IsRemote);
            catalogues.Add(catalogue);
            return true;
        }
        catch (InvalidDataException exception)
        {
            Log.Warning(exception.Message);
            return false;
        }
    }

    /// <summary>Asks the server for newer catalogues; gives the addresses of those that changed.</summary>
    public static ContentLoad<IReadOnlyList<string>> CheckCatalogues() => Begin(new ContentLoad<IReadOnlyList<string>>("catalogue check"), async load =>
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

    /// <summary>Takes newer catalogues into use, all or those with these addresses. Assets that changed are fetched when they are next asked for.</summary>
    public static ContentLoad UpdateCatalogues(IEnumerable<string>? addresses = null) => Begin(new ContentLoad("catalogue update"), async _ =>
    {
        if (newer.Count == 0)
        {
            var check = CheckCatalogues();
            await check.Task;
            if (check.Error is { } error) throw error;
        }
        foreach (var address in (addresses ?? newer.Keys).ToArray())
            if (newer.Remove(address, out var text) && !Accept(text)) throw new InvalidDataException($"The new catalogue of {address} is in disorder.");
    });

    /// <summary>The places under a key or label, in the first catalogue that has any.</summary>
    public static IReadOnlyList<ContentPlace> Locate(string key)
    {
        foreach (var catalogue in catalogues)
            if (catalogue.Locate(key) is { Count: > 0 } places) return places;
        return [];
    }

    /// <summary>Whether there is an asset of this kind under a key, on the device or not.</summary>
    public static bool Has<T>(string key) where T : class => Locate(key).Any(static place => ContentReaders.CanRead(typeof(T), place.Path));

    /// <summary>Loads the asset under a key.</summary>
    public static ContentLoad<T> Load<T>(string key) where T : class => Begin(new ContentLoad<T>(key), async load =>
    {
        await Ready();
        var place = Find<T>(key);
        Count(load, [place.Bundle]);
        load.Result = await Hold<T>(load, place);
    });

    /// <summary>Loads every asset of this kind under a label.</summary>
    public static ContentLoad<IReadOnlyList<T>> LoadAll<T>(string label) where T : class => Begin(new ContentLoad<IReadOnlyList<T>>(label), async load =>
    {
        await Ready();
        var places = Places(label).Where(place => ContentReaders.CanRead(typeof(T), place.Path)).ToArray();
        Count(load, places.Select(static place => place.Bundle));
        load.Result = await Task.WhenAll(places.Select(place => Hold<T>(load, place)));
    });

    /// <summary>Loads what is on the device already, before it returns; null when it is not, or there is no such key.</summary>
    public static T? LoadNow<T>(string key) where T : class
    {
        var place = Locate(key).FirstOrDefault(place => ContentReaders.CanRead(typeof(T), place.Path));
        return place is not null && Closure([place.Bundle]).All(static bundle => bundle.IsHere) ? ContentReaders.Read<T>(place.Path, BundleStore.Read(place.Bundle, place.Path)) : null;
    }

    /// <summary>How many bytes these keys and labels still need from the server: 0 when all is here. Fails for a key that does not exist; needs no network.</summary>
    public static ContentLoad<long> AskSize(params IEnumerable<string> keys) => Begin(new ContentLoad<long>("size"), async load =>
    {
        await Ready();
        load.Result = Closure(keys.SelectMany(Places).Select(static place => place.Bundle)).Sum(static bundle => bundle.Missing);
    });

    /// <summary>Brings everything behind these keys and labels to the device.</summary>
    public static ContentLoad Download(params IEnumerable<string> keys) => Begin(new ContentLoad("download"), async load =>
    {
        await Ready();
        await Bring(Count(load, keys.SelectMany(Places).Select(static place => place.Bundle)));
    });

    public static ContentLoad Download(IEnumerable<Bundle> bundles) => Begin(new ContentLoad("download"), load => Bring(Count(load, bundles)));

    static async Task Ready()
    {
        var start = Start();
        await start.Task;
        if (start.Error is { } error) throw error;
    }

    static IReadOnlyList<ContentPlace> Places(string key) => Locate(key) is { Count: > 0 } places ? places : throw new KeyNotFoundException($"There is no content \"{key}\".");

    static ContentPlace Find<T>(string key) =>
        Places(key).FirstOrDefault(place => ContentReaders.CanRead(typeof(T), place.Path)) ?? throw new InvalidDataException($"The content \"{key}\" is no {typeof(T).Name}.");

    /// <summary>Bundles with all that they need, each once.</summary>
    static List<Bundle> Closure(IEnumerable<Bundle> bundles)
    {
        var all = new List<Bundle>();
        var left = new Stack<Bundle>(bundles);
        while (left.TryPop(out var bundle))
        {
            if (all.Contains(bundle)) continue;
            all.Add(bundle);
            foreach (var needed in bundle.Needs) left.Push(needed);
        }
        return all;
    }

    /// <summary>Lets a load tell how far its bundles are; gives them all.</summary>
    static List<Bundle> Count(ContentLoad load, IEnumerable<Bundle> bundles)
    {
        var all = Closure(bundles);
        var fetches = all.Where(static bundle => !bundle.IsHere).Select(BundleStore.Get).ToArray();
        var total = fetches.Sum(static fetch => fetch.Bundle.Size);
        load.Count = () => (fetches.Sum(static fetch => fetch.Bytes), total);
        return all;
    }

    static Task Bring(IEnumerable<Bundle> bundles) => Task.WhenAll(bundles.Select(static bundle => BundleStore.Get(bundle).Done.Task));

    /// <summary>Loads an asset once for all who hold it; the last who releases it lets it go.</summary>
    static async Task<T> Hold<T>(ContentLoad load, ContentPlace place) where T : class
    {
        var key = (place.Bundle.FileName, place.Path, typeof(T));
        if (!loaded.TryGetValue(key, out var asset) || asset.Value.IsFaulted) loaded[key] = asset = new() { Value = Read<T>(place) };
        asset.Holders++;
        void LetGo()
        {
            if (--asset.Holders > 0) return;
            if (loaded.GetValueOrDefault(key) == asset) loaded.Remove(key);
            if (asset.Value is { IsCompletedSuccessfully: true, Result: EngineObject thing }) thing.Destroy();
        }
        load.Give += LetGo;
        return (T)await asset.Value;
    }

    static async Task<object> Read<T>(ContentPlace place) where T : class
    {
        await Bring(Closure([place.Bundle]));
        if (typeof(T) == typeof(Texture))
        {
            var file = await Task.Run(() => BundleStore.Read(place.Bundle, place.Path));
            return await PictureLoader.Decode(place.Key, file) ?? throw new InvalidDataException($"\"{place.Path}\" in {place.Bundle} is no picture.");
        }
        var thing = await Task.Run(() => ContentReaders.Read<T>(place.Path, BundleStore.Read(place.Bundle, place.Path)));
        if (thing is EngineObject named) named.Name = place.Key[(place.Key.LastIndexOf('/') + 1)..];
        return thing;
    }

    static TLoad Begin<TLoad>(TLoad load, Func<TLoad, Task> work) where TLoad : ContentLoad
    {
        load.Task = Run();
        return load;

        async Task Run()
        {
            // Nobody sees it finished before having it in hand.
            underWay++;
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
            underWay--;
            load.Finish(error);
        }
    }

    [OnLoad(LoadPhase.Reset, -950)]
    static void Reset()
    {
        catalogues.Clear();
        loaded.Clear();
        newer.Clear();
        (started, underWay, Address) = (null, 0, "");
        Clock.KeepPaceWhile(static () => underWay > 0);
        Scenes.Sources.Add(new BundleScenes());
    }
}
