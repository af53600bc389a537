namespace Tests;

/// <summary>A running game as a test sees it: frames pass while the test waits.</summary>
public class Game : Visitor
{
    const int MostFrames = 200_000;

    readonly List<LogLine> errors = [];
    readonly List<string> expected = [];

    protected Game() { }

    /// <summary>
    /// Runs a test's body on the engine's own thread, frame by frame, until it ends. A logged error fails the test unless it was expected.
    /// </summary>
    public static void Play(Func<Game, Task> body, EngineOptions? options = null)
    {
        var game = new Game();
        game.Run(() => body(game), options ?? new() { Screen = ScreenKind.None });
        if (game.Errors is [var first, ..] all) throw new InvalidOperationException($"The game logged {all.Length} error(s), the first: {first}");
    }

    /// <summary>Lets errors whose text contains this pass.</summary>
    public void Expect(string error) => expected.Add(error);

    /// <summary>What was logged as an error and not expected.</summary>
    protected LogLine[] Errors
    {
        get { lock (errors) return [.. errors.Where(line => !expected.Exists(line.ToString().Contains))]; }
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
                DataIsThrownAway = true,
            });
            var play = body();
            for (var frames = 0; !play.IsCompleted; frames++)
            {
                Engine.Frame();
                if (frames > MostFrames) throw new TimeoutException("The test waits for something that never comes.");
            }
            play.GetAwaiter().GetResult();
        }
        catch (TimeoutException timeout) when (Errors is [var first, ..])
        {
            // An answer that never came has mostly been explained in the log.
            throw new TimeoutException($"{timeout.Message} The game had logged: {first}", timeout);
        }
        finally
        {
            Engine.Stop();
            Log.Written -= Watch;
            ownFolder?.Delete(recursive: true);
        }
    }

    void Watch(LogLine line)
    {
        if (line.Level == LogLevel.Error) lock (errors) errors.Add(line);
    }
}
