/*
 * Turns the bytes of one world message into a typed object. ReadMessage takes the header, an
 * object id and then a type, has Create pick an empty message for that type, and lets the message
 * parse the rest of the bytes itself. Fragments and aggregated messages come back as they are;
 * DefragmentingMessageDispatcher joins or splits them, and sends the bytes of a joined message
 * through ReadMessage again. Exceptions from reading are not caught here but pass to the caller,
 * and the dispatcher logs them and drops the message.
 */
namespace Selvane;

/// <summary>Reads messages of the world proxy. Any thread may call it.</summary>
public static class WorldMessageFactory
{
    /// <summary>Reads one message; null, with an error line, for a type that the client does not know.</summary>
    public static BaseWorldMessage? ReadMessage(SelvaneIncomingMessage incoming)
    {
        // The id comes before the type on the wire, so it must be read even for a message that is
        // then refused. It is kept aside until there is an object to give it to.
        var oid = incoming.ReadInt64();
        var type = incoming.ReadMessageType();
        // Traced before the lookup, so a type without a class shows up here too.
        SelvaneLogger.LogTraceMessage($"messageType={type}");
        // For an unknown type the body stays unread in incoming. The dispatcher makes a new reader
        // for each message, so the leftover bytes do not disturb the next one.
        if (Create(type) is not { } message)
        {
            SelvaneLogger.LogError($"Unhandled world message type: {type}");
            return null;
        }
        // Counts the traffic of object properties alone; the older OldObjectProperty type is not
        // included. It is added before parsing, so a message whose parsing then throws has still
        // been counted.
        if (type == WorldMessageType.ObjectProperty) SelvaneRdpConnection.TotalBytesPropertyReceivedCounter += incoming.Length;
        // The header is already consumed, so the id is passed along and the reader stands at the
        // first byte of the body.
        message.ParseWorldMessage(oid, incoming);
        return message;
    }

    /// <summary>
    /// Makes a fresh object on each call, so nothing is carried over from an earlier message. A new
    /// message type needs an arm here as well as its enum value; without one ReadMessage logs an
    /// error and returns null. WorldFile and IslandManifest share one class, whose constructor is
    /// not told which of the two arrived.
    /// </summary>
    static BaseWorldMessage? Create(WorldMessageType type) => type switch
    {
        WorldMessageType.Direction => new DirectionMessage(),
        WorldMessageType.Comm => new CommMessage(),
        WorldMessageType.LoginResponse => new LoginResponseMessage(),
        WorldMessageType.Logout => new LogoutMessage(),
        WorldMessageType.SkyboxMaterial => new SkyboxMaterialMessage(),
        WorldMessageType.NewObject => new NewObjectMessage(),
        WorldMessageType.Orientation => new OrientationMessage(),
        WorldMessageType.FreeObject => new FreeObjectMessage(),
        WorldMessageType.AcquireResponse => new AcquireResponseMessage(),
        WorldMessageType.EquipResponse => new EquipResponseMessage(),
        WorldMessageType.UnequipResponse => new UnequipResponseMessage(),
        WorldMessageType.Attach => new AttachMessage(),
        WorldMessageType.Detach => new DetachMessage(),
        WorldMessageType.StatUpdate => new StatUpdateMessage(),
        WorldMessageType.Damage => new DamageMessage(),
        WorldMessageType.Animation => new AnimationMessage(),
        WorldMessageType.Sound => new SoundMessage(),
        WorldMessageType.AmbientSound => new AmbientSoundMessage(),
        WorldMessageType.FollowTerrain => new FollowTerrainMessage(),
        WorldMessageType.Portal => new PortalMessage(),
        WorldMessageType.AmbientLight => new AmbientLightMessage(),
        WorldMessageType.NewLight => new NewLightMessage(),
        WorldMessageType.TradeStartRequest => new TradeStartRequestMessage(),
        WorldMessageType.TradeStart => new TradeStartMessage(),
        WorldMessageType.TradeOfferRequest => new TradeOfferRequestMessage(),
        WorldMessageType.TradeComplete => new TradeCompleteMessage(),
        WorldMessageType.TradeOfferUpdate => new TradeOfferUpdateMessage(),
        WorldMessageType.StateMessage => new StateMessage(),
        WorldMessageType.QuestInfoRequest => new QuestInfoRequestMessage(),
        WorldMessageType.QuestInfoResponse => new QuestInfoResponseMessage(),
        WorldMessageType.QuestResponse => new QuestResponseMessage(),
        WorldMessageType.RegionConfig => new RegionConfigMessage(),
        WorldMessageType.InventoryUpdate => new InventoryUpdateMessage(),
        WorldMessageType.QuestLogInfo => new QuestLogInfoMessage(),
        WorldMessageType.QuestStateInfo => new QuestStateInfoMessage(),
        WorldMessageType.RemoveQuestRequest => new RemoveQuestRequestMessage(),
        WorldMessageType.RemoveQuestResponse => new RemoveQuestResponseMessage(),
        WorldMessageType.GroupInfo => new GroupInfoMessage(),
        WorldMessageType.UiTheme => new UiThemeMessage(),
        WorldMessageType.LootAll => new LootAllMessage(),
        WorldMessageType.OldModelInfo => new OldModelInfoMessage(),
        WorldMessageType.FragmentMessage => new FragmentMessage(),
        WorldMessageType.RoadInfo => new RoadInfoMessage(),
        WorldMessageType.Fog => new FogMessage(),
        WorldMessageType.AbilityUpdate => new AbilityUpdateMessage(),
        WorldMessageType.AbilityInfo => new AbilityInfoMessage(),
        WorldMessageType.OldObjectProperty => new OldObjectPropertyMessage(),
        WorldMessageType.ObjectProperty => new ObjectPropertyMessage(),
        WorldMessageType.AddParticleEffect => new AddParticleEffectMessage(),
        WorldMessageType.RemoveParticleEffect => new RemoveParticleEffectMessage(),
        WorldMessageType.TerrainConfig => new TerrainConfigMessage(),
        WorldMessageType.TrackObjectInterpolation => new TrackObjectInterpolationMessage(),
        WorldMessageType.TrackLocationInterpolation => new TrackLocationInterpolationMessage(),
        WorldMessageType.OldExtension => new OldExtensionMessage(),
        WorldMessageType.InvokeEffect => new InvokeEffectMessage(),
        WorldMessageType.MobPath => new MobPathMessage(),
        WorldMessageType.AggregatedRDP => new AggregatedRDPMessage(),
        WorldMessageType.NewDecal => new NewDecalMessage(),
        WorldMessageType.FreeDecal => new FreeDecalMessage(),
        WorldMessageType.ModelInfo => new ModelInfoMessage(),
        WorldMessageType.SoundControl => new SoundControlMessage(),
        WorldMessageType.DirLocOrient => new DirLocOrientMessage(),
        WorldMessageType.AuthorizedLoginResponse => new AuthorizedLoginResponseMessage(),
        WorldMessageType.LoadingState => new LoadingStateMessage(),
        WorldMessageType.Extension => new ExtensionMessage(),
        WorldMessageType.WorldFile or WorldMessageType.IslandManifest => new WorldFileMessage(),
        _ => null,
    };
}
