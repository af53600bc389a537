namespace Selvane;

/// <param name="arguments">All that stands behind the command's word and its space.</param>
public delegate void CommandHandler(string arguments);

/// <summary>Where every line of the chat goes: to whoever has taken its word, or else to the server.</summary>
public static class SelvaneCommand
{
    static readonly Dictionary<string, CommandHandler> _commandHandlers = [];

    /// <summary>A word, without its slash, can be taken only once.</summary>
    public static void RegisterCommandHandler(string command, CommandHandler handler) => _commandHandlers.Add(command, handler);

    public static void ClearCommandHandlers() => _commandHandlers.Clear();

    /// <summary>A line without a slash is said.</summary>
    public static void HandleCommand(string message)
    {
        SelvaneLogger.LogDebugMessage($"HandleCommand: {message}");
        if (message.Length == 0) return;
        var line = message.StartsWith('/') ? message : $"/say {message}";
        var pieces = line.Split(' ');
        var word = pieces[0][1..];
        SelvaneLogger.LogDebugMessage($"num args: {pieces.Length} with command: {word}");
        if (!_commandHandlers.TryGetValue(word, out var handler))
        {
            SendCommandToServer(line, ClientAPI.GetTargetOid() is > 0 and var target ? target : ClientAPI.GetPlayerOid());
            return;
        }
        try
        {
            handler(string.Join(' ', pieces[1..]));
        }
        catch (Exception failure)
        {
            Log.Warning($"Failed to run command handler {word} for command line: {line}", failure);
        }
    }

    public static void SendCommandToServer(string command, long targetOid)
    {
        NetworkAPI.SendTargetedCommand(targetOid, command);
        SelvaneLogger.LogDebugMessage("Sending command to server");
    }
}
