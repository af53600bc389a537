using Qel;
using Realm;
using Selvane;

namespace Tests.World;

/// <summary>A player alone in the yard of the game's own practice realm, who came there the way all players do: from the login over the characters through the proxy.</summary>
public sealed class Visit
{
    static readonly EngineOptions options = Desktop.Options([]) with { Screen = ScreenKind.None, FirstScene = "Login" };

    readonly List<(string Name, string?[] Arguments)> events = [];

    Visit(Game game) => Game = game;

    public Game Game { get; }
    public SelvaneClient Me { get; } = SelvaneClient.Instance!;
    public SelvaneWorldManager World => Me.WorldManager;
    public SelvanePlayer Player => World.Player!;

    /// <summary>How the server sees the player.</summary>
    public Realm.Player Guest => GameServers.OwnRealm!.World.Players.Single();

    /// <summary>Plays the body of a test there. The realm can be prepared before the player comes.</summary>
    public static void ToTheYard(Func<Visit, Task> body, bool tcp = false, Action<Realm.World>? prepare = null) => Play(async game =>
    {
        var visit = new Visit(game);
        visit.InRealm(world =>
        {
            world.Things.Clear();
            prepare?.Invoke(world);
        });
        await visit.Enter(tcp);
        await body(visit);
        Assert.Empty(GameServers.OwnRealm!.Refusals);
    }, options);

    public void InRealm(Action<Realm.World> action) => GameServers.OwnRealm!.World.Do(action);

    async Task Enter(bool tcp)
    {
        Me.UseTCP = tcp;
        Listen(EVENTS.REGISTER_RESPONSE);
        Me.CreateAccount("Ann", SelvaneEncryption.Md5Sum("secret"), "ann@yard");
        await Game.Until(() => Told(EVENTS.REGISTER_RESPONSE).Length > 0);
        Me.Login("Ann", SelvaneEncryption.Md5Sum("secret"));
        await Game.Until(() => Scenes.Active.Name == "CharacterSelection" && Me.SelvaneState == GameState.Character);
        var ann = NetworkAPI.CreateCharacter(new() { ["characterName"] = "Ann", ["prefab"] = "Bodies/Woman/Traveller" })!;
        Me.EnterGameWorld(ann.CharacterId);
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
