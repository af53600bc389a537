using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Diya;

public enum LogLevel { Debug, Info, Warning, Error }

/// <summary>One line of the log. <c>Source</c> is the object it is about, when there is one.</summary>
public sealed record LogLine(LogLevel Level, string Text, Exception? Exception, EngineObject? Source)
{
    public override string ToString() => Exception is null ? Text : $"{Text}: {Exception}";
}

/// <summary>
/// The engine's log, for any thread. A line at error level means that something is broken: it fails a test and the tour. So does a warning
/// that carries an exception; whoever caught one hands it over whole, and tells in words alone what is not the game's fault, like a lost line.
/// Lines go to the console and to whoever listens; the last thousand are kept. What fails in the same way in every frame is written ever
/// more rarely, with its count.
/// </summary>
public static class Log
{
    const int Kept = 1000;
    static readonly Lock gate = new();
    static readonly Queue<LogLine> recent = new();
    static readonly Dictionary<(string, string?), int> failures = [];

    /// <summary>Lines below this level are dropped unseen.</summary>
    public static LogLevel Lowest { get; set; } = LogLevel.Info;

    /// <summary>Where lines are printed; null for nowhere.</summary>
    public static TextWriter? Output { get; set; } = Console.Error;

    /// <summary>Called on the thread that wrote the line.</summary>
    public static event Action<LogLine>? Written;

    public static LogLine[] Recent
    {
        get { lock (gate) return [.. recent]; }
    }

    public static void Debug(string text, EngineObject? source = null) => Write(LogLevel.Debug, text, null, source);
    public static void Info(string text, EngineObject? source = null) => Write(LogLevel.Info, text, null, source);
    public static void Warning(string text, EngineObject? source = null) => Write(LogLevel.Warning, text, null, source);
    public static void Error(string text, EngineObject? source = null) => Write(LogLevel.Error, text, null, source);
    public static void Error(string text, Exception exception, EngineObject? source = null) => Write(LogLevel.Error, text, exception, source);
    public static void Warning(string text, Exception exception, EngineObject? source = null) => Write(LogLevel.Warning, text, exception, source);

    /// <summary>The callers, from the nearest on, for a log line that must say who asked.</summary>
    public static string CallStack()
    {
        var calls = new StackTrace(1).GetFrames().Select(frame => frame.GetMethod())
            .Where(method => method?.DeclaringType?.Namespace?.StartsWith("System", StringComparison.Ordinal) is false);
        return string.Join(" < ", calls.Take(8).Select(method => $"{method!.DeclaringType!.Name}.{method.Name}"));
    }

    static void Write(LogLevel level, string text, Exception? exception, EngineObject? source)
    {
        if (level < Lowest) return;
        if (exception is not null && CountFailure(text, exception) is > 3 and var times)
        {
            if (!int.IsPow2(times)) return;
            text += $" ({times} times now)";
        }
        var line = new LogLine(level, text, exception, source);
        Action<LogLine>? listeners;
        lock (gate)
        {
            if (recent.Count == Kept) recent.Dequeue();
            recent.Enqueue(line);
            Print($"{level,-7} {line}");
            listeners = Written;
        }
        listeners?.Invoke(line);
    }

    /// <summary>A line that cannot be written is dropped: the terminal may be closed by now, or the disk full.</summary>
    internal static void Print(string line)
    {
        try
        {
            Output?.WriteLine(line);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or ObjectDisposedException) { }
    }

    static int CountFailure(string text, Exception exception)
    {
        lock (gate)
        {
            if (failures.Count > Kept) failures.Clear();
            return CollectionsMarshal.GetValueRefOrAddDefault(failures, (text, exception.StackTrace ?? exception.Message), out _) += 1;
        }
    }

    [OnLoad(StartStep.Groundwork)]
    static void Forget()
    {
        lock (gate)
        {
            recent.Clear();
            failures.Clear();
        }
    }
}
