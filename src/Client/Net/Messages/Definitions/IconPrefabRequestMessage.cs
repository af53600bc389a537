/*
 * Sends an IconPrefabRequest, with its whole body written by DefinitionMessage.
 */
namespace Selvane;

public sealed class IconPrefabRequestMessage() : DefinitionMessage(WorldTcpMessageType.IconPrefabRequest);
