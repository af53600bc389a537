using System.Numerics;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Realm;

/// <summary>One thing of the game as its author described it in a file. What the author left out has its usual value.</summary>
public sealed class Definition
{
    readonly DefinitionBook book;
    readonly JsonElement json;

    internal Definition(DefinitionBook book, string file, JsonElement json)
    {
        this.book = book;
        this.json = json;
        File = file;
        if (json.ValueKind != JsonValueKind.Object) throw new InvalidDataException($"{file}: a description stands in {{ }}, unlike {json}.");
        Name = Text("name");
        Id = Int("id");
    }

    /// <summary>Says nothing, so all its values are the usual ones.</summary>
    public static Definition Empty { get; } = new(null!, "", JsonElement.Parse("{}"));

    /// <summary>Where the other things are that it speaks of.</summary>
    internal DefinitionBook Book => book;

    public string File { get; }
    public int Id { get; }
    public string Name { get; } = "";

    /// <summary>Differs whenever anything in the description does.</summary>
    public long Date => BitConverter.ToInt64(SHA256.HashData(Encoding.UTF8.GetBytes(json.GetRawText()))) & long.MaxValue;

    public IEnumerable<string> Keys => json.EnumerateObject().Select(static entry => entry.Name);

    public bool Has(string key) => json.TryGetProperty(key, out _);
    public string Text(string key, string usual = "") => Get(key, usual, static value => value.GetString() ?? throw new FormatException());
    public int Int(string key, int usual = 0) => Get(key, usual, static value => value.GetInt32());
    public long Long(string key, long usual = 0) => Get(key, usual, static value => value.GetInt64());
    public float Float(string key, float usual = 0) => Get(key, usual, static value => value.GetSingle());
    public bool Flag(string key, bool usual = false) => Get(key, usual, static value => value.GetBoolean());

    /// <summary>A number with decimals as the client wants it: in thousandths, without any.</summary>
    public int Thousandths(string key, float usual = 0) => (int)MathF.Round(Float(key, usual) * 1000);

    /// <summary>Names with texts beside them.</summary>
    public Dictionary<string, string> Entries(string key) => Get(key, [], static value =>
        value.EnumerateObject().ToDictionary(static entry => entry.Name, static entry => entry.Value.GetString()!));

    public string[] Texts(string key) => Get(key, [], static value => value.EnumerateArray().Select(element => element.GetString()!).ToArray());

    /// <summary>[x, y, z].</summary>
    public int[] Ints(string key) => Get(key, [], static value => value.EnumerateArray().Select(element => element.GetInt32()).ToArray());
    public Place Place(string key) => Get(key, default, ReadPlace);

    public Place[] Places(string key) => Get(key, [], static value => value.EnumerateArray().Select(ReadPlace).ToArray());

    /// <summary>[x, z].</summary>
    public Vector2 Point(string key) => Get(key, default, ReadPoint);

    public Vector2[] Points(string key) => Get(key, [], static value => value.EnumerateArray().Select(ReadPoint).ToArray());

    /// <summary>Names with texts, flags and numbers beside them, as they are sent: 4 is an int, 4.0 a float.</summary>
    public Properties Values(string key) => Get(key, [], static value =>
        new Properties(value.EnumerateObject().ToDictionary(static entry => entry.Name, static entry => ReadValue(entry.Value))));

    /// <summary>One description within this one; an empty one when there is none.</summary>
    public Definition Part(string key) => Get(key, Empty, value => new Definition(book, Within(key), value));

    /// <summary>Descriptions within this one.</summary>
    public Definition[] Parts(string key) => Get(key, [], value =>
        value.EnumerateArray().Select((part, number) => new Definition(book, Within($"{key} {number + 1}"), part)).ToArray());

    /// <summary>Names with numbers beside them: { "muscle": 4 }.</summary>
    public (string Name, int Number)[] Numbers(string key) => Get(key, [], static value =>
        value.EnumerateObject().Select(entry => (entry.Name, entry.Value.GetInt32())).ToArray());

    /// <summary>The numbers of so many levels, where they are written for one and may be fractions. Only whole ones count.</summary>
    public (string Name, int Number)[] NumbersTimes(string key, int levels) => Get(key, [], value =>
        value.EnumerateObject().Select(entry => (entry.Name, (int)(entry.Value.GetDecimal() * levels))).ToArray());

    /// <summary>The id of another thing that is named here; -1 when none is.</summary>
    public int Link(string key, string file) => Has(key) ? Find(file, Text(key)) : -1;

    public int[] Links(string key, string file) => [.. Texts(key).Select(name => Find(file, name))];

    /// <summary>Other things by name, and how many of each.</summary>
    public (int Id, int Count)[] Amounts(string key, string file) => [.. Numbers(key).Select(entry => (Find(file, entry.Name), entry.Number))];

    /// <summary>Items and currencies by name, and how many of each: what a deal can give or take.</summary>
    public (string Name, long Count)[] Goods(string key)
    {
        var goods = Part(key);
        if (goods.Keys.FirstOrDefault(name => (book.Find("items", name) ?? book.Find("currencies", name)) is null) is { } unknown)
            throw Fault($"speaks of \"{unknown}\" in \"{key}\", which is neither an item nor a currency");
        if (goods.Keys.FirstOrDefault(name => goods.Long(name) < 1) is { } none) throw Fault($"has for \"{none}\" in \"{key}\" a count below 1");
        return [.. goods.Keys.Select(name => (name, goods.Long(name)))];
    }

    /// <summary>This description, with the other's values for all keys that it has not.</summary>
    internal Definition Over(Definition other)
    {
        var entries = json.EnumerateObject().Concat(other.json.EnumerateObject()).DistinctBy(static entry => entry.Name);
        return new(book, File, JsonSerializer.SerializeToElement(entries.ToDictionary(static entry => entry.Name, static entry => entry.Value)));
    }

    /// <summary>The exception to throw when the description is wrong: it stops the start and says where.</summary>
    public InvalidDataException Fault(string what) => new($"{File}: {(Name.Length > 0 ? Name : "the entry")} {what}.");

    int Find(string file, string name) => book.Find(file, name)?.Id ?? throw Fault($"speaks of \"{name}\", which is not in {file}.json");

    string Within(string key) => Name.Length > 0 ? $"{File}, {Name}, {key}" : $"{File}, {key}";

    static Place ReadPlace(JsonElement value) => value.GetArrayLength() == 3
        ? new(value[0].GetSingle(), value[1].GetSingle(), value[2].GetSingle())
        : throw new FormatException();

    static Vector2 ReadPoint(JsonElement value) =>
        value.GetArrayLength() == 2 ? new(value[0].GetSingle(), value[1].GetSingle()) : throw new FormatException();

    static object? ReadValue(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.True or JsonValueKind.False => value.GetBoolean(),
        JsonValueKind.Number => value.TryGetInt32(out var whole) ? whole : (object)value.GetSingle(),
        _ => value.GetString(),
    };

    T Get<T>(string key, T usual, Func<JsonElement, T> read)
    {
        if (!json.TryGetProperty(key, out var value)) return usual;
        try
        {
            return read(value);
        }
        catch (Exception exception) when (exception is InvalidOperationException or FormatException or ArgumentException)
        {
            throw Fault($"has a \"{key}\" that makes no sense: {value.GetRawText()}");
        }
    }
}
