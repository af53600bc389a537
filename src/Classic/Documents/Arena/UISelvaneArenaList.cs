/*
 * Lists the arenas and shows the details of the chosen one, with buttons to join or leave its
 * queue. The choice itself is kept by Arena, not here: a click in the list reports the arena's
 * index_, and Selected reads the entry back. Show asks for the list and draws what is already
 * known, and ARENA_LIST_UPDATE draws it again through UpdateList. A change of language takes the
 * same path.
 */
using Qel;

namespace Selvane;

/// <summary>The arenas on offer. The chosen one tells of itself, and of the ways into its queue that are open.</summary>
[StandsIn(Setups.Documents, Made.InEachScene)]
public sealed class UISelvaneArenaList() : UISelvaneWindowBase("framework/arenas"), IArenaDoor
{
    const float RowHeight = 96;

    ListView arenaGrid = null!;
    Element infoPanel = null!, joinSoloButton = null!, joinGroupButton = null!, leaveButton = null!;
    Label arenaName = null!, arenaType = null!, arenaTime = null!, description = null!;

    public override string MenuBarButton => "toolbar-arena";
    /// <summary>During a match the key is for the score.</summary>
    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.ArenaWasPressed && Arena.Instance is not { InArena: true };

    /// <summary>
    /// Looked up anew at each use, so it follows the list when that is replaced. Null when there is
    /// no Arena or nothing is chosen, in which case the queue methods do nothing.
    /// </summary>
    static ArenaEntry? Selected => Arena.Instance?.GetSelectedArenaEntry();

    public override void Show()
    {
        ArenaChoice.RequestList();
        base.Show();
        UpdateList();
    }

    public override void Hide()
    {
        base.Hide();
        Arena.Instance!.ArenaEntrySelected(0);
    }

    public void JoinQueueSolo() => Selected?.Join();
    public void JoinQueueGroup() => Selected?.JoinWithParty();
    public void LeaveQueue() => Selected?.LeaveQueue(this);

    public void UpdateList()
    {
        arenaGrid.Items = Arena.Instance?.ArenaEntries.ToArray() ?? [];
        // The rows must be in place before one is marked. An index of -1 marks none, and setting
        // it silently keeps SelectArena from being called for a choice the player did not just
        // make.
        arenaGrid.SelectSilently(Selected?.index_ ?? -1);
        SetArenaDetails();
    }

    protected override bool registerUI()
    {
        if (!base.registerUI() || uiWindow?.Need("inner-panel") is not { } panel) return false;
        arenaGrid = panel.Need<ListView>("arena-list-grid");
        arenaGrid.RowHeight = RowHeight;
        arenaGrid.MakeRow = static () => new UISelvaneArenaListEntry(Layout.Need("framework/arena-row").CreateOne()).Root;
        arenaGrid.BindRow = (row, index) =>
        {
            // Reads the list's present items, so a row shows the right arena after UpdateList has
            // replaced them. The row's UserData is the entry that MakeRow built around it.
            var arena = (ArenaEntry)arenaGrid.Items[index]!;
            ((UISelvaneArenaListEntry)row.UserData!).UpdateDisplay(arena, arena == Selected);
        };
        Action<IReadOnlyList<object>> chosen = SelectArena;
        arenaGrid.SelectionChanged += chosen;
        Wiring.AtEnd(() => arenaGrid.SelectionChanged -= chosen);

        infoPanel = panel.Need("info-panel");
        arenaName = infoPanel.Need<Label>("info-arena-name");
        arenaType = infoPanel.Need<Label>("info-arena-type");
        arenaTime = infoPanel.Need<Label>("info-time");
        description = infoPanel.Need<Label>("info-description");
        joinSoloButton = infoPanel.Need("join-solo");
        joinGroupButton = infoPanel.Need("join-group");
        leaveButton = infoPanel.Need("leave");
        Wiring.Click(joinSoloButton, JoinQueueSolo);
        Wiring.Click(joinGroupButton, JoinQueueGroup);
        Wiring.Click(leaveButton, LeaveQueue);
        Wiring.Events([EVENTS.ARENA_LIST_UPDATE, EVENTS.UPDATE_LANGUAGE], UpdateList);
        // A queue that has led to a match.
        Wiring.Reply("arena_setup", _ => Hide());
        return true;
    }

    static void SelectArena(IReadOnlyList<object> selection)
    {
        // An empty selection matches nothing here, so the arena chosen before stays chosen.
        if (selection is [ArenaEntry arena, ..]) Arena.Instance!.ArenaEntrySelected(arena.index_);
    }

    void SetArenaDetails()
    {
        // Without a choice the panel is hidden and its old texts are left as they are, since the
        // next line returns before they are filled.
        infoPanel.Style.Visibility = Selected is null ? Visibility.Hidden : Visibility.Visible;
        if (Selected is not { } arena) return;
        arenaName.Plain = arena.Called;
        arenaType.Text = arena.Kind;
        description.Plain = arena.About;
        arenaTime.Text = arena.AlwaysOpen ? "All day" : arena.Hours;
        arenaTime.Classes.Set("arena-entry-require-failed", !arena.IsOpenNow(withEnds: false));
        joinSoloButton.Displayed = arena.CanJoin;
        joinGroupButton.Displayed = arena.CanJoinWithParty;
        leaveButton.Displayed = arena.ArenaQueued;
    }
}
