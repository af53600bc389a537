/*
 * Carries one quest's id, its three texts and its rewards. The texts are all strings, so a swap in
 * one method alone would go unnoticed and show them in each other's places. The item list comes
 * last and is encoded by ItemEntry in both directions.
 */
namespace Selvane;

/// <summary>A quest as it stands in the player's log.</summary>
public sealed class QuestLogInfoMessage() : BaseWorldMessage(WorldMessageType.QuestLogInfo)
{
    public long QuestId { get; set; }
    public string Title { get; set; } = "";
    public string Description { get; set; } = "";
    public string Objective { get; set; } = "";
    public List<ItemEntry> RewardItems { get; set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        QuestId = incoming.ReadInt64();
        Title = incoming.ReadString();
        Description = incoming.ReadString();
        Objective = incoming.ReadString();
        RewardItems = ItemEntry.ReadList(incoming);
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(QuestId);
        outgoing.Write(Title);
        outgoing.Write(Description);
        outgoing.Write(Objective);
        ItemEntry.WriteList(outgoing, RewardItems);
    }
}
