/*
 * Carries the answer to an offered quest: the target from the base class, then the quest id and
 * whether it was accepted, in that order both ways.
 */
namespace Selvane;

public sealed class QuestResponseMessage() : TargetMessage(WorldMessageType.QuestResponse)
{
    public long QuestId { get; set; }
    public bool Accepted { get; set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        base.ParseMessage(incoming);
        QuestId = incoming.ReadInt64();
        Accepted = incoming.ReadBool();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(QuestId);
        outgoing.Write(Accepted);
    }
}
