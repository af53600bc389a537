using System.Net.Sockets;
using Qel;

namespace Tests.RealmItself;

public class OwnRealmTests
{
    [Fact]
    public void A_client_without_a_server_opens_a_realm_and_closes_it_with_the_game()
    {
        GameServers? servers = null;
        Play(async game =>
        {
            Device.Reachability = Reachability.None;
            servers = GameServers.Find();
            Assert.Equal(Reachability.LocalNetwork, Device.Reachability);
            Assert.Equal(servers, GameServers.Find());
            Assert.StartsWith("-----BEGIN PUBLIC KEY-----", Resources.Load<string>("selvanekey"));
            using var client = new TcpClient(servers.MasterServer, servers.MasterServerTcpPort);
            await game.Frames();
        }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });
        Assert.Throws<SocketException>(() => new TcpClient(servers!.MasterServer, servers.MasterServerTcpPort));
    }

    [Fact]
    public void What_keeps_the_realm_from_opening_stops_the_game_with_its_line() => Play(async game =>
    {
        using var other = new Realm.PracticeRealm(new() { DataFolder = Files.DataPath("realm", "") });
        Scenes.Register("First", static _ => GameServers.Find());
        Assert.Contains("is open already", Assert.Throws<StartFailure>(() => Scenes.LoadNow("First")).Message);
        await game.Frames();
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });
}
