/*
 * Exercises the static entry points that interface scripts call: message handlers, lag, the client
 * object and the test for the pointer being over a frame. Run sets up a client and a network
 * object without a realm or a screen, and gives them a frame before the body begins. Receive plays
 * the server by queueing a message, which reaches the handlers in a later frame.
 */
using Selvane;

namespace Tests.World;

public class FacadeTests
{
    static void Run(Func<Game, Task> body) => Play(async game =>
    {
        new SceneObject("Client").Add<ClientAPI>(api => api.scriptObject = new("Services"));
        new SceneObject("Network").Add<NetworkAPI>();
        await game.Frames();
        await body(game);
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });

    static void Receive(params (string Key, EncodedValue Value)[] values)
    {
        // The Oid set here comes back to handlers as ext_msg_subject_oid, and the flag as
        // ext_msg_client_targeted, hence "7 True".
        var message = new ExtensionMessage(null as OID, true) { Oid = 7 };
        foreach (var (key, value) in values) message.Properties[key] = value;
        MessageDispatcher.Instance.QueueMessage(message);
    }

    [Fact]
    public void Answers_reach_whoever_asked_for_their_subtype() => Run(async game =>
    {
        var heard = new List<string>();
        void Twice(Dictionary<string, EncodedValue> values) =>
            heard.Add($"twice {values["ext_msg_subject_oid"]} {values["ext_msg_client_targeted"]}");
        void Once(Dictionary<string, EncodedValue> values)
        {
            heard.Add("once");
            NetworkAPI.RemoveExtensionMessageHandler("shop", Once);
        }
        NetworkAPI.RegisterExtensionMessageHandler("shop", Twice);
        NetworkAPI.RegisterExtensionMessageHandler("shop", Once);
        NetworkAPI.RegisterExtensionMessageHandler("shop", Twice);
        // One of these three messages gets through, and runs Twice, Once, Twice, since a handler
        // registered twice is called twice. Once removes itself in the middle without costing the
        // second Twice its turn.
        Receive(("ext_msg_subtype", "Shop"));
        Receive(("ext_msg_type", "shop"));
        Receive(("price", 3));
        await game.Frames(2);
        Assert.Equal(["twice 7 True", "once", "twice 7 True"], heard);
        // Takes away one of the two registrations, so the last message is still heard once: 3 + 1
        // = 4.
        NetworkAPI.RemoveExtensionMessageHandler("shop", Twice);
        Receive(("ext_msg_subtype", "shop"));
        await game.Frames(2);
        Assert.Equal(4, heard.Count);
    });

    [Fact]
    public void The_way_to_the_server_is_measured_by_the_last_heartbeats() => Run(async game =>
    {
        Assert.Equal(0, NetworkAPI.GetLag());
        // Each heartbeat is stamped as sent that many seconds ago. The expected 0.15 is half the
        // mean of the last three trips, (0.2 + 0.4 + 0.3) / 3 = 0.3; with the 9 counted in, it
        // would be about 1.24.
        foreach (var trip in new[] { 9, 0.2f, 0.4f, 0.3f })
            NetworkAPI.HandleExtensionMessage(new ExtensionMessage(null as OID, false)
                { Properties = { ["ext_msg_subtype"] = "sv.heartbeat", ["time"] = (float)Clock.Time - trip } });
        Assert.Equal(0.15f, NetworkAPI.GetLag(), 0.0001f);
        await game.Frames();
    });

    [Fact]
    public void A_second_client_goes_and_leaves_the_first_as_it_is() => Run(async game =>
    {
        var first = ClientAPI.Instance;
        var second = new SceneObject("Second");
        second.Add<ClientAPI>(api => api.masterServer = "elsewhere");
        await game.Frames();
        Assert.True(second.Destroyed);
        Assert.Same(first, ClientAPI.Instance);
        Assert.Same(first, SelvaneClient.Instance!.Get<ClientAPI>());
    });

    [Fact]
    public void The_pointer_is_over_the_interface_while_a_window_or_a_frame_says_so() => Run(async game =>
    {
        // The second frame of the same name does not displace the first, which covers x from 10 to
        // 110 and y from 20 to 70. Its near edges count as inside and its far edges as outside.
        SelvaneUiSystem.AddFrame("menu", new(10, 20, 100, 50));
        SelvaneUiSystem.AddFrame("menu", new(0, 0, 1, 1));
        async Task<bool> Over(float x, float fromTop)
        {
            // Input counts height from the bottom and frames from the top, so the position is
            // turned over.
            Input.Feed(new() { Kind = InputKind.PointerMove, Position = new(x, Screen.Height - fromTop) });
            await game.Frames(2);
            return SelvaneUiSystem.IsMouseOverFrame();
        }
        Assert.Equal((true, false, false), (await Over(10, 20), await Over(110, 30), await Over(30, 70)));
        SelvaneUiSystem.AddMouseOverWindow("Bag");
        // Unlike handlers, windows are not counted: one removal undoes both calls.
        SelvaneUiSystem.AddMouseOverWindow("Bag");
        Assert.True(await Over(30, 70));
        SelvaneUiSystem.RemoveMouseOverWindow("Bag");
        Assert.False(await Over(30, 70));
    });
}
