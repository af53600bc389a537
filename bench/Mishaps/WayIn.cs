using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// How somebody who knows his account gets into the world, from wherever he has strayed to, in any set-up: with the keys and the buttons.
/// </summary>
static class WayIn
{
    const double LongestWay = 150;

    /// <summary>What leads on, in the set-up that has no keys for it.</summary>
    static readonly string[] onwards = ["OK", "No", "Enter world", "Continue", "Create", "New soul", "Enter"];

    static bool IsThere => QelSafeClient.HasPlayer && GameWindow.IsWorldReady && !SceneCover.IsShown;

    /// <summary>False when there is none.</summary>
    public static async Task<bool> Find(Game game)
    {
        var steps = 0;
        for (var end = Clock.UnscaledTime + LongestWay; !IsThere;)
        {
            if (Clock.UnscaledTime > end) return false;
            if (!SceneCover.IsShown && Scenes.Active.Name is "Login" or "CharacterSelection")
            {
                // Not each time: it also leaves the making of a character, which takes some steps.
                if (steps++ % 4 == 0) await game.Press(Key.Escape);
                // The realm needs its time, however quick the frames are: a busy one would seem to be gone.
                await Clock.KeepPaceWith(GoOn(game));
            }
            await Clock.KeepPaceWith(game.Seconds(0.5));
        }
        return true;
    }

    static async Task GoOn(Game game)
    {
        if (Shown("qel_statusCancel") is { } callOff) await game.Click(callOff);
        if (Shown("qel_termsToggle") is Toggle { Value: false } terms) await game.Click(terms);
        await game.Seconds(0.7);
        if (Scenes.Active.Name == "Login")
        {
            var (name, password) = GameServers.OwnRealm!.World.Get<Realm.Welcome>().RenewFirstAccount();
            Scenes.FindComponent<ILoginForm>()?.Fill(name, password);
        }
        else await NameWhoeverIsMade(game);
        await game.Frames(2);
        if (Setup.Current == Setups.Canvas)
        {
            if (Array.Find(onwards, static word => Button(word) is not null) is { } next) await game.Click(Button(next)!);
        }
        else
        {
            // The first one steps up to the character, where there is a hall to walk through.
            await game.Press(Key.Return);
            await game.Seconds(1.6);
            if (Scenes.Active.Name == "CharacterSelection") await game.Press(Key.Return);
        }
        await game.Seconds(1.6);
    }

    static async Task NameWhoeverIsMade(Game game)
    {
        var name = $"Soul{string.Concat($"{Clock.Frame}".Select(static digit => (char)('a' + digit - '0')))}";
        if (Panel.TopDown.SelectMany(static panel => panel.Root.FindAll<TextField>()).FirstOrDefault(static field => field.IsShown) is { } field)
            await game.Click(field);
        else if (Scenes.FindComponents<CanvasField>().Find(static field => field.Box.IsShown) is { } older) await game.Click(older);
        else return;
        await game.Press(Key.A, Modifiers.Control);
        await game.Type(name);
    }

    /// <summary>What has such a name, if it can be seen.</summary>
    public static Element? Shown(string name) =>
        Panel.TopDown.Select(panel => panel.Root.Find(name)).FirstOrDefault(static element => element is { IsShown: true });

    static CanvasControl? Button(string words) => Scenes.FindComponents<CanvasControl>().Find(control => control.Box.IsShown
        && control.Object.GetAllInChildren<CanvasLabel>().Exists(label => label.Text == words));
}
