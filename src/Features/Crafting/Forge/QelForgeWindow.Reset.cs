/*
 * Asks for an item's socket detail, keeps it fresh and sends the reclaim, destroy and collect
 * requests. RequestReset sends the question, HandleReset takes the answer and TakeDetail stores it
 * and plans the next one. CommitReset and CollectSocket begin a rite that HandleReset ends, and
 * both outcomes ask for the detail again because the sockets may have changed. WatchReset, meant
 * to be called repeatedly, handles timeouts, renewals and the countdown.
 */
using Selvane;

namespace Qel;

// Emptying sockets: the detail of an item's gems, and the three things that can be done with one.
public sealed partial class QelForgeWindow
{
    /// <summary>Seconds after which the detail is asked for again.</summary>
    const float ResetEvery = 30;
    const string Unanswered = "The server did not answer. Tap the item to ask again.";

    readonly OpenQuestions<long> detailsAsked = new();
    ResetData? reset;
    ResetSock? askSock;
    bool resetPending;
    double resetAskedAt, resetNextAt;
    string resetErr = "";
    int rstCurrency = VeridaId, lastSecond = -1;

    /// <summary>The detail, if it is of the chosen item.</summary>
    ResetData? Detail => reset?.itemOid == targetOid ? reset : null;

    /// <summary>
    /// A held amount of 0 is taken as not known, and the purse told with the detail is used
    /// instead.
    /// </summary>
    long ResetPurse(int currency) =>
        Src.Purse(currency) is not 0 and var held ? held : (currency == DovozId ? reset?.purseT : reset?.purseR) ?? 0;

    static long ResetPrice(ResetSock? socket, int currency) => (currency == DovozId ? socket?.dovoz : socket?.verida) ?? 0;

    /// <summary>
    /// Counts down locally from the detail's arrival: 90 seconds left, read 12.7 seconds later,
    /// gives 78.
    /// </summary>
    int LeftS(ResetSock? socket) => socket is null || reset is null ? 0 : Math.Max(0, socket.leftS - (int)(Now - reset.at));

    void RequestReset()
    {
        if (Find(targetOid) is not { } item) return;
        resetPending = true;
        resetAskedAt = Now;
        // Holds until an answer sets a better time, so a lost question is repeated too.
        resetNextAt = Now + ResetEvery;
        detailsAsked.Asked(targetOid);
        Src.ResetDetail(item);
    }

    void OpenResetAsk(ResetSock? socket, Ask kind)
    {
        if (socket is null || Busy || QelAltarVeil.Up) return;
        askSock = socket;
        OpenAsk(kind);
    }

    bool CommitReset(SelvaneInventoryItem item)
    {
        // False means that nothing was sent and no rite was begun.
        if (askSock is not { } socket) return false;
        // Only a reclaim is checked against the purse; destroying goes ahead without a price
        // check.
        if (ask == Ask.AskReclaim && ResetPurse(rstCurrency) < ResetPrice(socket, rstCurrency))
        {
            resetErr = $"Not enough {CurName(rstCurrency)}.";
            return false;
        }
        var action = ask == Ask.AskReclaim ? "reclaim" : "destroy";
        BeginRite();
        Src.ResetSocket(item, socket.id, action, rstCurrency);
        return true;
    }

    void CollectSocket(ResetSock? socket)
    {
        if (Busy || socket is null || Cur is not { } item) return;
        BeginRite();
        Src.ResetSocket(item, socket.id, "collect", rstCurrency);
    }

    void HandleReset(string phase, ReplyReader reply)
    {
        // Answers also come when no reset rite is running; those refresh the detail but end
        // nothing.
        var isAwaited = Busy && ritualKind == KindReset;
        switch (phase)
        {
            case "Update" when detailsAsked.TakeReply():
                // The detail is filed under the item it was asked for, so Detail hides it if
                // another has been chosen since.
                TakeDetail(ResetData.Read(reply, detailsAsked.Latest ?? targetOid));
                break;
            case "Completed":
                resetErr = "";
                if (isAwaited) Finish(VerdictOf(ResetOutcome.Read(reply)));
                RequestReset();
                break;
            case "Failed":
                resetErr = reply.Text("ErrorMsg").Or("The server refused the reset. Nothing was taken.");
                if (isAwaited) CloseAsk();
                RequestReset();
                break;
        }
    }

    void TakeDetail(ResetData detail)
    {
        reset = detail;
        resetPending = false;
        // Only the timeout message is cleared; a refusal by the server stays to be read.
        if (resetErr == Unanswered) resetErr = "";
        // COLLECT is due the moment a wait is over.
        var waits = detail.socks.Where(socket => socket.state == "reclaiming").Select(socket => (float)Math.Max(1, socket.leftS));
        // The earliest wait decides, or ResetEvery if that is sooner: waits of 12 and 45 seconds
        // give 12. The floor of 1 second keeps a wait already at 0 from causing a request at every
        // check.
        resetNextAt = Now + waits.Append(ResetEvery).Min();
    }

    /// <summary>
    /// A result not listed here counts as won and is shown in the server's own word. Only a reclaim
    /// mentions the charge.
    /// </summary>
    static Verdict VerdictOf(ResetOutcome outcome)
    {
        var gem = outcome.gemName.Or("the gem");
        var charge = outcome.charged >= 1 ? $"\n{Money(outcome.charged, outcome.currency)} was charged." : "";
        return outcome.result switch
        {
            "reclaiming" => Verdict.Won(
                "RECLAIMING", $"{gem} left the socket. It comes back to your bag when the wait is over: COLLECT it on this tab.{charge}"),
            "destroyed" => Verdict.Lost("DESTROYED", $"{gem} is gone. The socket is empty."),
            "collected" => Verdict.Won("COLLECTED", $"{gem} is back in your bag."),
            _ => Verdict.Won("DONE", $"The server answered: {outcome.result}."),
        };
    }

    void WatchReset()
    {
        if (tab != TabReset || !HasTarget || QelAltarVeil.Up) return;
        if (resetPending && Now - resetAskedAt > QuoteWait)
        {
            resetPending = false;
            // An earlier error is kept rather than overwritten by the timeout.
            resetErr = resetErr.Or(Unanswered);
            detailsAsked.GiveUp();
            PaintSoon();
        }
        // Not while a confirmation is open, so the detail behind the question is not renewed by
        // the timer.
        if (!resetPending && Now >= resetNextAt && st != State.Confirm) RequestReset();
        // The clocks show whole seconds, so they are painted at most once for each.
        if ((int)Now == lastSecond || st != State.Idle) return;
        lastSecond = (int)Now;
        PaintClocks();
    }
}
