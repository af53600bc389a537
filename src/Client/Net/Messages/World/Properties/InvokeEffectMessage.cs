/*
 * Sends an effect's name and then its arguments, whose encoding is left to a PropertyMap. Args
 * looks into that same map, so entries added there before writing go out with the message.
 */
namespace Selvane;

/// <summary>A coordinated effect begins.</summary>
public sealed class InvokeEffectMessage() : BaseWorldMessage(WorldMessageType.InvokeEffect)
{
    readonly PropertyMap propertyMap = new();

    public string EffectName { get; set; } = "";
    public Dictionary<string, EncodedValue> Args => propertyMap.Properties;

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        EffectName = incoming.ReadString();
        propertyMap.ParseMessage(incoming);
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(EffectName);
        propertyMap.WriteMessage(outgoing);
    }
}
