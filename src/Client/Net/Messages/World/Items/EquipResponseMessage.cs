/*
 * Reads the slot and then the status behind the base's part; UnequipResponseMessage reuses this
 * layout under another type.
 */
namespace Selvane;

public class EquipResponseMessage(WorldMessageType type = WorldMessageType.EquipResponse) : ItemEquipStatusMessage(type)
{
    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        SlotName = incoming.ReadString();
        Status = incoming.ReadBool();
    }
}
