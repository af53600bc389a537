using System.Reflection;
using static System.Reflection.BindingFlags;

namespace Tests;

/// <summary>A running game as a test sees it: frames pass while the test waits.</summary>
public sealed class Game : Visitor
{
    readonly List<LogLine> errors = [];
    readonly List<string> expected = [];

    Game() { }

    /// <summary>
    /// Runs a test's body on the engine's own thread, frame by frame, until it ends. A logged error fails the test unless it was expected.
    /// </summary>
    public static void Play(Func<Game, Task> body, EngineOptions? options = null)
    {
        options ??= new() { Screen = ScreenKind.None };
        var ownFolder = options.DataFolder is null ? Directory.CreateTempSubdirectory("qel-test-") : null;
        options = options with
        {
            SteppedBy = options.SteppedBy ?? 1 / 30f,
            DataFolder = options.DataFolder ?? ownFolder!.FullName,
        };
        foreach (var assembly in options.Assemblies) ResetStatics(assembly);
        var game = new Game();
        void Watch(LogLine line)
        {
            if (line.Level == LogLevel.Error) lock (game.errors) game.errors.Add(line);
        }
        Log.Written += Watch;
        try
        {
            Engine.Start(options);
            var play = body(game);
            for (var frames = 0; !play.IsCompleted; frames++)
            {
                Engine.Frame();
                if (frames > 200_000) throw new TimeoutException("The test waits for something that never comes.");
            }
            play.GetAwaiter().GetResult();
            lock (game.errors)
            {
                game.errors.RemoveAll(line => game.expected.Exists(part => line.ToString().Contains(part)));
                if (game.errors.Count > 0) throw new InvalidOperationException($"The game logged {game.errors.Count} error(s), the first: {game.errors[0]}");
            }
        }
        finally
        {
            Engine.Stop();
            Log.Written -= Watch;
            ownFolder?.Delete(recursive: true);
        }
    }

    /// <summary>Lets errors whose text contains this pass.</summary>
    public void Expect(string error) => expected.Add(error);

    /// <summary>Gives an assembly its static fields back as a fresh process would have them.</summary>
    static unsafe void ResetStatics(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.ContainsGenericParameters) continue;
            var fields = type.GetFields(Static | Public | NonPublic | DeclaredOnly).Where(field => !field.IsInitOnly && !field.IsLiteral).ToArray();
            if (fields.Length == 0) continue;
            foreach (var field in fields) field.SetValue(null, null);
            // Invoke would do nothing: the runtime lets a static constructor run once only.
            if (type.TypeInitializer is { } start) ((delegate*<void>)start.MethodHandle.GetFunctionPointer())();
        }
    }
}
