using System.Text.Json;
using System.Text.RegularExpressions;

namespace Diya;

/// <summary>A file of downloadable content, known by its name and by the SHA-256 of what is in it.</summary>
public sealed class Bundle
{
    internal Bundle(Catalogue catalogue, string name, string hash, long size)
    {
        Catalogue = catalogue;
        Name = name;
        Hash = hash;
        Size = size;
        FileName = $"{name}_{hash}.zip";
    }

    public Catalogue Catalogue { get; }
    public string Name { get; }
    public string Hash { get; }
    /// <summary>In bytes.</summary>
    public long Size { get; }
    /// <summary>Bundles that this one cannot do without.</summary>
    public IReadOnlyList<Bundle> Needs { get; internal set; } = [];

    public string FileName { get; }
    /// <summary>Where it can be fetched; a path when it came with the game.</summary>
    public string Address => $"{Catalogue.Address}/{FileName}";
    public bool IsRemote => Catalogue.IsRemote;
    /// <summary>Whole and checked on this device.</summary>
    public bool IsHere => BundleStore.Has(this);
    /// <summary>Bytes still to fetch.</summary>
    public long Missing => IsHere ? 0 : Size;

    public override string ToString() => Name;
}

/// <summary>Where an asset lies.</summary>
public sealed record ContentPlace(string Key, string Type, IReadOnlyList<string> Labels, Bundle Bundle, string Path);

/// <summary>The list of all downloadable content: bundles, and in them assets by key and label.</summary>
public sealed partial class Catalogue
{
    readonly Dictionary<string, List<ContentPlace>> places = [];
    readonly List<Bundle> bundles = [];

    Catalogue(string address, string stamp)
    {
        Address = address;
        Stamp = stamp;
    }

    /// <summary>The folder or web address that its bundles lie in.</summary>
    public string Address { get; }
    /// <summary>Another text has another stamp.</summary>
    public string Stamp { get; }
    public bool IsRemote => Address.Contains("://");
    public IReadOnlyList<Bundle> Bundles => bundles;

    /// <summary>The places under a key or a label.</summary>
    public IReadOnlyList<ContentPlace> Locate(string key) => places.GetValueOrDefault(key) ?? (IReadOnlyList<ContentPlace>)[];

    sealed record Text
    {
        public BundleText[] Bundles { get; init; } = [];
        public AssetText[] Assets { get; init; } = [];
    }

    sealed record BundleText
    {
        public string Name { get; init; } = "";
        public string Hash { get; init; } = "";
        public long Size { get; init; }
        public string[] Needs { get; init; } = [];
    }

    sealed record AssetText
    {
        public string Key { get; init; } = "";
        public string Type { get; init; } = "";
        public string Bundle { get; init; } = "";
        public string Path { get; init; } = "";
        public string[] Labels { get; init; } = [];
    }

    [GeneratedRegex("^[A-Za-z0-9][A-Za-z0-9_-]{0,99}$")]
    static partial Regex Name { get; }

    [GeneratedRegex("^[0-9a-f]{64}$")]
    static partial Regex Hash { get; }

    /// <summary>
    /// Reads a catalogue; throws an <see cref="InvalidDataException"/> when anything in it is out of order, and then nothing of it counts.
    /// </summary>
    public static Catalogue Read(string text, string address)
    {
        Text read;
        try
        {
            read = Json.Read<Text>(text);
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"The catalogue of {address} cannot be read: {exception.Message}", exception);
        }
        static void Check(bool fine, string what)
        {
            if (!fine) throw new InvalidDataException($"The catalogue is refused: {what}.");
        }
        var catalogue = new Catalogue(address.TrimEnd('/'),
            Convert.ToHexStringLower(System.Security.Cryptography.SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(text))));
        var byName = new Dictionary<string, Bundle>();
        foreach (var bundle in read.Bundles)
        {
            // The name becomes a file's name.
            Check(Name.IsMatch(bundle.Name), $"\"{bundle.Name}\" is no name for a bundle");
            Check(Hash.IsMatch(bundle.Hash), $"the bundle \"{bundle.Name}\" has no SHA-256");
            Check(bundle.Size > 0, $"the bundle \"{bundle.Name}\" has no size");
            Check(byName.TryAdd(bundle.Name, new(catalogue, bundle.Name, bundle.Hash, bundle.Size)), $"there are two bundles \"{bundle.Name}\"");
            catalogue.bundles.Add(byName[bundle.Name]);
        }
        Bundle Find(string name)
        {
            Check(byName.TryGetValue(name, out var bundle), $"there is no bundle \"{name}\"");
            return bundle!;
        }
        foreach (var bundle in read.Bundles) byName[bundle.Name].Needs = [.. bundle.Needs.Select(Find)];
        foreach (var asset in read.Assets)
        {
            Check(asset.Key.Length > 0 && IsPlainPath(asset.Path), $"\"{asset.Key}\" lies at \"{asset.Path}\"");
            var place = new ContentPlace(asset.Key, asset.Type, asset.Labels, Find(asset.Bundle), asset.Path);
            foreach (var key in asset.Labels.Prepend(asset.Key).Distinct())
            {
                if (!catalogue.places.TryGetValue(key, out var same)) catalogue.places[key] = same = [];
                same.Add(place);
            }
        }
        return catalogue;
    }

    /// <summary>A path below the place it stands in: no root, no "..", no drive.</summary>
    public static bool IsPlainPath(string path) =>
        path.Length > 0 && path.AsSpan().IndexOfAny('\\', ':') < 0 && !path.Split('/').Any(part => part is "" or "." or "..");
}
