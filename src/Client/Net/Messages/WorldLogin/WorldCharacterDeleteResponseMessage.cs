/*
 * Holds the reply to a character's deletion as named values in the older form.
 */
namespace Selvane;

public sealed class WorldCharacterDeleteResponseMessage() : PropertiesMessage(WorldTcpMessageType.CharacterDeleteResponse);
