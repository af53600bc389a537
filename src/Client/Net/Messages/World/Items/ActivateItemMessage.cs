namespace Selvane;

/// <summary>The player uses an item on an object.</summary>
public sealed class ActivateItemMessage() : TargetMessage(WorldMessageType.ActivateItem)
{
    public OID? ItemId { get; set; }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(ItemId!);
    }
}
