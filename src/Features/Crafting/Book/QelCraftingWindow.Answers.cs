/*
 * Follows one craft request from the moment it is sent until the buttons come free. Await sets the
 * counters and the clock. Answers then come by two ways: CraftingMsg replies with cast events,
 * which are counted until the batch is complete, and the events of QelCraftDirect, which end the
 * wait at once. WatchAnswer ends it after too long a silence. Receipt shows each outcome in the
 * window's one line of text.
 */
using System.Globalization;
using Selvane;
using static System.FormattableString;

namespace Qel;

// From the request to its last answer, and the line that tells of it.
public sealed partial class QelCraftingWindow
{
    /// <summary>Seconds of silence after which the buttons come free.</summary>
    const int CraftWindow = 20;
    /// <summary>
    /// Each is also the ending of a style class, as in cw__receipt--good, so the texts must match
    /// the style sheet.
    /// </summary>
    const string Work = "work", Good = "good", Bad = "bad";
    const string RollFailed = "The roll failed - materials spent, nothing made.";

    bool awaiting, casting;
    /// <summary>When the server was asked or last heard of; during a timed craft, when that is to end.</summary>
    double askedAt;
    /// <summary>
    /// The request is complete when doneCount and failCount together reach askedCount.
    /// </summary>
    int askedCount, doneCount, failCount;

    void ListenForAnswers(Wiring wiring)
    {
        wiring.Reply("CraftingMsg", OnCraftingMsg);
        wiring.Event(EVENTS.CASTING_STARTED, cast => FollowCast(cast.eventArgs, hasStarted: true));
        wiring.Event(EVENTS.CASTING_CANCELLED, cast => FollowCast(cast.eventArgs, hasStarted: false));
        QelCraftDirect.Changed += Reshelve;
        QelCraftDirect.Crafted += OnCrafted;
        QelCraftDirect.Said += OnSaid;
        // These events are static and outlive the window. Without this step they would go on
        // calling a window that has ended.
        wiring.AtEnd(() =>
        {
            QelCraftDirect.Changed -= Reshelve;
            QelCraftDirect.Crafted -= OnCrafted;
            QelCraftDirect.Said -= OnSaid;
        });
    }

    /// <summary>
    /// Must run before the request goes out: it resets the counters and the wait, and would wipe
    /// out an answer that came first.
    /// </summary>
    void Await(int count, string what)
    {
        awaiting = true;
        casting = false;
        askedAt = Clock.UnscaledTime;
        askedCount = count;
        doneCount = 0;
        failCount = 0;
        QelUIAudio.Confirm();
        Receipt(Invariant($"Asked for {what} at {Clock.Now:HH:mm:ss}."), Work);
    }

    void StopWaiting()
    {
        awaiting = false;
        casting = false;
    }

    void WatchAnswer()
    {
        // In a timed craft askedAt lies ahead, so the difference is negative until the craft is
        // due to end.
        if (!awaiting || Clock.UnscaledTime - askedAt <= CraftWindow) return;
        StopWaiting();
        Receipt($"The server has not answered in {CraftWindow} seconds. Check your bag before asking again.", Bad);
    }

    /// <summary>
    /// Just one of the three marks stays on. Without a kind they all go off.
    /// </summary>
    void Receipt(string text, string? kind = null)
    {
        if (!IsOpen) return;
        Set("cw_rct", text);
        foreach (var one in (string[])[Work, Good, Bad]) Mark("cw_receipt", $"cw__receipt--{one}", one == kind);
        PaintSoon();
    }

    void OnCraftingMsg(ReplyReader reply)
    {
        var phase = reply.Text("PluginMessageType");
        if (phase.Length == 0) return;
        // Any named phase counts as a sign of life, even one that the switch does not know.
        askedAt = Clock.UnscaledTime;
        switch (phase)
        {
            case "CraftingStarted":
                var seconds = Math.Max(0, reply.Int("creationTime"));
                // A craft of 30 seconds moves the mark 30 seconds ahead, so the wait runs out 50
                // seconds after this message.
                askedAt += seconds;
                // This can only end the casting state. FollowCast is what begins it.
                casting = casting && seconds > 0;
                PaintSoon();
                return;
            case "CraftingCompleted":
                TakeMade(reply);
                break;
            case "CraftingFailed":
                failCount++;
                Receipt($"Refused: {reply.Text("ErrorMsg").Or("the server gave no reason")}", Bad);
                break;
            case "CraftingInterrupted":
                // An interruption ends the whole request, however many answers are still due.
                awaiting = false;
                Receipt("Interrupted - the rest of the batch was not made.", Bad);
                break;
            default:
                return;
        }
        casting = false;
        // Of 5 asked for, 4 made and 1 failed add up to 5, and the buttons come free.
        if (askedCount > 0 && doneCount + failCount >= askedCount) awaiting = false;
        PaintSoon();
    }

    void TakeMade(ReplyReader reply)
    {
        var entries = reply.Rows("num").Select(i => (Item: reply.Int($"item{i}Id"), Count: Math.Max(1, reply.Int($"item{i}Count")))).ToList();
        // An entry counts even without an item id; it is only left out of the text.
        doneCount += entries.Count;
        var made = string.Join(",  ", entries.Where(entry => entry.Item > 0).Select(entry => $"{Src.ItemName(entry.Item)} x{entry.Count}"));
        // A completed craft that lists nothing is counted as a failure. Otherwise the total would
        // never reach askedCount and the wait would run to its time limit.
        if (entries.Count == 0)
        {
            failCount++;
            Receipt(RollFailed, Bad);
        }
        else if (made.Length > 0)
        {
            Receipt($"Made {made}.", Good);
            Strike();
        }
    }

    /// <param name="cast">Its length in seconds, and who casts.</param>
    void FollowCast(string?[]? cast, bool hasStarted)
    {
        // A cast counts as another's only if it names a caster other than 0 and the player is
        // known. In doubt it is taken as the player's own.
        var isAnothers = CombatArgs.ParseOid(cast?.ElementAtOrDefault(1)) is not 0 and var caster
            && QelSafeClient.HasPlayer && caster != QelSafeClient.PlayerOid;
        if (isAnothers || !awaiting) return;
        // The invariant culture reads "2.5" alike on every system. A cancelled cast, or one with
        // no readable length above 0, leaves casting off.
        casting = hasStarted && float.TryParse(cast?.FirstOrDefault(), CultureInfo.InvariantCulture, out var seconds) && seconds > 0;
        PaintSoon();
    }

    void OnCrafted(CraftReceipt receipt)
    {
        // One receipt answers the whole request here, so the counters are not consulted.
        StopWaiting();
        Reshelve();
        if (receipt.made < 1)
        {
            Receipt(receipt.text.Or(RollFailed), Bad);
            QelUIAudio.AltarFail();
            return;
        }
        var count = Math.Max(1, receipt.qty);
        Receipt(receipt.text.Or($"Made {Src.ItemName(receipt.tid)} x{count}."), Good);
        Strike();
        QelUIAudio.AltarSuccess();
        if (receipt.tid > 0) QelOverlay.Received(receipt.tid, count);
    }

    void OnSaid(string text, bool warns)
    {
        // Any word from the service ends the wait. An empty text does so without changing the
        // line.
        StopWaiting();
        if (text.Length > 0) Receipt(text, warns ? Bad : Good);
        PaintSoon();
    }
}
