/*
 * Checks how requests for definitions are queued, sent and answered. The requests are made before
 * any server listens and stay in the queue until Serve accepts the connection and replies. Replies
 * that have been read wait in turn until handlePrefabMessages passes them to the handlers, one
 * with each call.
 */
using System.Net;
using System.Net.Sockets;
using Selvane;

namespace Tests.Net;

public class DefinitionServerTests
{
    static readonly EngineOptions options = new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] };

    /// <summary>Answers each request with its own kind and a running number, but the first with nonsense.</summary>
    static async Task Serve(TcpListener server)
    {
        // The number lives outside the loop over connections, so a new connection goes on counting
        // and only the very first reply is nonsense.
        for (var number = 0; ;)
        {
            using var connection = await server.AcceptTcpClientAsync().ConfigureAwait(false);
            var stream = connection.GetStream();
            try
            {
                while (true)
                {
                    var incoming = new SelvaneIncomingMessage(stream);
                    var request = new SelvaneIncomingMessage(incoming.ReadBytes());
                    Assert.Equal((int)WorldTcpMessageType.PrefabRequest, request.ReadInt32());
                    stream.Write(Wire.Of(Wire.Of((int)WorldTcpMessageType.PrefabResponse, request.ReadString(), 1,
                        "number", number == 0 ? "?" : "I", $"{number++}")));
                }
            }
            catch (IOException) { }
        }
    }

    [Fact]
    public void Requests_wait_for_the_server_and_answers_come_one_a_frame() => Play(async game =>
    {
        game.Expect("Read message from prefab server got");
        var port = FreePort();
        var helper = new SelvaneNetworkHelper(new SelvaneWorldManager());
        var answers = new List<string>();
        foreach (var kind in new[] { "Item", "Race" })
            helper.RegisterPrefabMessageHandler(kind, properties => answers.Add($"{kind} {properties["number"]}"));
        helper.GetPrefabs([], "Item");
        helper.GetPrefabs([], "Race");
        helper.GetPrefabs([], "Item");
        helper.StartClientPrefab("127.0.0.1", port);
        await game.Seconds(0.2);
        Assert.Equal(3, helper.GetPrefabQueueSize());

        using var server = new TcpListener(IPAddress.Loopback, port);
        server.Start();
        _ = Serve(server);
        Clock.KeepPaceWhile(() => helper.GetPrefabQueueSize() > 0);
        await game.Until(() => helper.GetPrefabQueueSize() == 0);
        await game.Seconds(0.1);
        // The empty queue means that the replies have been read, but no handler has run yet.
        Assert.Empty(answers);
        for (var frame = 1; frame <= 3; frame++)
        {
            helper.handlePrefabMessages();
            Assert.Equal(frame, answers.Count);
        }
        // Reply 0 could not be read, so the first request was asked again and got 1, still ahead
        // of the others.
        Assert.Equal(["Item 1", "Race 2", "Item 3"], answers);
        helper.TcpPrefabDisconnect();
    }, options);

    static int FreePort()
    {
        // The system picks the port, and the probe gives it up on return, so that nothing listens
        // there when the helper first tries.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}
