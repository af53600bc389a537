using Selvane;

namespace Tests.Net;

public class DispatcherTests
{
    static readonly EngineOptions options = new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] };

    readonly MessageDispatcher dispatcher = new();
    readonly List<long> handled = [];

    void Queue(params long[] ids)
    {
        foreach (var id in ids) dispatcher.QueueMessage(new FreeObjectMessage { ObjectId = id });
    }

    [Fact]
    public void Messages_come_in_order_and_those_queued_meanwhile_wait_for_the_next_frame()
    {
        dispatcher.RegisterHandler(WorldMessageType.FreeObject, message =>
        {
            handled.Add(((FreeObjectMessage)message).ObjectId);
            if (handled.Count == 1) Queue(4);
        });
        Queue(1, 2, 3);
        dispatcher.HandleMessageQueue(maxMessages: 2);
        Assert.Equal([1, 2], handled);
        dispatcher.HandleMessageQueue();
        Assert.Equal([1, 2, 3, 4], handled);
    }

    [Fact]
    public void A_frame_ends_when_its_time_is_up()
    {
        dispatcher.RegisterHandler(WorldMessageType.FreeObject, _ => SelvaneTimeTool.TimeOverride++);
        Queue([.. Enumerable.Range(1, 500)]);
        SelvaneTimeTool.TimeOverride = 5000;
        dispatcher.HandleMessageQueue(maxMilliseconds: 100);
        SelvaneTimeTool.TimeOverride = 0;
        Assert.Equal(400, dispatcher.MessageCount);
    }

    [Fact]
    public void A_failing_handler_stops_nobody_else() => Play(async game =>
    {
        game.Expect("HandleMessage Exception System.InvalidOperationException: broken");
        dispatcher.RegisterHandler(WorldMessageType.FreeObject, _ => throw new InvalidOperationException("broken"));
        dispatcher.RegisterHandler(WorldMessageType.FreeObject, message => handled.Add(message.Oid));
        Queue(1, 2);
        dispatcher.HandleMessageQueue();
        Assert.Equal(2, handled.Count);
        await game.Frames();
    }, options);

    [Fact]
    public void A_handler_may_clear_the_queue_and_nothing_new_is_lost()
    {
        // As the portal does: the old world's messages go, those of the new one may be there before the handler returns.
        dispatcher.RegisterHandler(WorldMessageType.Portal, _ =>
        {
            dispatcher.ClearQueue();
            Queue(7);
        });
        dispatcher.RegisterHandler(WorldMessageType.FreeObject, message => handled.Add(((FreeObjectMessage)message).ObjectId));
        dispatcher.QueueMessage(new PortalMessage());
        Queue(1);
        dispatcher.HandleMessageQueue();
        dispatcher.HandleMessageQueue();
        Assert.Equal([7], handled);
    }

    [Fact]
    public void A_message_waits_at_the_head_as_long_as_a_handler_wants()
    {
        var delay = true;
        dispatcher.RegisterPreHandler(WorldMessageType.FreeObject, message => message.DelayHandling = delay);
        dispatcher.RegisterHandler(WorldMessageType.FreeObject, message => handled.Add(((FreeObjectMessage)message).ObjectId));
        Queue(1, 2);
        dispatcher.HandleMessageQueue();
        Assert.Empty(handled);
        delay = false;
        dispatcher.HandleMessageQueue();
        Assert.Equal([1, 2], handled);
    }

    [Fact]
    public void Only_the_first_word_after_a_question_is_an_answer()
    {
        void Hear(BaseWorldMessage message, bool isAnswer)
        {
            dispatcher.QueueMessage(message);
            Assert.Equal(isAnswer, dispatcher.TakeAnswer());
        }

        Hear(new ExtensionMessage(), false);
        dispatcher.AwaitAnswer();
        Hear(new FreeObjectMessage(), false);
        Hear(new ExtensionMessage(), true);
        Hear(new ExtensionMessage(), false);
    }

    [Fact]
    public void The_world_waits_for_the_answer_to_the_login() => Play(async game =>
    {
        game.Expect("Failure Login to World with message Login Failed: Already connected");
        var world = new SelvaneWorldManager();
        var texts = new List<string?>();
        SelvaneEventSystem.RegisterEvent("LOGIN_WORLD_RESPONSE", data => texts.AddRange(data.eventArgs));
        dispatcher.SetWorldMessageFilter(new RequireLoginFilter(world).ShouldQueue);
        foreach (var type in new[] { WorldMessageType.FreeObject, WorldMessageType.Portal, WorldMessageType.AuthorizedLoginResponse })
            dispatcher.RegisterHandler(type, message => handled.Add((long)message.MessageType));

        Queue(1);
        dispatcher.QueueMessage(WorldMessageFactory.ReadMessage(new(Wire.World(1, WorldMessageType.Portal, "elsewhere", 1L)))!);
        dispatcher.QueueMessage(new AuthorizedLoginResponseMessage { Message = "Login Failed: Already connected" });
        // The player's own wish to enter passes, so that a failed attempt can be repeated.
        dispatcher.QueueMessage(new PortalMessage());
        dispatcher.HandleMessageQueue();
        Assert.Equal([81, 30], handled);
        Assert.False(world.PlayerInitialized);

        dispatcher.QueueMessage(new AuthorizedLoginResponseMessage { Oid = 42, Success = true });
        Queue(1);
        dispatcher.HandleMessageQueue();
        Assert.Equal([81, 30, 81, 10], handled);
        Assert.Equal(42, world.PlayerId);
        SelvaneEventSystem.Update();
        Assert.Equal(["Already connected"], texts);
        await game.Frames();
    }, options);

    [Fact]
    public void Silence_in_the_world_ends_the_connection() => Play(async game =>
    {
        game.Expect("Disconnected player due to not getting a message in 120.");
        var client = new SceneObject("Client").Add<SelvaneClient>(client =>
        {
            client.Enabled = false;
            client.WorldManager = new();
            client.SelvaneState = GameState.Character;
        });
        SelvaneClient.Instance = client;
        await game.Seconds(121);
        dispatcher.HandleMessageQueue();
        Assert.False(client.DisconnectPending);
        client.SelvaneState = GameState.World;
        Queue(1);
        dispatcher.HandleMessageQueue();
        await game.Seconds(119);
        dispatcher.HandleMessageQueue();
        Assert.False(client.DisconnectPending);
        await game.Seconds(1.1);
        dispatcher.HandleMessageQueue();
        Assert.True(client.DisconnectPending);
    }, options);
}
