/*
 * Carries a protocol version, a length and a challenge, read and written in the same order.
 */
namespace Selvane;

/// <summary>Part of the protocol that no server uses yet.</summary>
public sealed class MasterTcpLoginChallengeMessage() : BaseMasterTcpMessage(MasterTcpMessageType.Login)
{
    public int AuthProtocolVersion { get; set; }
    /// <summary>
    /// Travels as a number of its own: assigning Challenge does not update it, and ReadFrame is not
    /// given it.
    /// </summary>
    public int ChallengeLength { get; set; }
    public byte[] Challenge { get; set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        AuthProtocolVersion = incoming.ReadInt32();
        ChallengeLength = incoming.ReadInt32();
        Challenge = incoming.ReadFrame();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(AuthProtocolVersion);
        outgoing.Write(ChallengeLength);
        outgoing.Write(Challenge);
    }
}
