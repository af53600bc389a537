/*
 * Carries a sender's name, a channel number and a text. Both methods keep this order, because two
 * strings in the wrong places would still read without a type error.
 */
namespace Selvane;

/// <summary>A line of chat.</summary>
public sealed class CommMessage() : BaseWorldMessage(WorldMessageType.Comm)
{
    public string SenderName { get; set; } = "";
    public int ChannelId { get; set; }
    public string Message { get; set; } = "";

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        SenderName = incoming.ReadString();
        ChannelId = incoming.ReadInt32();
        Message = incoming.ReadString();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(SenderName);
        outgoing.Write(ChannelId);
        outgoing.Write(Message);
    }
}
