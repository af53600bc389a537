/*
 * Stores each value as one string whose first character is the type letter and whose remainder is
 * the text, so a saved Properties reads back with its types. SaveFile.Json registers it.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Realm;

/// <summary>Keeps named values in the letters and texts of the older wire form: "level": "I5".</summary>
sealed class PropertiesJson : JsonConverter<Properties>
{
    /// <summary>
    /// Splits "I5" into "I" and "5" for Reader.OldValue; a string without even a letter throws
    /// here.
    /// </summary>
    public override Properties Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
        new(JsonSerializer.Deserialize<Dictionary<string, string>>(ref reader, options)!
            .ToDictionary(entry => entry.Key, entry => Reader.OldValue(entry.Value[..1], entry.Value[1..])));

    public override void Write(Utf8JsonWriter writer, Properties values, JsonSerializerOptions options)
    {
        writer.WriteStartObject();
        foreach (var (key, value) in values) writer.WriteString(key, string.Concat(Writer.OldText(value).Letter, Writer.OldText(value).Text));
        writer.WriteEndObject();
    }
}
