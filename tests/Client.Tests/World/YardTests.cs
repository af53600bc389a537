/*
 * Plays through the practice realm from the player's side: arriving, creatures, teleports, chat,
 * walking, changing scenes and other players. Visit brings the player in through the login, after
 * which tests change the realm through InRealm and watch the client's nodes catch up. Since news
 * takes time to cross, they wait for a sign on the client before checking places. Some compare
 * both sides directly, reading the server's view from Guest.
 */
using System.Globalization;
using Realm;
using Selvane;

namespace Tests.World;

/// <summary>What a player finds in the practice realm's yard.</summary>
public class YardTests
{
    static void AssertNear(Vector3 expected, Vector3 actual, float within = 0.1f) =>
        Assert.True(Vector3.Distance(expected, actual) <= within, $"{actual} is not within {within} m of {expected}.");

    /// <summary>
    /// The flag chooses whether the client uses TCP, and the result must be the same either way.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_player_stands_where_the_server_says(bool tcp) => Visit.ToTheYard(async visit =>
    {
        // Properties come apart from the object itself, so the player can be there before its
        // health is.
        await visit.Game.Until(() => visit.Player.PropertyExists("health"));
        await visit.Game.Seconds(1);
        Assert.Equal("Ann", visit.Player.Name);
        Assert.Equal(100, (int)visit.Player.GetProperty("health"));
        AssertNear(new(2, 0, -4), visit.Player.Position);
    }, tcp, realm => realm.Home.Map.Places[Map.Gate] = new(2, 0, -4));

    [Fact]
    public void Creatures_appear_one_after_the_other_and_walk_their_paths() => Visit.ToTheYard(async visit =>
    {
        // In rows across the causeway.
        static Vector3 Start(int wolf) => new(wolf % 6 - 2.5f, 0, wolf / 6);
        var appeared = new List<(int Frame, Vector3 Place)>();
        visit.World.ObjectAdded += (_, node) => appeared.Add((Clock.Frame, node.Position));
        visit.InRealm(world =>
        {
            for (var i = 0; i < 25; i++)
            {
                var start = new Place(Start(i).X, 0, Start(i).Z);
                // The ids run from 100 to 124. At speed 1 the mark 12 metres ahead is a walk of 12
                // seconds.
                world.Home.Add(new Creature(100 + i, $"Wolf {i}", "Wolf") { Place = start, Marks = [new(start + new Place(0, 0, 12))], Speed = 1 });
            }
        });
        // The last wolf's interpolator shows that its path has reached the client, so this moment
        // is taken as the start of the walk.
        await visit.Game.Until(() => visit.World.GetObjectNode(124) is SelvaneMobNode { Interpolator: not null });
        var setOut = Clock.Time;
        await visit.Game.Until(() => appeared.Count == 25);
        // Neighbours in the list must be exactly mobLoadFrameSkip frames apart, neither bunched
        // together nor delayed further.
        Assert.All(appeared.Zip(appeared.Skip(1)), pair => Assert.Equal(ClientAPI.Instance!.mobLoadFrameSkip, pair.Second.Frame - pair.First.Frame));
        // The last of them had walked for a while before it had a body.
        AssertNear(Start(24) + Vector3.Forward * (float)(Clock.Time - setOut), appeared[^1].Place, 0.3f);

        await visit.Game.Seconds(12);
        // Each trails its place on the path by a hand's breadth.
        for (var i = 0; i < 25; i++) AssertNear(Start(i) + Vector3.Forward * 12, visit.World.GetObjectNode(100 + i)!.Position, 0.2f);
    });

    [Fact]
    public void Who_leaves_is_gone_after_two_seconds_unless_he_comes_back() => Visit.ToTheYard(async visit =>
    {
        Creature[] wolves = [new(5, "Grey", "Wolf"), new(6, "White", "Wolf")];
        visit.InRealm(world => Array.ForEach(wolves, world.Home.Add));
        await visit.Game.Until(() => visit.World.GetObjectNode(6) is { CreatedGo: true });
        // Both are taken away, but the white one is put back by the very next call, so that its
        // removal and its return reach the client close together.
        visit.InRealm(world => Array.ForEach(wolves, world.Home.Remove));
        // Both in one frame: gone, and there again.
        visit.InRealm(world => world.Home.Add(wolves[1]));
        await visit.Answered();
        await visit.Game.Seconds(1.5);
        // After a second and a half the grey wolf still has its body; after three it is gone with
        // its node. The two looks lie on either side of the two seconds.
        Assert.NotNull(visit.World.GetObjectNode(5)!.SceneObject);
        await visit.Game.Seconds(1.5);
        Assert.Null(visit.World.GetObjectNode(5));
        // The return must have called off the pending removal, or the white wolf would have
        // vanished along with the grey one.
        Assert.NotNull(visit.World.GetObjectNode(6)!.SceneObject);
    });

    [Fact]
    public void Only_a_long_way_at_once_is_told_as_a_teleport() => Visit.ToTheYard(async visit =>
    {
        visit.Listen(EVENTS.PLAYER_TELEPORTED);
        // The first move ends just short of 15 metres along and must not be told. It also fixes
        // the starting point for the second.
        visit.InRealm(world => world.SetDown(visit.Guest, new(0, 0, 14.9f)));
        await visit.Game.Until(() => visit.Player.Position.Z > 14);
        // News of one millisecond is one piece of news.
        await visit.Game.Seconds(0.1);
        // This quaternion is half a turn about the upright axis, which the last check expects as
        // an angle of about 180 degrees.
        visit.Guest.Turn = new(0, 1, 0, 0);
        // From the last place this is 12 metres across and 16 along, and the root of 144 + 256 is
        // 20, the distance expected in the event.
        visit.InRealm(world => world.SetDown(visit.Guest, new(12, 0, 30.9f)));
        await visit.Game.Until(() => visit.Player.Position.Z > 30);
        await visit.Game.Frames(2);
        // Listening began before the first move, so a single event also proves that the shorter
        // one was not told. Its two arguments are the distance and the place.
        var (distance, place) = Assert.Single(visit.Told(EVENTS.PLAYER_TELEPORTED)) is [var first, var second] ? (first, second) : default;
        Assert.Equal(20, float.Parse(distance!, CultureInfo.InvariantCulture), 0.1f);
        Assert.Equal("12,0,30.9", place);
        await visit.Game.Until(() => visit.Player.Orientation.Angles.Y is > 179 and < 181, 2);
    });

    [Fact]
    public void Chat_goes_both_ways() => Visit.ToTheYard(async visit =>
    {
        var heard = new List<(long, string, string)>();
        MessageDispatcher.Instance.RegisterHandler(WorldMessageType.Comm, message =>
            heard.Add((message.Oid, ((CommMessage)message).SenderName, ((CommMessage)message).Message)));
        // The client's own words come back to it from the server, so hearing them proves the way
        // there and back.
        NetworkAPI.SendCommMessage("Is anybody here?");
        await visit.Game.Until(() => heard.Count == 1);
        // Oren is never added to the realm. He exists just to build the message, and his words
        // must be heard although the client has no such object.
        visit.InRealm(world => world.Home.TellAll(new Creature(5, "Oren", "").Say(MessageType.Chat).Text("Oren").Int(1).Text("I am.")));
        await visit.Game.Until(() => heard.Count == 2);
        Assert.Equal([(visit.Player.Oid, "Ann", "Is anybody here?"), (5, "Oren", "I am.")], heard);
    });

    [Fact]
    public void The_server_hears_ten_times_a_second_where_the_player_walks_and_now_and_then_where_it_stands() => Visit.ToTheYard(async visit =>
    {
        await visit.Game.Seconds(2);
        // The counter on the server's side is compared before and after, so what was sent while
        // entering does not matter.
        var before = visit.Guest.Updates;
        await visit.Game.Hold(Key.W, 2);
        // Leaves time for the last updates of the walk to arrive before they are counted.
        await visit.Game.Seconds(0.3);
        Assert.InRange(visit.Player.Position.Z, 9, 12.5f);
        // Ten a second over two seconds are 20, and the range allows for timing at both ends.
        Assert.InRange(visit.Guest.Updates - before, 14, 24);

        await visit.Game.Seconds(2);
        // Once the player has stood for a while, both sides must agree to the centimetre.
        AssertNear(visit.Player.Position, new(visit.Guest.Place.X, visit.Guest.Place.Y, visit.Guest.Place.Z), 0.01f);
        before = visit.Guest.Updates;
        await visit.Game.Seconds(11);
        // Two or three updates in 11 seconds: standing still is not silence, but far from ten a
        // second.
        Assert.InRange(visit.Guest.Updates - before, 2, 3);
    });

    [Fact]
    public void A_journey_into_another_scene_ends_where_the_server_set_the_player_down() => Visit.ToTheYard(async visit =>
    {
        visit.InRealm(world => world.Home.Add(new Creature(5, "Grey", "Wolf") { Place = new(3, 0, 3) }));
        await visit.Game.Until(() => visit.World.GetObjectNode(5) is { CreatedGo: true });
        var player = visit.Player;
        // The box is 2 high around a centre at -1, so its top lies at height 0. It reaches 100
        // metres each way, so the player set down at 40 has ground underfoot.
        Scenes.Register("Cave", scene =>
            scene.Add("Floor", floor => floor.Add<BoxCollider>(box => (box.Centre, box.Size) = (new(0, -1, 0), new(200, 2, 200)))));
        visit.Listen(EVENTS.PLAYER_TELEPORTED, EVENTS.LOADING_SCENE_END);
        visit.InRealm(world => world.TakeTo(visit.Guest, world.Open(new("Cave")), new(40, 0, 0)));
        await visit.Game.Until(() => !visit.World.SceneLoaded);
        // While the scene changes the wolf's body goes first; its node is still there and is
        // dropped later.
        Assert.Null(visit.World.GetObjectNode(5)!.SceneObject);
        await visit.Game.Until(() => visit.Told(EVENTS.PLAYER_TELEPORTED).Length > 0);
        // The end of loading must have been told once by now, with the new scene's name.
        Assert.Equal([["Cave"]], visit.Told(EVENTS.LOADING_SCENE_END));
        // The player's node survives the journey, so references to it stay good.
        Assert.Same(player, visit.Player);
        AssertNear(new(40, 0, 0), visit.Player.Position);
        await visit.Game.Until(() => visit.World.GetObjectNode(5) is null);

        visit.InRealm(world => world.TakeTo(visit.Guest, world.Home));
        // Back home the wolf is announced anew and must get a body at its old place.
        await visit.Game.Until(() => visit.World.GetObjectNode(5) is { SceneObject: not null });
        AssertNear(new(3, 0, 3), visit.World.GetObjectNode(5)!.Position);
    });

    [Fact]
    public void Another_player_runs_past_without_a_jolt() => Visit.ToTheYard(async visit =>
    {
        const float Speed = 6;
        var ben = new Thing(7, "Ben", ThingKind.Player, "Human");
        visit.InRealm(world => world.Home.Add(ben));
        await visit.Game.Until(() => visit.World.GetObjectNode(7) is { CreatedGo: true });
        Assert.Equal(ObjectNodeType.User, visit.World.GetObjectNode(7)!.ObjectType);
        var steps = new List<float>();
        var body = visit.World.GetObjectNode(7)!.SceneObject!;
        var last = 0f;
        for (var time = 0f; time < 2; time += 0.1f)
        {
            // The movement is told to the client directly, with a direction, a place and the
            // realm's time. Ben's own place in the realm is not changed.
            visit.InRealm(world => world.Home.TellAll(ben.Say(MessageType.Movement)
                .Long(world.Clock.Now).Place(new(0, 0, Speed)).Place(new(0, 0, time * Speed)).Turn(ben.Turn).Flag(false)));
            for (var frame = 0; frame < 3; frame++)
            {
                await visit.Game.Frames();
                steps.Add(body.Position.Z - last);
                last = body.Position.Z;
            }
        }
        // Between two messages Ben gets 0.6 metres further, which over three frames is 0.2 a
        // frame. A step near 0 would be a halt and one near 0.6 a jump. The first six frames are
        // left out, as the body is only getting under way.
        Assert.All(steps.Skip(6), step => Assert.InRange(step, 0.1f, 0.35f));
    });
}
