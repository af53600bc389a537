namespace Qel;

/// <summary>The list of friends.</summary>
public interface IFellowDoor : IDoor;
