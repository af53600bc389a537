namespace Selvane;

/// <summary>A request to the world-login server that shows who asks, and nothing more.</summary>
public abstract class TokenRequestMessage(WorldTcpMessageType type) : BaseWorldTcpMessage(type)
{
    /// <summary>The client's version.</summary>
    public string Version { get; set; } = "";
    /// <summary>The token that the master server gave out at the login.</summary>
    public byte[] AuthToken { get; set; } = [];

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        outgoing.Write(Version);
        outgoing.Write(AuthToken);
    }
}
