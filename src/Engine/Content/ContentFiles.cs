namespace Diya;

/// <summary>
/// The files below the content folder that people edit, by path without ending: "Settings/Camera", "Texts/en". They come before anything
/// made by code. The folder is listed once, and only what it holds can be asked for.
/// </summary>
static class ContentFiles
{
    static readonly Dictionary<string, List<string>> files = new(StringComparer.OrdinalIgnoreCase);

    public static IEnumerable<string> Below(string path) => files.Keys.Where(key => key.StartsWith(path + "/", StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// The thing in a file; null when there is none of that kind. A broken record is named in the log, and its defaults stand in for it.
    /// </summary>
    public static T? Read<T>(string path) where T : class
    {
        if (!files.TryGetValue(path, out var found) || found.Find(file => ContentReaders.CanRead(typeof(T), file)) is not { } file) return null;
        try
        {
            return ContentReaders.Read<T>(Path.GetRelativePath(Engine.Options.ContentFolder, file), File.ReadAllBytes(file));
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException)
        {
            Log.Error(exception.Message);
            return typeof(T).GetConstructor([]) is { } make && typeof(T) != typeof(string) ? (T)make.Invoke([]) : null;
        }
    }

    [OnLoad(StartStep.Files)]
    static void Reset()
    {
        files.Clear();
        var folder = Engine.Options.ContentFolder;
        if (!Directory.Exists(folder)) return;
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var key = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
            if (!files.TryGetValue(key, out var same)) files[key] = same = [];
            same.Add(file);
        }
    }
}
