namespace Qel;

/// <summary>The book of creatures.</summary>
public interface IBestiaryDoor : IDoor;
