namespace Selvane;

/// <summary>Keeps the connection while the player looks at the characters.</summary>
public sealed class WorldServerLoginHeartbeatMessage() : TokenRequestMessage(WorldTcpMessageType.Heartbeat);
