using Selvane;

namespace Qel;

/// <summary>Sends a line that the player has written to where it belongs.</summary>
static class ChatCommands
{
    const int UsualMuteMinutes = 10;

    static readonly (string Prefix, int Channel)[] worldChannels =
        [("/1 ", 10), ("/2 ", -1), ("/admininfo ", -2), ("/board ", QelBulletinBoard.Channel)];

    public static void Dispatch(string line)
    {
        if (Array.Find(worldChannels, entry => line.StartsWith(entry.Prefix, StringComparison.Ordinal)) is ({ } prefix, var channel))
            // The server expects the blank before the message.
            QelChatModeration.Send(channel, line[(prefix.Length - 1)..]);
        else if (Begins(line, "/stuck"))
            ClientAPI.Write("Please use the Unstuck button instead of typing /stuck.");
        else
            SelvaneCommand.HandleCommand(line);
    }

    /// <summary>Carries out the commands that are the chat's own, and answers whether the line was one.</summary>
    public static bool HandleModerationCommand(string line)
    {
        if (line.Equals("/mutes", StringComparison.OrdinalIgnoreCase)) QelChatModeration.RequestList();
        else if (Begins(line, "/mute ")) Mute(SplitWord(line).After);
        else if (Begins(line, "/unmute ")) Unmute(SplitWord(line).After);
        else if (Begins(line, "/qel ") && QelChatDock.IsGameMaster) GameMasterCommands.Run(SplitWord(line).After);
        else return false;
        return true;
    }

    public static (string Word, string After) SplitWord(string text) =>
        text.IndexOf(' ') is >= 0 and var blank ? (text[..blank], text[blank..].Trim()) : (text, "");

    static void Mute(string arguments)
    {
        var (name, rest) = SplitName(arguments);
        if (name.Length == 0) return;
        var (word, reason) = SplitWord(rest);
        if (int.TryParse(word, out var minutes) && minutes > 0) QelChatModeration.RequestMute(0, name, minutes, reason);
        else QelChatModeration.RequestMute(0, name, UsualMuteMinutes, rest);
    }

    static void Unmute(string arguments)
    {
        if (SplitName(arguments).Name is { Length: > 0 } name) QelChatModeration.RequestUnmute(0, name);
    }

    /// <summary>A name with blanks stands in quotes; without the closing one there is no name.</summary>
    public static (string Name, string After) SplitName(string arguments)
    {
        if (!arguments.StartsWith('"')) return SplitWord(arguments);
        return arguments.IndexOf('"', 1) is > 0 and var end ? (arguments[1..end], arguments[(end + 1)..].Trim()) : ("", "");
    }

    static bool Begins(string line, string command) => line.StartsWith(command, StringComparison.OrdinalIgnoreCase);
}
