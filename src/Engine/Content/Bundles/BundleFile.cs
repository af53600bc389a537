using System.IO.Compression;

namespace Diya;

/// <summary>A bundle that came with the game, opened by its file's name; its assets are found by theirs, without folder or ending.</summary>
public sealed class BundleFile
{
    readonly Dictionary<string, List<string>> paths = new(StringComparer.OrdinalIgnoreCase);
    readonly string file;

    BundleFile(string file)
    {
        this.file = file;
        using var archive = ZipFile.OpenRead(file);
        foreach (var entry in archive.Entries)
        {
            var name = Path.GetFileNameWithoutExtension(entry.Name);
            if (!paths.TryGetValue(name, out var same)) paths[name] = same = [];
            same.Add(entry.FullName);
        }
    }

    static string PathOf(string fileName) => Path.Combine(Engine.Options.ContentFolder, "bundles", fileName);

    /// <summary>Whether the game's bundle folder has such a file.</summary>
    public static bool Exists(string fileName) => Path.GetFileName(fileName) == fileName && File.Exists(PathOf(fileName));

    /// <summary>Null when there is no such file, or it is no bundle.</summary>
    public static Task<BundleFile?> Open(string fileName) => Clock.KeepPaceWith(Task.Run(() =>
    {
        try
        {
            return Exists(fileName) ? new BundleFile(PathOf(fileName)) : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }));

    /// <summary>Null when it holds nothing of that name and kind.</summary>
    public T? Load<T>(string name) where T : class =>
        paths.TryGetValue(name, out var found) && found.Find(path => ContentReaders.CanRead(typeof(T), path)) is { } path
            ? ContentReaders.Read<T>(path, BundleStore.Read(file, path)) : null;
}
