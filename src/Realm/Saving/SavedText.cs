namespace Realm;

/// <summary>Reads a file that the realm keeps for good, and could begin anew.</summary>
static class SavedText
{
    /// <summary>
    /// Reads a file; null when there is none, or when it made no sense: then it is kept under another name. A file that is out of reach may be whole,
    /// so that ends the start and changes nothing.
    /// </summary>
    /// <param name="setAside">Told the new name, and what was wrong. Null when such a file is to end the start, too.</param>
    public static T? Read<T>(string path, Func<byte[], T> understand, Action<string, string>? setAside) where T : class
    {
        if (Load(path) is not { } text) return null;
        try
        {
            return understand(text);
        }
        catch (Exception fault) when (fault is not OutOfMemoryException)
        {
            if (setAside is null)
                throw new InvalidDataException($"\"{path}\" is damaged, and is left as it is. Put a copy in its place, or move it away to begin anew. ({fault.Message})", fault);
            setAside(SetAside(path), fault.Message);
            return null;
        }
    }

    /// <summary>Null when there is none: asking for that first would take one on a failing disk for gone.</summary>
    public static byte[]? Load(string path)
    {
        try
        {
            return File.ReadAllBytes(path);
        }
        catch (FileNotFoundException)
        {
            return null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new IOException($"\"{path}\" cannot be read, and is left as it is. {fault.Message}", fault);
        }
    }

    static string SetAside(string path)
    {
        var number = 1;
        string aside;
        do aside = Path.ChangeExtension(path, $"unreadable-{number++}{Path.GetExtension(path)}");
        while (File.Exists(aside));
        File.Move(path, aside);
        return aside;
    }
}
