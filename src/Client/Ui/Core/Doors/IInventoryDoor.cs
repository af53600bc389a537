namespace Qel;

/// <summary>The bags, and what is worn.</summary>
public interface IInventoryDoor : IDoor;
