namespace Qel;

/// <summary>The book of recipes.</summary>
public interface ICraftingDoor : IDoor;
