/*
 * Carries named integer states, written as a table in the form that is read. Parsing replaces the
 * whole dictionary, so keep no older reference.
 */
namespace Selvane;

public sealed class StateMessage() : BaseWorldMessage(WorldMessageType.StateMessage)
{
    public Dictionary<string, int> States { get; private set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming) => States = incoming.ReadTable(4, static incoming => incoming.ReadInt32());

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) =>
        outgoing.WriteTable(States, static (outgoing, value) => outgoing.Write(value));
}
