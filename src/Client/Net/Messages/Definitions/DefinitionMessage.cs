namespace Selvane;

/// <summary>A message to or from the definition server: a kind of definition, and named values.</summary>
public abstract class DefinitionMessage(WorldTcpMessageType type) : PropertiesMessage(type)
{
    /// <summary>Such as "Item" or "GameSettings".</summary>
    public string TypeMsg { get; set; } = "";

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        TypeMsg = incoming.ReadString();
        base.ParseMessage(incoming);
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(TypeMsg);
        base.WriteMessage(outgoing);
    }
}
