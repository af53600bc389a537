namespace Diya;

/// <summary>Why the game cannot start at all, in words for whoever started it. Thrown by a load hook, it ends the start.</summary>
public sealed class StartFailure(string message) : Exception(message);
