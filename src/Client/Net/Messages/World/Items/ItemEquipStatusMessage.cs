/*
 * Holds a slot name that subclasses must read for themselves.
 */
namespace Selvane;

public abstract class ItemEquipStatusMessage(WorldMessageType type) : ItemStatusMessage(type)
{
    public string SlotName { get; set; } = "";
}
