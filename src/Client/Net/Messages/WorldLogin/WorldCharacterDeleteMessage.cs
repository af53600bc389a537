/*
 * Sends named values in the older form as the request to delete a character.
 */
namespace Selvane;

public sealed class WorldCharacterDeleteMessage() : PropertiesMessage(WorldTcpMessageType.CharacterDeleteRequest);
