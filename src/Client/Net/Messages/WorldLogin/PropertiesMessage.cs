namespace Selvane;

/// <summary>A message of the login or definition server that is named values in the older form.</summary>
public abstract class PropertiesMessage(WorldTcpMessageType type) : BaseWorldTcpMessage(type)
{
    PropertyMap map = new();

    /// <summary>Setting copies the values; the given map is not kept.</summary>
    public Dictionary<string, EncodedValue> Properties
    {
        get => map.Properties;
        set => map = new(value);
    }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        map = new();
        map.OldParseMessage(incoming);
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => map.OldWriteMessage(outgoing);
}
