using System.Text.Json;
using System.Text.Json.Serialization;

namespace Diya;

/// <summary>Records name a picture, a template or another resource by its path.</summary>
sealed class ResourceNames : JsonConverterFactory
{
    [ThreadStatic] static List<Action>? putOff;

    /// <summary>
    /// Reads on another thread than the frame's, which alone may touch the resources: their names come out as null, and what would load
    /// each is noted.
    /// </summary>
    public static T Without<T>(Func<T> read, List<Action> loads)
    {
        putOff = loads;
        try
        {
            return read();
        }
        finally
        {
            putOff = null;
        }
    }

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
            if (putOff is { } loads)
            {
                loads.Add(() => Resources.Load<T>(path));
                return null;
            }
            var resource = Resources.Load<T>(path);
            if (resource is null) Log.Error($"A record names the {typeof(T).Name} \"{path}\", which does not exist.");
            return resource;
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options) =>
            throw new NotSupportedException("A resource does not know its own path.");
    }
}
