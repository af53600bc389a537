namespace Selvane;

/// <summary>The tabs of the chat.</summary>
public enum ChatWindowViewEnum
{
    Chat = 2,
    Group = 4,
    Guild = 8,
    CombatLog = 16,
    EventLog = 32,
    Whisper = 64,
}

/// <summary>One tab of the chat and its lines.</summary>
/// <param name="Placeholder">Stands in the empty field; null for a tab on which nothing is written.</param>
/// <param name="Command">Goes before a line that begins with no slash; null leaves the last one in force.</param>
public sealed record ChatPanelItem(string PanelName, ChatWindowViewEnum ChatType, Colour TextColor, string? Placeholder = null,
    string? Command = null)
{
    const float RowHeight = 36, WheelStep = 72;
    /// <summary>In layout units: so near to the end, the reader follows new lines.</summary>
    const float Near = 50;

    Element? page;
    ListView? ListView;

    /// <summary>In markup, the oldest first.</summary>
    public List<string> ChatLog { get; } = [];

    public void Initialize(Element page)
    {
        this.page = page;
        ListView = new()
        {
            RowHeight = RowHeight, RowHeightsVary = true, Focusable = false, Classes = { "fh-chat__list" },
            MakeRow = () => new Label { Classes = { "chat-label__item" }, Style = { Colour = TextColor } },
            BindRow = (row, line) => ((Label)row).Text = ChatLog[line],
        };
        // What people write stays as it is. The other tabs have the game's own lines, which their labels translate.
        ListView.Classes.Set("qel-noloc", Placeholder is not null);
        ListView.ScrollView.WheelStep = WheelStep;
        ListView.Items = ChatLog;
        ListView.ScrollView.Viewport.On<GeometryChange>(_ => ListView.ScrollTo(-1));
        page.Add(ListView);
    }

    /// <param name="maxHistory">With so many lines, the oldest goes.</param>
    public void AddChatMessage(string text, int maxHistory = 100)
    {
        if (text.Length == 0) return;
        var follows = ListView is { ScrollView: var view } && view.LargestOffset.Y - view.Offset.Y < Near;
        ChatLog.Add(text);
        if (ChatLog.Count >= maxHistory) ChatLog.RemoveAt(0);
        // A fight writes many lines that nobody sees.
        if (page is not { Displayed: true }) return;
        ListView?.Refresh();
        if (follows) ListView!.ScrollTo(-1);
    }

    /// <summary>Its tab has come up, and shows the latest.</summary>
    public void ShowLatest()
    {
        ListView?.Refresh();
        ListView?.ScrollTo(-1);
    }

    public void Clear()
    {
        ChatLog.Clear();
        ListView?.Refresh();
    }
}
