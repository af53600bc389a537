namespace Selvane;

/// <summary>Part of the protocol that no server uses yet.</summary>
public sealed class MasterTcpLoginChallengeResponseMessage() : BaseMasterTcpMessage(MasterTcpMessageType.Login)
{
    public byte[] Response { get; set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming) => Response = incoming.ReadFrame();

    public override void WriteMessage(SelvaneOutgoingMessage outgoing) => outgoing.Write(Response);
}
