namespace Selvane;

/// <summary>An object goes out of sight.</summary>
public sealed class FreeObjectMessage() : TargetMessage(WorldMessageType.FreeObject);
