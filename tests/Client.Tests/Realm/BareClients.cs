/*
 * Plays the part of game clients with bare sockets, so that tests can have several players at once
 * against one PracticeRealm. Enter and EnterAndFallSilent both go through Choose, which walks the
 * login road: an account and a token from the master server, then a character, the proxy's port
 * and a second token from the world login server. The login message that Choose returns is then
 * sent to the proxy, over TCP or as datagrams. After that, tests use Say and Next on the stream.
 * Sockets are gathered in one list and stay open until Dispose, even those needed for a single
 * question.
 */
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Realm;
using Selvane;
using Tests.Net;

namespace Tests.RealmItself;

/// <summary>Clients that are nothing but sockets and the game's messages. Any number of them can play beside the one game of a process.</summary>
sealed class BareClients(PracticeRealm realm) : IDisposable
{
    const string Version = "10.13.0";

    readonly List<IDisposable> clients = [];

    public void Dispose() => clients.ForEach(client => client.Dispose());

    public NetworkStream Connect(int port)
    {
        // The timeout turns a read that gets no answer into an exception after Wire.Patience
        // milliseconds, so a test fails instead of hanging.
        var client = new TcpClient(realm.Host, port) { ReceiveTimeout = Wire.Patience };
        clients.Add(client);
        return client.GetStream();
    }

    string Encrypt(string text)
    {
        using var rsa = RSA.Create();
        rsa.ImportFromPem(realm.PublicKey);
        return Convert.ToBase64String(rsa.Encrypt(Encoding.UTF8.GetBytes(text), RSAEncryptionPadding.Pkcs1));
    }

    /// <summary>
    /// Giving an email asks for a new account, and leaving it null asks for a login. An empty email
    /// still counts as given. The token is read only after a login, and after the status, because
    /// the fields come off the stream in that order.
    /// </summary>
    public (int Status, byte[]? Token) Master(string name, string password, string? email = null)
    {
        var stream = Connect(realm.Master.Port);
        var digest = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(password)));
        stream.Write(Wire.Of([-1, 1, Encrypt(name), Encrypt(digest), "YQ==-Yg==|", email is not null,
            .. email is null ? Array.Empty<object>() : [Encrypt(email)]]));
        var answer = new SelvaneIncomingMessage(stream);
        return (answer.ReadInt32(), email is null ? answer.ReadBytes() : null);
    }

    /// <summary>
    /// One request and one answer. The type must match exactly, so an answer of another kind, or
    /// none that can be read, fails the test here.
    /// </summary>
    static T Ask<T>(NetworkStream stream, BaseWorldTcpMessage request) where T : BaseWorldTcpMessage
    {
        stream.Write(request.CreateMessage().GetBytes());
        return Assert.IsType<T>(WorldTcpMessageFactory.ReadMessage(new(stream)));
    }

    /// <summary>
    /// The world message lies inside a block of bytes, so the block is taken off the stream first
    /// and then parsed. Whatever comes next must be a T: nothing is skipped.
    /// </summary>
    public static T Next<T>(NetworkStream stream) where T : BaseWorldMessage =>
        Assert.IsType<T>(WorldMessageFactory.ReadMessage(new(new SelvaneIncomingMessage(stream).ReadBytes())));

    public static void Say(NetworkStream stream, long id, BaseWorldMessage message)
    {
        message.Oid = id;
        stream.Write(Wire.Of(message.CreateMessage().GetBytes()));
    }

    /// <summary>An account and a character, and the way to the gate of the world.</summary>
    /// <param name="name">Of both.</param>
    /// <param name="isNew">Else both were made by an earlier entry.</param>
    public (OID Character, NetworkStream World) Enter(string name, bool isNew = true)
    {
        var (character, hello) = Choose(name, isNew);
        var world = Connect(realm.ProxyPort);
        Say(world, 0, hello);
        return (character, world);
    }

    /// <summary>Goes the same way over datagrams, and is never heard of again.</summary>
    public void EnterAndFallSilent(string name)
    {
        var hello = Choose(name).Hello.CreateMessage().GetBytes();
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Dgram, ProtocolType.Udp);
        clients.Add(socket);
        socket.Connect(realm.Host, realm.ProxyPort);
        // The opening packet and the first data go out one after the other without waiting for a
        // reply. Nothing here reads from this socket or acknowledges what arrives, which is what
        // makes the player silent.
        socket.Send(new SelvaneRdpPacket(0, SelvaneRdpPacket.OpenLength)
        {
            Syn = true, MaxSegments = 256, MaxSegmentSize = 4096, Sequenced = true,
        }.PacketData);
        var first = new SelvaneRdpPacket(hello.Length) { Ack = true, SeqNumber = 1 };
        hello.CopyTo(first.PacketData.AsSpan(first.DataOffset));
        socket.Send(first.PacketData);
    }

    (OID Character, AuthorizedLoginMessage Hello) Choose(string name, bool isNew = true)
    {
        if (isNew) Assert.Equal(1, Master(name, "secret", $"{name}@yard").Status);
        var login = Connect(realm.WorldLogin.Port);
        var characters = Ask<WorldCharacterResponseMessage>(login,
            new WorldCharacterRequestMessage { Version = Version, AuthToken = Master(name, "secret").Token! });
        // A new account must have no character and an old one exactly one, so isNew: false works
        // only for a name that has entered before.
        Assert.Equal(("", isNew ? 0 : 1), (characters.Error, characters.CharacterEntries.Count));
        var id = isNew
            ? (OID)Ask<WorldCharacterCreateResponseMessage>(login, new WorldCharacterCreateMessage { Properties = Visit.AskingFor(name) }).Properties["characterId"]!
            : characters.CharacterEntries[0].CharacterId!;
        var way = Ask<WorldCharacterSelectResponseMessage>(login,
            new WorldCharacterSelectRequestMessage { Properties = new() { ["characterId"] = id } }).Properties;
        Assert.Equal(realm.ProxyPort, (int)way["proxyPort"]);
        // This token comes from the choice of the character. The one from Master only served to
        // list the characters.
        return (id, new() { CharacterId = id, ClientVersion = $"{Version}, DirLocOrient", WorldToken = (byte[])way["token"]! });
    }
}
