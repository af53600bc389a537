using System.Net.Sockets;
using System.Security.Cryptography;
using System.Text;
using Realm;
using Selvane;
using Tests.Net;

namespace Tests.RealmItself;

/// <summary>The realm and the client's messages were written apart; here they meet without the client's login road between them.</summary>
public sealed class RealmTests : IDisposable
{
    readonly PracticeRealm realm = new(TestRealm.Options());
    readonly List<TcpClient> clients = [];

    public void Dispose()
    {
        clients.ForEach(client => client.Dispose());
        realm.Dispose();
    }

    NetworkStream Connect(int port)
    {
        var client = new TcpClient(realm.Host, port) { ReceiveTimeout = 5000 };
        clients.Add(client);
        return client.GetStream();
    }

    string Encrypt(string text)
    {
        using var rsa = RSA.Create();
        rsa.ImportFromPem(realm.PublicKey);
        return Convert.ToBase64String(rsa.Encrypt(Encoding.UTF8.GetBytes(text), RSAEncryptionPadding.Pkcs1));
    }

    (int Status, byte[]? Token) Master(string name, string password, string? email = null)
    {
        var stream = Connect(realm.Master.Port);
        var digest = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(password)));
        stream.Write(Wire.Of([-1, 1, Encrypt(name), Encrypt(digest), "YQ==-Yg==|", email is not null, .. email is null ? Array.Empty<object>() : [Encrypt(email)]]));
        var answer = new SelvaneIncomingMessage(stream);
        return (answer.ReadInt32(), email is null ? answer.ReadBytes() : null);
    }

    static T Ask<T>(NetworkStream stream, BaseWorldTcpMessage request) where T : BaseWorldTcpMessage
    {
        stream.Write(request.CreateMessage().GetBytes());
        return Assert.IsType<T>(WorldTcpMessageFactory.ReadMessage(new(stream)));
    }

    static T Next<T>(NetworkStream stream) where T : BaseWorldMessage =>
        Assert.IsType<T>(WorldMessageFactory.ReadMessage(new(new SelvaneIncomingMessage(stream).ReadBytes())));

    static void Say(NetworkStream stream, long id, BaseWorldMessage message)
    {
        message.Oid = id;
        stream.Write(Wire.Of(message.CreateMessage().GetBytes()));
    }

    /// <summary>An account and a character, and the way to the gate of the world.</summary>
    (OID Character, NetworkStream World) Enter(string name)
    {
        Assert.Equal(1, Master(name, "secret", $"{name}@yard").Status);
        var login = Connect(realm.WorldLogin.Port);
        var characters = Ask<WorldCharacterResponseMessage>(login, new WorldCharacterRequestMessage { Version = "10.13.0", AuthToken = Master(name, "secret").Token! });
        Assert.Equal(("", 0), (characters.Error, characters.CharacterEntries.Count));
        var made = Ask<WorldCharacterCreateResponseMessage>(login, new WorldCharacterCreateMessage { Properties = Visit.AskingFor(name) });
        var id = (OID)made.Properties["characterId"]!;
        var way = Ask<WorldCharacterSelectResponseMessage>(login, new WorldCharacterSelectRequestMessage { Properties = new() { ["characterId"] = id } }).Properties;
        var world = Connect((int)way["proxyPort"]);
        Say(world, 0, new AuthorizedLoginMessage { CharacterId = id, ClientVersion = "10.13.0, DirLocOrient", WorldToken = (byte[])way["token"]! });
        return (id, world);
    }

    [Fact]
    public void Two_players_meet_in_the_yard()
    {
        SelvaneIncomingMessage.AdjustTimestamp = static timestamp => timestamp;
        realm.World.Do(world => world.Home.Add(new Creature(5, "Wolf", "Wolf") { Marks = [new(3, 0, 0), new(0, 0, 3)] }));
        var (ann, first) = Enter("Ann");
        Assert.True(Next<AuthorizedLoginResponseMessage>(first).Success);
        Assert.Equal("Ann", Next<NewObjectMessage>(first).Name);
        Assert.Equal("Yard", Next<WorldFileMessage>(first).WorldFileName);
        Say(first, ann.ToLong(), new SceneLoadedMessage());
        Assert.Equal("Characters/Deva/Man/Guard", Next<ModelInfoMessage>(first).ModelInfo[0].MeshFile);
        Assert.Equal(100, Next<ObjectPropertyMessage>(first).GetIntProperty("health"));
        Assert.Equal(["Wolf"], Next<AggregatedRDPMessage>(first).SubMessages.OfType<NewObjectMessage>().Select(thing => thing.Name));

        var (ben, second) = Enter("Ben");
        Say(second, ben.ToLong(), new SceneLoadedMessage());
        var heard = NextNews(first);
        Assert.Equal(["Ben"], ((AggregatedRDPMessage)heard).SubMessages.OfType<NewObjectMessage>().Select(thing => thing.Name));
        Say(second, ben.ToLong(), new DirLocOrientMessage { Location = new(1, 2, 3), Orientation = Quaternion.Identity });
        heard = NextNews(first);
        Assert.Equal((ben.ToLong(), new Vector3(1, 2, 3)), (heard.Oid, ((DirLocOrientMessage)heard).Location));
        Say(second, ben.ToLong(), new LogoutMessage());
        heard = NextNews(first);
        Assert.Equal(ben.ToLong(), ((FreeObjectMessage)heard).ObjectId);
        Assert.Empty(realm.Refusals);

        // The wolf walks and the features speak whenever their time has come.
        static BaseWorldMessage NextNews(NetworkStream stream)
        {
            var next = WorldMessageFactory.ReadMessage(new(new SelvaneIncomingMessage(stream).ReadBytes()))!;
            return next is MobPathMessage or ExtensionMessage or ObjectPropertyMessage ? NextNews(stream) : next;
        }
    }

    [Fact]
    public void Nobody_gets_in_on_a_wrong_password_a_taken_name_or_a_strangers_pass()
    {
        Assert.Equal((int)Realm.LoginStatus.Success, Master("Ann", "secret", "").Status);
        Assert.Equal((int)Realm.LoginStatus.UsernameUsed, Master("ann", "other", "").Status);
        Assert.Equal((int)Realm.LoginStatus.InvalidPassword, Master("Ann", "other").Status);
        var world = Connect(realm.ProxyPort);
        Say(world, 0, new AuthorizedLoginMessage { CharacterId = new(1), ClientVersion = "10.13.0", WorldToken = [1, 2, 3] });
        Assert.Equal("Login Failed: Secure token invalid.", Next<AuthorizedLoginResponseMessage>(world).Message);
        realm.Dispose();
        Assert.DoesNotContain("secret", File.ReadAllText(Path.Combine(realm.Options.DataFolder, "realm.json")));
    }

    [Fact]
    public void What_the_protocol_does_not_allow_is_refused()
    {
        var stream = Connect(realm.WorldLogin.Port);
        stream.Write(Wire.Of(Wire.Of(7)));
        Assert.Throws<EndOfStreamException>(() => new SelvaneIncomingMessage(stream).ReadByte());
        Assert.Equal(["WorldLoginServer: There is no request 7."], realm.Refusals);
    }
}
