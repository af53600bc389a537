using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Realm;

/// <summary>Marks a plain record that the realm keeps. The name is its section in the saved file, and stays the same for good.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SavedAttribute(string name) : Attribute
{
    public string Name => name;
}

/// <summary>The features' records of one character, one account or the world. A section that nobody asks for stays as it was read.</summary>
[JsonConverter(typeof(Converter))]
sealed class Sections
{
    /// <summary>Each is its record, or still the <see cref="JsonElement"/> from the file.</summary>
    readonly Dictionary<string, object> sections = [];

    public T Get<T>() where T : class, new()
    {
        var name = NameOf<T>.Value;
        var found = sections.GetValueOrDefault(name);
        if (found is T state) return state;
        return (T)(sections[name] = found is JsonElement json ? Read<T>(name, json) : new T());
    }

    public void Forget<T>() => sections.Remove(NameOf<T>.Value);

    /// <summary>Stops the start when two records would be saved over each other.</summary>
    public static void CheckNames(IEnumerable<Type> types)
    {
        var owners = new Dictionary<string, Type>();
        foreach (var type in types)
        {
            if (type.GetCustomAttribute<SavedAttribute>() is { Name: var name } && !owners.TryAdd(name, type))
                throw new InvalidOperationException($"{owners[name]} and {type} are both saved as \"{name}\".");
        }
    }

    /// <summary>A section that no longer fits its record is kept under another name, and the feature begins anew.</summary>
    T Read<T>(string name, JsonElement json) where T : class, new()
    {
        try
        {
            return json.Deserialize<T>(SaveFile.Json) ?? new();
        }
        catch (Exception fault)
        {
            var copy = 1;
            while (!sections.TryAdd($"{name}, unreadable {copy}", json)) copy++;
            Terminal.Complain($"The saved section \"{name}\" cannot be read and is set aside: {fault.Message}");
            return new();
        }
    }

    static class NameOf<T>
    {
        static readonly string? name = typeof(T).GetCustomAttribute<SavedAttribute>()?.Name;

        public static string Value => name ?? throw new InvalidOperationException($"{typeof(T)} is not marked [Saved].");
    }

    sealed class Converter : JsonConverter<Sections>
    {
        public override Sections Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var read = new Sections();
            foreach (var section in JsonElement.ParseValue(ref reader).EnumerateObject()) read.sections[section.Name] = section.Value;
            return read;
        }

        public override void Write(Utf8JsonWriter writer, Sections value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value.sections, options);
    }
}
