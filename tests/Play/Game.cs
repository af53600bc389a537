using System.Runtime.InteropServices;

namespace Tests;

/// <summary>A running game as a test sees it: frames pass while the test waits.</summary>
public class Game : Visitor
{
    const int MostFrames = 200_000;

    readonly List<LogLine> faults = [];
    readonly List<string> expected = [];
    bool keepsData;

    /// <summary>
    /// Holds the library for good. Before 1.7 it leaves a callback behind for the end of each thread that has drawn, and it is unloaded when a
    /// test without a screen closes the last window: the next such thread to end took the whole process with it.
    /// </summary>
    static Game() => NativeLibrary.TryLoad("libEGL.so.1", out _);

    protected Game() { }

    /// <summary>
    /// Runs a test's body on the engine's own thread, frame by frame, until it ends. A fault in the log fails the test unless it was expected.
    /// </summary>
    /// <param name="keepsData">Whether the game saves as it does for players: all the time, and so that it survives a power cut.</param>
    public static void Play(Func<Game, Task> body, EngineOptions? options = null, bool keepsData = false)
    {
        var game = new Game { keepsData = keepsData };
        game.Run(() => body(game), options ?? new() { Screen = ScreenKind.None });
        if (game.Faults is [var first, ..] all) throw new InvalidOperationException($"The game logged {all.Length} fault(s), the first: {first}");
    }

    /// <summary>Lets errors and exceptions pass whose line contains this.</summary>
    public void Expect(string error) => expected.Add(error);

    /// <summary>What was logged as an error, or with an exception that something had caught, and was not expected.</summary>
    protected LogLine[] Faults
    {
        get { lock (faults) return [.. faults.Where(line => !expected.Exists(line.ToString().Contains))]; }
    }

    /// <summary>Starts a game that knows nothing of the last one, and stops it when the body has ended.</summary>
    protected void Run(Func<Task> body, EngineOptions options)
    {
        var ownFolder = options.DataFolder is null ? Directory.CreateTempSubdirectory("qel-test-") : null;
        FreshStatics.For(options.Assemblies);
        Log.Written += Watch;
        try
        {
            Engine.Start(options with
            {
                SteppedBy = options.SteppedBy ?? 1 / 30f,
                DataFolder = options.DataFolder ?? ownFolder!.FullName,
                DataIsThrownAway = !keepsData,
            });
            var play = body();
            for (var frames = 0; !play.IsCompleted; frames++)
            {
                Engine.Frame();
                if (frames > MostFrames) throw new TimeoutException("The test waits for something that never comes.");
            }
            play.GetAwaiter().GetResult();
        }
        catch (TimeoutException timeout) when (Faults is [var first, ..])
        {
            // An answer that never came has mostly been explained in the log.
            throw new TimeoutException($"{timeout.Message} The game had logged: {first}", timeout);
        }
        finally
        {
            Engine.Stop();
            Log.Written -= Watch;
            if (ownFolder is not null) Scratch.Remove(ownFolder.FullName);
        }
    }

    void Watch(LogLine line)
    {
        if (line is { Level: LogLevel.Error } or { Exception: not null }) lock (faults) faults.Add(line);
    }
}
