/*
 * Holds the reply to a character's creation as named values in the older form.
 */
namespace Selvane;

public sealed class WorldCharacterCreateResponseMessage() : PropertiesMessage(WorldTcpMessageType.CharacterCreateResponse);
