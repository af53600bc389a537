namespace Qel;

/// <summary>The console of the game masters.</summary>
public interface IAdminDoor : IDoor;
