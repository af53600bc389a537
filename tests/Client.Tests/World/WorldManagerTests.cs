/*
 * Feeds hand-made messages to SelvaneWorldManager and checks the objects, bodies, target and
 * player that result. Enter sets up a client in the world state with its own player announced, and
 * Tell passes messages straight to the dispatcher. Bodies are made later, over frames, so tests
 * distinguish what holds right after a message from what they must wait for. The tests of speed
 * definitions and of moves by the server go through Visit and the practice realm instead.
 */
using Selvane;

namespace Tests.World;

/// <summary>The world as messages change it, without a server: for what a real one does too rarely.</summary>
public class WorldManagerTests
{
    const long Me = 1, Wolf = 2, Bear = 3;

    /// <summary>
    /// Enter fills this in before the body runs, so it may be used only within a body.
    /// </summary>
    SelvaneWorldManager world = null!;

    void Enter(Func<Game, Task> body) => Play(async game =>
    {
        Scenes.Register("Yard", _ => { });
        Scenes.LoadNow("Yard");
        new SceneObject("Client").Add<ClientAPI>(api => api.scriptObject = new("Scripts"));
        world = ClientAPI.WorldManager;
        SelvaneClient.Instance!.SelvaneState = GameState.World;
        // The id is set before the object with that id is announced, so that the manager can
        // recognise it as the player.
        world.PlayerId = Me;
        Announce(Me, "Me", default);
        await game.Frames();
        await body(game);
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });

    /// <summary>
    /// Nothing is queued here: the dispatcher gets the message within the call. That is why several
    /// tests can check the outcome without letting a frame pass.
    /// </summary>
    static void Tell(long oid, BaseWorldMessage message)
    {
        message.Oid = oid;
        MessageDispatcher.Instance.HandleMessage(message);
    }

    /// <summary>
    /// An object takes two messages. The first comes under id 0 and carries the new id inside, and
    /// the second gives the model under the object's own id.
    /// </summary>
    static void Announce(long oid, string model, Vector3 place)
    {
        Tell(0, new NewObjectMessage
        {
            ObjectId = oid, Name = model, ObjectType = ObjectNodeType.Npc, Location = place, Orientation = Quaternion.Identity,
        });
        Tell(oid, Looks(model));
    }

    static ModelInfoMessage Looks(string model)
    {
        var looks = new ModelInfoMessage();
        looks.ModelInfo.Add(new() { MeshFile = model, DisplayID = 7 });
        return looks;
    }

    static void TellProperties(long oid, int level)
    {
        var message = new ObjectPropertyMessage();
        message.Properties["level"] = level;
        Tell(oid, message);
    }

    [Fact]
    public void Who_waits_for_a_body_appears_where_it_is_by_then_and_stands_if_it_stopped() => Enter(async game =>
    {
        Announce(Bear, "Bear", new(9, 0, 9));
        Announce(Wolf, "Wolf", new(1, 0, 0));
        // Both movements arrive before there is a body to move: first a run forward from 2, then a
        // halt at 5. The body must appear with the later state.
        Tell(Wolf, new DirectionMessage { Timestamp = 10, Direction = Vector3.Forward, Location = new(2, 0, 0) });
        Tell(Wolf, new DirectionMessage { Timestamp = 20, Direction = Vector3.Zero, Location = new(5, 0, 0) });
        Assert.False(world.GetObjectNode(Wolf)!.CreatedGo);
        await game.Until(() => world.GetObjectNode(Wolf)!.CreatedGo);
        // If the run from the first movement were still in force, the wolf would have left its
        // place in this half second.
        await game.Seconds(0.5);
        Assert.Equal(new(5, 0, 0), world.GetObjectNode(Wolf)!.SceneObject!.Position.Flat);
        // The display id came with the model message and is found again as a property of the node.
        Assert.Equal(7, (int)world.GetObjectNode(Wolf)!.GetProperty("displayID"));
    });

    [Fact]
    public void Who_is_nearest_gets_the_first_body() => Enter(async game =>
    {
        // The bear is announced first but stands about 12.7 metres from the player, the wolf only
        // 1. Distance decides, not the order of arrival.
        Announce(Bear, "Bear", new(9, 0, 9));
        Announce(Wolf, "Wolf", new(1, 0, 0));
        await game.Until(() => world.GetObjectNode(Wolf)!.CreatedGo);
        // The bear must still be waiting when the wolf is ready, so the two are not made at the
        // same moment.
        Assert.False(world.GetObjectNode(Bear)!.CreatedGo);
        await game.Until(() => world.GetObjectNode(Bear)!.CreatedGo);
    });

    [Fact]
    public void A_new_model_takes_the_place_of_the_old_one() => Enter(async game =>
    {
        Announce(Wolf, "Wolf", default);
        await game.Until(() => world.GetObjectNode(Wolf)!.CreatedGo);
        // The wolf moves after its first body was made. The new body has to take this place and
        // not the one it was announced with.
        Tell(Wolf, new DirectionMessage { Timestamp = 10, Location = new(8, 0, 0) });
        var old = world.GetObjectNode(Wolf)!.SceneObject!;
        Tell(Wolf, Looks("Werewolf"));
        // The old body stays until the new one can take over, so the wolf is not without a body in
        // between.
        Assert.Same(old, world.GetObjectNode(Wolf)!.SceneObject);
        await game.Until(() => old.Destroyed);
        Assert.Equal(new(8, 0, 0), world.GetObjectNode(Wolf)!.SceneObject!.Position.Flat);
    });

    [Fact]
    public void A_body_that_cannot_be_made_holds_up_nobody_else() => Enter(async game =>
    {
        // Making this body throws. The broken one is announced first, and the wolf must still get
        // its body within the limit of 2.
        Resources.Add("Broken", new Template("Broken", _ => throw new InvalidOperationException("crooked")));
        game.Expect("crooked");
        Announce(Bear, "Broken", default);
        Announce(Wolf, "Wolf", default);
        await game.Until(() => world.GetObjectNode(Wolf)!.CreatedGo, 2);
    });

    [Fact]
    public void Properties_wait_for_their_object_but_not_for_that_of_another_world() => Enter(async game =>
    {
        // None of these objects exists yet, so the levels have to be held back, with both of the
        // wolf's in their order.
        TellProperties(Wolf, 1);
        TellProperties(Wolf, 2);
        TellProperties(Bear, 99);
        Announce(Wolf, "Wolf", default);
        var levels = new List<int>();
        world.RegisterObjectPropertyChangeHandler("level", (node, args) => levels.Add((int)node.GetProperty(args.PropName)));
        TellProperties(Wolf, 3);
        // The handler was registered after the wolf was announced, yet it must hear of 1 and 2 as
        // well, before 3, and without a frame having passed.
        Assert.Equal([1, 2, 3], levels);

        // Clearing must also drop the 99 still held for the bear. Otherwise it would reach the
        // bear announced next and stand before the 4.
        world.ClearWorld();
        Assert.Empty(world.GetObjectOidList());
        Announce(Bear, "Bear", default);
        TellProperties(Bear, 4);
        Assert.Equal([1, 2, 3, 4], levels);
        await game.Frames();
    });

    [Fact]
    public void Where_a_player_was_to_stand_after_loading_is_nothing_to_the_next_one() => Enter(async game =>
    {
        // While a scene is loading, the place for the player is put aside rather than applied.
        // ClearWorld has to forget it too.
        world.SceneInLoading = true;
        Tell(Me, new DirLocOrientMessage { Timestamp = 10, Location = new(40, 0, 0), Orientation = Quaternion.Identity });
        world.ClearWorld();
        world.SceneInLoading = false;
        world.PlayerId = Me;
        Announce(Me, "Me", new(3, 0, 0));
        await game.Seconds(0.5);
        // This is the call that would carry out a move that was put aside. If the old one had
        // survived, the player would now stand at 40 instead of 3.
        world.DelayPlayerMove();
        Assert.Equal(new(3, 0, 0), world.Player!.Position.Flat);
    });

    [Fact]
    public void A_target_is_told_and_ends_with_its_object() => Enter(async game =>
    {
        Announce(Wolf, "Wolf", default);
        await game.Until(() => world.GetObjectNode(Wolf)!.CreatedGo);
        var told = new List<string?>();
        SelvaneEventSystem.RegisterEvent(EVENTS.PLAYER_TARGET_CHANGED, data => told.AddRange(data.eventArgs));
        world.TargetId = Wolf;
        Assert.Same(world.GetObjectNode(Wolf), world.Target);
        // Freeing the targeted object must clear the target without anybody doing so by hand; -1
        // stands for none.
        Tell(0, new FreeObjectMessage { ObjectId = Wolf });
        await game.Until(() => world.TargetId == -1);
        await game.Frames(2);
        // One event for the wolf and one for no target, whose argument is blank. A repeated event
        // would make the list longer.
        Assert.Equal(["2", ""], told);
    });

    [Fact]
    public void A_spell_that_roots_the_player_stops_it_at_once() => Enter(async game =>
    {
        world.Player!.SetDirection(Vector3.Forward, default, 0);
        // Another object's speed of 0 must not touch the player; the same message for the player
        // must then stop it before the next frame.
        TellSpeed(Wolf, 0);
        Assert.Equal(Vector3.Forward, world.Player.Direction);
        TellSpeed(Me, 0);
        Assert.Equal((Vector3.Zero, 0f), (world.Player.Direction, world.Player.MobController!.RunSpeed));
        await game.Frames();

        static void TellSpeed(long oid, int speed)
        {
            var message = new ObjectPropertyMessage();
            message.Properties["movement_speed"] = speed;
            Tell(oid, message);
        }
    });

    [Fact]
    public void A_speed_that_comes_before_its_definition_is_not_run_a_hundredfold() => Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Player.MobController is { RunSpeed: 5 });
        var definitions = SelvanePrefabManager.Instance!;
        var controller = visit.Player.MobController!;
        // Without the profiles the client cannot know how the speed is scaled.
        definitions.prefabsdatadata.statProfiles.Clear();
        // A part of the answer, after which the rest is asked for.
        definitions.ReceiveStats(new() { ["num"] = 0, ["all"] = false });
        // The raw 800 means 8 once the definition is known. Until then the usual speed must be
        // used, since 800 taken as it is would be a hundred times too fast.
        visit.Player.SetProperty("movement_speed", 800);
        Assert.Equal(SelvaneMobController.UsualRunSpeed, controller.RunSpeed);
        await visit.Game.Until(() => controller.RunSpeed == 8);
    });

    [Theory]
    [InlineData(4)]
    [InlineData(30)]
    public void A_move_by_the_server_takes_the_player_there_and_leaves_a_mover_off_that_somebody_holds(float metres) =>
        Visit.ToTheWorld(async visit =>
    {
        await visit.Game.Until(() => visit.Player.CreatedGo);
        var mover = visit.Player.SceneObject!.Get<Mover>()!;
        var before = visit.Player.Position;
        // The test acts as somebody who holds the mover switched off. A move by the server may not
        // switch it on again.
        mover.Enabled = false;
        visit.InRealm(world => world.SetDown(visit.Guest, visit.Guest.Place + new Realm.Place(0, 0, metres)));
        // The last metre is left as slack: the player must have come more than 3 of 4 metres, or
        // 29 of 30.
        await visit.Game.Until(() => Vector3.Distance(before, visit.Player.Position) > metres - 1);
        Assert.False(mover.Enabled);
    });
}
