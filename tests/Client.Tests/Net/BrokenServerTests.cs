/*
 * Runs the client's network handlers against servers on the loopback address that send broken
 * messages. Three tests push the same kind of traffic through TCP or datagrams and end it with one
 * whole message, whose arrival proves that the line outlived the rest. The fourth lets the login
 * call meet damaged replies. The world tests read their result from the one shared
 * MessageDispatcher, so its queue is emptied before and after each test.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Selvane;

namespace Tests.Net;

/// <summary>
/// Every door of the client, with a broken server behind it: what is broken is logged and dropped, what is whole still arrives, and a line
/// that makes no sense any more is closed.
/// </summary>
public sealed class BrokenServerTests : IDisposable
{
    const int Cases = 2000;
    /// <summary>
    /// The broken messages of the world are built with the id 5, so a message with this id can only
    /// be the whole one at the end.
    /// </summary>
    const int LastWord = 4711;

    readonly TextWriter? output = Log.Output;
    readonly BrokenMessages broken = new();
    readonly TcpListener server = new(IPAddress.Loopback, 0);

    public BrokenServerTests()
    {
        Log.Output = null;
        server.Start();
        MessageDispatcher.Instance.ClearQueue();
    }

    public void Dispose()
    {
        server.Dispose();
        MessageDispatcher.Instance.ClearQueue();
        Log.Output = output;
    }

    /// <summary>
    /// The listener asks for port 0 and learns its real port from the system in Start, so this is
    /// of use only after that call.
    /// </summary>
    int Port => ((IPEndPoint)server.LocalEndpoint).Port;

    /// <summary>Fragments are left out: a message that never ends holds back what follows, as it should.</summary>
    IEnumerable<byte[]> Traffic() => Enumerable.Range(0, Cases).Select(_ => broken.Next())
        .Where(message => message.Length < 12 || message[11] != (byte)WorldMessageType.FragmentMessage)
        .Append(Wire.World(LastWord, WorldMessageType.FreeObject, 1L));

    /// <summary>
    /// The queue is handled here, on the test's own thread, again and again for up to 20 seconds.
    /// The filter sees the messages on their way and remembers the last word once it has come. It
    /// is taken off at the end because the dispatcher outlives the test.
    /// </summary>
    static void WaitForLastWord()
    {
        var arrived = false;
        MessageDispatcher.Instance.QueueFilter = message =>
        {
            arrived |= message.Oid == LastWord;
            return false;
        };
        Assert.True(SpinWait.SpinUntil(() =>
        {
            MessageDispatcher.Instance.HandleMessageQueue();
            return arrived;
        }, 20_000));
        MessageDispatcher.Instance.QueueFilter = null;
    }

    [Fact]
    public void The_world_over_TCP()
    {
        using var transport = new TcpWorldMessageHandler(new(IPAddress.Loopback, Port), new());
        var lost = new ConcurrentBag<object>();
        ConnectionLoss.Reported = lost.Add;
        transport.BeginListen();
        using var client = server.AcceptTcpClient();
        foreach (var message in Traffic()) client.GetStream().Write(Wire.Of(message));
        WaitForLastWord();
        Assert.DoesNotContain(transport.Connection, lost);
        // The first number stands where a frame has its length, so it promises 2,147,483,647 bytes
        // and twelve follow. No later frame could be found after that, so the connection must be
        // reported as lost.
        client.GetStream().Write(Wire.Of(int.MaxValue, 1, 2, 3));
        Assert.True(SpinWait.SpinUntil(() => lost.Contains(transport.Connection), Wire.Patience));
    }

    [Fact]
    public void The_world_over_datagrams()
    {
        using var datagrams = new RdpServer(0);
        using var transport = new RdpWorldMessageHandler(new(IPAddress.Loopback, datagrams.LocalPort), new());
        transport.BeginListen();
        var client = datagrams.Accept();
        Assert.True(client.WaitForState(ConnectionState.Open, Wire.Patience));
        foreach (var message in Traffic())
        {
            if (message.Length is 0 or > 4000) continue;
            // Sending into a full window throws, so each message waits until earlier ones have
            // been acknowledged.
            Assert.True(SpinWait.SpinUntil(() => client.HasRoom, Wire.Patience));
            client.Send(message);
        }
        WaitForLastWord();
    }

    [Fact]
    public void The_master_server_over_datagrams() => Play(async game =>
    {
        game.Expect("RdpMasterMessageHandler could not read a message");
        using var datagrams = new RdpServer(0);
        var helper = new SelvaneNetworkHelper(new SelvaneWorldManager());
        Assert.Equal(NetworkHelperStatus.Success, helper.RdpMasterConnect("127.0.0.1", datagrams.LocalPort));
        var client = datagrams.Accept();
        Assert.True(client.WaitForState(ConnectionState.Open, Wire.Patience));
        foreach (var message in Traffic())
        {
            // Its own kind of message, with whatever the world's would hold.
            if (message.Length is 0 or > 4000) continue;
            Assert.True(SpinWait.SpinUntil(() => client.HasRoom, Wire.Patience));
            // The bytes are joined on as they are, because Wire.Of would put a length before them.
            client.Send([.. Wire.Of(2), .. message]);
        }
        client.Send(Wire.Of(2, "Yard", false, "", 0, "", "", (short)2, (short)1, 1, "name", Wire.Tag(1), "Yard"));
        Clock.KeepPaceWhile(() => true);
        await game.Until(() => helper.HasWorldEntry("Yard"));
        helper.Disconnect();
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });

    [Fact]
    public void The_world_login_server() => Play(async game =>
    {
        game.Expect("The characters could not be read");
        game.Expect("Unhandled");
        Clock.KeepPaceWhile(() => true);
        var helper = new SelvaneNetworkHelper(new SelvaneWorldManager());
        _ = Task.Run(() =>
        {
            while (true)
            {
                using var client = server.AcceptTcpClient();
                // Waiting for the first eight bytes of the request keeps the answer from coming
                // before the question. The connection closes after one reply, so each attempt
                // below needs a new one.
                client.GetStream().ReadExactly(new byte[8]);
                client.GetStream().Write(broken.Framed());
            }
        });
        for (var left = 10; left > 0; left--)
        {
            // Each of the ten attempts may take 200 milliseconds, and a refusal is the one
            // exception that is let pass.
            using var enough = new CancellationTokenSource(200);
            try
            {
                await helper.TcpWorldConnectAsync("127.0.0.1", Port, "10.13.0", enough.Token);
            }
            catch (ServerRefusal) { }
        }
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });
}
