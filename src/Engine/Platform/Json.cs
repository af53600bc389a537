using System.Buffers;
using System.Globalization;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace Diya;

/// <summary>
/// Records as JSON. A record's public fields and properties are written in the order in which they are declared; what a text leaves out, or
/// gives as null, keeps the record's default. Colours stand as "#RRGGBB", vectors as lists of numbers, curves as lists of points,
/// enumerations by name, resources by path.
/// </summary>
public static class Json
{
    public static JsonSerializerOptions Options { get; } = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyFields = true,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { LeaveOutComputed } },
        WriteIndented = true,
        PropertyNameCaseInsensitive = true,
        AllowTrailingCommas = true,
        ReadCommentHandling = JsonCommentHandling.Skip,
        // Web servers put numbers into quotes now and then.
        NumberHandling = JsonNumberHandling.AllowNamedFloatingPointLiterals | JsonNumberHandling.AllowReadingFromString,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters =
        {
            new JsonStringEnumConverter(), new ResourceNames(), new ColourText(), new CurvePoints(),
            new VectorList<Vector2>(2, v => [v.X, v.Y], n => new(n[0], n[1])),
            new VectorList<Vector3>(3, v => [v.X, v.Y, v.Z], n => new(n[0], n[1], n[2])),
            new VectorList<Vector4>(4, v => [v.X, v.Y, v.Z, v.W], n => new(n[0], n[1], n[2], n[3])),
        },
    };

    /// <summary>Properties that only compute something from the others are not written; those of an anonymous type are all it has.</summary>
    static void LeaveOutComputed(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object || type.Type.IsDefined(typeof(CompilerGeneratedAttribute))) return;
        for (var i = type.Properties.Count - 1; i >= 0; i--)
            if (type.Properties[i].AttributeProvider is PropertyInfo { SetMethod: null }) type.Properties.RemoveAt(i);
    }

    /// <summary>
    /// Learns beside the frame's thread how records of these types are read, with all that they consist of. That takes far longer than to read one,
    /// and would be done at the first.
    /// </summary>
    public static void Learn(params ReadOnlySpan<Type> types)
    {
        foreach (var type in types) Task.Run(() => Learn(type));
    }

    static void Learn(Type record)
    {
        var known = new HashSet<Type>();
        var next = new Queue<Type>([record]);
        while (next.TryDequeue(out var type))
        {
            // Pictures, templates and their like stand in records by their paths.
            if (!known.Add(type) || type.IsAssignableTo(typeof(EngineObject)) && type != record) continue;
            var info = Options.GetTypeInfo(type);
            foreach (var part in info.Properties) next.Enqueue(part.PropertyType);
            if (info.ElementType is { } element) next.Enqueue(element);
        }
    }

    static readonly JsonSerializerOptions compact = new(Options) { WriteIndented = false };

    /// <summary>Indented for files that people read; without any white space for servers and stored values.</summary>
    public static string Write<T>(T record, bool indented = true) => JsonSerializer.Serialize(record, indented ? Options : compact);

    /// <summary>Indented, as UTF-8, behind what a buffer holds already: for records that are written again and again.</summary>
    public static void Write<T>(T record, IBufferWriter<byte> into)
    {
        using var writer = new Utf8JsonWriter(into, new() { Indented = true, Encoder = Options.Encoder });
        JsonSerializer.Serialize(writer, record, Options);
    }

    /// <summary>Reads a record; throws a <see cref="JsonException"/> that knows the line of what is wrong, for <see cref="Slip"/>.</summary>
    public static T Read<T>(string text)
    {
        try
        {
            var node = JsonNode.Parse(text, null,
                new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip, AllowDuplicateProperties = false });
            DropNulls(node);
            return node.Deserialize<T>(Options) ?? throw new JsonException("There is nothing in it.");
        }
        catch (JsonException)
        {
            // Once more from the text itself, which knows its lines.
            JsonSerializer.Deserialize<T>(text, Options);
            throw;
        }
    }

    /// <summary>Explains a mistake to whoever edited the text: the line, its key, and what does not fit there.</summary>
    public static string Slip(string text, JsonException fault)
    {
        var line = text.Split('\n').ElementAtOrDefault((int)(fault.LineNumber ?? -1));
        // Where a comma is missing, the reader has not come to any key yet.
        var key = fault.Path?.TrimStart('$', '.') is { Length: > 0 } path ? path : line?.Split(':') is [var first, _, ..] ? first.Trim(' ', '\t', '"') : "";
        // The system adds the place once more, counted from 0, and names types of the runtime.
        var what = fault.Message.Split(" Path: ")[0].Split(" LineNumber: ")[0];
        if (what.StartsWith("The JSON value could not be converted", StringComparison.Ordinal)) what = "This value does not fit.";
        return $"{(line is null ? "" : $"line {fault.LineNumber + 1}, ")}{(key.Length > 0 ? $"\"{key}\": " : "")}{what}";
    }

    static void DropNulls(JsonNode? node)
    {
        if (node is JsonObject members)
        {
            foreach (var name in members.Where(member => member.Value is null).Select(member => member.Key).ToArray()) members.Remove(name);
            foreach (var (_, value) in members) DropNulls(value);
        }
        else if (node is JsonArray list)
        {
            foreach (var value in list) DropNulls(value);
        }
    }

    sealed class ColourText : JsonConverter<Colour>
    {
        public override Colour Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            reader.TokenType == JsonTokenType.String && Colour.TryParse(reader.GetString(), out var colour)
                ? colour
                : throw new JsonException("A colour is written as \"#RRGGBB\" or \"#RRGGBBAA\".");

        public override void Write(Utf8JsonWriter writer, Colour value, JsonSerializerOptions options) => writer.WriteStringValue(value.ToString());
    }

    /// <summary>Straight lines through [time, value] points.</summary>
    sealed class CurvePoints : JsonConverter<Curve>
    {
        public override Curve Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            Curve.Linear([.. JsonSerializer.Deserialize<Vector2[]>(ref reader, options)!.Select(point => (point.X, point.Y))]);

        public override void Write(Utf8JsonWriter writer, Curve value, JsonSerializerOptions options) =>
            JsonSerializer.Serialize(writer, value.Keys.Select(key => new Vector2(key.Time, key.Value)).ToArray(), options);
    }

    sealed class VectorList<T>(int size, Func<T, float[]> take, Func<float[], T> make) : JsonConverter<T>
    {
        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var numbers = new float[size];
            var count = 0;
            if (reader.TokenType == JsonTokenType.StartArray)
                while (reader.Read() && reader.TokenType == JsonTokenType.Number)
                    if (count++ < size) numbers[count - 1] = reader.GetSingle();
            return count == size && reader.TokenType == JsonTokenType.EndArray
                ? make(numbers)
                : throw new JsonException($"A {type.Name} is written as a list of {size} numbers.");
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            writer.WriteRawValue($"[{string.Join(options.WriteIndented ? ", " : ",", take(value).Select(number => number.ToString("R", CultureInfo.InvariantCulture)))}]");
    }
}
