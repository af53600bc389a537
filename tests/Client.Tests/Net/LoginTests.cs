/*
 * Plays logins of a client against a realm that runs beside it, and checks the events and the
 * state that follow from them. The base class supplies client, realm and the list of events; Run
 * carries each test's steps. Told hands out the texts of one event gathered since it was last
 * asked, so a bare call to it clears what earlier steps left behind. The realm is disturbed
 * through its switches, through the master's prepared answer or by disposing a server, and this
 * has to happen before the client step that shall notice it.
 */
using Selvane;

namespace Tests.Net;

/// <summary>Whom the master server lets in, and to which world.</summary>
public sealed class LoginTests : LoginRoad
{
    [Fact]
    public void Who_is_refused_is_told_why() => Run(async game =>
    {
        await Register(game);
        client.CreateAccount("Ann", SelvaneEncryption.Md5Sum("other"), "other@yard");
        await game.Until(() => events.Contains("REGISTER_RESPONSE UsernameUsed"));
        // Throws away what registering has raised, so that the exact list below holds the one
        // wrong login and nothing else.
        Told("LOGIN_RESPONSE");

        client.Login("Ann", SelvaneEncryption.Md5Sum("wrong"));
        await game.Until(() => SelvaneClient.LoginError == "LoginFailure");
        // The error is there already; two seconds more give a surplus answer the time to spoil the
        // exact list.
        await game.Seconds(2);
        Assert.Equal(["Logging In ...", "Logging In ...", "LoginFailure", "LoginFailure"], Told("LOGIN_RESPONSE"));

        realm.Master.Answer = Realm.LoginStatus.ServerMaintenance;
        client.Login("Ann", SelvaneEncryption.Md5Sum("secret"));
        await game.Until(() => events.Contains("LOGIN_RESPONSE ServerMaintanance"));

        realm.Master.Answer = null;
        await LogIn(game);
        // The login before was good, so the client gets as far as the world's login server, and it
        // is there that the spoilt token is refused.
        client.NetworkHelper!.AuthToken = [1, 2, 3];
        Assert.False(await client.ConnectToLogin());
        await game.Until(() => events.Contains("LOGIN_RESPONSE Invalid token"));
    });

    /// <summary>
    /// With 0 the second login comes while the first is still held up by the delay; with 1000 the
    /// first already stands in the queue. Ben owns Bear and Ann owns nobody, so the list of
    /// characters shows whose login has won.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1000)]
    public void Who_logs_in_twice_in_a_hurry_is_who_he_said_last(int queue) => Run(async game =>
    {
        await Register(game, "Ann");
        await Register(game, "Ben");
        await LogIn(game, "Ben");
        await client.NetworkHelper!.CreateCharacterAsync(Visit.AskingFor("Bear"));
        client.Disconnected();
        await game.Until(() => client.SelvaneState == GameState.Login);

        realm.Switches.Delay = TimeSpan.FromMilliseconds(100);
        realm.Switches.Queue = queue;
        client.Login("Ann", SelvaneEncryption.Md5Sum("secret"));
        await game.Until(() => queue == 0 || Told("LOGIN_QUEUE").Length > 0);
        realm.Switches.Queue = 0;
        await LogIn(game, "Ben");
        // Ben is in. From here on silence is expected: a late text would come from Ann's overtaken
        // login.
        Told("LOGIN_RESPONSE");
        await game.Seconds(3);
        Assert.Empty(Told("LOGIN_RESPONSE"));
        Assert.Equal(["Bear"], client.CharacterEntries.Select(entry => (string)entry["characterName"]!));
    });

    [Fact]
    public void A_world_on_this_device_needs_no_server() => Run(async game =>
    {
        // Both servers are gone before the login starts, so a login that still asked one of them
        // could not reach the characters.
        realm.Master.Dispose();
        realm.WorldLogin.Dispose();
        client.LoopbackWorldServerEntry = new("Home", null, 0) { Standalone = true };
        client.Login("Ann", "secret");
        await game.Frames(2);
        Assert.Empty(events);
        Assert.Equal("Home", client.WorldId);
        _ = client.ConnectToLogin();
        await game.Until(() => client.SelvaneState == GameState.Character);
    });

    [Fact]
    public void A_world_that_nobody_knows_ends_the_login()
    {
        // The realm must be exchanged before Run starts. The master still lets Ann in, and the
        // login fails at the next step, the search for her world.
        realm.Dispose();
        realm = new(realm.Options with { Worlds = [] });
        Run(async game =>
        {
            await Register(game);
            client.Login("Ann", SelvaneEncryption.Md5Sum("secret"));
            await game.Until(() => events.Contains("LOGIN_RESPONSE Cannot find World Server"));
        });
    }

    [Fact]
    public void A_login_without_a_key_sends_nothing_and_says_so() => Run(async game =>
    {
        game.Expect("There is no key to encrypt with.");
        // A text that is no key leaves the client without one, so the login ends at the
        // encryption.
        SelvaneEncryption.ImportPublicKey("no key");
        client.Login("Ann", "secret");
        await game.Until(() => events.Contains("LOGIN_RESPONSE Unable to login"));
    });

    [Fact]
    public void A_master_that_cannot_be_reached_is_tried_ten_times() => Run(async game =>
    {
        realm.Master.Dispose();
        client.Login("Ann", "secret");
        await game.Until(() => SelvaneClient.LoginError.Length > 0, 60);
        await game.Frames(2);
        var told = Told("LOGIN_RESPONSE");
        // An attempt raises one empty text, so ten empty texts are ten attempts; the reason comes
        // as the last text.
        Assert.Equal(10, told.Count(text => text.Length == 0));
        Assert.Equal("Could not connect to Authentication Server", told[^1]);
    });

    [Fact]
    public void A_player_takes_time_to_choose_a_world() => Run(async game =>
    {
        await Register(game);
        realm.Resolve.ShowList = true;
        client.Login("Ann", SelvaneEncryption.Md5Sum("secret"));
        await game.Until(() => Told("SHOW_SERVER_LIST").Length > 0);
        Assert.Equal(["Vellumar"], client.WorldServerMap.Keys);
        await game.Seconds(60);
        // During the login the choice returns null and the login runs on by itself. Once the
        // client is at the characters, the same call returns a task that tells whether the change
        // of world succeeded.
        Assert.Null(client.ConnectToGameServer("Vellumar"));
        await game.Until(() => client.SelvaneState == GameState.Character);
        Assert.True(client.GetGameServerList());
        // Heartbeats this close together fall into the change of world, which must not take them
        // for a lost connection.
        client.timeBetweenHeartbeats = 0.05f;
        Assert.True(await GoesOnDuring(() => client.ConnectToGameServer("Vellumar")!));
        Assert.Equal(GameState.Character, client.SelvaneState);
        Assert.Empty(Told("DISCONNECTED"));
    });

    [Fact]
    public void Who_cannot_change_worlds_is_back_at_the_login_with_the_next_heartbeat() => Run(async game =>
    {
        await Register(game);
        await LogIn(game);
        await game.Seconds(25);
        realm.Master.Answer = Realm.LoginStatus.ServerMaintenance;
        Assert.False(await client.ConnectToGameServer("Vellumar")!);
        // The failed change alone does not alter the state; the heartbeat finds the line gone, and
        // 21 seconds leave it time to come round.
        Assert.Equal(GameState.Character, client.SelvaneState);
        await game.Until(() => client.SelvaneState == GameState.Login && Scenes.Active.Name == "Login", 21);
    });
}
