namespace Qel;

/// <summary>The timed boons.</summary>
public interface ITikoyDoor : IDoor;
