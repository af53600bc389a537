/*
 * Checks that a world survives a player whose line stays open but is not read, over TCP and over
 * datagrams. The client logs in and makes the character as usual, but Enter then goes into the
 * world with a bare socket in its place, so nothing takes in what the server sends. The world is
 * flooded with texts, must not hold up the sender and must let the player go in the end.
 */
using System.Net;
using System.Net.Sockets;
using Realm;
using Selvane;

namespace Tests.Net;

/// <summary>One client is in the world and no longer reads what it is told, as when its program is stopped.</summary>
public sealed class StalledClientTests : LoginRoad
{
    const string Version = "10.13.0";

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_realm_lives_on_and_lets_it_go(bool tcp) => Run(async game =>
    {
        game.Expect("Ann no longer reads");
        await Register(game);
        await LogIn(game);
        var ann = client.NetworkHelper!.CreateCharacter(Visit.AskingFor("Ann"))!;
        // Held until the test ends: a closed socket would be a player who left, not one who
        // stalls.
        using var line = Enter(ann.CharacterId!, tcp);
        var guest = await Found(() => realm.World.Players.SingleOrDefault());

        var telling = Task.Run(() =>
        {
            // 10,000 texts of 3000 letters are 30 million letters that nobody reads.
            for (var i = 0; i < 10_000; i++) guest.Inform(new string('x', 3000));
        });
        // Getting the telling task back, not the delay, shows that Inform did not wait for the
        // stalled line.
        Assert.Same(telling, await Task.WhenAny(telling, Task.Delay(TimeSpan.FromSeconds(30))));
        await game.Until(() => realm.World.Do(static world => world.Players.Count) == 0);
    });

    /// <summary>
    /// Asks again every 10 ms, since the world takes the player in some time after Enter has
    /// returned. It sets no limit of its own.
    /// </summary>
    static async Task<T> Found<T>(Func<T?> find) where T : class
    {
        T? found;
        while ((found = find()) is null) await Task.Delay(10);
        return found;
    }

    /// <summary>Shows the world who comes, and then keeps silent.</summary>
    IDisposable Enter(OID character, bool tcp)
    {
        using var login = new TcpClient(realm.Host, realm.WorldLogin.Port);
        Ask<WorldCharacterResponseMessage>(login, new WorldCharacterRequestMessage { Version = Version, AuthToken = client.NetworkHelper!.AuthToken });
        var way = Ask<WorldCharacterSelectResponseMessage>(login,
            new WorldCharacterSelectRequestMessage { Properties = new() { ["characterId"] = character } }).Properties;
        var hello = new AuthorizedLoginMessage { CharacterId = character, ClientVersion = Version, WorldToken = (byte[])way["token"]! }
            .CreateMessage().GetBytes();
        var world = new IPEndPoint(IPAddress.Loopback, (int)way["proxyPort"]);
        var socket = tcp ? new Socket(SocketType.Stream, ProtocolType.Tcp) : new Socket(SocketType.Dgram, ProtocolType.Udp);
        socket.Connect(world);
        if (tcp)
        {
            // A stream has no borders between messages, so Wire.Of puts the length in front, four
            // bytes with the highest first.
            socket.Send(Wire.Of(hello));
            return socket;
        }
        // The opening and the first data packet go out back to back, because nobody here reads the
        // server's answer to the opening.
        socket.Send(new SelvaneRdpPacket(0, SelvaneRdpPacket.OpenLength) { Syn = true, MaxSegments = 256, MaxSegmentSize = 4096, Sequenced = true }.PacketData);
        var first = new SelvaneRdpPacket(hello.Length) { Ack = true, SeqNumber = 1 };
        hello.CopyTo(first.PacketData.AsSpan(first.DataOffset));
        socket.Send(first.PacketData);
        return socket;
    }

    static T Ask<T>(TcpClient server, BaseWorldTcpMessage request) where T : BaseWorldTcpMessage
    {
        request.CreateMessage().SendOrThrow(server);
        return (T)WorldTcpMessageFactory.ReadMessage(new(server.GetStream()))!;
    }
}
