/*
 * Holds a status flag; each subclass reads it at its own place.
 */
namespace Selvane;

public abstract class ItemStatusMessage(WorldMessageType type) : TargetMessage(type)
{
    public bool Status { get; set; }
}
