using System.Text.Json;
using System.Text.Json.Serialization;

namespace Diya;

/// <summary>Records name a picture, a template or another resource by its path.</summary>
sealed class ResourceNames : JsonConverterFactory
{
    // Components live on scene objects, not among the resources; one that stands in a text is a record like any other.
    public override bool CanConvert(Type type) => typeof(EngineObject).IsAssignableFrom(type) && !typeof(Component).IsAssignableFrom(type);

    public override JsonConverter CreateConverter(Type type, JsonSerializerOptions options) =>
        (JsonConverter)Activator.CreateInstance(typeof(Named<>).MakeGenericType(type))!;

    sealed class Named<T> : JsonConverter<T> where T : EngineObject
    {
        public override T? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            if (reader.TokenType != JsonTokenType.String) throw new JsonException($"A {typeof(T).Name} is given by its path.");
            var path = reader.GetString()!;
            var resource = Resources.Load<T>(path);
            if (resource is null) Log.Error($"A record names the {typeof(T).Name} \"{path}\", which does not exist.");
            return resource;
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) => throw new NotSupportedException("A resource does not know its own path.");
    }
}
