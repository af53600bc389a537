/*
 * Carries properties as plain strings instead of the encoded values of ObjectPropertyMessage, so a
 * consumer must convert them itself. Parsing replaces the whole table.
 */
namespace Selvane;

public sealed class OldObjectPropertyMessage() : BaseWorldMessage(WorldMessageType.OldObjectProperty)
{
    public Dictionary<string, string> Properties { get; private set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming) =>
        Properties = incoming.ReadTable(4, static incoming => incoming.ReadString());

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) =>
        outgoing.WriteTable(Properties, static (outgoing, value) => outgoing.Write(value));
}
