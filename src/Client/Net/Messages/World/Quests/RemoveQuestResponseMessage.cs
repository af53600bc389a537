/*
 * Carries only the id of the quest that goes, as a 64-bit number in both directions.
 */
namespace Selvane;

public sealed class RemoveQuestResponseMessage() : BaseWorldMessage(WorldMessageType.RemoveQuestResponse)
{
    public long QuestId { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming) => QuestId = incoming.ReadInt64();

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write(QuestId);
}
