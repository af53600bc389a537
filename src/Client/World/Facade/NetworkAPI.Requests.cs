namespace Selvane;

// One call for each of the common requests that have a message type of their own.
public sealed partial class NetworkAPI
{
    /// <summary>The new character; null when the server refused it or there is no connection.</summary>
    public static CharacterEntry? CreateCharacter(Dictionary<string, EncodedValue> properties) =>
        SelvaneNetworkHelper.Instance?.CreateCharacter(properties);
    public static void DeleteCharacter(Dictionary<string, EncodedValue> properties) => SelvaneNetworkHelper.Instance?.DeleteCharacter(properties);

    // For screens that move while the server thinks.
    public static Task<CharacterEntry?> CreateCharacterAsync(Dictionary<string, EncodedValue> properties) =>
        SelvaneNetworkHelper.Instance?.CreateCharacterAsync(properties) ?? Task.FromResult<CharacterEntry?>(null);
    public static Task DeleteCharacterAsync(Dictionary<string, EncodedValue> properties) =>
        SelvaneNetworkHelper.Instance?.DeleteCharacterAsync(properties) ?? Task.CompletedTask;

    /// <summary>Says something to those around.</summary>
    public static void SendCommMessage(string text) =>
        SendMessage(new CommMessage { ChannelId = 1, Message = text, SenderName = ClientAPI.GetPlayerObject()?.Name ?? "" });

    /// <summary>Starts or stops an attack. None is started from a sanctuary, nor on what cannot be attacked.</summary>
    public static void SendAttackMessage(long objectId, string attackType, bool attackStatus)
    {
        if (attackStatus && (SelvaneRegionUtils.IsLocalPlayerInSanctuary() || !IsAttackable(objectId))) return;
        SendMessage(new AutoAttackMessage { ObjectId = objectId, AttackType = attackType, AttackStatus = attackStatus });
    }

    static bool IsAttackable(long objectId) =>
        ClientAPI.GetObjectNode(objectId) is not { } target || !target.PropertyExists("targetType") || target.GetProperty("targetType").ToInt() <= 0;

    public static void SendAcquireMessage(long objectId) => SendMessage(new AcquireMessage { ObjectId = objectId });
    public static void SendEquipMessage(long objectId, string slotName) => SendMessage(new EquipMessage { ObjectId = objectId, SlotName = slotName });
    /// <inheritdoc cref="SendMessage" path="/returns"/>
    public static bool SendActivateItemMessage(OID itemId, long objectId) =>
        SendMessage(new ActivateItemMessage { ItemId = itemId, ObjectId = objectId });

    /// <summary>A slash command, aimed at an object.</summary>
    /// <inheritdoc cref="SendMessage" path="/returns"/>
    public static bool SendTargetedCommand(long objectId, string text) =>
        SendMessage(new CommandMessage { ObjectId = objectId, Command = text });

    /// <summary>A slash command that a window answers: the picture waits for it, so that it does not come up a frame later.</summary>
    public static void OpenByCommand(long objectId, string text)
    {
        MessageDispatcher.Instance.HoldPicture();
        SendTargetedCommand(objectId, text);
    }

    public static void SendQuestInfoRequestMessage(long objectId) => SendMessage(new QuestInfoRequestMessage { ObjectId = objectId });
    public static void SendQuestResponseMessage(long objectId, long questId, bool accepted) =>
        SendMessage(new QuestResponseMessage { ObjectId = objectId, QuestId = questId, Accepted = accepted });
    public static void SendQuestConcludeRequestMessage(long objectId) => SendMessage(new QuestConcludeRequestMessage { ObjectId = objectId });

    public static void SendTradeOffer(long partnerId, List<long> itemIds, bool accepted, bool cancelled) =>
        SendMessage(new TradeOfferRequestMessage { ObjectId = partnerId, Offer = itemIds, Accepted = accepted, Cancelled = cancelled });

    public static void SendLogoutMessage() => SendMessage(new LogoutMessage());
}
