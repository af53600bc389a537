/*
 * Carries the server's version behind the fields of LoginResponseMessage.
 */
namespace Selvane;

public sealed class AuthorizedLoginResponseMessage() : LoginResponseMessage(WorldMessageType.AuthorizedLoginResponse)
{
    /// <summary>The server's version.</summary>
    public string Version { get; set; } = "";

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        // The version comes last on the wire, so the base must read its part first.
        base.ParseMessage(incoming);
        Version = incoming.ReadString();
    }

    public override void WriteMessage(SelvaneOutgoingMessage outgoing)
    {
        base.WriteMessage(outgoing);
        outgoing.Write(Version);
    }
}
