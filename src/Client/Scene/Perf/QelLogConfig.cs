namespace Qel;

/// <summary>Keeps a player's log to what is broken, unless all of it is asked for.</summary>
public static class QelLogConfig
{
    /// <summary>On the command line, it lets every line through.</summary>
    public const string Switch = "-qellog";

    public static bool IsVerbose => Environment.GetCommandLineArgs().Contains(Switch);

    [OnLoad(StartStep.GameParts)]
    static void Apply()
    {
        var isPlayed = Engine.Options is { Screen: ScreenKind.Window, DataIsThrownAway: false };
        if (isPlayed && !IsVerbose) Log.Lowest = LogLevel.Error;
    }
}
