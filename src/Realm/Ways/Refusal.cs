namespace Realm;

/// <summary>Ends a request or a command with a system line for the player. Nobody is at fault, so nothing is noted.</summary>
public sealed class Refusal(string line) : Exception(line);
