using System.Diagnostics;

namespace Diya;

// Finding, fetching and loading by key.
public static partial class Bundles
{
    static readonly Dictionary<(string File, string Path, Type Type), Loaded> loaded = [];

    /// <summary>An asset in memory and how many hold it.</summary>
    sealed class Loaded
    {
        public required Task<object> Value;
        public int Holders;
    }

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

    /// <summary>Loads the asset under a key; where no catalogue has one, the game's own resource of that path.</summary>
    public static ContentLoad<T> LoadOrBuiltIn<T>(string key) where T : class => Begin(new ContentLoad<T>(key), async load =>
    {
        await Ready();
        load.Result = !Has<T>(key) && Resources.Load<T>(key) is { } own ? own : await Hold<T>(load, Find<T>(key));
    });

    /// <summary>Loads every asset of this kind under a label.</summary>
    public static ContentLoad<IReadOnlyList<T>> LoadAll<T>(string label) where T : class =>
        Begin(new ContentLoad<IReadOnlyList<T>>(label), async load =>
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
        return place is not null && Closure([place.Bundle]).All(static bundle => bundle.IsHere)
            ? ContentReaders.Read<T>(place.Path, BundleStore.Read(place.Bundle, place.Path))
            : null;
    }

    /// <summary>How many bytes a key or label still needs from the server, answered at once; null when the catalogues do not know it.</summary>
    public static long? MissingNow(string key) =>
        Locate(key) is { Count: > 0 } places ? Closure(places.Select(static place => place.Bundle)).Sum(static bundle => bundle.Missing) : null;

    /// <summary>
    /// How many bytes these keys and labels still need from the server: 0 when all is here. Fails for a key that does not exist; needs no
    /// network.
    /// </summary>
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

    static IReadOnlyList<ContentPlace> Places(string key) =>
        Locate(key) is { Count: > 0 } places ? places : throw new KeyNotFoundException($"There is no content \"{key}\".");

    static ContentPlace Find<T>(string key) =>
        Places(key).FirstOrDefault(place => ContentReaders.CanRead(typeof(T), place.Path))
            ?? throw new InvalidDataException($"The content \"{key}\" is no {typeof(T).Name}.");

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
        if (!load.IsValid) throw new OperationCanceledException();
        var all = Closure(bundles);
        var fetches = all.Where(static bundle => !bundle.IsHere).Select(BundleStore.Get).ToArray();
        var total = fetches.Sum(static fetch => fetch.Bundle.Size);
        load.Count = () => (fetches.Sum(static fetch => fetch.Bytes), total);
        foreach (var fetch in fetches)
        {
            fetch.Want();
            load.Ended += fetch.LetGo;
        }
        return all;
    }

    static Task Bring(IEnumerable<Bundle> bundles) => Task.WhenAll(bundles.Select(static bundle => BundleStore.Get(bundle).Done.Task));

    /// <summary>Loads an asset once for all who hold it; the last who releases it lets it go.</summary>
    static async Task<T> Hold<T>(ContentLoad load, ContentPlace place) where T : class
    {
        var key = (place.Bundle.FileName, place.Path, typeof(T));
        if (!loaded.TryGetValue(key, out var asset) || asset.Value is { IsCompleted: true, IsCompletedSuccessfully: false })
            loaded[key] = asset = new() { Value = Read<T>(place) };
        asset.Holders++;
        void LetGo()
        {
            if (--asset.Holders > 0) return;
            if (loaded.GetValueOrDefault(key) == asset) loaded.Remove(key);
            if (asset.Value is { IsCompletedSuccessfully: true, Result: EngineObject thing }) thing.Destroy();
        }
        load.Give += LetGo;
        try
        {
            return (T)await asset.Value;
        }
        catch (OperationCanceledException) when (load.IsValid)
        {
            // Who asked first does not want it any more, but we do.
            return await Hold<T>(load, place);
        }
    }

    static async Task<object> Read<T>(ContentPlace place) where T : class
    {
        await Bring(Closure([place.Bundle]));
        if (typeof(T) == typeof(Texture))
        {
            var file = await Clock.KeepPaceWith(Task.Run(() => BundleStore.Read(place.Bundle, place.Path)));
            return await PictureLoader.Decode(place.Key, file)
                ?? throw new InvalidDataException($"\"{place.Path}\" in {place.Bundle} is no picture.");
        }
        var thing = await ReadBesideTheFrame<T>(place);
        if (thing is EngineObject named) named.Name = place.Key[(place.Key.LastIndexOf('/') + 1)..];
        return thing;
    }

    static async Task<T> ReadBesideTheFrame<T>(ContentPlace place) where T : class
    {
        const double MostMsInAFrame = 4;
        List<Action> loads = [];
        byte[] file = [];
        var thing = await Clock.KeepPaceWith(Task.Run(() =>
        {
            file = BundleStore.Read(place.Bundle, place.Path);
            return ResourceNames.Without(() => ContentReaders.Read<T>(place.Path, file), loads);
        }));
        if (loads.Count == 0) return thing;

        // What a record names may have to be made first, and a library names a hundred things.
        var watch = Stopwatch.StartNew();
        foreach (var load in loads)
        {
            load();
            if (watch.Elapsed.TotalMilliseconds < MostMsInAFrame) continue;
            await Task.Yield();
            watch.Restart();
        }
        return ContentReaders.Read<T>(place.Path, file);
    }
}
