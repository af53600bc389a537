/*
 * Lists the arenas that Arena.Instance knows and shows the details of the selected one. The
 * selection is kept in Arena.Instance: a click on a row sets it there, and SetArenaDetails reads
 * it back through Selected when the list or the language changes. Shown asks for a new list and
 * meanwhile draws what is already known. The queue buttons act on the selected arena and do
 * nothing when there is none.
 */
using Qel;

namespace Selvane;

/// <summary>The arenas on offer. The chosen one tells of itself, and of the ways into its queue that are open.</summary>
public sealed class CanvasArenaList : CanvasWindowBase, IArenaDoor
{
    readonly List<CanvasArenaListEntry> entries = [];

    public SceneObject grid = null!;
    public CanvasArenaListEntry cellPrefab = null!;
    public CanvasScrollView arenaListScroll = null!;
    public SceneObject details = null!;
    public CanvasLabel instanceName = null!, instanceArenaType = null!, instanceTime = null!, instanceDesc = null!;
    public CanvasButton joinSoloButton = null!, joinGroupButton = null!, leaveButton = null!;
    public Colour normalColorText = Colour.Black, FailedColorText = new(1, 0, 0);

    public IReadOnlyList<CanvasArenaListEntry> Entries => entries;

    /// <summary>In a match the key belongs to its board.</summary>
    protected override bool KeyWasPressed => SelvaneInputSystemManager.Instance.ArenaWasPressed && Arena.Instance is not { InArena: true };

    static ArenaEntry? Selected => Arena.Instance?.GetSelectedArenaEntry();

    public void JoinQueueSolo() => Selected?.Join();
    public void JoinQueueGroup() => Selected?.JoinWithParty();
    public void LeaveQueue() => Selected?.LeaveQueue(this);

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.ARENA_LIST_UPDATE, EVENTS.UPDATE_LANGUAGE], SetArenaDetails);
        // A queue that has led to a match.
        wiring.Reply("arena_setup", _ => Hide());
    }

    protected override void Shown()
    {
        ArenaChoice.RequestList();
        SetArenaDetails();
        arenaListScroll.VerticalPosition = 1;
    }

    protected override void Hidden()
    {
        Question.WithdrawAll(this);
        // Rows hand their place to this same method, so 0 is the first arena: the next opening
        // starts there and not at the one chosen last.
        Arena.Instance!.ArenaEntrySelected(0);
    }

    void SetArenaDetails()
    {
        // Updates also arrive while the window is closed. They are passed over, since Shown draws
        // everything anew.
        if (!IsOpen || Arena.Instance is not { ArenaEntries: var arenas }) return;
        entries.Fit(grid, cellPrefab, arenas.Count);
        // Take keeps arenas[place] in range even if there are more rows than arenas.
        foreach (var (place, row) in entries.Index().Take(arenas.Count)) row.SetArenaEntryDetails(arenas[place], place, arenas[place] == Selected);

        details.Active = Selected is not null;
        if (Selected is not { } arena) return;
        instanceName.Text = RichText.Escape(arena.Called);
        instanceArenaType.Text = arena.Kind;
        instanceTime.Text = arena.AlwaysOpen ? "Open all day" : $"{Translations.Find("Arena/available") ?? "Available"}: {arena.Hours}";
        instanceTime.Colour = arena.IsOpenNow(withEnds: false) ? normalColorText : FailedColorText;
        instanceDesc.Text = RichText.Escape(arena.About);
        joinSoloButton.Object.Active = arena.CanJoin;
        joinGroupButton.Object.Active = arena.CanJoinWithParty;
        leaveButton.Object.Active = arena.ArenaQueued;
    }
}
