/*
 * Shows one of two ranked boards, the wanted players or the week's hunters, from what QelPk keeps.
 * The field board picks which one, and the tabs, the texts and the requests follow it. Ask sends a
 * request, the answer comes back through QelPk.BoardArrived, and OnBoard then schedules a Paint
 * that reads QelPk.LastBoard. While the window is open, a tick each second renews the request when
 * it is old enough and keeps the age text current.
 */
namespace Qel;

/// <summary>The boards of karma: those with the most, those who hunt them, and the rules of it.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelKarmaBoardWindow()
    : GameWindow<QelKarmaBoardWindow>("karma/board", order: 33900, suppressor: "karmaboard", hold: "QEL.Karma"), IKarmaBoardDoor
{
    const float RefreshSeconds = 60;
    /// <summary>The rule of the arena holds from this instant of the server's calendar on.</summary>
    const long ArenaRuleFromMs = 1_791_129_600_000;

    KeyedList<int, Line> rows = null!;
    /// <summary>
    /// Holds one of the two QelPk constants. It outlives closing, so opening without a name shows
    /// the same board again.
    /// </summary>
    string board = QelPk.Wanted;
    double askedAt;

    protected override string Title => "Karma";

    bool IsJustice => board == QelPk.Justice;

    /// <param name="board">Without one, that which was shown last.</param>
    public static void Open(string? board)
    {
        if (Instance is not { } window) return;
        // A name other than Justice, in whatever case, becomes Wanted. Storing the constant itself
        // keeps the plain == comparisons elsewhere valid.
        if (board is not null) window.board = board.Equals(QelPk.Justice, StringComparison.OrdinalIgnoreCase) ? QelPk.Justice : QelPk.Wanted;
        // An open window has to ask here for the newly chosen board; a closed one asks in Opened.
        // The test stands before Open() so that it sees the state from before the call.
        if (IsOpen) window.Ask();
        Open();
    }

    void IKarmaBoardDoor.OpenWanted() => Open(QelPk.Wanted);

    protected override void Listen(Wiring wiring)
    {
        QelPk.BoardArrived += OnBoard;
        // The event lives in QelPk, outside the window, so the handler has to be taken off at the
        // end.
        wiring.AtEnd(() => QelPk.BoardArrived -= OnBoard);
    }

    protected override void Build(Wiring wiring)
    {
        rows = new(Need("kb_rows"), "karma/row", static line => line.Rank, BindRow) { SelectedClass = null };
        wiring.Tap(Need("kb_tab_wanted"), () => Tab(QelPk.Wanted));
        wiring.Tap(Need("kb_tab_justice"), () => Tab(QelPk.Justice));
        wiring.Tap(Need("kb_back"), Dismiss);
        QelRailFx.Attach(Need("kb_tabs"));
        QelDragScroll.Enable(Need<ScrollView>("kb_list"));
        QelDragScroll.Enable(Need<ScrollView>("kb_rules_scroll"));
    }

    protected override void Opened(Wiring wiring)
    {
        QelWindowGround.Paint(Need("kb_paint"), "dragon-grave");
        Ask();
        wiring.Every(Root, 1000, () =>
        {
            if (Clock.UnscaledTime - askedAt > RefreshSeconds) Ask();
            PaintAsOf();
        });
    }

    protected override void Dock() => PadToSafeArea(Need("kb_pad"));

    protected override void Paint()
    {
        var kept = QelPk.LastBoard(board);
        Need("kb_root").Classes.Set("kb--justice", IsJustice);
        Need("kb_tab_wanted").Classes.Set("rw-ri--on", !IsJustice);
        Need("kb_tab_justice").Classes.Set("rw-ri--on", IsJustice);
        Need<Label>("kb_sub").Text = IsJustice ? "This week's red-hunters" : "The players with the most Karma right now";
        Need<Label>("kb_th_v").Text = IsJustice ? "REDS" : "KARMA";
        Need("kb_arena_rule").Displayed = QelServerClock.NowMs >= ArenaRuleFromMs;
        // The rank is the place in the arrived order, index 0 being rank 1, and it is also the key
        // of the row. Without a kept board the list is empty.
        rows.Show(kept?.rows.Select(static (row, index) => new Line(index + 1, row)) ?? []);
        PaintEmpty(kept);
        PaintMe(kept);
        PaintAsOf();
    }

    void Ask()
    {
        // Counts from the request, not the answer, so an unanswered request is repeated after the
        // same interval.
        askedAt = Clock.UnscaledTime;
        QelPk.AskBoard(board);
    }

    void Tab(string name)
    {
        if (name == board) return;
        Need<ScrollView>("kb_list").Offset = default;
        Open(name);
    }

    void OnBoard(QelPk.Board arrived)
    {
        if (arrived.name == board) PaintSoon();
    }

    void PaintEmpty(QelPk.Board? kept)
    {
        // Reads what rows.Show has just set, so Paint must fill the rows before it calls this.
        var isEmpty = rows.Items.Count == 0;
        Need("kb_empty").Classes.Set("kb__empty--on", isEmpty);
        Need("kb_list").Displayed = !isEmpty;
        (Need<Label>("kb_empty_t").Text, Need<Label>("kb_empty_s").Text) =
            kept is null ? ("WAITING FOR THE LIST", "The board comes from the server each time it opens.")
            : IsJustice ? ("NO HUNTS THIS WEEK", "No one has killed a red player since the weekly reset.")
            : ("NO ONE IS WANTED", "Nobody has 100 Karma or more right now.");
    }

    /// <summary>
    /// The cast drops the fraction: 59 seconds give 0 and "UPDATED NOW", 119 seconds give 1.
    /// Without a kept board the whole sum is null, which reads "ASKING".
    /// </summary>
    void PaintAsOf() => Need<Label>("kb_asof").Text = (int?)((Clock.UnscaledTime - QelPk.LastBoard(board)?.at) / 60) switch
    {
        null => "ASKING",
        < 1 => "UPDATED NOW",
        1 => "UPDATED 1 MIN AGO",
        var minutes => $"UPDATED {minutes} MINS AGO",
    };
}
