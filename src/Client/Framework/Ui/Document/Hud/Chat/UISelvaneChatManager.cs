/*
 * Builds the chat window from chatPanels and ties its tabs, text field, keys and buttons together.
 * registerUI finds the elements first, then wires them and selects the first tab; FocusOn and the
 * tab handler need what it has found. A change of tab runs through onGroupPanelChanged, which sets
 * the view, the command put before plain lines, and the look of the field. Return or the submit
 * button hands the written line to SubmitMessage.
 */
using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>The chat: talk and events, on a tab for each kind, with the field in which the player writes.</summary>
[StandsIn(Setups.Documents)]
public sealed partial class UISelvaneChatManager : UISelvaneWindowBase, IChatDoor, IChatFieldDoor
{
    /// <summary>
    /// The place in this array is the number of the tab, and ties a panel to its content. The first
    /// is also the fallback of PanelOf and FocusOn, so it must be one that can be written on.
    /// </summary>
    public ChatPanelItem[] chatPanels =
    [
        new("Chat", ChatWindowViewEnum.Chat, Colour.Parse("#F0E6D2"), "Say", "/say"),
        new("Group", ChatWindowViewEnum.Group, Colour.Parse("#8FD3E8"), "Group", "/group"),
        new("Guild", ChatWindowViewEnum.Guild, Colour.Parse("#A6DC82"), "Guild", "/guild"),
        new("Whisper", ChatWindowViewEnum.Whisper, Colour.Parse("#D9A6F2"), "Whisper"),
        new("Events", ChatWindowViewEnum.EventLog, Colour.Parse("#F2D680")),
        new("Combat", ChatWindowViewEnum.CombatLog, Colour.Parse("#F29A8C")),
    ];
    public Colour announcementColor = Colour.Parse("#B4E6A0"), globalColor = Colour.Parse("#FFB066"), instanceColor = Colour.Parse("#B4A0FF");

    UIButtonToggleGroupPanel uiGroupPanel = null!;

    public UISelvaneChatManager() : base("framework/chat", isHud: true)
    {
        isDraggable = true;
        saveWindowPosition = true;
    }

    public static UISelvaneChatManager? Instance { get => field.Live(); private set; }

    public UITextField? uiChatTextField { get; private set; }
    TextField? IChatFieldDoor.uiChatTextField => uiChatTextField;

    public ChatWindowViewEnum WindowView { get; private set; }
    public bool IsFocused => uiChatTextField is { IsFocused: true };

    /// <summary>
    /// The invariant culture keeps the colon whatever the player's region is, as in (09:05).
    /// </summary>
    static string Time => $"({Clock.Now.ToString("HH:mm", CultureInfo.InvariantCulture)})";

    public IReadOnlyList<string> GetChatLog(ChatWindowViewEnum chat) => PanelOf(chat).ChatLog;

    protected override void OnCreated() => Instance = this;

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow is not { } window) return false;
        uiGroupPanel = window.Need<UIButtonToggleGroupPanel>("group-panel");
        uiChatTextField = window.Need<UITextField>("chat-TextField");
        // The names travel as one string with commas between them, so none may hold a comma.
        uiGroupPanel.CreateButtons(string.Join(',', chatPanels.Select(panel => panel.PanelName)));
        foreach (var (place, panel) in chatPanels.Index()) panel.Initialize(uiGroupPanel.contentPanels[place]);
        uiGroupPanel.OnItemIndexChanged += onGroupPanelChanged;
        Wiring.AtEnd(() => uiGroupPanel.OnItemIndexChanged -= onGroupPanelChanged);
        Wiring.Return(uiChatTextField, SubmitMessage);
        // After everything that offers the player something.
        Wiring.Return(float.NegativeInfinity, () =>
        {
            if (IsVisible) FocusOn();
            return IsVisible;
        });
        Wiring.Click(window.Need<Button>("help-Button"), CommandHelp);
        Wiring.Click(window.Need<Button>("submit-Button"), SubmitMessage);
        // The placeholder is translated when it is set, so a new language needs it set again.
        Wiring.Event(EVENTS.UPDATE_LANGUAGE, ShowPlaceholder);
        WireSize(window);
        WireNews();
        // Comes after the handler is attached and the field is found, because the handler uses
        // both panel and field.
        uiGroupPanel.SelectPanel(0);
        return true;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        FollowSize();
    }

    /// <summary>A tab on which nothing is written gives way to the first.</summary>
    public void FocusOn()
    {
        if (chatPanels[uiGroupPanel.ItemIndex].Placeholder is null) uiGroupPanel.SelectPanel(0);
        // A moment later, so that the key which asked for it writes nothing.
        uiChatTextField!.Schedule.Once(uiChatTextField.FocusInput);
    }

    /// <summary>The keys are the game's again.</summary>
    public void FocusOff() => uiChatTextField?.Input.Blur();

    void onGroupPanelChanged(int tab)
    {
        // A search for a tab that finds none gives -1, which ends here.
        if (chatPanels.ElementAtOrDefault(tab) is not { } panel) return;
        WindowView = panel.ChatType;
        // Whisper, Events and Combat bring no command, so the last one stays: from Guild to
        // Whisper, plain lines still go to /guild. Must precede ShowPlaceholder, which reads it.
        ChatChannelCommand = panel.Command ?? ChatChannelCommand;
        uiChatTextField!.Parent!.Style.Visibility = panel.Placeholder is null ? Visibility.Hidden : Visibility.Visible;
        // Replaces a colour that SpeakBy may have set for a channel such as /2.
        uiChatTextField.Input.Style.Colour = panel.TextColor;
        ShowPlaceholder();
        panel.ShowLatest();
    }

    ChatPanelItem PanelOf(ChatWindowViewEnum type) => Array.Find(chatPanels, panel => panel.ChatType == type) ?? chatPanels[0];
}
