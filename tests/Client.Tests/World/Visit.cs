using Realm;
using Selvane;

namespace Tests.Worlds;

/// <summary>A player in the yard of a practice realm, who came there the way all players do: over the master, the world-login server and the proxy.</summary>
public sealed class Visit
{
    readonly List<(string Name, string?[] Arguments)> events = [];

    Visit(PracticeRealm realm, Game game)
    {
        Realm = realm;
        Game = game;
        Client = SelvaneClient.Instance!;
    }

    public PracticeRealm Realm { get; }
    public Game Game { get; }
    public SelvaneClient Client { get; }
    public SelvaneWorldManager World => Client.WorldManager;
    public SelvanePlayer Player => World.Player!;

    /// <summary>How the server sees the player.</summary>
    public Realm.Player Guest => Realm.World.Players.Single();

    public static void ToTheYard(Func<Visit, Task> body, Action<PracticeRealm>? prepare = null, bool tcp = false, bool withArt = false)
    {
        using var realm = new PracticeRealm(new() { DataFolder = Directory.CreateTempSubdirectory("qel-realm-").FullName });
        prepare?.Invoke(realm);
        Play(async game =>
        {
            foreach (var scene in new[] { "Login", "CharacterSelection" }) Scenes.Register(scene, _ => { });
            if (!withArt) Scenes.Register("Yard", Floor);
            Resources.Add("selvanekey", realm.PublicKey);
            Scenes.LoadNow("Login");
            new SceneObject("Client").Add<ClientAPI>(api =>
            {
                api.scriptObject = new("Scripts");
                api.masterServer = realm.Host;
                api.masterServerTcpPort = (ushort)realm.Master.Port;
                api.masterServerRdpPort = (ushort)realm.Resolve.Port;
                api.prefabServerPort = (ushort)realm.Definitions.Port;
            }).Add<NetworkAPI>();
            var visit = new Visit(realm, game);
            visit.Client.UseTCP = tcp;
            await visit.Enter();
            await body(visit);
            Assert.Empty(realm.Refusals);
        }, new() { Screen = ScreenKind.None, Assemblies = withArt ? [typeof(Diya.Art.ArtMakers).Assembly, typeof(global::Client).Assembly] : [typeof(global::Client).Assembly] });
    }

    /// <summary>A scene of nothing but ground.</summary>
    public static void Floor(Scene scene) => scene.Add("Floor", floor => floor.Add<BoxCollider>(box => (box.Centre, box.Size) = (new(0, -1, 0), new(200, 2, 200))));

    async Task Enter()
    {
        Listen("REGISTER_RESPONSE");
        Client.CreateAccount("Ann", SelvaneEncryption.Md5Sum("secret"), "ann@yard");
        await Game.Until(() => Told("REGISTER_RESPONSE").Length > 0);
        Client.Login("Ann", SelvaneEncryption.Md5Sum("secret"));
        await Game.Until(() => Client.SelvaneState == GameState.Character && Scenes.Active.Name == "CharacterSelection");
        var ann = Client.NetworkHelper!.CreateCharacter(new() { ["characterName"] = "Ann", ["prefab"] = "Bodies/Woman/Traveller" })!;
        Client.EnterGameWorld(ann.CharacterId);
        await Game.Until(() => World.Player is not null);
    }

    public void Listen(params string[] names)
    {
        foreach (var name in names) SelvaneEventSystem.RegisterEvent(name, data => events.Add((name, data.eventArgs)));
    }

    /// <summary>What was told under a name since the last question.</summary>
    public string?[][] Told(string name)
    {
        var told = events.Where(entry => entry.Name == name).Select(entry => entry.Arguments).ToArray();
        events.RemoveAll(entry => entry.Name == name);
        return told;
    }
}
