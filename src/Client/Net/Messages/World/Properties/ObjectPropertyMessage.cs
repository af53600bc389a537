/*
 * Wraps a PropertyMap, which does the reading, the writing and the typed lookups, and shares it
 * with subclasses only through these methods. ExtensionMessage reads its flags and target before
 * calling this parser.
 */
namespace Selvane;

/// <summary>Some of an object's properties have changed.</summary>
public class ObjectPropertyMessage(WorldMessageType type = WorldMessageType.ObjectProperty) : BaseWorldMessage(type)
{
    readonly PropertyMap propertyMap = new();

    /// <summary>
    /// Asks the map each time; fetch it again after parsing rather than keep an earlier reference.
    /// </summary>
    public Dictionary<string, EncodedValue> Properties => propertyMap.Properties;

    public override void ParseMessage(SelvaneIncomingMessage incoming) => propertyMap.ParseMessage(incoming);

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => propertyMap.WriteMessage(outgoing);

    /// <summary>
    /// What a missing key or another type gives is settled in PropertyMap.
    /// </summary>
    public int GetIntProperty(string key) => propertyMap.GetIntProperty(key);
    public long GetLongProperty(string key) => propertyMap.GetLongProperty(key);
    public float GetFloatProperty(string key) => propertyMap.GetFloatProperty(key);
    public string GetStringProperty(string key) => propertyMap.GetStringProperty(key);
    public Vector3 GetVector3Property(string key) => propertyMap.GetVector3Property(key);
    public Quaternion GetQuaternionProperty(string key) => propertyMap.GetQuaternionProperty(key);
    public EncodedValue GetObjectProperty(string key) => propertyMap.GetObjectProperty(key);
}
