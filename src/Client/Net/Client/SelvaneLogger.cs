namespace Selvane;

public enum LogLevel { Trace, Debug, Info, Warning, Error }

/// <summary>
/// The framework's log: its own threshold in front of the engine's log. The second argument is the object that a line is about.
/// An interpolated text below the threshold costs nothing.
/// </summary>
public static class SelvaneLogger
{
    public static LogLevel logLevel = LogLevel.Debug;

    public static bool isLogTrace() => logLevel <= LogLevel.Trace;
    public static bool isLogDebug() => logLevel <= LogLevel.Debug;
    public static bool isLogInfo() => logLevel <= LogLevel.Info;
    public static bool isLogWarning() => logLevel <= LogLevel.Warning;

    public static void LogTraceMessage(LogText<TraceLevel> message, EngineObject? source = null) => message.Write(source);
    public static void LogDebugMessage(LogText<DebugLevel> message, EngineObject? source = null) => message.Write(source);
    public static void LogInfoMessage(LogText<InfoLevel> message, EngineObject? source = null) => message.Write(source);

    public static void LogTraceMessage(object? message, EngineObject? source = null)
    {
        if (isLogTrace()) Log.Info($"TRACE: {message}", source);
    }

    public static void LogDebugMessage(object? message, EngineObject? source = null)
    {
        if (isLogDebug()) Log.Info($"{message}", source);
    }

    public static void LogInfoMessage(object? message, EngineObject? source = null)
    {
        if (isLogInfo()) Log.Info($"{message}", source);
    }

    public static void LogWarning(object? message, EngineObject? source = null)
    {
        if (isLogWarning()) Log.Warning($"{message}", source);
    }

    public static void LogError(object? message, EngineObject? source = null) => Log.Error($"{message}", source);
}
