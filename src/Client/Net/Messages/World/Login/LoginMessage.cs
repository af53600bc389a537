/*
 * Sends the character id, then the client version; subclasses choose the message type and may set
 * both values but not read them.
 */
namespace Selvane;

/// <summary>A character asks to enter the world.</summary>
public abstract class LoginMessage(WorldMessageType type) : BaseWorldMessage(type)
{
    public OID? CharacterId { private get; set; }
    public string ClientVersion { private get; set; } = "";

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        // The ! checks nothing at run time, so CharacterId must be set before the message is
        // written.
        outgoing.Write(CharacterId!);
        outgoing.Write(ClientVersion);
    }
}
