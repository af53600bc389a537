using System.IO.Compression;
using System.Security.Cryptography;

namespace Diya;

/// <summary>
/// Makes bundles and their catalogue from a folder, for a web server or the game's own content folder: each folder in it becomes a bundle,
/// each file an asset whose key is its path without ending. A file "labels.json" gives labels by key and needed bundles by name.
/// </summary>
public static class BundleMaker
{
    sealed class Extras
    {
        public Dictionary<string, string[]> labels = [], needs = [];
    }

    static readonly DateTimeOffset anyTime = new(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);

    public static void Make(string from, string into)
    {
        Directory.CreateDirectory(into);
        var extrasFile = Path.Combine(from, "labels.json");
        var extras = File.Exists(extrasFile) ? Json.Read<Extras>(File.ReadAllText(extrasFile)) : new();
        var bundles = new List<object>();
        var assets = new List<object>();
        foreach (var folder in Directory.GetDirectories(from).Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileName(folder);
            var files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
                .Select(file => (File: file, Path: Path.GetRelativePath(folder, file).Replace('\\', '/'))).ToArray();
            var packed = Pack(files);
            var hash = Convert.ToHexStringLower(SHA256.HashData(packed));
            Keep(Path.Combine(into, $"{name}_{hash}.zip"), packed);
            bundles.Add(new { name, hash, size = packed.LongLength, needs = extras.needs.GetValueOrDefault(name) ?? [] });
            foreach (var (_, path) in files)
            {
                var key = Path.ChangeExtension(path, null);
                var isScene = key.StartsWith("Scenes/", StringComparison.Ordinal);
                assets.Add(new
                {
                    key = isScene ? key[7..] : key, type = isScene ? "Scene" : Path.GetExtension(path).TrimStart('.'),
                    labels = extras.labels.GetValueOrDefault(key) ?? [], bundle = name, path,
                });
            }
        }
        Keep(Path.Combine(into, "catalog.json"), System.Text.Encoding.UTF8.GetBytes(Json.Write(new { bundles, assets })));
    }

    /// <summary>Writes a file unless it is there already: the game makes its own at every start, also on a disk that is full.</summary>
    static void Keep(string path, byte[] content)
    {
        if (!File.Exists(path) || !File.ReadAllBytes(path).AsSpan().SequenceEqual(content)) Files.Replace(path, content);
    }

    /// <summary>The same files always give the same bytes, and so the same hash.</summary>
    static byte[] Pack((string File, string Path)[] files)
    {
        var packed = new MemoryStream();
        using (var archive = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (file, path) in files)
            {
                var entry = archive.CreateEntry(path, CompressionLevel.Optimal);
                entry.LastWriteTime = anyTime;
                using var stream = entry.Open();
                stream.Write(File.ReadAllBytes(file));
            }
        }
        return packed.ToArray();
    }
}
