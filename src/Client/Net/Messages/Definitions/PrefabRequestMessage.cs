/*
 * Sends a PrefabRequest, with its whole body written by DefinitionMessage.
 */
namespace Selvane;

public sealed class PrefabRequestMessage() : DefinitionMessage(WorldTcpMessageType.PrefabRequest);
