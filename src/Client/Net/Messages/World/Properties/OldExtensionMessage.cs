/*
 * Has the plain property body, without the flags and target that ExtensionMessage puts first.
 */
namespace Selvane;

public sealed class OldExtensionMessage() : ObjectPropertyMessage(WorldMessageType.OldExtension);
