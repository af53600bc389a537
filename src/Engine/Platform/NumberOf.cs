using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Diya;

/// <summary>Writes an enumeration as its number, for files that others read too; reads it by number or by name.</summary>
public sealed class NumberOf<T> : JsonConverter<T> where T : struct, Enum
{
    public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        if (reader.TokenType == JsonTokenType.Number && reader.TryGetInt32(out var number)) return Unsafe.BitCast<int, T>(number);
        return reader.TokenType == JsonTokenType.String && Enum.TryParse<T>(reader.GetString(), true, out var named)
            ? named
            : throw new JsonException($"This is no {typeof(T).Name}.");
    }

    public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
        writer.WriteNumberValue(Unsafe.BitCast<T, int>(value));
}
