/*
 * PrefabTcpMessageFactory creates it for IconPrefabResponse; DefinitionMessage reads its body.
 */
namespace Selvane;

public sealed class IconPrefabResponseMessage() : DefinitionMessage(WorldTcpMessageType.IconPrefabResponse);
