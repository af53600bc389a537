namespace Qel;

/// <summary>The urn beside the altar, which all players feed for better chances.</summary>
public interface IUrnDoor : IDoor;
