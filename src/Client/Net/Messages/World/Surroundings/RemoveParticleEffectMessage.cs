/*
 * Adds only the RemoveParticleEffect type to TargetMessage, which carries the object id.
 */
namespace Selvane;

public sealed class RemoveParticleEffectMessage() : TargetMessage(WorldMessageType.RemoveParticleEffect);
