/*
 * Joins the pieces of the arena window and decides between its two pages, the arenas and the score
 * board. Build creates the pieces, which share one SelvaneSource for what the server has said; the
 * list, the foot and the card also share one ArenaQueues. Listen wires game events and server
 * messages, whose handlers change that state and ask for a repaint. Paint then pushes everything
 * to the pieces, with showsScore choosing the page.
 */
using Selvane;

namespace Qel;

/// <summary>The arenas with their queues, and the board of the player's match.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelArenaWindow()
    : GameWindow<QelArenaWindow>("arena/Qel_Arena", order: 33675, suppressor: "arena", hold: "Qel.Arena", binding: "arena"), IArenaDoor
{
    internal const int VeridaId = CurrencyIds.Verida;

    static readonly Colour pool = new(0.3f, 0.2f, 0.09f, 0.18f);

    readonly SelvaneSource source = new();
    NamedParts parts = null!;
    ArenaList list = null!;
    ArenaPane pane = null!;
    ArenaFoot foot = null!;
    QueueCard card = null!;
    ScoreBoard board = null!;
    bool showsScore;

    protected override string Tag => "[Qel Arena]";
    protected override Element? MainButton => card.MainButton;

    /// <summary>
    /// Made on first use and then kept, because a field initialiser could not refer to this
    /// instance's PaintSoon and After.
    /// </summary>
    ArenaQueues Queues => field ??= new(source, PaintSoon, After);

    /// <summary>While the world is not ready, the board waits for the next opening.</summary>
    public static void OpenScore()
    {
        // Set before Open, so that the window already comes up on the board. Without an instance
        // nothing is set.
        Instance?.showsScore = true;
        Open();
    }

    protected override void Listen(Wiring wiring)
    {
        wiring.Events([EVENTS.ARENA_LIST_UPDATE, EVENTS.ARENA_SCORE_SETUP, EVENTS.ARENA_SCORE_UPDATE, EVENTS.CURRENCY_UPDATE], PaintSoon);
        wiring.Event("ARENA_MASTER_CLICK", () =>
        {
            // Leaves the board first, so that the click leads to the arenas; Opened still turns to
            // the board while a match is live.
            LeaveTheBoard();
            Open();
        });
        ListenToTheServer(wiring);
    }

    protected override void Build(Wiring wiring)
    {
        parts = new(Root);
        QelHudFx.AttachSoftPool(parts["ar_lit"], static () => pool, aspect: 2.4f);
        wiring.Click(parts["ar_scrim"], Dismiss);
        wiring.Tap(parts["ar_leave"], Dismiss);
        var page = parts["ar_queue"];
        list = new(page, source, Queues, TurnToArena);
        pane = new(wiring, parts["ar_pane"], source, PaintSoon);
        foot = new(wiring, page, source, Queues, OnGo);
        card = new(wiring, parts["ar_ask"], source, Queues, PaintSoon);
        board = new(parts["ar_score"], source);
    }

    protected override void Opened(Wiring wiring)
    {
        // "|=" keeps what OpenScore has asked for and adds the live match. A countdown alone does
        // not bring up the board.
        showsScore |= source.MatchPhase == Phase.Live;
        pane.FoldHowTo();
        card.Withdraw();
        source.RequestList();
        // Nothing else repaints as time passes, so this keeps the clocks running.
        wiring.Every(Root, 1000, PaintSoon, 1000);
    }

    protected override void Dismiss()
    {
        LeaveTheBoard();
        base.Dismiss();
    }

    /// <summary>A match is over for good once its result has been seen.</summary>
    void LeaveTheBoard()
    {
        // Reads showsScore before it is cleared. An ended match whose board was not shown stays
        // Ended, and OnGo goes on leading to its result.
        if (showsScore && source.MatchPhase == Phase.Ended) source.Enter(Phase.None);
        showsScore = false;
    }

    protected override bool CloseLayer() => card.Withdraw();

    void BeginMatch()
    {
        Queues.LeaveTheQueues();
        // A match can be set up before the window has ever been built, and the card does not exist
        // until then.
        if (IsBuilt) card.Withdraw();
    }

    void TurnToArena()
    {
        pane.FoldHowTo();
        Queues.ForgetTrouble();
        PaintSoon();
    }

    /// <summary>
    /// A match in any phase comes first, then leaving the queue. The card is raised only when no
    /// request is pending and no other arena has the player queued.
    /// </summary>
    void OnGo()
    {
        if (list.Cur is not { } arena) return;
        if (source.MatchPhase != Phase.None)
        {
            QelUIAudio.Tick();
            OpenScore();
        }
        else if (source.Queued(arena)) Queues.Leave(arena);
        else if (!Queues.IsBusy && Queues.QueuedOther(arena) is null) card.Ask(arena);
    }

    protected override void Paint()
    {
        parts.Show("ar_queue", !showsScore);
        parts.Show("ar_score", showsScore);
        parts.Set("ar_t", showsScore ? "ARENA SCORE" : "THE ARENAS");
        parts.Set("ar_rup_v", source.HavePurse ? QelNum.N(source.Purse(VeridaId)) : "-");
        parts.Set("ar_rup_k", source.PurseName);
        if (showsScore) board.Paint();
        // Comes before the pane, the foot and the card, because it replaces a choice that has left
        // the list, and they are given Cur.
        list.Paint();
        pane.Paint(list.Cur);
        foot.Paint(list.Cur);
        // Null while the board is up, so that the card has no arena to ask about.
        card.Paint(showsScore ? null : list.Cur);
    }
}
