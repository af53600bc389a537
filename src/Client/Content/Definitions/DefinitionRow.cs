using System.Buffers.Text;
using System.Globalization;

namespace Selvane;

/// <summary>
/// One definition in a reply of the definition server. A reply is flat: the value "name" of its third row lies in it as "i2name", and rows
/// within rows go on in the same way. What a row must have and lacks ends the reading of the reply.
/// </summary>
public readonly struct DefinitionRow(Dictionary<string, EncodedValue> reply, string row = "")
{
    public int Int(string key) => Need<int>(key);
    public long Long(string key) => Need<long>(key);
    public float Float(string key) => Need<float>(key);
    public bool Flag(string key) => Need<bool>(key);
    public string Text(string key) => TextOrNone(key) ?? "";

    /// <summary>A number that travels in thousandths, such as seconds in milliseconds.</summary>
    public float Thousandths(string key) => Int(key) / 1000f;

    /// <summary>A text that the server may have set to nothing.</summary>
    public string? TextOrNone(string key) => IsNone(key) ? null : Need<string>(key);

    /// <summary>Whether the key is there, and set to nothing.</summary>
    public bool IsNone(string key) => reply.TryGetValue(row + key, out var value) && value.IsNull;

    /// <summary>The file of a picture, in Base64.</summary>
    public string Picture(string key) =>
        Text(key) is var file && Base64.IsValid(file) ? file : throw new InvalidDataException($"\"{row}{key}\" holds no picture.");

    /// <summary>Whole numbers in one text: "12;40;".</summary>
    public List<int> Ids(string key) =>
        [.. Text(key).Split(';', StringSplitOptions.RemoveEmptyEntries).Select(static part => int.Parse(part, CultureInfo.InvariantCulture))];

    public bool Has(string key) => reply.ContainsKey(row + key);

    /// <summary>How many elements a list has. Each has a value of its own, so a reply can promise no more of them than it has values.</summary>
    public int Count(string key) =>
        Int(key) is var count && count <= reply.Count ? count : throw new InvalidDataException($"\"{row}{key}\" promises {count} elements.");

    /// <summary>A list whose length stands under one key and whose elements under numbered ones.</summary>
    public List<T> List<T>(string count, Func<int, T> read)
    {
        var list = new List<T>();
        for (int number = 0, total = Count(count); number < total; number++) list.Add(read(number));
        return list;
    }

    public List<string> Texts(string count, string key)
    {
        var self = this;
        return List(count, number => self.Text($"{key}{number}"));
    }

    /// <summary>Rows within this one.</summary>
    public List<T> Rows<T>(string count, string name, Func<DefinitionRow, T> read)
    {
        var self = this;
        return List(count, number => read(self.Row($"{name}{number}")));
    }

    public DefinitionRow Row(string name) => new(reply, row + name);

    /// <summary>A value of any other kind.</summary>
    public T Need<T>(string key) => reply.TryGetValue(row + key, out var value) && value.Is(out T? match) ? match
        : throw new InvalidDataException($"The reply holds no {typeof(T).Name} \"{row}{key}\".");
}
