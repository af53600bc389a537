using System.Text;
using System.Text.Json;

namespace Diya;

/// <summary>
/// How the bytes of a file become a text, a picture, a sound or a record. Content is data: nothing in it can name code to run. For any
/// thread.
/// </summary>
public static class ContentReaders
{
    static readonly string[] pictures = [".png", ".jpg", ".jpeg", ".webp"], records = [".json"];
    static readonly Dictionary<Type, (string[] Endings, Func<string, byte[], object?> Read)> readers = [];

    /// <summary>
    /// Adds a reader for files with these endings, or with any. It is called with the file's name and answers null for what it cannot read.
    /// </summary>
    public static void Add<T>(string[] endings, Func<string, byte[], T?> read) where T : class => readers[typeof(T)] = (endings, read);

    /// <summary>Whether a file of this name can become a thing of this kind. Plain records are read from JSON.</summary>
    public static bool CanRead(Type type, string name)
    {
        var endings = readers.TryGetValue(type, out var reader) ? reader.Endings
            : type.IsAbstract || type.GetConstructor([]) is null ? null
            : records;
        return endings is not null && (endings.Length == 0 || endings.Contains(Path.GetExtension(name), StringComparer.OrdinalIgnoreCase));
    }

    /// <summary>Reads a file; throws an <see cref="InvalidDataException"/> that says what was wrong with it.</summary>
    public static T Read<T>(string name, byte[] file) where T : class
    {
        try
        {
            var thing = readers.TryGetValue(typeof(T), out var reader) ? (T?)reader.Read(name, file) : Json.Read<T>(Encoding.UTF8.GetString(file));
            return thing ?? throw new InvalidDataException($"\"{name}\" is no {typeof(T).Name}.");
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"\"{name}\", {Json.Slip(Encoding.UTF8.GetString(file), exception)}", exception);
        }
    }

    [OnLoad(StartStep.Groundwork)]
    static void Reset()
    {
        readers.Clear();
        Add<string>([], (_, file) => new UTF8Encoding(false).GetString(file.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? file.AsSpan(3) : file));
        Add<byte[]>([], (_, file) => file);
        Add(pictures, (_, file) => Texture.Decode(file));
        Add<Picture>(pictures, (_, file) => Texture.Decode(file));
        Add(pictures, (_, file) => Texture.Decode(file) is { } texture ? new Sprite(texture) : null);
        Add([".template"], (name, file) =>
            new Template(Path.GetFileNameWithoutExtension(name), Json.Read<PlacedThing>(Encoding.UTF8.GetString(file)).BuildAsRoot));
        Add([".wav", NamedSound.Ending], (name, file) => NamedSound.IsOne(name) ? NamedSound.Read(file) : SoundClip.Decode(name, file));
    }
}
