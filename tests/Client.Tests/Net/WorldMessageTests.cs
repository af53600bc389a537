/*
 * Pins the byte layout of the world's messages in both directions. Received pairs the body of a
 * server message with the line that Show makes of the object read from it, and Sent pairs an
 * object with the body it has to produce. Wire builds the bytes independently of the client, so a
 * mistake made alike in its reader and writer still shows. The remaining tests feed the reader
 * unknown types, broken parts and deep nesting, which it must survive without an exception.
 */
using System.Collections;
using System.Reflection;
using Selvane;
using Kind = Selvane.WorldMessageType;

namespace Tests.Net;

public class WorldMessageTests
{
    /// <summary>
    /// The test framework makes a new instance for each case, so this is in place before a message
    /// is read. Timestamps then come through unchanged, and the tables can expect the 9 that they
    /// sent.
    /// </summary>
    public WorldMessageTests() => SelvaneIncomingMessage.AdjustTimestamp = static timestamp => timestamp;

    /// <summary>
    /// Takes a whole message, with object id and type in front of the body. The result is null for
    /// a type that the client does not read.
    /// </summary>
    static BaseWorldMessage? Read(params byte[] wire) => WorldMessageFactory.ReadMessage(new(wire));

    /// <summary>Each message's own properties in their order, as one line.</summary>
    static string Show(object? value) => value switch
    {
        null => "-",
        string or float or int or long or byte or bool or Vector3 or Quaternion or Colour or OID or EncodedValue or Enum => $"{value}",
        IDictionary map => $"[{string.Join(", ", map.Keys.Cast<object>().Select(key => $"{key}={Show(map[key])}"))}]",
        IEnumerable list => $"[{string.Join(", ", list.Cast<object?>().Select(Show))}]",
        _ => string.Join(" ", Levels(value.GetType()).SelectMany(type => type.GetProperties(BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly))
            .Where(property => property.GetMethod is { IsPublic: true }).Select(property => $"{property.Name}:{Show(property.GetValue(value))}")),
    };

    /// <summary>
    /// Gives Show the classes of a value from the base down, so inherited properties come first.
    /// The line therefore follows the declarations and not the wire: EquipResponse carries "hand"
    /// before its flag, yet Status is shown before SlotName.
    /// </summary>
    static IEnumerable<Type> Levels(Type type)
    {
        var levels = new Stack<Type>();
        // Stops below BaseWorldMessage, so Oid and MessageType stay out of the line and are
        // checked separately. Plain entries such as a submesh or a quest reward have no such base
        // and stop at object.
        for (var level = type; level != typeof(BaseWorldMessage) && level != typeof(object); level = level.BaseType!) levels.Push(level);
        // A stack is walked from the last push to the first, which turns the climb from derived to
        // base around.
        return levels;
    }

    /// <summary>
    /// A row holds the type, the body and the expected line. Some bodies show a rule: a stat sent
    /// twice keeps the last value, level=4; the colour 0x80FF00FF has its alpha in the top byte and
    /// is shown as #FF00FF80; an empty material name becomes null, shown as "-". Fragment 0 alone
    /// carries the number of fragments, later ones show -1. In the first byte of an Extension, 1
    /// means that a target id follows and 2 that the client is targeted, so 3 is both; a target id
    /// of 0 is read as none.
    /// </summary>
    public static TheoryData<Kind, object[], string> Received => new()
    {
        { Kind.Direction, [9L, 0f, 0f, 1f, 1f, 2f, 3f], "Timestamp:9 Direction:(0, 0, 1) Location:(1, 2, 3)" },
        { Kind.DirLocOrient, [9L, 0f, 0f, 1f, 1f, 2f, 3f, 0f, 0f, 0f, 1f, true], "Timestamp:9 Direction:(0, 0, 1) Location:(1, 2, 3) Orientation:(0, 0, 0, 1) Correction:True UpdateId:0" },
        { Kind.Comm, ["Ann", 1, "hello"], "SenderName:Ann ChannelId:1 Message:hello" },
        { Kind.LoginResponse, [9L, false, "no"], "Timestamp:9 Success:False Message:no" },
        { Kind.Logout, [true, true, 7, new byte[] { 1, 2 }], "Success:True LogoutToCharacterSelection:True AuthToken:[1, 2]" },
        { Kind.Logout, [true, false], "Success:True LogoutToCharacterSelection:False AuthToken:-" },
        { Kind.SkyboxMaterial, ["dusk"], "Material:dusk" },
        { Kind.NewObject, [7L, "Wolf", 1f, 2f, 3f, 0f, 0f, 0f, 1f, 1f, 1f, 1f, 1, true, 0f, 0f, 1f, 5L],
            "ObjectId:7 Name:Wolf Location:(1, 2, 3) Orientation:(0, 0, 0, 1) ScaleFactor:(1, 1, 1) ObjectType:Npc FollowTerrain:True Direction:(0, 0, 1) LastInterp:5" },
        { Kind.NewObject, [7L, "Wolf", 1f, 2f, 3f, 0f, 0f, 0f, 1f, 1f, 1f, 1f, 3, true],
            "ObjectId:7 Name:Wolf Location:(1, 2, 3) Orientation:(0, 0, 0, 1) ScaleFactor:(1, 1, 1) ObjectType:User FollowTerrain:True Direction:(0, 0, 0) LastInterp:0" },
        { Kind.Orientation, [0f, 0f, 0f, 1f], "Orientation:(0, 0, 0, 1)" },
        { Kind.FreeObject, [7L], "ObjectId:7" },
        { Kind.AcquireResponse, [7L, true], "ObjectId:7 Status:True" },
        { Kind.EquipResponse, [7L, "hand", true], "ObjectId:7 Status:True SlotName:hand" },
        { Kind.UnequipResponse, [7L, "hand", true], "ObjectId:7 Status:True SlotName:hand" },
        { Kind.Attach, [7L, "hand", "sword", 2, "blade", "steel", "grip", ""], "ObjectId:7 SlotName:hand MeshFile:sword SubmeshNames:[blade, grip] MaterialNames:[steel, -]" },
        { Kind.Attach, [7L, "hand", "sword", 0], "ObjectId:7 SlotName:hand MeshFile:sword SubmeshNames:- MaterialNames:-" },
        { Kind.Detach, [7L, "hand"], "ObjectId:7 SlotName:hand" },
        { Kind.StatUpdate, [2, "level", 3, "level", 4], "StatValues:[level=4]" },
        { Kind.Damage, [7L, "fire", 12], "ObjectId:7 DamageType:fire DamageAmount:12" },
        { Kind.Animation, [3, "add", "idle", true, "add", "walk", false, "add", "wave", false], "Clear:False Animations:[AnimationName:walk AnimationSpeed:1 Loop:False, AnimationName:wave AnimationSpeed:1 Loop:False]" },
        { Kind.Sound, [3, "add", "run", false, "add", "idle", "add", "strike", true], "Clear:True Sounds:[SoundName:swing.wav SoundSpeed:1 SoundGain:1 Loop:True]" },
        { Kind.AmbientSound, [true, "wind"], "Active:True Sound:wind" },
        { Kind.FollowTerrain, [true], "FollowTerrain:True" },
        { Kind.Portal, ["yard", 42L], "WorldId:yard CharacterId:000000000000002a" },
        { Kind.AmbientLight, [unchecked((int)0x80FF00FF)], "Color:#FF00FF80" },
        { Kind.NewLight, [7L, 1, "sun", -1, -1, 1f, 2f, 3f, 4f, 0f, 0f, 0f, 1f],
            "ObjectId:7 LightType:Directional Name:sun Diffuse:#FFFFFF Specular:#FFFFFF AttenuationRange:1 AttenuationConstant:2 AttenuationLinear:3 AttenuationQuadratic:4 Location:(0, 0, 0) Orientation:(0, 0, 0, 1) SpotlightInnerAngle:0 SpotlightOuterAngle:0 SpotlightFalloff:0" },
        { Kind.TradeStartRequest, [7L], "ObjectId:7" },
        { Kind.TradeStart, [7L], "ObjectId:7" },
        { Kind.TradeOfferRequest, [7L, true, false, 2, 5L, 6L], "ObjectId:7 Accepted:True Cancelled:False Offer:[5, 6]" },
        { Kind.TradeComplete, [7L, 2], "ObjectId:7 Status:2" },
        { Kind.TradeOfferUpdate, [7L, 0, true, 1, 5L, "pelt", "i", false], "ObjectId:7 Offer1:[] Accepted1:True Offer2:[ItemId:5 Name:pelt Icon:i] Accepted2:False" },
        { Kind.StateMessage, [1, "dead", 1], "States:[dead=1]" },
        { Kind.QuestInfoRequest, [7L], "ObjectId:7" },
        { Kind.QuestInfoResponse, [7L, 8L, "t", "d", "o", 1, "pelt", "i", 3], "ObjectId:7 QuestId:8 Title:t Description:d Objective:o RewardItems:[Name:pelt Icon:i Count:3]" },
        { Kind.QuestResponse, [7L, 8L, true], "ObjectId:7 QuestId:8 Accepted:True" },
        { Kind.RegionConfig, ["config"], "ConfigString:config" },
        { Kind.InventoryUpdate, [1, 5L, 1, 2, "pelt", "i"], "Inventory:[ItemId:5 ContainerId:1 SlotId:2 Name:pelt Icon:i]" },
        { Kind.QuestLogInfo, [8L, "t", "d", "o", 0], "QuestId:8 Title:t Description:d Objective:o RewardItems:[]" },
        { Kind.QuestStateInfo, [8L, 2, "a", "b"], "QuestId:8 Objectives:[a, b]" },
        { Kind.RemoveQuestRequest, [8L], "QuestId:8" },
        { Kind.RemoveQuestResponse, [8L], "QuestId:8" },
        { Kind.GroupInfo, [1L, 2L, 1, 2L, "Ann"], "GroupId:1 LeaderId:2 GroupInfoEntries:[MemberId:2 MemberName:Ann]" },
        { Kind.UiTheme, [1, "hud"], "UiModules:[hud] KeyBindingsFile:-" },
        { Kind.LootAll, [], "" },
        { Kind.OldModelInfo, [1, "wolf", 1, "body", "fur"], "ModelInfo:[MeshFile:wolf SubmeshList:[SubmeshName:body MaterialName:fur CastShadows:True ReceiveShadows:True Show:True IsCollidable:True] DisplayID:-1] ForceInstantLoad:False" },
        { Kind.FragmentMessage, [5, 0, 3, new byte[] { 1 }], "MessageNumber:5 FragmentNumber:0 NumFragments:3 Payload:[1]" },
        { Kind.FragmentMessage, [5, 3, new byte[] { 1 }], "MessageNumber:5 FragmentNumber:3 NumFragments:-1 Payload:[1]" },
        { Kind.RoadInfo, ["way", 1, 1f, 2f, 3f], "Name:way Points:[(1, 2, 3)] HalfWidth:-1" },
        { Kind.Fog, [-1, 10, 90], "FogColor:#FFFFFF FogStart:10 FogEnd:90" },
        { Kind.AbilityUpdate, [1, "bite", "i", "c"], "Entries:[Name:bite Icon:i Category:c]" },
        { Kind.AbilityInfo, ["bite", "i", "d", 1, "GLOBAL", 1, "range", "2"], "Name:bite Icon:i Description:d Cooldowns:[GLOBAL] Properties:[range=2]" },
        { Kind.OldObjectProperty, [1, "title", "Sir"], "Properties:[title=Sir]" },
        { Kind.ObjectProperty, [1, "level", Wire.Tag(3), 5], "Properties:[level=5]" },
        { Kind.AddParticleEffect, [7L, "hand", "fire", 0f, 0f, 0f, 1f, 1f, 2f, (byte)4, -1], "ObjectId:7 SlotName:hand EffectName:fire Orientation:(0, 0, 0, 1) VelocityMultiplier:1 ParticleSizeMultiplier:2 ParticleBooleans:HasColor Color:#FFFFFF" },
        { Kind.RemoveParticleEffect, [7L], "ObjectId:7" },
        { Kind.TerrainConfig, ["file", "config"], "ConfigKind:file ConfigString:config" },
        { Kind.TrackObjectInterpolation, [7L, 8L, 250, 9L, "chest"], "ObjectId:7 ParticleOid:8 TimeToImpact:250 Timestamp:9 TargetSocket:chest" },
        { Kind.OldExtension, [0], "Properties:[]" },
        { Kind.InvokeEffect, ["spark", 1, "power", Wire.Tag(6), 2f], "EffectName:spark Args:[power=2]" },
        { Kind.MobPath, [9L, "spline", 2f, "T", 1, 1f, 2f, 3f, true, "ai"], "StartTime:9 InterpKind:spline Speed:2 TerrainString:T PathPoints:[(1, 2, 3)] Arrived:True Source:ai" },
        { Kind.NewDecal, ["moss", 1, 2, 3f, 4f, 5f, 6, 7L], "ImageName:moss PositionX:1 PositionZ:2 SizeX:3 SizeZ:4 Rotation:5 Priority:6 ExpireTime:7" },
        { Kind.FreeDecal, [], "" },
        { Kind.ModelInfo, [1, "wolf", 0, 12, true], "ModelInfo:[MeshFile:wolf SubmeshList:- DisplayID:12] ForceInstantLoad:True" },
        { Kind.SoundControl, [3, "on", "wind", 0, "off", "rain", "clear"], "NewSoundEntries:[wind=Properties:[]] FreeSoundEntries:[rain] ClearSounds:True" },
        { Kind.AuthorizedLoginResponse, [9L, true, "hi", "10"], "Timestamp:9 Success:True Message:hi Version:10" },
        { Kind.LoadingState, [true], "LoadingState:True" },
        { Kind.Extension, [(byte)3, 0L, 1, "ext_msg_subtype", Wire.Tag(1), "sv.x"], "Properties:[ext_msg_subtype=sv.x] TargetOid:- ClientTargeted:True" },
        { Kind.Extension, [(byte)1, 42L, 0], "Properties:[] TargetOid:000000000000002a ClientTargeted:False" },
        { Kind.WorldFile, ["Yard", true, 1f, 2f, 3f], "WorldFileName:Yard HasLoc:True Location:(1, 2, 3)" },
        { Kind.IslandManifest, ["Yard", false], "WorldFileName:Yard HasLoc:False Location:(0, 0, 0)" },
    };

    /// <summary>
    /// Reads each row of Received, compares it with its line and, where the class allows it, writes
    /// it back to the same bytes. A new message needs a row in the table and, if it does not write
    /// what it reads, an exception in WritesWhatItReads.
    /// </summary>
    [Theory]
    [MemberData(nameof(Received))]
    public void A_server_message_is_read_to_its_end(Kind type, object[] body, string expected)
    {
        var incoming = new SelvaneIncomingMessage(Wire.World(5, type, body));
        var message = WorldMessageFactory.ReadMessage(incoming)!;
        Assert.Equal(expected, Show(message));
        // An IslandManifest is read into the same class as a WorldFile and gives that as its type;
        // the others keep the type they came with.
        Assert.Equal((5, type == Kind.IslandManifest ? Kind.WorldFile : type), (message.Oid, message.MessageType));
        // No byte may be left over. A reader that stops too early could show the right line and
        // would be caught here.
        Assert.False(incoming.Has(1));
        // The way back is tried where one class declares both ParseMessage and WriteMessage.
        // LogoutMessage, for one, is left out: it is read as flags and a token but written as true
        // and a text.
        if (WritesWhatItReads(message)) Assert.Equal(Wire.World(5, type, body), message.CreateMessage().GetBytes());
    }

    /// <summary>Some messages are only read, some travel another way to the server, and some are written with what was left out.</summary>
    static bool WritesWhatItReads(BaseWorldMessage message) =>
        message.GetType().GetMethod("ParseMessage")!.DeclaringType == message.GetType().GetMethod("WriteMessage")!.DeclaringType
        && message is not (LogoutMessage or DirLocOrientMessage or WorldFileMessage or RoadInfoMessage or NewObjectMessage { LastInterp: 0 } or ExtensionMessage { TargetOid: null });

    /// <summary>
    /// A row holds the message and the body that must follow the id and the type. The layout may
    /// differ from the one received under the same type: DirLocOrient is read with a flag at its
    /// end but sent with the update id as a long. A Direction that was not set goes out as three
    /// zeros. An extension made with an OID writes it even if it is 0, with 3 as the first byte,
    /// while the one made with 12345 has 0 there and no id in its body.
    /// </summary>
    public static TheoryData<BaseWorldMessage, object[]> Sent => new()
    {
        { new DirLocOrientMessage { Timestamp = 1000, Location = new(1, 2, 3), Orientation = Quaternion.Identity, UpdateId = 7 }, [1000L, 0f, 0f, 0f, 1f, 2f, 3f, 0f, 0f, 0f, 1f, 7L] },
        { new LogoutMessage(), [true, "test"] },
        { new AcquireMessage { ObjectId = 7 }, [7L] },
        { new CommandMessage { ObjectId = 7, Command = "/jump true" }, [7L, "/jump true"] },
        { new EquipMessage { ObjectId = 7, SlotName = "hand" }, [7L, "hand"] },
        { new AutoAttackMessage { ObjectId = 7, AttackType = "strike", AttackStatus = true }, [7L, "strike", true] },
        { new QuestConcludeRequestMessage { ObjectId = 7 }, [7L] },
        { new ActivateItemMessage { ObjectId = 7, ItemId = new(8) }, [7L, 8L] },
        { new AuthorizedLoginMessage { CharacterId = new(8), ClientVersion = "10.13.0, DirLocOrient", WorldToken = [1, 2] }, [8L, "10.13.0, DirLocOrient", new byte[] { 1, 2 }] },
        { new ExtensionMessage(12345, false) { Properties = { ["a"] = 1 } }, [(byte)0, 1, "a", Wire.Tag(3), 1] },
        { new ExtensionMessage(new OID(0), true), [(byte)3, 0L, 0] },
        { new SceneLoadedMessage(), ["sometext"] },
        { new HaMessage { Timestamp = 5 }, [5L] },
    };

    [Theory]
    [MemberData(nameof(Sent))]
    public void A_message_to_the_server_is_laid_out_as_it_expects(BaseWorldMessage message, object[] body)
    {
        // Overrides whatever id the message has given itself, so that the same 5 can be expected
        // in front of each body.
        message.Oid = 5;
        Assert.Equal(Wire.World(5, message.MessageType, body), message.CreateMessage().GetBytes());
    }

    /// <summary>
    /// 88 and 80 have names, being types that the client sends but does not read. 59 and -1 have
    /// none, and an enum value without a name is written as its number.
    /// </summary>
    [Theory]
    [InlineData(88, "Ha")]
    [InlineData(80, "AuthorizedLogin")]
    [InlineData(59, "59")]
    [InlineData(-1, "-1")]
    public void A_type_that_no_server_sends_is_named_and_dropped(int type, string name)
    {
        Assert.Null(Read(Wire.World(5, (Kind)type)));
        // Looks at the newest entry of the log, so nothing else may be logged between the reading
        // and this line.
        Assert.Equal($"Unhandled world message type: {name}", Log.Recent[^1].Text);
    }

    [Fact]
    public void One_broken_message_among_several_does_not_take_the_others_along()
    {
        var whole = Wire.World(1, Kind.FreeObject, 7L);
        // The count of 4 includes two parts that cannot be used: an Equip without a body and a
        // FreeObject without its id. Each part has its own length in front, so the reader finds
        // the start of the next one even after a part that failed.
        var message = (AggregatedRDPMessage)Read(Wire.World(5, Kind.AggregatedRDP, 4, whole, Wire.World(1, Kind.Equip), Wire.World(1, Kind.FreeObject), whole))!;
        // The first and the last part are left. The cast would fail if something other than a
        // FreeObject had come through.
        Assert.Equal([7, 7], message.SubMessages.Cast<FreeObjectMessage>().Select(free => free.ObjectId));
    }

    /// <summary>
    /// Aggregates may contain aggregates, and reading them calls the reader again. Without a limit
    /// on the depth, a small message could nest far enough to exhaust the stack, which ends the
    /// process and cannot be caught.
    /// </summary>
    [Fact]
    public void Messages_within_messages_end_somewhere()
    {
        var wire = Wire.World(1, Kind.FreeObject, 7L);
        // A round wraps the wire in one more aggregate with a single part and adds 20 bytes: id 8,
        // type 4, count 4, length 4. Six rounds beyond the limit make sure that it is passed.
        for (var i = 0; i < SelvaneIncomingMessage.MaxDepth + 6; i++) wire = Wire.World(1, Kind.AggregatedRDP, 1, wire);
        // The FreeObject at the core is not reached. Reading ends with an aggregate whose part was
        // dropped, and the levels around it stay intact.
        Assert.Empty(Assert.IsType<AggregatedRDPMessage>(Innermost(Read(wire)!)).SubMessages);

        // Goes down as long as there is exactly one part, and returns the first message that has
        // none or is no aggregate.
        static BaseWorldMessage Innermost(BaseWorldMessage message) =>
            message is AggregatedRDPMessage { SubMessages: [var inner] } ? Innermost(inner) : message;
    }
}
