/*
 * Adds to the object id of TargetMessage two offers, each a list of items followed by the flag
 * that says whether that side accepts. ReadOffer and WriteOffer serve both sides, so a change to
 * the item layout must be made in both methods.
 */
namespace Selvane;

public sealed record InvItemInfo(long ItemId, string Name, string Icon);

/// <summary>Both sides of a trade as they stand.</summary>
public sealed class TradeOfferUpdateMessage() : TargetMessage(WorldMessageType.TradeOfferUpdate)
{
    public List<InvItemInfo> Offer1 { get; set; } = [];
    public bool Accepted1 { get; set; }
    public List<InvItemInfo> Offer2 { get; set; } = [];
    public bool Accepted2 { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        // The first flag stands between the two lists, so the offers cannot be read together and
        // the flags after them.
        Offer1 = ReadOffer(incoming);
        Accepted1 = incoming.ReadBool();
        Offer2 = ReadOffer(incoming);
        Accepted2 = incoming.ReadBool();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        WriteOffer(outgoing, Offer1);
        outgoing.Write(Accepted1);
        WriteOffer(outgoing, Offer2);
        outgoing.Write(Accepted2);
    }

    /// <summary>
    /// C# evaluates constructor arguments from left to right, so the reads run as id, name, icon.
    /// Reordering the record's parameters would change what is read into each.
    /// </summary>
    static List<InvItemInfo> ReadOffer(SelvaneIncomingMessage incoming) => incoming.ReadList(16, static incoming =>
        new InvItemInfo(incoming.ReadInt64(), incoming.ReadString(), incoming.ReadString()));

    /// <summary>
    /// Writes the fields in the order in which ReadOffer takes them.
    /// </summary>
    static void WriteOffer(SelvaneOutgoingMessage outgoing, List<InvItemInfo> offer) => outgoing.WriteList(offer, static (outgoing, item) =>
    {
        outgoing.Write(item.ItemId);
        outgoing.Write(item.Name);
        outgoing.Write(item.Icon);
    });
}
