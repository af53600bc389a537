/*
 * Has no fields: the object id and type from CreateMessage are the whole message.
 */
namespace Selvane;

public sealed class LootAllMessage() : BaseWorldMessage(WorldMessageType.LootAll)
{
    public override void ParseMessage(SelvaneIncomingMessage incoming) { }
    public override void WriteMessage(SelvaneOutgoingMessage outgoing) { }
}
