namespace Diya;

/// <summary>The player's files. What must survive a crash is replaced whole; what cannot be read is set aside, never overwritten.</summary>
public static class Files
{
    const string Unfinished = ".new";
    /// <summary>No save takes so long. A younger file may belong to a second game that is running.</summary>
    static readonly TimeSpan LongestSave = TimeSpan.FromMinutes(1);

    /// <summary>Where this player's preferences, caches and downloads lie.</summary>
    public static string DataFolder { get; private set; } = "";

    /// <summary>A path below the data folder; the folders above it exist then.</summary>
    public static string DataPath(params ReadOnlySpan<string> parts)
    {
        var path = Path.Combine([DataFolder, .. parts]);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    /// <summary>Writes a file so that, whatever happens meanwhile, either the old or the new one is there and whole.</summary>
    public static void Replace(string path, Action<Stream> write)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        var fresh = $"{path}.{Guid.NewGuid():N}{Unfinished}";
        try
        {
            using (var stream = new FileStream(fresh, FileMode.CreateNew, FileAccess.ReadWrite))
            {
                write(stream);
                Flush(stream);
            }
            File.Move(fresh, path, overwrite: true);
        }
        catch
        {
            File.Delete(fresh);
            throw;
        }
    }

    public static void Replace(string path, ReadOnlyMemory<byte> content) => Replace(path, stream => stream.Write(content.Span));

    /// <summary>Waits until what was written would survive a power cut.</summary>
    internal static void Flush(FileStream file) => file.Flush(flushToDisk: !Engine.Options.DataIsThrownAway);

    /// <summary>Renames a file that cannot be read, so that it can still be saved by hand; gives its new path.</summary>
    public static string SetAside(string path)
    {
        var number = 1;
        string aside;
        do aside = $"{path}.broken-{number++}";
        while (File.Exists(aside));
        File.Move(path, aside);
        return aside;
    }

    [OnLoad(StartStep.Files)]
    static void Reset()
    {
        var own = Engine.Options.Title is { Length: > 0 } title ? string.Concat(title.Split(Path.GetInvalidFileNameChars())) : "Game";
        DataFolder = Path.GetFullPath(Engine.Options.DataFolder
            ?? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), own));
        NeedDataFolder();
        RemoveUnfinished();
    }

    /// <summary>Ends the start where nothing can be kept: the player learns it now and not after an evening.</summary>
    static void NeedDataFolder()
    {
        try
        {
            Directory.CreateDirectory(DataFolder);
            using var trial = new FileStream(Path.Combine(DataFolder, $"{Guid.NewGuid():N}{Unfinished}"),
                new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write, Options = FileOptions.DeleteOnClose });
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw StartFailure.Of($"The game cannot keep its files in \"{DataFolder}\".", fault);
        }
    }

    /// <summary>A game that is killed while it saves leaves the new file behind.</summary>
    static void RemoveUnfinished()
    {
        var search = new EnumerationOptions { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };
        try
        {
            foreach (var file in new DirectoryInfo(DataFolder).GetFiles("*" + Unfinished, search))
            {
                var isOurs = file.Name.Split('.') is [.., var mark, _] && Guid.TryParseExact(mark, "N", out _);
                if (isOurs && Clock.WallClock - file.LastWriteTimeUtc > LongestSave) file.Delete();
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning("What an interrupted save has left could not be removed", exception);
        }
    }
}
