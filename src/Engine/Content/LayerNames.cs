/*
 * Lets JSON hold a layer mask either as a plain number, taken as it stands, or as a list of names
 * that are looked up and combined.
 */
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Diya;

/// <summary>A mask of layers, which designers write as a list of their names.</summary>
public sealed class LayerNames : JsonConverter<int>
{
    public override int Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        if (reader.TokenType == JsonTokenType.Number) return reader.GetInt32();
        var mask = 0;
        if (reader.TokenType != JsonTokenType.StartArray) throw new JsonException("Layers are a list of names.");
        // Stops at the first token that is no string, which in a well-formed list is its closing
        // bracket. An empty list gives 0.
        while (reader.Read() && reader.TokenType == JsonTokenType.String)
        {
            var name = reader.GetString()!;
            if (Layers.Number(name) < 0) throw new JsonException($"There is no layer \"{name}\".");
            mask |= Layers.Mask(name);
        }
        return mask;
    }

    public override void Write(Utf8JsonWriter writer, int value, JsonSerializerOptions options) => writer.WriteNumberValue(value);
}
