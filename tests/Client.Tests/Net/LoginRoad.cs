using Realm;
using Selvane;

namespace Tests.Net;

/// <summary>The whole client against a practice realm of its own, on the way from the login to the world.</summary>
public abstract class LoginRoad : IDisposable
{
    static readonly EngineOptions options = new() { Screen = ScreenKind.None, Assemblies = [typeof(Client).Assembly] };

    protected PracticeRealm realm = new(TestRealm.Options());
    protected readonly List<string> events = [];
    protected SelvaneClient client = null!;

    public void Dispose() => realm.Dispose();

    protected void Run(Func<Game, Task> body) => Play(async game =>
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
        foreach (var name in new[] { "LOGIN_RESPONSE", "REGISTER_RESPONSE", "LOGIN_QUEUE", "SHOW_SERVER_LIST",
            "LOGGED_OUT", "DISCONNECTED", "World_Error", "LOADING_SCENE_START", "LOADING_SCENE_END", "LOGIN_WORLD_RESPONSE" })
            SelvaneEventSystem.RegisterEvent(name, data => events.Add($"{name} {string.Join(", ", data.eventArgs)}".Trim()));
        await body(game);
    }, options);

    /// <summary>What was told under a name since the last question.</summary>
    protected string[] Told(string name)
    {
        var told = events.Where(text => text.StartsWith(name)).Select(text => text[name.Length..].Trim()).ToArray();
        events.RemoveAll(text => text.StartsWith(name));
        return told;
    }

    protected async Task Register(Game game, string name = "Ann")
    {
        client.CreateAccount(name, SelvaneEncryption.Md5Sum("secret"), $"{name}@yard");
        await game.Until(() => Told("REGISTER_RESPONSE").Contains("Success"));
    }

    protected async Task LogIn(Game game, string name = "Ann")
    {
        client.Login(name, SelvaneEncryption.Md5Sum("secret"));
        await game.Until(() => Scenes.Active.Name == "CharacterSelection" && client.SelvaneState == GameState.Character);
    }

    /// <summary>Lets the servers think for a while, in which the game must not stand still.</summary>
    protected async Task<T> GoesOnDuring<T>(Func<Task<T>> ask)
    {
        realm.Switches.Delay = TimeSpan.FromMilliseconds(500);
        var asked = Clock.Frame;
        var answer = await ask();
        Assert.InRange(Clock.Frame - asked, 3, 1000);
        realm.Switches.Delay = default;
        return answer;
    }

    protected async Task EnterWorld(Game game, OID? character)
    {
        client.EnterGameWorld(character);
        await game.Until(() => client.SelvaneState == GameState.World && Scenes.Active.Name == "Yard");
        await game.Frames(2);
        Assert.Equal(character!.ToLong(), client.WorldManager.PlayerId);
    }
}
