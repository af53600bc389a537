using Qel;
using Selvane;

namespace Tests.Guards;

/// <summary>Each window is left by button, by Escape, by a change of scene and by the end of the game, and gives the game back as it found it.</summary>
public sealed class InAndOut : Guard
{
    /// <summary>A window may have a selection or a sheet of its own to close first.</summary>
    const int MostLayers = 3;

    bool walksBack;

    protected override async Task Check()
    {
        await Game.Until(() => Visit.Player.CreatedGo);
        // Some windows open only for game masters.
        await Visit.Try("admin 5");
        foreach (var window in Suspects) await GoInAndOut(window);
        await CloseOneLayerAtATime();
        await TypeEveryHotkey();
        await ChangeTheScene();
        // The game ends with all of them open. The services may go first, and whoever still needs one then is a fault in the log.
        await OpenAll();
    }

    async Task GoInAndOut(IDoor window)
    {
        var others = Array.FindAll(Windows, other => other.IsOpen);
        if (!await Open(window))
        {
            // It may have sent the player to another, as the hall of a guild does with whoever has none.
            await Settle();
            foreach (var instead in Windows.Where(other => other.IsOpen).Except(others)) instead.Close();
            return;
        }
        if (RootOf(window)?.FindAll<Button>("win__close").Find(button => button.IsShown) is { } close)
        {
            // The window may have opened under the pointer, with a card about what lies there. It goes with the pointer.
            await Game.PointAt(close);
            await Game.Seconds(0.3);
            await Game.Click(close);
        }
        else
        {
            window.Close();
        }
        await ExpectTheGameBack(window, "its button");
        var wired = Wired(window);

        if (!await Open(window)) return;
        if (window is not (GameWindow { TakesEscape: true } or UISelvaneWindowBase { HideOnEscKey: true })) window.Close();
        for (var layer = 0; layer < MostLayers && window.IsOpen; layer++) await Game.Press(Key.Escape);
        await ExpectTheGameBack(window, "Escape");
        if (Wired(window) - wired is > 0 and var more) Fault(window, $"has {more} more handlers or timers after its second round");
        if (!await KeysWalk()) Fault(window, "leaves the keys dead");
    }

    async Task ExpectTheGameBack(IDoor window, string way)
    {
        await Settle();
        // The bags that a bank or a merchant opens beside itself stay open, and may lie before the world.
        if (Door<IInventoryDoor>.Window is { IsOpen: true } bags && bags != window)
        {
            bags.Close();
            await Settle();
        }
        if (window.IsOpen) Fault(window, $"stays open after {way}");
        else ExpectNothingKept(window, way);
        window.Close();
    }

    void ExpectNothingKept(object window, string way)
    {
        if (QelHudSystem.Instance is { IsDisplayed: false }) Fault(window, $"keeps the HUD hidden after {way}");
        if (QelSafeClient.UIHasFocus()) Fault(window, $"keeps the keyboard after {way}");
        var hit = Router.Pick(new(Screen.Width / 2f, Screen.Height / 2f));
        if (SelvaneUiSystem.IsOverUiWindow() || hit is not null) Fault(window, $"keeps the pointer from the world after {way}, by {hit}");
    }

    static int Wired(IDoor window) =>
        NetworkAPI.ExtensionHandlers.Values.Sum(handlers => handlers.Length) + SelvaneEventSystem.ListenerCount + Router.WaitingCount
        + (RootOf(window) is { } root ? root.Descendants.Append(root).Sum(element => element.WiredCount) : 0);

    /// <summary>Forth and back in turn, so that no wall is ever reached.</summary>
    async Task<bool> KeysWalk()
    {
        var from = Visit.Player.Position;
        await Game.Hold(walksBack ? Key.S : Key.W, 0.3);
        walksBack = !walksBack;
        return Vector3.Distance(from, Visit.Player.Position) > 0.05f;
    }

    async Task CloseOneLayerAtATime()
    {
        await OpenAll();
        while (GameWindow.All.Where(window => window is { IsOpen: true, TakesEscape: true }).ToArray() is [_, ..] open)
        {
            var top = GameWindow.FromTheFront.First(static window => window.TakesEscape);
            for (var layer = 0; layer < MostLayers && open.All(window => window.IsOpen); layer++) await Game.Press(Key.Escape);
            var closed = Array.FindAll(open, window => !window.IsOpen);
            if (closed.Length == 0) break;
            foreach (var window in closed.Where(window => window != top))
                Fault(window, "takes an Escape that was meant for the layer above it");
        }
        await CloseAll();
    }

    async Task TypeEveryHotkey()
    {
        var panel = new Panel("Typing");
        var field = new TextField();
        panel.Root.Add(field);
        await Game.Frames(2);
        var keys = Enum.GetValues<Key>().Where(key => key is >= Key.A and <= Key.Z or >= Key.F1 and <= Key.F12 or Key.Space);
        foreach (var key in keys.Union(GameWindow.All.Select(window => window.Hotkey)).Except([Key.None]))
        {
            field.Focus();
            await Game.Press(key);
            foreach (var window in Windows.Where(window => window.IsOpen))
            {
                Fault(window, $"opens when {key} is typed");
                window.Close();
            }
        }
        panel.Destroy();
        await CloseAll();
    }

    async Task ChangeTheScene()
    {
        var windows = await OpenAll();
        var scene = Scenes.Active;
        Visit.InRealm(world => world.TakeTo(Visit.Guest, world.Open(world.Home.Map)));
        await Game.Until(() => Scenes.Active != scene && GameWindow.IsWorldReady);
        await Settle();
        // What Escape does not close always stands round the view.
        foreach (var window in windows.Where(window =>
            window is Component { Destroyed: false } and not UISelvaneWindowBase { HideOnEscKey: false } && window.IsOpen))
            Fault(window, "stays open after a change of scene");
        ExpectNothingKept("Some window", "a change of scene");
    }

    async Task<IDoor[]> OpenAll()
    {
        var windows = Windows;
        foreach (var window in windows) window.Open();
        await Settle();
        return windows;
    }

    Task CloseAll()
    {
        foreach (var window in Windows) window.Close();
        return Settle();
    }
}
