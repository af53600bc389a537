/*
 * Follows a player from the login through the list of characters into the world and back, by
 * logout, expulsion, portal or refusal. The base class supplies the client, the realm and the
 * recorded events, and its LogIn and EnterWorld do the common steps. Told hands out the texts
 * gathered since it was last asked, so its calls also mark where the next check begins. Where the
 * realm is to behave differently, it is told so before the client acts.
 */
using Selvane;

namespace Tests.Net;

/// <summary>From the characters into the world, and back.</summary>
public sealed class WorldEntryTests : LoginRoad
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_logs_in_makes_a_character_and_walks_into_the_world_and_out_and_in_again(bool tcp) => Run(async game =>
    {
        client.UseTCP = tcp;
        await Register(game);
        await LogIn(game);
        Assert.Equal(["Logging In ...", "Logging In ...", "Resolving World ...", "Success"], Told("LOGIN_RESPONSE"));

        var ann = client.NetworkHelper!.CreateCharacter(Visit.AskingFor("Ann"))!;
        // The call returns when the realm has answered, and by then the new entry is in the
        // client's list.
        Assert.Equal([ann], client.CharacterEntries);
        await EnterWorld(game, ann.CharacterId);

        // Shortens the pause between updates, so that the server's heartbeat need not be awaited
        // long. Its coming shows that the world answers on this line.
        client.WorldManager.staticTimeBetweenUpdates = 0.2f;
        ExtensionMessage? echo = null;
        MessageDispatcher.Instance.RegisterHandler(WorldMessageType.Extension, message => echo = (ExtensionMessage)message);
        await game.Until(() => echo?.GetStringProperty("ext_msg_subtype") == "sv.heartbeat");

        client.NetworkHelper.SendMessage(new LogoutMessage());
        await game.Until(() => client.SelvaneState == GameState.Character && Scenes.Active.Name == "CharacterSelection");
        // The logout left the player logged in, so she enters again without a new LogIn.
        await EnterWorld(game, ann.CharacterId);

        // Now the same logout leads past the characters to the login. The character stays with the
        // realm and is listed again afterwards.
        realm.World.LogoutToCharacters = false;
        client.NetworkHelper.SendMessage(new LogoutMessage());
        await game.Until(() => client.SelvaneState == GameState.Login && Scenes.Active.Name == "Login");
        await LogIn(game);
        Assert.Equal(["Ann"], client.CharacterEntries.Select(entry => (string)entry["characterName"]!));
    });

    [Fact]
    public void The_queue_is_shown_until_it_is_the_players_turn() => Run(async game =>
    {
        await Register(game);
        realm.Switches.Queue = 2;
        await LogIn(game);
        // A queue of 2 counts down by itself and is told once for each place.
        Assert.Equal(["2, Waiting in CCU queue...", "1, Waiting in CCU queue..."], Told("LOGIN_QUEUE"));
        var ann = client.NetworkHelper!.CreateCharacter(Visit.AskingFor("Ann"))!;
        // The way into the world has a queue of its own, which the client announces with a
        // different text.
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
        var ann = (await GoesOnDuring(() => network.CreateCharacterAsync(Visit.AskingFor("Ann"))))!;
        // A refusal is no exception and no null: the entry comes back with Status false and the
        // reason among its properties. It does not join the list, as the next comparison shows.
        var refused = network.CreateCharacter(Visit.AskingFor("Ann"))!;
        Assert.Equal((false, "The name is taken."), (refused.Status, (string)refused["errorMessage"]!));
        var ben = network.CreateCharacter(Visit.AskingFor("Ben"))!;
        Assert.Equal([ann, ben], client.CharacterEntries);
        await network.DeleteCharacterAsync(new() { ["characterId"] = ann.CharacterId });
        Assert.Equal([ben], client.CharacterEntries);
        client.GetCharacters();
        // The list has been fetched anew, so it is compared by id and not by the entries
        // themselves.
        Assert.Equal([ben.CharacterId], client.CharacterEntries.Select(entry => entry.CharacterId));
    });

    [Fact]
    public void A_login_server_that_is_gone_leads_back_to_the_login_with_the_next_heartbeat() => Run(async game =>
    {
        await Register(game);
        await LogIn(game);
        // Nearly a minute of idling must not cost the connection, so that the return to the login
        // below is due to the cut alone.
        await game.Seconds(50);
        Assert.Equal(GameState.Character, client.SelvaneState);
        realm.Disconnect();
        await game.Until(() => client.SelvaneState == GameState.Login && Scenes.Active.Name == "Login", 21);
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_world_that_throws_the_player_out_leads_back_to_the_login(bool tcp) => Run(async game =>
    {
        client.UseTCP = tcp;
        await Register(game);
        await LogIn(game);
        await EnterWorld(game, client.NetworkHelper!.CreateCharacter(Visit.AskingFor("Ann"))!.CharacterId);
        realm.Disconnect();
        await game.Until(() => client.SelvaneState == GameState.Login && Scenes.Active.Name == "Login", 15);
        // One logout with an empty text: the expulsion is reported once and without a reason.
        Assert.Equal([""], Told("LOGGED_OUT"));
        await LogIn(game);
    });

    [Fact]
    public void A_portal_leads_from_world_to_world() => Run(async game =>
    {
        await Register(game);
        await LogIn(game);
        var ann = client.NetworkHelper!.CreateCharacter(Visit.AskingFor("Ann"))!.CharacterId!;
        await EnterWorld(game, ann);
        // Clears the Success of the first login, so that the one awaited next can only stem from
        // the portal.
        Told("LOGIN_RESPONSE");
        realm.World.Do(world => world.Players[0].SendThroughPortal("Vellumar"));
        await game.Until(() => Told("LOGIN_RESPONSE").Contains("Success"));
        Assert.Equal((GameState.World, ann.ToLong()), (client.SelvaneState, client.WorldManager.PlayerId));
        // A change of world is no logout, and whoever listens for one must not hear of it.
        Assert.Empty(Told("LOGGED_OUT"));

        // Before the scene is there to which the last world had sent the player.
        client.LoadLevelAsync = _ => client.LoadLevelAsync = null;
        // Both steps run in one go within the world, so the portal comes while the player is still
        // on the way to the Cave. The load for that scene was swallowed by the handler above,
        // which removes itself when called; later loads take the usual way, and SceneLoaded must
        // still come true.
        realm.World.Do(world =>
        {
            world.TakeTo(world.Players[0], world.Open(new("Cave")), default);
            world.Players[0].SendThroughPortal("Vellumar");
        });
        await game.Until(() => Told("LOGIN_RESPONSE").Contains("Success"));
        await game.Until(() => client.WorldManager.SceneLoaded);

        // A portal leads through the login server. With that gone the player cannot arrive and
        // ends up at the login.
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
        var ann = client.NetworkHelper!.CreateCharacter(Visit.AskingFor("Ann"))!.CharacterId;
        // Without a password she is a character that the realm can play itself.
        realm.Accounts.Change(() => realm.Accounts.Find("Ann")!.Password = []);
        // Ann is now in the world already, so the client's attempt to enter with her is refused.
        var ghost = realm.World.Companion("Ann");

        client.EnterGameWorld(ann);
        // The refusal is told twice, bare to those who follow the entry into the world and with a
        // prefix to those who follow the login.
        await game.Until(() => events.Contains("LOGIN_WORLD_RESPONSE Already connected")
            && events.Contains("LOGIN_RESPONSE Login Failed: Already connected"));
        Told("LOGIN_RESPONSE");
        // The line is open a moment before the client has said on it who it is, and whoever asks for something earlier is thrown out.
        await game.Until(() => client.NetworkHelper is { IsConnectedToLogin: true, IsLoginServerAsked: false });
        var ben = await client.NetworkHelper.CreateCharacterAsync(Visit.AskingFor("Ben"));

        // Ben is removed behind the client's back: its list still has him, so it asks for a
        // character that the realm no longer knows.
        realm.Accounts.Change(() => realm.Accounts.Find("Ann")!.Characters.RemoveAll(character => character.Name == "Ben"));
        client.EnterGameWorld(ben!.CharacterId);
        await game.Until(() => events.Contains("World_Error This character does not exist."));
        await game.Seconds(50);
        // Neither refusal has cost the place at the characters, and no further login text came in
        // 50 seconds.
        Assert.Equal((GameState.Character, 0), (client.SelvaneState, Told("LOGIN_RESPONSE").Length));

        // She has to be out of the world before the entry can succeed, which it then does without
        // a new login.
        ghost.Leave();
        await EnterWorld(game, ann);
    });
}
