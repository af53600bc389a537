using Qel;
using Realm;
using Selvane;

namespace Tests;

/// <summary>A character that a test or a station stands in the hall.</summary>
public sealed record Soul(string Name, int Level = 12, string Tribe = "Deva", string Job = "Samabat", string Body = "Woman/Elder")
{
    /// <summary>Written over what the realm keeps of it, whether that makes sense or not.</summary>
    public Realm.Properties Oddities { get; init; } = [];

    /// <summary>Gives it to the traveller's account, without the client's knowledge.</summary>
    public void Join(PracticeRealm realm) => realm.World.Do(world =>
    {
        var id = world.NextId();
        var properties = new Realm.Properties
        {
            ["characterId"] = new Oid(id), ["characterName"] = Name, ["level"] = Level, ["race"] = Tribe, ["aspect"] = Job,
            ["model"] = $"Characters/{Tribe}/{Body}", ["genderId"] = Body.StartsWith("Woman", StringComparison.Ordinal) ? 1 : 0,
        };
        foreach (var (key, value) in Oddities) properties[key] = value;
        world.Accounts.Find("Traveller")!.Characters.Add(new() { Id = id, Properties = properties });
    });
}

/// <summary>A player in the hall of characters, who came there through the login form. Tests and stations share it.</summary>
public sealed class HallVisit
{
    readonly LoginVisit login;

    HallVisit(LoginVisit login) => this.login = login;

    public Game Game => login.Game;
    public PracticeRealm Realm => login.Realm;
    public Account Account => Realm.World.Accounts.Find("Traveller")!;
    public QelCharacterStage Stage => Scenes.FindComponent<QelCharacterStage>()!;
    public CharacterSelectionCreationManager Manager => CharacterSelectionCreationManager.Instance!;

    /// <summary>Those on the pedestals, in their order.</summary>
    public string[] Names =>
        [.. Stage.CharacterPedestals().Select(Stage.EntryFor).OfType<CharacterEntry>().Select(entry => entry.Text("characterName"))];

    /// <summary>What the status line says; null while it is hidden.</summary>
    public string? Status => Shows("statusLabel") ? Text("statusLabel") : null;

    public static void With(Soul[] souls, Func<HallVisit, Task> body, params WorldListing[] otherRealms) => Game.Play(async game =>
    {
        var hall = await Begin(game, souls, otherRealms);
        await hall.Landed();
        await body(hall);
    }, Visit.AtTheLogin() with { Screen = ScreenKind.None });

    /// <summary>Ends as the camera waits for its flight.</summary>
    public static async Task<HallVisit> Begin(Game game, Soul[] souls, params WorldListing[] otherRealms)
    {
        var hall = new HallVisit(await LoginVisit.Begin(game));
        foreach (var soul in souls) hall.Add(soul);
        SelvaneClient.Instance!.DefaultWorldId = hall.login.Welcome.Worlds[0].Name;
        hall.Realm.World.Do(_ => hall.login.Welcome.Worlds.AddRange(otherRealms));
        await game.Press(Key.Return);
        await hall.login.InTheHall();
        return hall;
    }

    public async Task Landed()
    {
        await Game.Until(() => Stage.IntroLanded);
        await Game.Frames(2);
    }

    /// <inheritdoc cref="Soul.Join"/>
    public void Add(Soul soul) => soul.Join(Realm);

    /// <summary>Takes a character from the account behind the client's back.</summary>
    public void Lose(string name) => Realm.World.Do(_ => Account.Characters.RemoveAll(character => character.Name == name));

    // Elements of the selection go by their names without "qel_cs_".
    public T Find<T>(string name) where T : Element => login.Find<T>("qel_cs_" + name);
    public bool Shows(string name) => login.Shows("qel_cs_" + name);
    public string Text(string name) => Visit.Read(Find<TextElement>(name));
    public Task Write(string field, string text) => login.Write("qel_cs_" + field, text);

    /// <summary>Clicks, and lets whatever enters come to rest.</summary>
    public async Task Click(string name)
    {
        await login.Click("qel_cs_" + name);
        await Game.Seconds(0.7);
    }

    /// <summary>Where the body on a pedestal is on the screen.</summary>
    public static Vector2 PlaceOf(QelCharacterStageAnchor pedestal) => Camera.Main!.WorldToScreen(pedestal.Object.Position + Vector3.Up);

    public async Task Hover(QelCharacterStageAnchor pedestal)
    {
        await Game.Point(InputKind.PointerMove, PlaceOf(pedestal));
        await Game.Frames(2);
    }

    /// <summary>Clicks a pedestal, and waits until the camera is there.</summary>
    public async Task Pick(QelCharacterStageAnchor pedestal)
    {
        await Hover(pedestal);
        var at = PlaceOf(pedestal);
        await Game.Point(InputKind.PointerDown, at);
        await Game.Point(InputKind.PointerUp, at);
        await Game.Seconds(1.6);
    }

    public Task Pick(int slot) => Pick(Stage.CharacterPedestals()[slot]);

    /// <summary>Opens the deletion of the picked character, ticks, and types a name.</summary>
    public async Task PrepareDeletion(string typed)
    {
        await Click("deleteButton");
        await Click("deleteAckToggle");
        await Write("deleteConfirmField", typed);
    }

    /// <summary>Presses the button that deletes, and keeps it pressed.</summary>
    public async Task HoldDeletion(double seconds)
    {
        var button = Find<Button>("dialogConfirmButton");
        var at = button.Panel!.ToScreen(button.PanelArea.Centre);
        await Game.Point(InputKind.PointerMove, at);
        await Game.Point(InputKind.PointerDown, at);
        await Game.Seconds(seconds);
    }

    public Task LetGo() => Game.Point(InputKind.PointerUp, Input.Pointer);

    public Task Says(string status) => Game.Until(() => Status == status, what: $"the status line says \"{status}\"");
}
