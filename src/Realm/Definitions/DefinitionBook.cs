using System.Text.Json;

namespace Realm;

/// <summary>Everything that the game is made of, from a folder of files that people edit: one for each kind, with a list of descriptions.</summary>
public sealed class DefinitionBook
{
    static readonly JsonDocumentOptions lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    readonly string folder;
    readonly Dictionary<string, Definition[]> files = [];

    internal DefinitionBook(string folder) => this.folder = folder;

    /// <summary>The definitions of a file such as "items"; none when there is no such file.</summary>
    public IReadOnlyList<Definition> this[string file]
    {
        get
        {
            lock (files) return files.TryGetValue(file, out var known) ? known : files[file] = Read(file);
        }
    }

    /// <summary>A file that is one description, such as "settings".</summary>
    public Definition Sheet(string file) => new(this, file, Parse(file));

    Definition[] Read(string file)
    {
        if (!File.Exists(PathOf(file))) return [];
        var definitions = Parse(file).EnumerateArray().Select(json => new Definition(this, file, json)).ToArray();
        var ids = new Dictionary<int, Definition>();
        foreach (var definition in definitions)
        {
            if (!definition.Has("id")) throw definition.Fault("has no \"id\"");
            if (!ids.TryAdd(definition.Id, definition)) throw definition.Fault($"has the id {definition.Id}, which {ids[definition.Id].Name} has too");
        }
        return definitions;
    }

    JsonElement Parse(string file)
    {
        try
        {
            return JsonDocument.Parse(File.ReadAllText(PathOf(file)), lenient).RootElement;
        }
        catch (JsonException exception)
        {
            throw new InvalidDataException($"{file}.json, line {exception.LineNumber + 1}: {exception.Message}", exception);
        }
    }

    string PathOf(string file) => Path.Combine(folder, file + ".json");
}
