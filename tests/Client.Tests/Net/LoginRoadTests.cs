using Realm;
using Selvane;

namespace Tests.Net;

/// <summary>The whole client against a practice realm, from the login to the world and back.</summary>
public sealed class LoginRoadTests : IDisposable
{
    static readonly EngineOptions options = new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] };

    readonly PracticeRealm realm = new(new() { DataFolder = Directory.CreateTempSubdirectory("qel-realm-").FullName });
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

    async Task Register(Game game)
    {
        client.CreateAccount("Ann", SelvaneEncryption.Md5Sum("secret"), "ann@yard");
        await game.Until(() => events.Contains("REGISTER_RESPONSE Success"));
    }

    async Task LogIn(Game game)
    {
        client.Login("Ann", SelvaneEncryption.Md5Sum("secret"));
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
        client.EnterGameWorld(ann.CharacterId);
        await game.Until(() => client.SelvaneState == GameState.World && Scenes.Active.Name == "Yard");
        Assert.Equal(ann.CharacterId!.ToLong(), client.WorldManager.PlayerId);

        ExtensionMessage? echo = null;
        MessageDispatcher.Instance.RegisterHandler(WorldMessageType.Extension, message => echo = (ExtensionMessage)message);
        await game.Until(() => echo?.GetStringProperty("ext_msg_subtype") == "sv.heartbeat");

        client.NetworkHelper.SendMessage(new LogoutMessage());
        await game.Until(() => client.SelvaneState == GameState.Character && Scenes.Active.Name == "CharacterSelection");
        client.EnterGameWorld(ann.CharacterId);
        await game.Until(() => client.SelvaneState == GameState.World && Scenes.Active.Name == "Yard");

        realm.World.LogoutToCharacters = false;
        client.NetworkHelper.SendMessage(new LogoutMessage());
        await game.Until(() => client.SelvaneState == GameState.Login && Scenes.Active.Name == "Login");
        await LogIn(game);
        Assert.Equal(["Ann"], client.CharacterEntries.Select(entry => (string)entry["characterName"]!));
    });
}
