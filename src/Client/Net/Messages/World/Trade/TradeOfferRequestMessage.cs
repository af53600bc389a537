/*
 * Adds two flags and a list of 64-bit item ids to the partner's id that TargetMessage handles.
 * Parsing replaces the list instead of adding to it.
 */
namespace Selvane;

/// <summary>One side's offer to its partner in a trade.</summary>
public sealed class TradeOfferRequestMessage() : TargetMessage(WorldMessageType.TradeOfferRequest)
{
    public bool Accepted { get; set; }
    public bool Cancelled { get; set; }
    public List<long> Offer { get; set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        // Only their order tells the two flags apart: Accepted comes first, as in WriteMessage.
        Accepted = incoming.ReadBool();
        Cancelled = incoming.ReadBool();
        Offer = incoming.ReadList(8, static incoming => incoming.ReadInt64());
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(Accepted);
        outgoing.Write(Cancelled);
        outgoing.WriteList(Offer, static (outgoing, item) => outgoing.Write(item));
    }
}
