namespace Qel;

/// <summary>The game's settings, which can be opened at the login too.</summary>
public interface IGameSettingsDoor : IDoor;
