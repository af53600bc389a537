namespace Qel;

/// <summary>The window of the player's ashram.</summary>
public interface IGuildDoor : IDoor;
