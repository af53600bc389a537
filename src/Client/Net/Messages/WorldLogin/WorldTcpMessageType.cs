/*
 * Numbers the message kinds. BaseWorldTcpMessage writes the type ahead of the body and
 * WorldTcpMessageFactory picks the reply's class by it, so a changed value would no longer match
 * the server's.
 */
namespace Selvane;

/// <summary>Messages of the world-login server and, from 15 on, of the definition server.</summary>
public enum WorldTcpMessageType
{
    OldCharacterRequest = 1,
    CharacterResponse = 2,
    CharacterDeleteRequest = 3,
    CharacterDeleteResponse = 4,
    CharacterCreateRequest = 5,
    CharacterCreateResponse = 6,
    CharacterRequest = 7,
    CharacterSelectRequest = 8,
    CharacterSelectResponse = 9,
    /// <summary>
    /// WorldCharacterRequestMessage goes out under this type, not under CharacterRequest.
    /// </summary>
    SecureCharacterRequest = 10,
    ServerListRequest = 11,
    ServerListResponse = 12,
    Heartbeat = 13,
    HeartbeatResponse = 14,
    PrefabRequest = 15,
    PrefabResponse = 16,
    IconPrefabRequest = 17,
    IconPrefabResponse = 18,
}
