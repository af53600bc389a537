/*
 * Reads and writes the lists of items that quest messages contain.
 */
namespace Selvane;

/// <summary>An item that a quest rewards.</summary>
public sealed record ItemEntry(string Name, string Icon, int Count)
{
    /// <summary>
    /// An entry takes at least 12 bytes, 4 for each string and 4 for the count; arguments are
    /// evaluated left to right, which fixes the order.
    /// </summary>
    internal static List<ItemEntry> ReadList(SelvaneIncomingMessage incoming) => incoming.ReadList(12, static incoming =>
        new ItemEntry(incoming.ReadString(), incoming.ReadString(), incoming.ReadInt32()));

    internal static void WriteList(SelvaneOutgoingMessage outgoing, List<ItemEntry> items) => outgoing.WriteList(items, static (outgoing, item) =>
    {
        outgoing.Write(item.Name);
        outgoing.Write(item.Icon);
        outgoing.Write(item.Count);
    });
}
