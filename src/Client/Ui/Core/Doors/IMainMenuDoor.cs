namespace Qel;

/// <summary>The main menu.</summary>
public interface IMainMenuDoor : IDoor;
