using Qel;
using Realm;
using Selvane;

namespace Tests;

/// <summary>A player before the login screen of the game's own practice realm. Tests and stations share it.</summary>
public sealed class LoginVisit
{
    /// <summary>What lies over the form until the game is ready.</summary>
    static readonly string[] veils = ["qel_bootVeil", "qel_prefabTitle", "definitions-title"];

    LoginVisit(Game game) => Game = game;

    public Game Game { get; }
    public PracticeRealm Realm { get; } = GameServers.OwnRealm!;
    public Welcome Welcome => Realm.World.Get<Welcome>();
    public SelvaneVersionChecker Checker => Scenes.FindComponent<SelvaneVersionChecker>()!;

    /// <summary>One that is rather full, one with a queue, and one that is closed.</summary>
    public static WorldListing[] OtherWorlds =>
    [
        new("Naga") { Load = 640, Population = 913 },
        new("Meru") { Load = 1200, Population = 2400, Queue = 34 },
        new("Patala") { Status = "Maintenance", Load = 0, Population = 0 },
    ];

    /// <summary>What the popup says; null while it is hidden.</summary>
    public string? Message => Shows("messageLabel") ? Text("messageLabel") : null;

    public static void ToTheForm(Func<LoginVisit, Task> body, string? ui = null) =>
        Game.Play(async game => await body(await Begin(game)), Visit.AtTheLogin(ui) with { Screen = ScreenKind.None });

    /// <summary>Waits until the veil is gone.</summary>
    public static async Task<LoginVisit> Begin(Game game)
    {
        var visit = new LoginVisit(game);
        // The machine may be busy.
        RdpMasterMessageHandler.ConnectTimeoutMillis = 20_000;
        await visit.Unveiled();
        return visit;
    }

    public Task Unveiled() => Game.Until(() => Shows("loginButton") && !SceneCover.IsShown && !Array.Exists(veils, Shows));

    /// <summary>In whichever document has it, one that is shown first.</summary>
    public T Find<T>(string name) where T : Element =>
        Search<T>(name) ?? throw new InvalidOperationException($"There is no {typeof(T).Name} \"{name}\".");

    static T? Search<T>(string name) where T : Element =>
        Scenes.FindComponents<Document>().Select(document => document.Root?.Find<T>(name)).OfType<T>().MaxBy(found => found.IsShown);

    public bool Shows(string name) => Search<Element>(name)?.IsShown ?? false;
    public string Text(string name) => Find<TextElement>(name).Text;
    public Task Click(string name) => Game.Click(Find<Element>(name));
    public int Asked(string path) => Realm.Site.Asked.Count(request => request.EndsWith(path, StringComparison.Ordinal));

    /// <summary>Replaces what stands in a field.</summary>
    public async Task Write(string field, string text)
    {
        await Click(field);
        Find<TextField>(field).SelectAll();
        await Game.Press(Key.Delete);
        await Game.Type(text);
    }

    public async Task Told(string message)
    {
        await Game.Until(() => Visit.Says(Message, message), what: $"the popup says \"{message}\"");
        await Game.Seconds(0.5);
    }

    public Task InTheHall() => Game.Until(() => Scenes.Active.Name == "CharacterSelection");

    /// <summary>Opens the form for a new account, and fills it without a fault.</summary>
    public async Task FillRegistration(string name)
    {
        await Click("registerOpenButton");
        await Game.Seconds(0.8);
        await Write("registerUsername", name);
        foreach (var field in new[] { "registerEmail", "registerEmailConfirm" }) await Write(field, $"{name.ToLowerInvariant()}@lake.test");
        foreach (var field in new[] { "registerPassword", "registerPasswordConfirm" }) await Write(field, "lotusmoon");
    }

    /// <summary>Does in the browser what the page of a sign-in asks for.</summary>
    public async Task SignInInTheBrowser(string email, string phrase = "still water")
    {
        await Game.Until(() => Text("qel_statusText").StartsWith("WAITING", StringComparison.Ordinal) && Shows("qel_statusOverlay"));
        await Web.Send(new(Browser.LastOpened!) { Form = [("email", email), ("phrase", phrase)] });
    }
}
