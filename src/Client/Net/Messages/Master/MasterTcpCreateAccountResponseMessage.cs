/*
 * Reads the answer to a new account, a bare 32-bit status; the cast checks nothing, so a number
 * outside LoginStatus is kept.
 */
namespace Selvane;

public sealed class MasterTcpCreateAccountResponseMessage() : BaseMasterTcpMessage(MasterTcpMessageType.LoginResponse)
{
    public LoginStatus LoginStatus { get; private set; }

    public override void ParseMessage(SelvaneIncomingMessage incoming) => LoginStatus = (LoginStatus)incoming.ReadInt32();
}
