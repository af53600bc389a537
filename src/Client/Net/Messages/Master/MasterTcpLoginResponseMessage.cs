/*
 * Reads the answer to a login, a 32-bit status and then the token.
 */
namespace Selvane;

public sealed class MasterTcpLoginResponseMessage() : BaseMasterTcpMessage(MasterTcpMessageType.LoginResponse)
{
    public LoginStatus LoginStatus { get; private set; }
    /// <summary>Shows the world-login server who has logged in.</summary>
    public byte[] AuthToken { get; private set; } = [];

    public override void ParseMessage(SelvaneIncomingMessage incoming)
    {
        LoginStatus = (LoginStatus)incoming.ReadInt32();
        // Read whatever the status is, so a refusal has to carry a frame too.
        AuthToken = incoming.ReadFrame();
    }
}
