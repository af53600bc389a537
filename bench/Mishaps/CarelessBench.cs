using System.Runtime.InteropServices;
using Qel;
using Selvane;
using Tests;

namespace Bench;

/// <summary>
/// Somebody who presses, drags and types whatever there is, 200,000 times in each set-up, at the login, in the hall and in the world. No error
/// is logged for it, and the player always gets back to walking.
/// </summary>
static class CarelessBench
{
    const int Seeds = 8, Deeds = 200_000 / Seeds, BetweenWalks = 250;
    /// <summary>In frames. A game that goes on for much longer is stopped from outside.</summary>
    const int LongestLife = 150_000;

    /// <summary>What was logged, how often, and how many deeds were left the first time.</summary>
    static readonly Dictionary<string, (int Times, int Left)> faults = [];
    /// <summary>What the clicks fell on.</summary>
    static readonly Dictionary<string, int> reached = [];
    /// <summary>The buttons with which the dead rise, in all set-ups.</summary>
    static readonly string[] wayBack = ["ov_veil_go", "ov_bir_go", "button-release"];
    static int left;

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
        Log.Written += static line =>
        {
            // The screenshot mode has nothing to keep here.
            if (line.Level == Diya.LogLevel.Error && !$"{line}".Contains("Nothing is drawn", StringComparison.Ordinal)) Note($"{line}");
        };
        left = int.Parse(deeds);
        var luck = new Random(int.Parse(seed));
        var lives = 0;
        // Whoever stops it early reads what has been found so far.
        using var stop = PosixSignalRegistration.Create(PosixSignal.SIGTERM, _ => Tell(ui, int.Parse(deeds) - left, lives));
        // Whoever finds no way back begins anew.
        while (left > 0)
        {
            lives++;
            try
            {
                Visit.ToTheWorld(visit => Live(visit, new(visit.Game, luck)), new() { Ui = ui, Inhabited = true });
            }
            catch (Exception exception)
            {
                Note($"{exception}");
            }
        }
        Tell(ui, int.Parse(deeds), lives);
    }

    static void Tell(string ui, int deeds, int lives)
    {
        Console.WriteLine($"{ui}: {deeds} deeds in {lives} lives, {faults.Count} different errors");
        lock (faults)
            foreach (var (fault, (times, since)) in faults.OrderByDescending(static fault => fault.Value.Times))
                Console.WriteLine($"  {times} × with {since} left: {fault}");
        lock (reached)
        {
            var places = reached.OrderByDescending(static place => place.Value).Select(static place => $"{place.Key} {place.Value}");
            Console.WriteLine($"  reached {string.Join(", ", places)}");
        }
    }

    static void Note(string fault)
    {
        var lines = string.Join("\n      ", fault.Split('\n').Take(12));
        lock (faults) faults[lines] = faults.TryGetValue(lines, out var known) ? (known.Times + 1, known.Left) : (1, left);
    }

    static async Task Live(Visit visit, CarelessHand hand)
    {
        visit.Game.Expect("");
        Engine.MayQuit += static () => false;
        // Frames that wait for the realm keep to real time, and nearly all do: shorter ones leave more deeds to an hour.
        Clock.SteppedBy = 1 / 60f;
        await visit.Arrange("admin 5", "level 60");
        while (left > 0 && Clock.Frame < LongestLife)
        {
            await hand.Act();
            left--;
            var place = Place();
            lock (reached) reached[place] = reached.GetValueOrDefault(place) + 1;
            if (left % BetweenWalks == 0 && !await Walk(visit)) return;
        }
    }

    /// <summary>The dead go back to the gate. Their button rests for some seconds at first, and a window may lie over it.</summary>
    static async Task Rise(Game game)
    {
        await game.Press(Key.Escape);
        await game.Seconds(3.5);
        if (wayBack.Select(WayIn.Shown).OfType<Element>().FirstOrDefault() is { } button) await game.Click(button);
        await Clock.KeepPaceWith(game.Seconds(1));
    }

    static object? OverTheWayBack() =>
        wayBack.Select(WayIn.Shown).OfType<Element>().FirstOrDefault() is { } button && Router.Pick(Visitor.PlaceOf(button)) is var hit && hit != button
            ? hit : null;

    /// <summary>What can be read on the screen, for whoever wonders where the player stands.</summary>
    static string Words() => string.Join(" | ", Panel.TopDown.SelectMany(static panel => panel.Root.FindAll<TextElement>())
        .Where(static text => text.IsShown && text.ShownText.Length > 0).Take(40).Select(static text => text.ShownText)
        .Concat(Scenes.FindComponents<CanvasLabel>().Where(static label => label.Box.IsShown).Take(40).Select(static label => label.Text)));

    static string Place()
    {
        if (Router.Pick(Input.Pointer) is not { } hit) return $"{Scenes.Active.Name}";
        if (hit is Element element)
        {
            while (element.Parent is { Parent: not null } above) element = above;
            return Scenes.FindComponents<Document>().Find(document => document.Root == element)?.Name ?? element.Name;
        }
        return hit is CanvasBox box ? CarelessHand.WindowOf(box).Name : $"{hit}";
    }

    /// <summary>The keys that move the player, who can choose others in the older set-ups.</summary>
    static Key[] Steps => Setup.Current != Setups.Game && SelvaneSettings.Instance?.GetKeySettings() is { } chosen
        ? [.. new[] { chosen.moveForward, chosen.moveBackward, chosen.strafeLeft, chosen.strafeRight }
            .Select(static binding => binding.key == Key.None ? binding.altKey : binding.key)]
        : [Key.W, Key.S, Key.A, Key.D];

    /// <summary>Whatever was opened, Escape leads back, and the keys move the player. False when they don't.</summary>
    static async Task<bool> Walk(Visit visit)
    {
        for (var i = 0; i < 12; i++)
        {
            if (!await WayIn.Find(visit.Game)) break;
            if (visit.Player.CheckBooleanProperty("deadstate")) await Rise(visit.Game);
            // Who has sat down stays down until told to stand, which takes a second.
            if (QelSafeClient.Stat(visit.Player, "sitState") == 1)
            {
                QelEmoteWindow.ToggleSit();
                if (Scenes.FindComponent<CanvasEmotePanel>() is { standUpButton: { } stand }) await visit.Game.Click(stand);
                await visit.Game.Seconds(1.2);
            }
            if (!QelSafeClient.HasPlayer) continue;
            // There may be a wall on one side.
            foreach (var key in Steps)
            {
                var from = visit.Player.Position;
                await visit.Game.Hold(key, 0.7);
                if (!QelSafeClient.HasPlayer) break;
                if (Vector3.Distance(from, visit.Player.Position) > 0.3f) return true;
            }
            // The last one opens the menu, and some questions want a second.
            for (var escapes = 0; escapes <= i % 2; escapes++) await visit.Game.Press(Key.Escape);
        }
        var open = string.Join(", ", Scenes.FindComponents<IDoor>().Where(static door => door.IsOpen).Select(static door => door.GetType().Name));
        var hold = Router.KeysLocked ? "the keys are locked"
            : ClientAPI.UIHasFocus() ? "something has the keys"
            : !QelSafeClient.HasPlayer ? "there is no player"
            : visit.Player.CheckBooleanProperty("deadstate") ? $"the way back to life lies under {OverTheWayBack()}"
            : !visit.Player.CanMove() ? "the server holds them"
            : visit.Player.MobController is MobController3D body && body.IsNoMove() ? "the body is held"
            : !visit.Player.CanBeRotated ? "the body cannot be turned"
            : visit.Player.GetControllingTransform()?.Get<Mover>() is not { Enabled: true } ? "the body's mover is off"
            : visit.World.ActiveInputController?.Target is null ? "the input steers nobody"
            : QelHudSystem.Instance is { IsDisplayed: false } ? "the HUD is hidden"
            : "nothing holds them";
        var place = QelSafeClient.HasPlayer ? $"at {visit.Player.Position} with {string.Join(", ", Steps)}; " : "";
        Note($"The player cannot walk in {Scenes.Active.Name}; open: {open}; {hold}; {place}{Words()}");
        return false;
    }
}
