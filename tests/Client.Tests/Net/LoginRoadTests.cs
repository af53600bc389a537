using Realm;
using Selvane;

namespace Tests.Net;

/// <summary>The whole client against a practice realm, from the login to the world and back.</summary>
public sealed class LoginRoadTests : IDisposable
{
    static readonly EngineOptions options = new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] };

    PracticeRealm realm = new(new() { DataFolder = Directory.CreateTempSubdirectory("qel-realm-").FullName });
    readonly List<string> events = [];
    SelvaneClient client = null!;

    public void Dispose() => realm.Dispose();

    void Run(Func<Game, Task> body) => Play(async game =>
    {
        foreach (var scene in new[] { "Login", "CharacterSelection", "Yard" }) Scenes.Register(scene, _ => { });
        Resources.Add("selvanekey", realm.PublicKey);
        Scenes.LoadNow("Login");
        new SceneObject("Client").Add<ClientAPI>(api =>
        {
            api.scriptObject = new("Scripts");
            api.masterServer = realm.Host;
            api.masterServerTcpPort = (ushort)realm.Master.Port;
            api.masterServerRdpPort = (ushort)realm.Resolve.Port;
            api.prefabServerPort = (ushort)realm.Definitions.Port;
        });
        client = SelvaneClient.Instance!;
        foreach (var name in new[] { "LOGIN_RESPONSE", "REGISTER_RESPONSE", "LOGIN_QUEUE", "SHOW_SERVER_LIST", "LOGGED_OUT", "DISCONNECTED", "World_Error", "LOADING_SCENE_START", "LOADING_SCENE_END", "LOGIN_WORLD_RESPONSE" })
            SelvaneEventSystem.RegisterEvent(name, data => events.Add($"{name} {string.Join(", ", data.eventArgs)}".Trim()));
        await body(game);
        Assert.Empty(realm.Refusals);
    }, options);

    /// <summary>What was told under a name since the last question.</summary>
    string[] Told(string name)
    {
        var told = events.Where(text => text.StartsWith(name)).Select(text => text[name.Length..].Trim()).ToArray();
        events.RemoveAll(text => text.StartsWith(name));
        return told;
    }

    async Task Register(Game game, string name = "Ann")
    {
        client.CreateAccount(name, SelvaneEncryption.Md5Sum("secret"), $"{name}@yard");
        await game.Until(() => Told("REGISTER_RESPONSE").Contains("Success"));
    }

    async Task LogIn(Game game, string name = "Ann")
    {
        client.Login(name, SelvaneEncryption.Md5Sum("secret"));
        await game.Until(() => Scenes.Active.Name == "CharacterSelection" && client.SelvaneState == GameState.Character);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_logs_in_makes_a_character_and_walks_into_the_world_and_out_and_in_again(bool tcp) => Run(async game =>
    {
        client.UseTCP = tcp;
        await Register(game);
        await LogIn(game);
        Assert.Equal(["Logging In ...", "Logging In ...", "Resolving World ...", "Success"], Told("LOGIN_RESPONSE"));

        var ann = client.NetworkHelper!.CreateCharacter(new() { ["characterName"] = "Ann", ["prefab"] = "Human" })!;
        Assert.Equal([ann], client.CharacterEntries);
        await EnterWorld(game, ann.CharacterId);

        client.WorldManager.staticTimeBetweenUpdates = 0.2f;
        ExtensionMessage? echo = null;
        MessageDispatcher.Instance.RegisterHandler(WorldMessageType.Extension, message => echo = (ExtensionMessage)message);
        await game.Until(() => echo?.GetStringProperty("ext_msg_subtype") == "sv.heartbeat");

        client.NetworkHelper.SendMessage(new LogoutMessage());
        await game.Until(() => client.SelvaneState == GameState.Character && Scenes.Active.Name == "CharacterSelection");
        await EnterWorld(game, ann.CharacterId);

        realm.World.LogoutToCharacters = false;
        client.NetworkHelper.SendMessage(new LogoutMessage());
        await game.Until(() => client.SelvaneState == GameState.Login && Scenes.Active.Name == "Login");
        await LogIn(game);
        Assert.Equal(["Ann"], client.CharacterEntries.Select(entry => (string)entry["characterName"]!));
    });

    [Fact]
    public void Who_is_refused_is_told_why() => Run(async game =>
    {
        await Register(game);
        client.CreateAccount("Ann", SelvaneEncryption.Md5Sum("other"), "other@yard");
        await game.Until(() => events.Contains("REGISTER_RESPONSE UsernameUsed"));
        Told("LOGIN_RESPONSE");

        client.Login("Ann", SelvaneEncryption.Md5Sum("wrong"));
        await game.Until(() => SelvaneClient.LoginError == "LoginFailure");
        await game.Seconds(2);
        Assert.Equal(["Logging In ...", "Logging In ...", "LoginFailure", "LoginFailure"], Told("LOGIN_RESPONSE"));

        realm.Master.Answer = Realm.LoginStatus.ServerMaintenance;
        client.Login("Ann", SelvaneEncryption.Md5Sum("secret"));
        await game.Until(() => events.Contains("LOGIN_RESPONSE ServerMaintanance"));

        realm.Master.Answer = null;
        await LogIn(game);
        client.NetworkHelper!.AuthToken = [1, 2, 3];
        Assert.False(await client.ConnectToLogin());
        await game.Until(() => events.Contains("LOGIN_RESPONSE Invalid token"));
    });

    [Theory]
    [InlineData(0)]
    [InlineData(1000)]
    public void Who_logs_in_twice_in_a_hurry_is_who_he_said_last(int queue) => Run(async game =>
    {
        await Register(game, "Ann");
        await Register(game, "Ben");
        await LogIn(game, "Ben");
        await client.NetworkHelper!.CreateCharacterAsync(new() { ["characterName"] = "Bear" });
        client.Disconnected();
        await game.Until(() => client.SelvaneState == GameState.Login);

        realm.Switches.Delay = TimeSpan.FromMilliseconds(100);
        realm.Switches.Queue = queue;
        client.Login("Ann", SelvaneEncryption.Md5Sum("secret"));
        await game.Until(() => queue == 0 || Told("LOGIN_QUEUE").Length > 0);
        realm.Switches.Queue = 0;
        await LogIn(game, "Ben");
        Told("LOGIN_RESPONSE");
        await game.Seconds(3);
        Assert.Empty(Told("LOGIN_RESPONSE"));
        Assert.Equal(["Bear"], client.CharacterEntries.Select(entry => (string)entry["characterName"]!));
    });

    [Fact]
    public void A_world_on_this_device_needs_no_server() => Run(async game =>
    {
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
        Assert.Null(client.ConnectToGameServer("Vellumar"));
        await game.Until(() => client.SelvaneState == GameState.Character);
        Assert.True(client.GetGameServerList());
        client.timeBetweenHeartbeats = 0.05f;
        Assert.True(await GoesOnDuring(() => client.ConnectToGameServer("Vellumar")!));
        Assert.Equal(GameState.Character, client.SelvaneState);
        Assert.Empty(Told("DISCONNECTED"));
    });

    /// <summary>Lets the servers think for a while, in which the game must not stand still.</summary>
    async Task<T> GoesOnDuring<T>(Func<Task<T>> ask)
    {
        realm.Switches.Delay = TimeSpan.FromMilliseconds(200);
        var asked = Clock.Frame;
        var answer = await ask();
        Assert.InRange(Clock.Frame - asked, 5, 1000);
        realm.Switches.Delay = default;
        return answer;
    }

    [Fact]
    public void Who_cannot_change_worlds_is_back_at_the_login_with_the_next_heartbeat() => Run(async game =>
    {
        await Register(game);
        await LogIn(game);
        await game.Seconds(25);
        realm.Master.Answer = Realm.LoginStatus.ServerMaintenance;
        Assert.False(await client.ConnectToGameServer("Vellumar")!);
        Assert.Equal(GameState.Character, client.SelvaneState);
        await game.Until(() => client.SelvaneState == GameState.Login && Scenes.Active.Name == "Login", 21);
    });

    [Fact]
    public void The_queue_is_shown_until_it_is_the_players_turn() => Run(async game =>
    {
        await Register(game);
        realm.Switches.Queue = 2;
        await LogIn(game);
        Assert.Equal(["2, Waiting in CCU queue...", "1, Waiting in CCU queue..."], Told("LOGIN_QUEUE"));
        var ann = client.NetworkHelper!.CreateCharacter(new() { ["characterName"] = "Ann" })!;
        realm.Switches.Queue = 1;
        await EnterWorld(game, ann.CharacterId);
        Assert.Equal(["1, Waiting in queue..."], Told("LOGIN_QUEUE"));
    });

    [Fact]
    public void Characters_come_and_go() => Run(async game =>
    {
        await Register(game);
        await LogIn(game);
        var network = client.NetworkHelper!;
        var ann = (await GoesOnDuring(() => network.CreateCharacterAsync(new() { ["characterName"] = "Ann" })))!;
        var refused = network.CreateCharacter(new() { ["characterName"] = "Ann" })!;
        Assert.Equal((false, "The name is taken."), (refused.Status, (string)refused["errorMessage"]!));
        var ben = network.CreateCharacter(new() { ["characterName"] = "Ben" })!;
        Assert.Equal([ann, ben], client.CharacterEntries);
        await network.DeleteCharacterAsync(new() { ["characterId"] = ann.CharacterId });
        Assert.Equal([ben], client.CharacterEntries);
        client.GetCharacters();
        Assert.Equal([ben.CharacterId], client.CharacterEntries.Select(entry => entry.CharacterId));
    });

    [Fact]
    public void A_login_server_that_is_gone_leads_back_to_the_login_with_the_next_heartbeat() => Run(async game =>
    {
        await Register(game);
        await LogIn(game);
        await game.Seconds(50);
        Assert.Equal(GameState.Character, client.SelvaneState);
        realm.Disconnect();
        await game.Until(() => client.SelvaneState == GameState.Login && Scenes.Active.Name == "Login", 21);
    });

    [Fact]
    public void A_world_that_throws_the_player_out_leads_back_to_the_login() => Run(async game =>
    {
        await Register(game);
        await LogIn(game);
        await EnterWorld(game, client.NetworkHelper!.CreateCharacter(new() { ["characterName"] = "Ann" })!.CharacterId);
        realm.Disconnect();
        await game.Until(() => client.SelvaneState == GameState.Login && Scenes.Active.Name == "Login");
        Assert.Equal([""], Told("LOGGED_OUT"));
        await LogIn(game);
    });

    [Fact]
    public void A_portal_leads_from_world_to_world() => Run(async game =>
    {
        await Register(game);
        await LogIn(game);
        var ann = client.NetworkHelper!.CreateCharacter(new() { ["characterName"] = "Ann" })!.CharacterId!;
        await EnterWorld(game, ann);
        Told("LOGIN_RESPONSE");
        realm.World.Do(world => world.Players[0].SendThroughPortal("Vellumar"));
        await game.Until(() => Told("LOGIN_RESPONSE").Contains("Success"));
        Assert.Equal((GameState.World, ann.ToLong()), (client.SelvaneState, client.WorldManager.PlayerId));
        Assert.Empty(Told("LOGGED_OUT"));

        // Before the scene is there to which the last world had sent the player.
        client.LoadLevelAsync = _ => client.LoadLevelAsync = null;
        realm.World.Do(world =>
        {
            world.TakeTo(world.Players[0], "Cave", default);
            world.Players[0].SendThroughPortal("Vellumar");
        });
        await game.Until(() => Told("LOGIN_RESPONSE").Contains("Success"));
        await game.Until(() => client.WorldManager.SceneLoaded);

        realm.WorldLogin.Dispose();
        realm.World.Do(world => world.Players[0].SendThroughPortal("Vellumar"));
        await game.Until(() => client.SelvaneState == GameState.Login && Scenes.Active.Name == "Login");
    });

    [Fact]
    public void A_world_that_refuses_can_be_tried_again() => Run(async game =>
    {
        game.Expect("Failure Login to World with message Login Failed: Already connected");
        await Register(game);
        await LogIn(game);
        var ann = client.NetworkHelper!.CreateCharacter(new() { ["characterName"] = "Ann" })!.CharacterId;
        await EnterWorld(game, ann);
        Player? ghost = null;
        realm.World.Do(world => ghost = world.Players[0]);
        client.NetworkHelper.SendMessage(new LogoutMessage());
        await game.Until(() => client.SelvaneState == GameState.Character);
        realm.World.Do(world => world.Players.Add(ghost!));

        client.EnterGameWorld(ann);
        await game.Until(() => events.Contains("LOGIN_WORLD_RESPONSE Already connected") && events.Contains("LOGIN_RESPONSE Login Failed: Already connected"));
        realm.World.Do(world => world.Players.Clear());
        await EnterWorld(game, ann);
    });

    async Task EnterWorld(Game game, OID? character)
    {
        client.EnterGameWorld(character);
        await game.Until(() => client.SelvaneState == GameState.World && Scenes.Active.Name == "Yard");
        await game.Frames(2);
        Assert.Equal(character!.ToLong(), client.WorldManager.PlayerId);
    }
}
