/*
 * Carries a single bool whose layout is the same both ways, so the reader and the writer must
 * change together.
 */
namespace Selvane;

public sealed class LoadingStateMessage() : BaseWorldMessage(WorldMessageType.LoadingState)
{
    public bool LoadingState { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming) => LoadingState = incoming.ReadBool();

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write(LoadingState);
}
