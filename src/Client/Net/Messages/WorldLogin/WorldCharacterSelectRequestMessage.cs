namespace Selvane;

/// <summary>Asks for the way into the world with a character.</summary>
public sealed class WorldCharacterSelectRequestMessage() : PropertiesMessage(WorldTcpMessageType.CharacterSelectRequest);
