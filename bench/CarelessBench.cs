using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// Somebody who presses, drags and types whatever there is, 200,000 times in each set-up. No error is logged for it, and the player always
/// gets back to walking.
/// </summary>
static class CarelessBench
{
    const int Seeds = 5, Deeds = 200_000 / Seeds, BetweenWalks = 250;
    static readonly Key[] keys = [.. Enum.GetValues<Key>()
        .Where(static key => key is >= Key.A and <= Key.Z or >= Key.Alpha0 and <= Key.Alpha9 or >= Key.F1 and <= Key.F11
        or Key.Escape or Key.Return or Key.Tab or Key.Space or Key.UpArrow or Key.DownArrow or Key.Backspace or Key.Delete)];
    static readonly string[] words = ["1", "7", "999999999999", "-3", "a", "Ana", "<b>", "", "{0}", "水"];

    /// <summary>What was logged, and how often.</summary>
    static readonly Dictionary<string, int> faults = [];

    [Measures("careless")]
    public static void Run()
    {
        foreach (var ui in Setup.Names)
        {
            for (var seed = 1; seed <= Seeds; seed++)
            {
                using var child = System.Diagnostics.Process.Start(Environment.ProcessPath!, ["careless-in", ui, $"{Deeds}", $"{seed}"]);
                child.WaitForExit();
            }
        }
    }

    [Measures("careless-in", IsPart = true)]
    public static void Play(string ui, string deeds, string seed)
    {
        Log.Output = null;
        Engine.MayQuit += static () => false;
        Log.Written += static line =>
        {
            var fault = $"{line}".Split('\n')[0];
            // The screenshot mode has nothing to keep here.
            if (line.Level != Diya.LogLevel.Error || fault.Contains("Nothing is drawn", StringComparison.Ordinal)) return;
            lock (faults) faults[fault] = faults.GetValueOrDefault(fault) + 1;
        };
        var (hand, left, lives) = (new Random(int.Parse(seed)), int.Parse(deeds), 0);
        // Whoever leaves the world by this comes back to it as another.
        for (; left > 0; lives++)
        {
            try
            {
                Visit.ToTheWorld(async visit =>
                {
                    visit.Game.Expect("");
                    await visit.Arrange("level 60");
                    for (; left > 0 && QelSafeClient.HasPlayer; left--)
                    {
                        await Do(visit, hand);
                        if (left % BetweenWalks == 0) await Walk(visit);
                    }
                }, new() { Ui = ui, Inhabited = true });
            }
            catch (Exception exception)
            {
                lock (faults) faults[$"{exception.GetType().Name}: {exception.Message.Split('\n')[0]}"] = left;
            }
        }
        Console.WriteLine($"{ui}: {deeds} deeds in {lives} lives, {faults.Count} different errors");
        foreach (var (fault, times) in faults.OrderByDescending(static fault => fault.Value)) Console.WriteLine($"  {times} × {fault}");
    }

    static Task Do(Visit visit, Random hand)
    {
        var game = visit.Game;
        return hand.Next(100) switch
        {
            < 45 => Click(game, Thing(hand), hand),
            < 60 => Click(game, Anywhere(hand), hand),
            < 70 => game.Drag(Thing(hand), Thing(hand)),
            < 92 => game.Press(keys[hand.Next(keys.Length)]),
            < 97 => game.Type(words[hand.Next(words.Length)]),
            _ => game.Seconds(0.5),
        };
    }

    static async Task Click(Game game, Vector2 at, Random hand)
    {
        var button = hand.Next(5) == 0 ? 1 : 0;
        foreach (var what in new[] { InputKind.PointerMove, InputKind.PointerDown, InputKind.PointerUp }) await game.Point(what, at, button);
    }

    static Vector2 Anywhere(Random hand) => new(hand.Next(Screen.Width), hand.Next(Screen.Height));

    /// <summary>The middle of something that can be pressed.</summary>
    static Vector2 Thing(Random hand)
    {
        var elements = Panel.TopDown.SelectMany(static panel => panel.Root.FindAll<Button>()).Where(static button => button.IsShown).ToArray();
        var controls = Scenes.FindComponents<CanvasControl>().Where(static control => control.Box.IsShown).ToArray();
        var chosen = hand.Next(elements.Length + controls.Length + 1);
        return chosen < elements.Length ? Visitor.PlaceOf(elements[chosen])
            : chosen - elements.Length < controls.Length ? Visitor.PlaceOf(controls[chosen - elements.Length])
            : Anywhere(hand);
    }

    /// <summary>Whatever was opened, Escape leads back, and the keys move the player.</summary>
    static async Task Walk(Visit visit)
    {
        for (var i = 0; i < 12; i++)
        {
            // The dead wait for somebody, or go back to the gate.
            if (!QelSafeClient.HasPlayer || visit.Player.GetProperty("deadstate").Is(out bool isDead) && isDead) return;
            // Who has sat down stays down until told to stand, which takes a second.
            if (QelSafeClient.Stat(visit.Player, "sitState") == 1)
            {
                QelEmoteWindow.ToggleSit();
                if (Scenes.FindComponent<CanvasEmotePanel>() is { standUpButton: { } stand }) await visit.Game.Click(stand);
                await visit.Game.Seconds(1.2);
            }
            // The keys may be others by now, and there may be a wall on one side.
            var keys = SelvaneSettings.Instance!.GetKeySettings();
            foreach (var binding in new[] { keys.moveForward, keys.moveBackward })
            {
                var from = visit.Player.Position;
                await visit.Game.Hold(binding.key == Key.None ? binding.altKey : binding.key, 0.7);
                if (!QelSafeClient.HasPlayer || Vector3.Distance(from, visit.Player.Position) > 0.3f) return;
            }
            // The last one opens the menu, and some questions want a second.
            for (var escapes = 0; escapes <= i % 2; escapes++) await visit.Game.Press(Key.Escape);
        }
        var open = string.Join(", ", Scenes.FindComponents<IDoor>().Where(static door => door.IsOpen).Select(static door => door.GetType().Name));
        var hold = Router.KeysLocked ? "the keys are locked"
            : ClientAPI.UIHasFocus() ? "something has the keys"
            : !visit.Player.CanMove() ? "the server holds them"
            : visit.Player.MobController is MobController3D body && body.IsNoMove() ? "the body is held"
            : QelHudSystem.Instance is { IsDisplayed: false } ? "the HUD is hidden"
            : "nothing holds them";
        var fault = $"The player cannot walk in {Scenes.Active.Name}; open: {open}; {hold}";
        lock (faults) faults[fault] = faults.GetValueOrDefault(fault) + 1;
    }
}
