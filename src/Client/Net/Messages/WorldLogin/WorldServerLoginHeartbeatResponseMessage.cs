/*
 * Holds the reply to a heartbeat, whose body is read as one version string.
 */
namespace Selvane;

public sealed class WorldServerLoginHeartbeatResponseMessage() : BaseWorldTcpMessage(WorldTcpMessageType.HeartbeatResponse)
{
    public string Version { get; private set; } = "";

    public override void ParseMessage(SelvaneIncomingMessage incoming) => Version = incoming.ReadString();
}
