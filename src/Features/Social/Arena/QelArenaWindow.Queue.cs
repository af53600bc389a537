/*
 * Leads a press on the queue button to a request and follows that request to its end. OnGo decides
 * what the press means: leaving goes straight to Request, while joining first raises a card
 * through Ask, whose buttons reach Request through Enqueue. One request can be pending at a time.
 * It ends when SettleQueue finds it fulfilled, EndWith brings a refusal, GiveUp reports silence or
 * LeaveTheQueues drops it.
 */
using Selvane;

namespace Qel;

// Joining and leaving a queue. The server sends no clock for it, so the window keeps its own.
public sealed partial class QelArenaWindow
{
    /// <summary>
    /// The refresh has to fall well inside the pending window, so that the list it brings can
    /// settle the request before GiveUp speaks.
    /// </summary>
    const float PendingWindow = 8, RefreshAfter = 1.5f;
    const string Silence = "No answer from the server yet. The list refreshes when it does - try again if it stays silent.";

    /// <summary>
    /// A record, because SettleQueue compares it by value with the pending request.
    /// </summary>
    sealed record Pending(int ArenaId, bool IsLeaving);

    /// <param name="IsFromTap">The wait began with a request of this client's.</param>
    sealed record Wait(double Since, bool IsFromTap);

    readonly InFlight<Pending> pending = new(PendingWindow);
    readonly Dictionary<int, Wait> waits = [];
    Routine? refresh;
    /// <summary>The arena that the card asks about.</summary>
    int? asked;
    /// <summary>Why the last request has come to nothing: the server's refusal, or its silence.</summary>
    string trouble = "";

    protected override Element? MainButton => asked is null ? null : parts["ar_ask_go"];

    bool Queued(ArenaEntry arena) => arena.ArenaQueued || Src.QueuedIds.Contains(arena.ArenaId);

    ArenaEntry? QueuedOther => Src.Arenas.FirstOrDefault(arena => arena.ArenaId != selId && Queued(arena));

    /// <summary>
    /// The subtraction binds tighter than "??". For an arena without a wait the whole difference is
    /// null and becomes 0, rather than the time since the start of the game.
    /// </summary>
    string QueueClock(ArenaEntry arena) => ClockText.Minutes(Clock.UnscaledTime - waits.GetValueOrDefault(arena.ArenaId)?.Since ?? 0);

    void BuildQueue(Wiring wiring)
    {
        wiring.Click(parts["ar_go"], OnGo);
        wiring.Tap(parts["ar_ask_no"], () => Ask(null));
        wiring.Click(parts["ar_ask_go"], () => Enqueue(Src.JoinSolo));
        wiring.Click(parts["ar_ask_party"], () => Enqueue(Src.JoinGroup));
        // The second half of a double click was meant for the button that raised the card.
        wiring.On<Click>(parts["ar_ask_dim"], click =>
        {
            if (click.Clicks < 2) Ask(null);
        });
    }

    /// <summary>
    /// The cases are tried in order: a match in any phase leads to the board, a queued arena is
    /// left, and only then may the card be raised. It is not raised while a request is pending or
    /// the player is queued elsewhere.
    /// </summary>
    void OnGo()
    {
        if (Cur is not { } arena) return;
        if (Src.MatchPhase != Phase.None)
        {
            QelUIAudio.Tick();
            OpenScore();
        }
        else if (Queued(arena)) Request(arena, Src.Leave, isLeaving: true);
        else if (!pending.IsBusy && QueuedOther is null) Ask(arena);
    }

    void Ask(ArenaEntry? arena)
    {
        asked = arena?.ArenaId;
        if (arena is not null) parts["ar_ask_card"].PlayIn("k-in");
        PaintSoon();
    }

    void Enqueue(Action<ArenaEntry> join)
    {
        // The choice may have changed since the card was raised. Then nothing is sent, and the
        // card closes all the same.
        if (Cur is { } arena && arena.ArenaId == asked) Request(arena, join, isLeaving: false);
        Ask(null);
    }

    void Request(ArenaEntry arena, Action<ArenaEntry> send, bool isLeaving)
    {
        // Begin refuses while another request is pending, and then nothing is sent, sounded or
        // scheduled.
        if (!pending.Begin(new(arena.ArenaId, isLeaving), silent: GiveUp)) return;
        trouble = "";
        send(arena);
        QelUIAudio.Confirm();
        // Stops the refresh of an earlier request, so that one at most is waiting.
        refresh?.Stop();
        refresh = After(RefreshAfter, () => Src.RequestList());
        PaintSoon();
    }

    void EndWith(string refusal)
    {
        if (refusal.Length == 0 || !pending.IsBusy) return;
        pending.Land();
        trouble = refusal;
        PaintSoon();
    }

    void GiveUp()
    {
        trouble = Silence;
        PaintSoon();
    }

    void SettleQueue()
    {
        var queued = Src.QueuedIds;
        // The ids are copied first, so the dictionary is not changed while it is being read.
        foreach (var id in waits.Keys.Except(queued).ToArray()) waits.Remove(id);
        // TryAdd keeps the start of a wait that is already running. This has to come before
        // LandIf, while the pending request can still show that the wait began with a tap.
        foreach (var id in queued) waits.TryAdd(id, new(Clock.UnscaledTime, IsFromTap: pending.About == new Pending(id, IsLeaving: false)));
        // Joining 7 is fulfilled once 7 is among the queues (true != false), leaving 7 once it is
        // gone (false != true).
        pending.LandIf(request => queued.Contains(request.ArenaId) != request.IsLeaving);
        // Only the notice of silence is disproved by an answer; a refusal stays.
        if (trouble == Silence) trouble = "";
    }

    void LeaveTheQueues()
    {
        waits.Clear();
        pending.Land();
        asked = null;
        trouble = "";
    }

    void PaintAsk()
    {
        // The question lapses when another arena is chosen or the board takes over.
        if (asked != selId || showsScore) asked = null;
        parts.Mark("ar_ask", "rpc--on", asked is not null);
        if (asked is null || Cur is not { } arena) return;
        // An arena with one per side has no room for a party.
        var offersParty = Src.PartySize > 0 && arena.Side > 1;
        parts.SetPlain("ar_ask_s", Facts(arena.Title, arena.TypeName, arena.SizeChip));
        parts.Set("ar_ask_purse", Src.HavePurse ? $"{QelNum.N(Src.Purse(VeridaId))} {PurseName}" : "purse not up yet");
        parts.Set("ar_ask_note", QelLocalize.T("The wire carries no entry fee and no reward line, so none is shown here. Leaving the queue costs nothing.")
            + (offersParty ? "  " + QelLocalize.T($"You have a party of {Src.PartySize}: queue alone, or bring them.") : ""));
        parts.Set("ar_ask_go_t", offersParty ? "QUEUE ALONE" : "QUEUE");
        parts.Show("ar_ask_party", offersParty);
    }
}
