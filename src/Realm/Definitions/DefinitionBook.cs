using System.Collections.Concurrent;
using System.Text.Json;

namespace Realm;

/// <summary>
/// Everything that the game is made of, from a folder of files that people edit. The definitions of a kind such as "items" are those
/// of its own file, and those under "items" in the files of the features.
/// </summary>
public sealed class DefinitionBook
{
    sealed record Shelf(Definition[] All, Dictionary<int, Definition> ById, Dictionary<string, Definition> ByName);

    static readonly JsonDocumentOptions lenient = new()
    {
        CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true, AllowDuplicateProperties = false,
    };

    readonly string folder;
    readonly ConcurrentDictionary<string, Shelf> shelves = [];
    readonly SortedDictionary<string, Definition> features = new(StringComparer.Ordinal);

    internal DefinitionBook(string folder)
    {
        this.folder = folder;
        var featureFolder = Path.Combine(folder, "features");
        foreach (var file in Directory.Exists(featureFolder) ? Directory.GetFiles(featureFolder, "*.json") : [])
        {
            var name = Path.GetFileNameWithoutExtension(file);
            features[name] = Read(file, $"features/{name}");
        }
    }

    /// <summary>All definitions of a kind; none when no file has any.</summary>
    public IReadOnlyList<Definition> this[string kind] => ShelfOf(kind).All;

    /// <summary>The files of the features, by their names.</summary>
    public IReadOnlyDictionary<string, Definition> Features => features;

    public Definition? Find(string kind, int id) => ShelfOf(kind).ById.GetValueOrDefault(id);

    /// <summary>Capitals do not matter.</summary>
    public Definition? Find(string kind, string name) => ShelfOf(kind).ByName.GetValueOrDefault(name);

    /// <summary>A file that is one description, such as "settings".</summary>
    public Definition Sheet(string file) => Read(PathOf(file), file);

    internal Definition OfFeature(string name) => features.GetValueOrDefault(name, Definition.Empty);

    internal Definition Read(string path, string shownAs) => new(this, shownAs, Parse(path, shownAs));

    Shelf ShelfOf(string kind) => shelves.GetOrAdd(kind, static (kind, book) => book.Collect(kind), this);

    Shelf Collect(string kind)
    {
        Definition[] all = [.. Common(kind), .. features.Values.SelectMany(feature => feature.Parts(kind))];
        all = [.. all.Select(definition => Completed(definition, all))];
        var shelf = new Shelf(all, [], new(StringComparer.OrdinalIgnoreCase));
        foreach (var definition in all)
        {
            if (!definition.Has("id")) throw definition.Fault("has no \"id\"");
            if (shelf.ById.TryGetValue(definition.Id, out var first))
                throw definition.Fault($"has the id {definition.Id}, which {first.Name} in {first.File} has too");
            if (shelf.ByName.TryGetValue(definition.Name, out first)) throw definition.Fault($"has a name that is used in {first.File} too");
            shelf.ById[definition.Id] = definition;
            if (definition.Name.Length > 0) shelf.ByName[definition.Name] = definition;
        }
        return shelf;
    }

    /// <summary>A definition with all that it takes from the one that it is "like": whatever it does not say itself.</summary>
    static Definition Completed(Definition definition, Definition[] kin) => !definition.Has("like") ? definition : definition.Over(
        Array.Find(kin, other => other.Name == definition.Text("like") && !other.Has("like"))
        ?? throw definition.Fault($"is like \"{definition.Text("like")}\", which is not there or is like another itself"));

    IEnumerable<Definition> Common(string kind)
    {
        if (!File.Exists(PathOf(kind))) return [];
        var list = Parse(PathOf(kind), kind);
        if (list.ValueKind != JsonValueKind.Array) throw new InvalidDataException($"{kind}.json: the file has to be a list in [ ].");
        return list.EnumerateArray().Select(json => new Definition(this, kind, json));
    }

    static JsonElement Parse(string path, string shownAs)
    {
        try
        {
            return JsonElement.Parse(File.ReadAllText(path), lenient);
        }
        catch (JsonException exception)
        {
            var where = exception.LineNumber is { } line ? $", line {line + 1}" : "";
            throw new InvalidDataException($"{shownAs}.json{where}: {exception.Message}", exception);
        }
    }

    string PathOf(string file) => Path.Combine(folder, file + ".json");
}
