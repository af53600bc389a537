/*
 * Checks how GameServers.Find provides a realm of the game's own when no server is set, and how it
 * reads the settings file when there is one. Each test runs a whole game through Play, without a
 * screen, and calls Find inside it, either directly or from a scene whose loading is to fail. What
 * must outlast one game, such as ports or kept texts, is looked at in a later step or a later run
 * on the same data folder.
 */
using System.Net.Sockets;
using Qel;

namespace Tests.RealmItself;

public class OwnRealmTests
{
    [Fact]
    public void A_client_without_a_server_opens_a_realm_and_closes_it_with_the_game()
    {
        // Declared outside the game because the ports are tried once more after Play has returned.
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
        // The same address that took a connection during the game must refuse one now, which shows
        // that the listener went down with the game.
        Assert.Throws<SocketException>(() => new TcpClient(servers!.MasterServer, servers.MasterServerTcpPort));
    }

    [Fact]
    public void What_keeps_the_realm_from_opening_stops_the_game_with_its_line() => Play(async game =>
    {
        // Holds the data folder that the game's own realm would use. It stays open to the end of
        // the body, so Find runs into it.
        using var other = new Realm.PracticeRealm(new() { DataFolder = Files.DataPath("realm", "") });
        Scenes.Register("First", static _ => GameServers.Find());
        Assert.Contains("is open already", Assert.Throws<StartFailure>(() => Scenes.LoadNow("First")).Message);
        await game.Frames();
    }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] });

    [Theory]
    [InlineData("\"masterServer\": \"here\"\n\"site\": \"there\"", "line 3, \"site\": ")]
    [InlineData("\"masterServer\": \"here\",\n\"masterServerTcpPort\": 90005", "line 3, \"masterServerTcpPort\": ")]
    [InlineData("\"masterServer\": 5", "line 2, \"masterServer\": ")]
    [InlineData("\"site\": \"here\",\n\"site\": \"there\"", "site")]
    public void A_slip_in_the_file_of_the_servers_is_named_by_line_and_key(string settings, string named)
    {
        var content = Directory.CreateTempSubdirectory("qel-test-");
        var file = Path.Combine(content.CreateSubdirectory("settings").FullName, "servers.json");
        File.WriteAllText(file, $"{{\n{settings}\n}}");
        Play(async game =>
        {
            game.Expect("There is no layout");
            Scenes.Register("First", static _ => GameServers.Find());
            var said = Assert.Throws<StartFailure>(() => Scenes.LoadNow("First")).Message;
            Assert.Contains(file, said);
            Assert.Contains(named, said);
            await game.Frames();
        }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly], ContentFolder = content.FullName });
        content.Delete(recursive: true);
    }

    [Fact]
    public void What_is_kept_of_a_character_is_found_again_on_its_own_realm_alone()
    {
        var data = Directory.CreateTempSubdirectory("qel-test-");
        // Each call is a complete run of the game on the same folder, so only what was written to
        // disk passes from one to the next. Find comes first, because the keys depend on the
        // realm.
        void Visit(Action act) => Play(async game =>
        {
            GameServers.Find();
            act();
            await game.Frames();
        }, new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly], DataFolder = data.FullName });
        static string Kept(long character = 1_000_001) => Preferences.GetText(CharacterKey.Of("journal.", character));

        // As it was kept before realms were told apart.
        Visit(static () =>
        {
            Preferences.Set("journal.1000001", "a quest in hand");
            Preferences.Set("journal.1000002", "the story of one who has not played since");
        });
        // Read in two separate runs, so that finding the old entry once does not use it up.
        Visit(static () => Assert.Equal("a quest in hand", Kept()));
        Visit(static () => Assert.Equal("a quest in hand", Kept()));
        // Without its file the realm starts as a new one. Neither the text already read nor the
        // one nobody has asked for yet may turn up there, although both characters' numbers are
        // the same as before.
        File.Delete(Path.Combine(data.FullName, "realm", "realm.json"));
        Visit(static () => Assert.Equal(("", ""), (Kept(), Kept(1_000_002))));
        data.Delete(recursive: true);
    }
}
