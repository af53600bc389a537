namespace Selvane;

/// <summary>The player picks something up.</summary>
public sealed class AcquireMessage() : TargetMessage(WorldMessageType.Acquire);
