/*
 * Carries inventory entries, each an item with its container and slot; parsing replaces the whole
 * list.
 */
namespace Selvane;

public sealed record InventoryUpdateEntry(long ItemId, int ContainerId, int SlotId, string Name, string Icon);

public sealed class InventoryUpdateMessage() : BaseWorldMessage(WorldMessageType.InventoryUpdate)
{
    public List<InventoryUpdateEntry> Inventory { get; private set; } = [];

    /// <summary>
    /// The least size of an entry is 24 bytes: 8 for the item id, 4 for each of two numbers and 4
    /// for each text's length. The argument order is the wire order.
    /// </summary>
    public override void ParseMessage(SelvaneIncomingMessage incoming) => Inventory = incoming.ReadList(24, static incoming =>
        new InventoryUpdateEntry(incoming.ReadInt64(), incoming.ReadInt32(), incoming.ReadInt32(), incoming.ReadString(), incoming.ReadString()));

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.WriteList(Inventory, static (outgoing, entry) =>
    {
        outgoing.Write(entry.ItemId);
        outgoing.Write(entry.ContainerId);
        outgoing.Write(entry.SlotId);
        outgoing.Write(entry.Name);
        outgoing.Write(entry.Icon);
    });
}
