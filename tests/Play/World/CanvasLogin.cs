using Qel;
using Realm;
using Selvane;

namespace Tests;

/// <summary>A player before the login of <c>--ui canvas</c>. Tests and stations share it.</summary>
public sealed class CanvasLogin
{
    CanvasLogin(Game game) => Game = game;

    public Game Game { get; }
    public PracticeRealm Realm { get; } = GameServers.OwnRealm!;
    public Welcome Welcome => Realm.World.Get<Welcome>();
    public LoginController Form => Scenes.FindComponent<LoginController>()!;

    /// <summary>What the popup says; null while it is hidden.</summary>
    public string? Message => Popup is { IsActive: true } popup ? popup.RichTextElement!.Text : null;

    static CanvasDialogPopup? Popup => Scenes.FindComponent<CanvasDialogPopup>(inactive: true);

    public static void ToTheForm(Func<CanvasLogin, Task> body) =>
        Game.Play(async game => await body(await Begin(game)), Visit.AtTheLogin("canvas") with { Screen = ScreenKind.None });

    /// <summary>Waits until the loader is gone.</summary>
    public static async Task<CanvasLogin> Begin(Game game)
    {
        var login = new CanvasLogin(game);
        await game.Until(() => Scenes.FindComponent<QelLoginBootGate>() is { loaderGroup.IsActive: false }
            && Scenes.FindComponent<CanvasLoadingPrefabData>() is { background.Active: false });
        return login;
    }

    public bool Shows(string name) => Search(name) is not null;

    CanvasBox? Search(string name) => Scenes.FindComponents<CanvasBox>().Find(box => box.Name == name && box.IsShown);

    /// <summary>Clicks the control that has such a name, or such words on it.</summary>
    public Task Click(string button) => Game.Click(Scenes.FindComponents<CanvasControl>().Find(one => one.Box.IsShown
            && (one.Name == button || one.Object.GetAllInChildren<CanvasLabel>().Exists(label => label.Text == button)))
        ?? throw new InvalidOperationException($"There is no button \"{button}\" to be seen."));

    /// <summary>Replaces what stands in the field under a label.</summary>
    public async Task Write(string label, string text)
    {
        var caption = Scenes.FindComponents<CanvasLabel>().Find(one => one.Box.IsShown && one.Text == label)!;
        await Game.Click(caption.Object.Parent!.GetInChildren<CanvasField>()!);
        await Game.Press(Key.A, Modifiers.Control);
        await Game.Type(text);
    }

    /// <summary>Logs in with what stands in the form.</summary>
    public async Task InTheHall()
    {
        await Click("Enter");
        await Game.Until(() => Scenes.Active.Name == "CharacterSelection");
        await Game.Frames(3);
    }

    public async Task Told(string message)
    {
        await Game.Until(() => Visit.Says(Message, message), what: $"the popup says \"{message}\"");
        await Game.Seconds(0.5);
    }
}
