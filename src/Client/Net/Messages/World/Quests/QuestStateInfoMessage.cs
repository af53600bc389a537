/*
 * Carries a quest id and the texts of its objectives; parsing replaces the list.
 */
namespace Selvane;

public sealed class QuestStateInfoMessage() : BaseWorldMessage(WorldMessageType.QuestStateInfo)
{
    public long QuestId { get; set; }
    public List<string> Objectives { get; set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        QuestId = incoming.ReadInt64();
        // The 4 is the least a string takes, the size of its length when it is empty.
        Objectives = incoming.ReadList(4, static incoming => incoming.ReadString());
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(QuestId);
        outgoing.WriteList(Objectives, static (outgoing, objective) => outgoing.Write(objective));
    }
}
