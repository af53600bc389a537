namespace Selvane;

/// <summary>A world on this device, and the token that opens it.</summary>
public sealed record LoopbackWorldResponse(WorldServerEntry? worldServerEntry = null, byte[]? idToken = null);
