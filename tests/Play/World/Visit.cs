using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Qel;
using Selvane;

namespace Tests;

/// <summary>
/// A fresh character in the game's own practice realm, who came there the way all players do: from the login over the characters
/// through the proxy. Tests and stations share it. Whatever the realm refuses, or fails at, is a logged error and fails them.
/// </summary>
public sealed partial class Visit
{
    readonly List<(string Name, string?[] Arguments)> events = [];

    Visit(Game game) => Game = game;

    public Game Game { get; }
    public SelvaneClient Me { get; } = SelvaneClient.Instance ?? throw new InvalidOperationException("A visit begins at the login.");
    public SelvaneWorldManager World => Me.WorldManager;
    public SelvanePlayer Player => World.Player!;

    /// <summary>How the server sees the player.</summary>
    public Realm.Player Guest =>
        GameServers.OwnRealm!.World.Do(static world => world.Players.Single(static player => player is not Realm.Companion));

    /// <summary>Plays the body of a test in the world.</summary>
    public static void ToTheWorld(Func<Visit, Task> body, Arrival? arrival = null) => Play(body, arrival, dataFolder: null);

    /// <summary>Plays the body of a test with nobody else around.</summary>
    public static void ToTheYard(Func<Visit, Task> body, bool tcp = false, Action<Realm.World>? prepare = null) =>
        ToTheWorld(body, new() { Tcp = tcp, Prepare = prepare });

    /// <summary>Plays the first body, quits, starts the game anew on the same data, and plays the second with the same character.</summary>
    public static void AcrossARestart(Func<Visit, Task> before, Func<Visit, Task> after, string? ui = null)
    {
        var folder = Directory.CreateTempSubdirectory("qel-test-");
        try
        {
            Play(before, new() { Ui = ui }, folder.FullName);
            Play(after, new() { Ui = ui, Returns = true }, folder.FullName);
        }
        finally
        {
            Scratch.Remove(folder.FullName);
        }
    }

    static void Play(Func<Visit, Task> body, Arrival? arrival, string? dataFolder) => Game.Play(async game =>
    {
        var visit = await Begin(game, arrival);
        await body(visit);
        await visit.End();
    }, AtTheLogin(arrival?.Ui, arrival?.With, arrival?.Touch ?? false) with { Screen = ScreenKind.None, DataFolder = dataFolder });

    /// <summary>The whole game, in one of its set-ups, as it stands when a player has started it; with the assembly of one more type.</summary>
    public static EngineOptions AtTheLogin(string? ui = null, Type? more = null, bool touch = false)
    {
        string[] args = ui is null ? [] : ["--ui", ui];
        var options = Desktop.Options(touch ? [.. args, "--touch"] : args) with { FirstScene = "Login" };
        return more is null ? options : options with { Assemblies = [.. options.Assemblies, more.Assembly] };
    }

    /// <summary>Takes a game that stands at the login into the world.</summary>
    public static async Task<Visit> Begin(Game game, Arrival? arrival = null)
    {
        arrival ??= new();
        var visit = new Visit(game);
        // Frames that fly past answers which are held back would miss the heartbeat, and end the connection.
        Clock.KeepPaceWhile(static () => GameServers.OwnRealm is { Switches.IsLineBad: true });
        visit.InRealm(world =>
        {
            if (arrival.Inhabited) world.Inhabit();
            arrival.Prepare?.Invoke(world);
        });
        if (!arrival.WithLoadingScreen) HurryTheLoadingScreen();
        await visit.LogIn(arrival);
        await visit.Enter(arrival);
        Impatience.Begin(visit);
        return visit;
    }

    /// <summary>Accompanies a player who has found the way into the world alone.</summary>
    public static Visit Of(Game game) => new(game);

    /// <summary>Logs out to the characters, makes another one and enters the world with it.</summary>
    public async Task ChangeCharacter(string name, Action<Realm.World>? inTheHall = null, bool returns = false)
    {
        NetworkAPI.SendLogoutMessage();
        await ReachTheHall();
        if (inTheHall is not null) InRealm(inTheHall);
        await Enter(new() { Name = name, Returns = returns });
        await Answered();
    }

    /// <summary>The client has what the realm says to that in the next frame, and its windows in the one after it.</summary>
    public void InRealm(Action<Realm.World> action) => GameServers.OwnRealm!.World.Do(action);

    /// <summary>Does what "/try" would for the player, and waits until the client knows: <c>await visit.Try("level 45")</c>.</summary>
    public Task Try(string line)
    {
        InRealm(world => world.Try(Guest, line));
        return Answered();
    }

    /// <summary>The requests of a kind that reach the realm from now on. Its thread writes them while the test reads.</summary>
    public ConcurrentQueue<string> Overhear(Func<string, bool> isOfKind)
    {
        ConcurrentQueue<string> heard = [];
        Guest.Asks += request =>
        {
            if (isOfKind(request)) heard.Enqueue(request);
        };
        return heard;
    }

    /// <summary>Whether a text is this English one, in whatever language the player reads it.</summary>
    public static bool Says(string? text, string english) => text == english || text == QelLocalize.T(english)
        || Translations.Current != Translations.English && Translations.Terms.Any(term => term.English == english && term.Text == text);

    /// <summary>Whether a text begins like this English one, in whatever language the player reads it.</summary>
    public static bool Begins(string? text, string english)
    {
        return text is not null && (Holds(english) || Holds(QelLocalize.T(english)) || Translations.Current != Translations.English
            && Translations.Terms.Any(term => term.English.StartsWith(english, StringComparison.OrdinalIgnoreCase)
                && Regex.Split(term.Text, @"\{\d\}").All(piece => text.Contains(piece, StringComparison.OrdinalIgnoreCase))));

        bool Holds(string beginning) => text.StartsWith(beginning, StringComparison.OrdinalIgnoreCase);
    }

    /// <summary>What a label shows, in English also when the player has chosen another language.</summary>
    public static string Read(TextElement label) => Translations.Current == Translations.English ? label.ShownText : label.Text;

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

    /// <summary>It still leads the way, but without pictures and pauses.</summary>
    static void HurryTheLoadingScreen()
    {
        if (Scenes.FindComponent<SceneLoader>() is { } older)
        {
            older.SkipType = SceneSkipType.Instant;
            older.minTeleportDistanceToShow = float.MaxValue;
            older.ActivationSeconds = 0;
            older.SettlingSeconds = 0;
            older.FadeInSpeed = older.FadeOutSpeed = older.SceneSmoothLoad = 1000;
        }
        if (QelSceneLoaderUI.Live is not { } loader) return;
        loader.loginExitSeconds = loader.fadeInSeconds = loader.revealSeconds = loader.steadySeconds = 0;
        loader.minShowSeconds = loader.holdBeforeActivateSeconds = loader.holdFullSeconds = 0;
        loader.steadyFrames = 0;
        QelSceneLoaderUI.FreeAssetsOnMapChange = false;
        loader.atlas!.fallbackArt = "";
        foreach (var entry in loader.atlas.entries) entry.art = "";
    }

    async Task LogIn(Arrival arrival)
    {
        var password = SelvaneEncryption.Md5Sum("secret");
        Me.UseTCP = arrival.Tcp;
        RdpMasterMessageHandler.ConnectTimeoutMillis = 20_000;
        if (!arrival.Returns)
        {
            Listen(EVENTS.REGISTER_RESPONSE);
            Me.CreateAccount(arrival.Name, password, $"{arrival.Name}@yard");
            await Game.Until(() => Told(EVENTS.REGISTER_RESPONSE).Length > 0);
        }
        Me.Login(arrival.Name, password);
        await ReachTheHall();
    }

    static bool IsCovered => SceneCover.IsShown;

    Task ReachTheHall() =>
        Game.Until(() => Scenes.Active.Name == "CharacterSelection" && Me.SelvaneState == GameState.Character && !IsCovered);

    async Task Enter(Arrival arrival)
    {
        Me.EnterGameWorld(arrival.Returns ? KnownCharacter(arrival.Name) : MakeCharacter(arrival));
        await Game.Until(() => World.Player is not null && GameWindow.IsWorldReady && !IsCovered);
    }
}
