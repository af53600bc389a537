/*
 * Carries a list of abilities, each as three texts; parsing replaces the whole list.
 */
namespace Selvane;

public sealed record AbilityEntry(string Name, string Icon, string Category);

public sealed class AbilityUpdateMessage() : BaseWorldMessage(WorldMessageType.AbilityUpdate)
{
    public List<AbilityEntry> Entries { get; private set; } = [];

    /// <summary>
    /// Three texts of at least 4 bytes each make 12. Arguments are evaluated left to right, so
    /// their order is the wire order.
    /// </summary>
    public override void ParseMessage(SelvaneIncomingMessage incoming) => Entries = incoming.ReadList(12, static incoming =>
        new AbilityEntry(incoming.ReadString(), incoming.ReadString(), incoming.ReadString()));

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.WriteList(Entries, static (outgoing, entry) =>
    {
        outgoing.Write(entry.Name);
        outgoing.Write(entry.Icon);
        outgoing.Write(entry.Category);
    });
}
