/*
 * Numbers the kinds of message. The number follows the id in a message's header, and Heard.Read
 * casts it back, so changing a value here changes what goes over the wire.
 */
namespace Realm;

/// <summary>The messages of the world that the realm sends or understands.</summary>
public enum MessageType
{
    Direction = 2,
    Chat = 3,
    Logout = 5,
    NewObject = 8,
    Orientation = 9,
    FreeObject = 10,
    Acquire = 11,
    Command = 13,
    Equip = 14,
    Attack = 21,
    Portal = 30,
    TradeOffer = 35,
    QuestRequest = 39,
    QuestAnswer = 41,
    QuestConclude = 49,
    Fragment = 53,
    Properties = 62,
    ActivateItem = 72,
    Path = 73,
    Together = 74,
    Model = 77,
    Movement = 79,
    Login = 80,
    LoginAnswer = 81,
    Extension = 83,
    Scene = 85,
    SceneLoaded = 87,
    Alive = 88,
}
