using System.Globalization;

namespace Selvane;

/// <summary>
/// Named values as messages carry them. Two forms are on the wire: values that name their own kind (<see cref="EncodedObjectIO"/>), and an
/// older one in which every value is a text beside a letter.
/// </summary>
public sealed class PropertyMap
{
    public PropertyMap() { }

    /// <summary>Copies the values.</summary>
    public PropertyMap(IDictionary<string, EncodedValue> properties) => Properties = new(properties);

    public Dictionary<string, EncodedValue> Properties { get; private set; } = [];

    /// <summary>Replaces the values by those of a message.</summary>
    public void ParseMessage(SelvaneIncomingMessage incoming) => Properties = new EncodedObjectIO(incoming).ReadPropertyMap();

    public void WriteMessage(SelvaneOutgoingMessage outgoing) => new EncodedObjectIO(outgoing).WritePropertyMap(Properties);

    /// <summary>Adds the values of a message in the older form.</summary>
    public void OldParseMessage(SelvaneIncomingMessage incoming)
    {
        // Each entry is three texts, and each text has at least its length.
        for (var left = incoming.ReadCount(12); left > 0; left--)
        {
            var key = incoming.ReadString();
            var letter = incoming.ReadString();
            Properties[key] = OldValue(letter, incoming.ReadString());
        }
    }

    internal static Dictionary<string, EncodedValue> ReadOld(SelvaneIncomingMessage incoming)
    {
        var map = new PropertyMap();
        map.OldParseMessage(incoming);
        return map.Properties;
    }

    static EncodedValue OldValue(string letter, string text) => letter switch
    {
        "S" => text,
        "B" => bool.Parse(text),
        "I" => int.Parse(text, CultureInfo.InvariantCulture),
        "L" => long.Parse(text, CultureInfo.InvariantCulture),
        "F" => ParseFloat(text),
        "O" => OID.parseLong(text),
        "V" => ParseVector3(text),
        "Q" => ParseQuaternion(text),
        _ => throw new InvalidDataException("unknown property type"),
    };

    /// <summary>Writes the values in the older form, which leaves out those of a kind that it has no letter for.</summary>
    public void OldWriteMessage(SelvaneOutgoingMessage outgoing)
    {
        var kept = new List<(string Key, string Letter, string Text)>(Properties.Count);
        foreach (var (key, value) in Properties)
            if (OldText(value) is var (letter, text)) kept.Add((key, letter, text));
        outgoing.WriteList(kept, static (outgoing, entry) =>
        {
            outgoing.Write(entry.Key);
            outgoing.Write(entry.Letter);
            outgoing.Write(entry.Text);
        });
    }

    static (string Letter, string Text)? OldText(EncodedValue value) => value.Boxed switch
    {
        string text => ("S", text),
        bool flag => ("B", flag ? "True" : "False"),
        int number => ("I", number.ToString(CultureInfo.InvariantCulture)),
        long number => ("L", number.ToString(CultureInfo.InvariantCulture)),
        float number => ("F", number.ToString(CultureInfo.InvariantCulture)),
        Vector3 v => ("V", string.Create(CultureInfo.InvariantCulture, $"({v.X},{v.Y},{v.Z})")),
        Quaternion q => ("Q", string.Create(CultureInfo.InvariantCulture, $"({q.X},{q.Y},{q.Z},{q.W})")),
        OID id => ("O", id.ToLong().ToString(CultureInfo.InvariantCulture)),
        _ => null,
    };

    /// <summary>Reads "Vector3(1, 2.5, -3)".</summary>
    public static Vector3 ParseVector3(string text) =>
        Components(text, "Vector3(", 3) is [var x, var y, var z] ? new(x, y, z) : default;

    /// <summary>Reads "Quaternion(0, 0, 0, 1)".</summary>
    public static Quaternion ParseQuaternion(string text) =>
        Components(text, "Quaternion(", 4) is [var x, var y, var z, var w] ? new(x, y, z, w) : default;

    static float[] Components(string text, string prefix, int count)
    {
        if (!text.StartsWith(prefix, StringComparison.Ordinal)) throw new FormatException($"\"{text}\" does not begin with \"{prefix}\".");
        var parts = text[prefix.Length..].TrimEnd(')').Split(',');
        if (parts.Length < count) throw new FormatException($"\"{text}\" has fewer than {count} components.");
        return [.. parts.Take(count).Select(ParseFloat)];
    }

    static float ParseFloat(string text) => float.Parse(text, NumberStyles.Float, CultureInfo.InvariantCulture);

    // The typed getters convert nothing: the key must be there, with a value of exactly that kind.
    public int GetIntProperty(string key) => Get<int>(key, "GetIntProperty property missing or type wrone");
    public long GetLongProperty(string key) => Get<long>(key, "GetLongProperty property missing or type wrong");
    public float GetFloatProperty(string key) => Get<float>(key, "GetFloatProperty property missing or type wrong");
    public string GetStringProperty(string key) => Get<string>(key, "GetStringProperty property missing or type wrong");
    public Vector3 GetVector3Property(string key) => Get<Vector3>(key, "GetVector3Property property missing or type wrong");
    public Quaternion GetQuaternionProperty(string key) => Get<Quaternion>(key, "GetQuaternionProperty property missing or type wrong");

    public EncodedValue GetObjectProperty(string key) =>
        Properties.TryGetValue(key, out var value) ? value : throw new KeyNotFoundException("GetObjectProperty property missing or type wrong");

    T Get<T>(string key, string failure) =>
        Properties.TryGetValue(key, out var value) && value.Is(out T? match) ? match : throw new KeyNotFoundException(failure);
}
