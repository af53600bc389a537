/*
 * Sends named values in the older form as the request to create a character.
 */
namespace Selvane;

public sealed class WorldCharacterCreateMessage() : PropertiesMessage(WorldTcpMessageType.CharacterCreateRequest);
