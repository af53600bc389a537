/*
 * Asks for the list of worlds, sending only the version and token.
 */
namespace Selvane;

public sealed class WorldServerListRequestMessage() : TokenRequestMessage(WorldTcpMessageType.ServerListRequest);
