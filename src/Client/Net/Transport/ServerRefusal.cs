namespace Selvane;

/// <summary>A server says no, in words for the player.</summary>
public sealed class ServerRefusal(string message) : Exception(message);
