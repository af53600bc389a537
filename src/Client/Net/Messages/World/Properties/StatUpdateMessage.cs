/*
 * Reads a table of integers by name; parsing replaces the former table instead of merging into it.
 */
namespace Selvane;

public sealed class StatUpdateMessage() : BaseWorldMessage(WorldMessageType.StatUpdate)
{
    public Dictionary<string, int> StatValues { get; private set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming) => StatValues = incoming.ReadTable(4, static incoming => incoming.ReadInt32());
}
