namespace Realm;

/// <summary>The players' words: aloud, to the whole world, or into one ear. The gestures that go with them.</summary>
[Feature]
public sealed partial class Chat(World world) : Feature(world)
{
    public const int Say = 1;
    const int Whisper = 6, Around = 10, Global = -1, Announcement = -2, Fights = -10;
    const string WorldChat = "sv.GLOBAL_CHAT", SitState = "sitState";
    const int GameMaster = Admin.GameMaster;
    /// <summary>Twice what a client lets anybody type.</summary>
    const int LongestLine = 400;

    static readonly string[] gestures = ["Bow", "Dance", "Provoke", "Charge", "Wave", "Point", "Pushup", "Talk", "Sit"];

    /// <summary>The line as it may be passed on, on whatever channel. Refuses one who is muted.</summary>
    public string Utter(Player speaker, string text)
    {
        if (MuteReminder(speaker) is { } reminder) throw new Refusal(reminder);
        return text.Trim() is { Length: > 0 and <= LongestLine } line ? line : throw new Refusal($"A line has 1 to {LongestLine} letters.");
    }

    /// <summary>A line for everybody, on the channel of the game masters.</summary>
    public void Announce(Player speaker, string text)
    {
        var line = text.Length > LongestLine ? text[..LongestLine] : text;
        foreach (var reader in World.Players) reader.Send(speaker.Line(Announcement, line));
    }

    /// <summary>Speaks a line aloud, whatever channel the client names: else anybody could write system lines and announcements.</summary>
    [On]
    void Spread(Said said) => SpeakAloud(said.Player, Say, said.Text);

    [Request(WorldChat, "channel", Around, IsWritten = true)]
    void TellInstance(Player player, Properties request) => SpeakAloud(player, Around, request.Need<string>("message"));

    [Request(WorldChat, "channel", Global, IsWritten = true)]
    void TellWorld(Player player, Properties request) => Speak(player, Global, request.Need<string>("message"), World.Players);

    [Request(WorldChat, "channel", Announcement, Admin = GameMaster, IsWritten = true)]
    void TellEverybody(Player player, Properties request) => Announce(player, Utter(player, request.Need<string>("message")));

    void SpeakAloud(Player speaker, int channel, string text) =>
        Speak(speaker, channel, text, speaker.Instance.Players.Where(static player => player.IsPresent));

    /// <summary>Sends a line to the listeners, but to none who has blocked the speaker.</summary>
    public void Speak(Player speaker, int channel, string text, IEnumerable<Player> listeners)
    {
        var line = speaker.Line(channel, Utter(speaker, text));
        foreach (var listener in listeners)
            if (!Friends.Blocks(listener, speaker)) listener.Send(line);
    }

    /// <summary>Everybody there hears of a player who has fallen to another.</summary>
    [On]
    static void Proclaim(Fell fell)
    {
        if ((fell.By, fell.Thing) is not (Player by, Player slain) || by == slain) return;
        foreach (var witness in slain.Instance.Players) witness.Send(by.Line(Fights, $"{by.Name} has slain {slain.Name}."));
    }

    /// <summary>A name with blanks stands in quotes.</summary>
    [Command("/whisper")]
    [Command("/w")]
    void WhisperTo(Player player, string nameAndText)
    {
        var words = nameAndText.StartsWith('"') ? nameAndText[1..].Split('"', 2) : nameAndText.Split(' ', 2);
        if (words is not [var name, var text]) throw new Refusal("Write it like this: /whisper NAME TEXT");
        var line = Utter(player, text);
        var listener = World.FindPlayer(name) ?? throw new Refusal($"{name} is not online.");
        if (Friends.Blocks(listener, player)) throw new Refusal($"{listener.Name} does not want to hear from you.");
        listener.Send(player.Line(Whisper, $"[from {player.Name}]: {line}"));
        if (listener != player) player.Send(player.Line(Whisper, $"[to {listener.Name}]: {line}"));
        if (listener is Companion companion) World.Get<Companions>().AnswerWhisper(companion, player);
    }

    /// <summary>Commands that a client answers by itself, and also sends on.</summary>
    [Command("/help"), Command("/h"), Command("/clearChat"), Command("/test")]
    static void Overhear() { }

    /// <summary>Developers' aids, of which this realm has none.</summary>
    [Request("combat.DEBUG_ABILITY", Admin = GameMaster), Request("sv.DEBUG_MOB", Admin = GameMaster),
        Request("sv.ADD_NM_OBJECT", Admin = GameMaster)]
    static void Probe() { }

    [Practice("as whisper")]
    void WhisperAs(Player player, Companion companion, string text) => WhisperTo(companion, $"\"{player.Name}\" {text}");

    [Request("sv.SET_AVATAR_STATE", "prop", SitState)]
    static void Sit(Player player, Properties request) => player.Set(SitState, request.Need<int>("value") == 1 ? 1 : 0);

    /// <summary>Gestures alone: a client must not start the effect of a skill.</summary>
    [Request("sv.PLAY_COORD_EFFECT")]
    static void Gesture(Player player, Properties request)
    {
        var effect = request.Need<string>("coordEffect") is "Emote_wave" ? "PlayWaveAnimation" : request.Need<string>("coordEffect");
        if (!gestures.Any(gesture => effect == $"Play{gesture}Animation")) throw new Refusal("There is no such emote.");
        player.Show(effect);
    }
}
