namespace Selvane;

/// <summary>A character enters the world with the token that the world-login server gave it.</summary>
public sealed class AuthorizedLoginMessage() : LoginMessage(WorldMessageType.AuthorizedLogin)
{
    public byte[] WorldToken { private get; set; } = [];

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(WorldToken);
    }
}
