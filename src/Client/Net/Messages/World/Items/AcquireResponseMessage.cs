/*
 * Reads the flag for Status last, since ItemStatusMessage declares it without reading it.
 */
namespace Selvane;

public sealed class AcquireResponseMessage() : ItemStatusMessage(WorldMessageType.AcquireResponse)
{
    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        Status = incoming.ReadBool();
    }
}
