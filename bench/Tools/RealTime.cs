using System.Diagnostics;
using System.Runtime.CompilerServices;
using Qel;
using Selvane;

namespace Bench;

/// <summary>
/// The game played as it comes, in real time and with its own realm: stepped frames would skip all that is prepared behind the login and the
/// loading screen.
/// </summary>
static class RealTime
{
    /// <summary>As a player who has just installed the game, and as the same one later.</summary>
    public static void PlayTwice(string visit)
    {
        var folder = Directory.CreateTempSubdirectory("qel-bench-");
        foreach (var which in new[] { "first", "later" })
        {
            var start = new ProcessStartInfo(Environment.ProcessPath!, [visit, folder.FullName, which]) { UseShellExecute = false };
            // The driver keeps translated shaders, which a new player does not have yet.
            start.Environment["MESA_SHADER_CACHE_DIR"] = folder.FullName;
            using var child = Process.Start(start)!;
            child.WaitForExit();
        }
        folder.Delete(recursive: true);
    }

    /// <summary>Lets a new player walk in for one measurement alone, and leaves nothing of him.</summary>
    public static void Visit(Action measure)
    {
        var folder = Directory.CreateTempSubdirectory("qel-bench-");
        Enter(folder.FullName);
        measure();
        Engine.Stop();
        folder.Delete(recursive: true);
    }

    /// <summary>Starts the game and walks in as Ishara does, until the village has settled.</summary>
    public static void Enter(string folder, Action<DateTime>? formIsReady = null, Action<Effort>? walks = null)
    {
        Log.Output = null;
        Engine.Start(Desktop.Options([]) with { Screen = ScreenKind.OffScreen, DataFolder = folder });
        var veil = Veil;
        Until(TakesTyping());
        formIsReady?.Invoke(Clock.Now);

        Until(() => !veil.IsShown);
        Pass(seconds: 1);
        Input.Feed(new(InputKind.KeyDown) { Key = Key.Return });
        Engine.Frame();
        Input.Feed(new(InputKind.KeyUp) { Key = Key.Return });
        Until(static () => Scenes.Active.Name == "CharacterSelection" && CharacterSelectionCreationManager.Instance?.characterEntries is { Count: > 0 });
        // As long as it takes to choose somebody.
        Pass(seconds: 3);
        var hall = CharacterSelectionCreationManager.Instance!;
        hall.CharacterSelected(hall.characterEntries!.Find(static entry => entry.Text("characterName") == "Ishara")!);
        var way = Effort.Of(() =>
        {
            if (!hall.Play()) throw new InvalidOperationException("The hall lets nobody through.");
            Walk();
        });
        walks?.Invoke(way);
        Until(static () => !SceneCover.IsShown);
        Pass(seconds: 5);
        PutAwayNews();
    }

    /// <summary>The events of the season announce themselves after each entry, and their card hides the HUD until the player has read it.</summary>
    static void PutAwayNews()
    {
        const double LongestWait = 10;
        var end = Clock.UnscaledTime + LongestWait;
        Until(() => QelEventPopup.IsOpen || Clock.UnscaledTime > end);
        QelEventPopup.Skip();
    }

    /// <summary>What covers the login while the game starts.</summary>
    public static Element Veil => LoginPiece("qel_bootVeil");

    static Element LoginPiece(string name) => Scenes.FindComponent<UISelvaneLoginSceneManager>()!.uiLoginSceneDocument!.Root!.Find(name)!;

    /// <summary>Whether the player can type. The screen of the definitions has the login's place first.</summary>
    public static Func<bool> TakesTyping()
    {
        var veil = Veil;
        var screen = LoginPiece("Screen");
        return () => veil.IsInert && screen.Displayed && Router.IsTyping;
    }

    /// <summary>Until the cover lifts, the HUD is there, and the body obeys the keys.</summary>
    public static void Walk()
    {
        const float Step = 0.05f;
        Until(static () => GameWindow.IsWorldReady && QelSafeClient.HasPlayer && !SceneCover.IsClosed);
        var body = QelSafeClient.Player!.SceneObject!;
        var start = body.Position;
        Input.Feed(new(InputKind.KeyDown) { Key = Key.W });
        Until(() => Vector3.Distance(body.Position, start) > Step);
        Input.Feed(new(InputKind.KeyUp) { Key = Key.W });
    }

    public static void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        var start = Stopwatch.GetTimestamp();
        while (!condition())
        {
            Engine.Frame();
            if (Stopwatch.GetElapsedTime(start).TotalMinutes > 1)
                throw new TimeoutException($"The game waits for something that never comes: {what}");
        }
    }

    public static void Pass(double seconds)
    {
        var end = Clock.UnscaledTime + seconds;
        Until(() => Clock.UnscaledTime >= end);
    }

    /// <summary>Prints what something took, beside the most that it may take.</summary>
    public static void Tell(string what, Effort took, double aim) => Console.WriteLine($"{Mark(took.Clock <= aim)} {what}: {took}, aim {aim:0}");
    public static void Tell(string what, double value, double aim, string unit) =>
        Console.WriteLine($"{Mark(value <= aim)} {what}: {value:0.0} {unit}, aim {aim:0}");
    static string Mark(bool holds) => holds ? "+" : "-";
}
