namespace Selvane;

/// <summary>A sign of life.</summary>
public sealed class HaMessage() : TimestampedMessage(WorldMessageType.Ha);
