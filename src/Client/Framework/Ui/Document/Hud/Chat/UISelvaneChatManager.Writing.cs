using Qel;

namespace Selvane;

// Where a line goes that the player has written.
public sealed partial class UISelvaneChatManager
{
    /// <summary>Commands that ask the server for something by a word alone: the word, the request, and its one value.</summary>
    static readonly (string Word, string Request, string Key, int Value)[] probes =
    [
        ("/abilityDebug", "combat.DEBUG_ABILITY", "mode", 1), ("/abilityDebugOff", "combat.DEBUG_ABILITY", "mode", 0),
        ("/combatMobDebug", "sv.DEBUG_MOB", "mode", 1), ("/combatMobDebugOff", "sv.DEBUG_MOB", "mode", 0),
    ];

    /// <summary>The hearers of the lines that follow, by the words that choose them.</summary>
    static readonly (string Word, string Name)[] channels =
        [("/say", "Say"), ("/group", "Group"), ("/guild", "Guild"), ("/1", "Instance General"), ("/2", "Global"), ("/admininfo", "Admin")];

    /// <summary>Goes before a line that begins with no slash.</summary>
    public string ChatChannelCommand { get; private set; } = "/say";

    public void StartWhisper(string targetName)
    {
        // First, since it may turn to another tab, on which lines are said aloud.
        FocusOn();
        WhisperTo(targetName);
    }

    public void SubmitMessage()
    {
        if (uiChatTextField is not { } field) return;
        var line = field.Value.Trim();
        field.SetSilently("");
        FocusOff();
        if (line.Length > 0) Process(line);
    }

    public void CommandHelp()
    {
        string[] help =
        [
            Say("Chat commands:"), $"/help {Say("or")} /h{Say("HelpHelp")}", $"/say {Say("or")} /s {Say("HelpSay")}",
            $"/group {Say("or")} /p {Say("HelpGroup")}",
            $"/guild {Say("or")} /g {Say("HelpGuild")}", $"/whisper {Say("or")} /w {Say("HelpWhisper")}",
            $"/1 {Say("HelpInstanceGeneral")}", $"/2 {Say("HelpGlobal")}",
        ];
        foreach (var line in help) PanelOf(ChatWindowViewEnum.Chat).AddChatMessage(line);
    }

    public void CommandClearChat() => PanelOf(WindowView).Clear();

    static string Say(string term) => Translations.Say(term);

    void Process(string line)
    {
        if (Array.Find(probes, probe => probe.Word == line) is { Word: not null } probe)
        {
            NetworkAPI.SendRequest(probe.Request, new() { [probe.Key] = probe.Value });
            return;
        }
        if (!line.StartsWith('/')) line = $"{ChatChannelCommand} {line}";
        else if (IsDone(line)) return;
        ChatCommands.Dispatch(line);
    }

    /// <summary>Does what a command asks of the window itself. False when the server is to hear it, too.</summary>
    bool IsDone(string line)
    {
        var (word, after) = ChatCommands.SplitWord(line);
        switch (word)
        {
            case "/say" or "/s": return Chooses(ChatWindowViewEnum.Chat);
            case "/group" or "/p": return Chooses(ChatWindowViewEnum.Group);
            case "/guild" or "/g": return Chooses(ChatWindowViewEnum.Guild);
            case "/whisper" or "/w":
                var (name, text) = ChatCommands.SplitName(after);
                if (name.Length > 0) WhisperTo(name);
                return text.Length == 0;
            case "/1" or "/2" or "/admininfo":
                SpeakBy(word);
                return after.Length == 0;
            case "/clearChat":
                CommandClearChat();
                return false;
        }
        switch (line.ToLowerInvariant())
        {
            case "/help" or "/h":
                CommandHelp();
                break;
            case "/test":
                NetworkAPI.SendRequest("sv.PLAY_COORD_EFFECT", new() { ["coordEffect"] = "Emote_wave", ["hasTarget"] = false });
                break;
            case "/navmeshtest":
                NetworkAPI.SendRequest("sv.ADD_NM_OBJECT", new() { ["add"] = 1 });
                break;
        }
        return false;

        // Alone, the word only says for whom the next lines are.
        bool Chooses(ChatWindowViewEnum type)
        {
            uiGroupPanel.SelectPanel(Array.FindIndex(chatPanels, panel => panel.ChatType == type));
            return after.Length == 0;
        }
    }

    void WhisperTo(string name) => SpeakBy(name.Contains(' ') ? $"/whisper \"{name}\"" : $"/whisper {name}");

    void SpeakBy(string command)
    {
        ChatChannelCommand = command;
        uiChatTextField?.Input.Style.Colour = command switch
        {
            "/1" => instanceColor,
            "/2" => globalColor,
            "/admininfo" => ColourOf(ChatWindowViewEnum.EventLog),
            _ => ColourOf(ChatWindowViewEnum.Whisper),
        };
        ShowPlaceholder();
    }

    void ShowPlaceholder()
    {
        var name = Array.Find(channels, channel => channel.Word == ChatChannelCommand).Name;
        uiChatTextField?.SetPlaceholder(name is not null
            ? $"{Say(name)}:"
            : $"{Say("Whisper")} {ChatCommands.SplitWord(ChatChannelCommand).After.Trim('"')}:");
    }
}
