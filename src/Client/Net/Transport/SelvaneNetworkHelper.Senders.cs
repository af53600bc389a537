/*
 * Turns what the player does into messages for the world. The public senders fill a message object
 * and pass it to SendMessage, which checks that a world handler exists and the scene is loaded;
 * SendAtOnce then stamps the player's id and gives the built message to the handler. That handler
 * field is shared with the connecting code, which sets it on connect and clears it on disconnect.
 * Nothing is queued for later, and no result comes back to the caller.
 */
namespace Selvane;

public sealed partial class SelvaneNetworkHelper
{
    /// <summary>Sends a message in the player's name. While there is no world, or its scene still loads, it is lost.</summary>
    public void SendMessage(BaseWorldMessage message)
    {
        if (messageHandlerWorld is not null && worldManager.SceneLoaded) SendAtOnce(message);
        else SelvaneLogger.LogWarning("No message handler found to send message");
    }

    /// <summary>
    /// Does not look at SceneLoaded itself, so a direct call sends even while the scene still
    /// loads.
    /// </summary>
    void SendAtOnce(BaseWorldMessage message)
    {
        // Replaces whatever Oid the caller has set; must come before CreateMessage builds the
        // message.
        message.Oid = worldManager.PlayerId;
        // A disconnect may have cleared the handler since SendMessage tested it; then the message
        // vanishes without a warning.
        messageHandlerWorld?.SendMessage(message.CreateMessage());
    }

    public void SendHaMessage(long time) => SendMessage(new HaMessage { Timestamp = time });

    public void SendOrientationMessage(Quaternion orientation) => SendMessage(new OrientationMessage { Orientation = orientation });

    public void SendDirectionMessage(long timestamp, Vector3 direction, Vector3 position) =>
        SendMessage(new DirectionMessage { Timestamp = timestamp, Direction = direction, Location = position });

    public void SendDirLocOrientMessage(long timestamp, Vector3 direction, Vector3 position, Quaternion orientation, long updateId) =>
        SendMessage(new DirLocOrientMessage
        {
            Timestamp = timestamp, Direction = direction, Location = position, Orientation = orientation, UpdateId = updateId,
        });

    public void SendCommMessage(string text) => SendMessage(new CommMessage { ChannelId = 1, Message = text });

    public void SendAcquireMessage(long objectId) => SendMessage(new AcquireMessage { ObjectId = objectId });

    public void SendEquipMessage(long objectId, string slotName) => SendMessage(new EquipMessage { ObjectId = objectId, SlotName = slotName });

    public void SendAttackMessage(long objectId, string attackType, bool attackStatus) =>
        SendMessage(new AutoAttackMessage { ObjectId = objectId, AttackType = attackType, AttackStatus = attackStatus });

    /// <summary>
    /// Passes the same test as the other messages, so worldManager.SceneLoaded must already be true
    /// at the call, or the announcement is dropped.
    /// </summary>
    public void SendSceneLoadedMessage() => SendMessage(new SceneLoadedMessage());

    public void SendTargettedCommand(long objectId, string text) => SendMessage(new CommandMessage { ObjectId = objectId, Command = text });

    public void SendQuestInfoRequestMessage(long objectId) => SendMessage(new QuestInfoRequestMessage { ObjectId = objectId });

    public void SendQuestResponseMessage(long objectId, long questId, bool accepted) =>
        SendMessage(new QuestResponseMessage { ObjectId = objectId, QuestId = questId, Accepted = accepted });

    public void SendQuestConcludeRequestMessage(long objectId) => SendMessage(new QuestConcludeRequestMessage { ObjectId = objectId });

    /// <summary>The offer is always the player's own, whatever id is given for the player.</summary>
    public void SendTradeOffer(long playerId, long partnerId, List<long> itemIds, bool accepted, bool cancelled) =>
        SendMessage(new TradeOfferRequestMessage
        {
            Oid = playerId, ObjectId = partnerId, Offer = itemIds, Accepted = accepted, Cancelled = cancelled,
        });

    public void SendActivateItemMessage(OID itemId, long objectId) => SendMessage(new ActivateItemMessage { ItemId = itemId, ObjectId = objectId });
}
