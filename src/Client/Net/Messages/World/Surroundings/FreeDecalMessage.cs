/*
 * Accepts the message but takes nothing from its body.
 */
namespace Selvane;

public sealed class FreeDecalMessage() : BaseWorldMessage(WorldMessageType.FreeDecal)
{
    public override void ParseMessage(SelvaneIncomingMessage incoming) { }
}
