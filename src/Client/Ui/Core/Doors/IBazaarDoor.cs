namespace Qel;

/// <summary>The store.</summary>
public interface IBazaarDoor : IDoor;
