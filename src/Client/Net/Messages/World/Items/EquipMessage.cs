/*
 * Writes the slot's name behind the part that TargetMessage writes.
 */
namespace Selvane;

public sealed class EquipMessage() : TargetMessage(WorldMessageType.Equip)
{
    public string SlotName { get; set; } = "";

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(SlotName);
    }
}
