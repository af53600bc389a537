namespace Qel;

/// <summary>The lines that have come, the tabs that filter them, and how far the player has read.</summary>
public sealed class ChatLog
{
    public const int MaxLines = 300;
    const string TabKey = "qel.chat.tab", SetKey = "qel.chat.set.";
    /// <summary>Within so many seconds a status that is told again takes the place of the last.</summary>
    const float RepeatsWithin = 4;

    public static readonly string[] Tabs = ["all", "party", "ashram", "whisper", "combat", "events", "custom"];

    readonly List<ChatLine> lines = [];
    readonly Dictionary<string, HashSet<string>> tabChans = Tabs.ToDictionary(tab => tab, StoredSet);
    readonly Dictionary<string, int> unread = Tabs.ToDictionary(tab => tab, _ => 0);

    public string Tab { get; private set; } = Preferences.GetText(TabKey) is var stored && Tabs.Contains(stored) ? stored : "all";

    /// <summary>By how many lines the view stands back from the newest.</summary>
    public int ScrollAt { get; set; }

    public int Unread(string tab) => unread[tab];
    public bool Shows(string tab, string chan) => tabChans[tab].Contains(chan);

    /// <summary>The lines of the present tab, the oldest first.</summary>
    public List<ChatLine> Filtered() => lines.FindAll(line => Shows(Tab, line.Chan));

    /// <param name="isWatched">Whether the present tab is before the player's eyes.</param>
    public void Push(ChatLine line, bool isWatched)
    {
        lines.Add(line);
        if (lines.Count > MaxLines) lines.RemoveAt(0);
        if (ScrollAt > 0 && Shows(Tab, line.Chan)) ScrollAt++;
        foreach (var tab in Tabs)
            if (Shows(tab, line.Chan) && (tab != Tab || !isWatched)) unread[tab]++;
    }

    /// <summary>Answers with the line that the new one has replaced, if any.</summary>
    public ChatLine? TryCoalesceStatus(ChatLine line)
    {
        if (line.Chan != "system" || lines is not [.., { Chan: "system" } last] || line.At - last.At > RepeatsWithin) return null;
        if (last.Text != line.Text && !(IsTalentCounter(last.Text) && IsTalentCounter(line.Text))) return null;
        lines[^1] = line;
        return last;
    }

    public void Select(string tab)
    {
        Tab = tab;
        Preferences.Set(TabKey, tab);
        ScrollAt = 0;
        MarkRead();
    }

    public void MarkRead() => unread[Tab] = 0;

    public void ToggleFilter(string tab, string chan)
    {
        if (!tabChans[tab].Remove(chan)) tabChans[tab].Add(chan);
        Preferences.Set(SetKey + tab, string.Join(',', tabChans[tab]));
        Preferences.Save();
    }

    static bool IsTalentCounter(string text) =>
        text.StartsWith("You have ", StringComparison.Ordinal) && text.EndsWith(" talent points left.", StringComparison.Ordinal);

    static HashSet<string> StoredSet(string tab) =>
        [.. Preferences.GetText(SetKey + tab, DefaultSet(tab)).Split(',').Intersect(ChatChannels.Chans)];

    static string DefaultSet(string tab) => tab switch
    {
        "all" => "say,instance,global,party,ashram,whisper,system,events",
        "combat" => "combat,pvp",
        "events" => "events,system",
        "custom" => "",
        _ => tab,
    };
}
