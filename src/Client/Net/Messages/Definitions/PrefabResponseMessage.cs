/*
 * PrefabTcpMessageFactory creates it for PrefabResponse; DefinitionMessage reads its body.
 */
namespace Selvane;

public sealed class PrefabResponseMessage() : DefinitionMessage(WorldTcpMessageType.PrefabResponse);
