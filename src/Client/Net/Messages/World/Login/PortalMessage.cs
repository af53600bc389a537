/*
 * Carries a world id followed by a character id, read and written in the same order.
 */
namespace Selvane;

/// <summary>The player goes to another world, or enters the first.</summary>
public sealed class PortalMessage() : BaseWorldMessage(WorldMessageType.Portal)
{
    public string WorldId { get; set; } = "";
    public OID? CharacterId { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        WorldId = incoming.ReadString();
        CharacterId = incoming.ReadOID();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(WorldId);
        // CharacterId starts as null and the ! does not test it, so set it before writing.
        outgoing.Write(CharacterId!);
    }
}
