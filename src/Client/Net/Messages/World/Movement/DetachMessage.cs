/*
 * Names the slot to empty on a target; the target is read first by the base class.
 */
namespace Selvane;

public sealed class DetachMessage() : TargetMessage(WorldMessageType.Detach)
{
    public string SlotName { get; set; } = "";

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        SlotName = incoming.ReadString();
    }
}
