/*
 * Follows one craft from request to outcome and keeps the receipt line that reports it. Await
 * opens the wait; the phases of CraftingMsg, the events of QelCraftDirect or a call of StopWaiting
 * close it. WatchAnswer closes it after too long a silence, but has to be called regularly, as no
 * timer is set here. awaiting means that an answer is due, casting that a timed cast is running,
 * and IsIdle joins both with the state of Direct. State changes are followed by the changed
 * callback, which lets the owner repaint.
 */
using System.Globalization;
using Selvane;
using static System.FormattableString;
using static Qel.QelCraftingWindow;

namespace Qel;

/// <summary>A craft from the request to its last answer, and the line that tells of it.</summary>
sealed class CraftRequest
{
    /// <summary>Seconds of silence after which the buttons come free.</summary>
    const int CraftWindow = 20;
    public const string Work = "work", Good = "good", Bad = "bad";
    const string RollFailed = "The roll failed - materials spent, nothing made.";

    readonly Action changed, reshelve;
    /// <summary>The time when the server was asked or last heard of; during a timed craft, the time when that is to end.</summary>
    double askedAt;
    /// <summary>
    /// How many crafts were asked for, and how many have ended made or failed. The wait closes once
    /// the last two together reach the first.
    /// </summary>
    int askedCount, doneCount, failCount;
    (string Text, string? Kind) receipt;

    /// <param name="reshelve">Bags and book have to be read anew.</param>
    public CraftRequest(Wiring wiring, Action changed, Action reshelve)
    {
        this.changed = changed;
        this.reshelve = reshelve;
        wiring.Reply("CraftingMsg", OnCraftingMsg);
        wiring.Event(EVENTS.CASTING_STARTED, cast => FollowCast(cast.eventArgs, hasStarted: true));
        wiring.Event(EVENTS.CASTING_CANCELLED, cast => FollowCast(cast.eventArgs, hasStarted: false));
        QelCraftDirect.Crafted += OnCrafted;
        QelCraftDirect.Said += OnSaid;
        wiring.AtEnd(() =>
        {
            QelCraftDirect.Crafted -= OnCrafted;
            QelCraftDirect.Said -= OnSaid;
        });
    }

    /// <summary>Something was made.</summary>
    public event Action? Made;

    public bool awaiting { get; private set; }
    public bool casting { get; private set; }
    /// <summary>
    /// Having no Direct at all counts as not busy.
    /// </summary>
    public bool IsIdle => !awaiting && !casting && Direct is not { Busy: true };

    public void Await(int count, string what)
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

    /// <summary>Forgets an earlier one that was still waited for.</summary>
    public void Open()
    {
        StopWaiting();
        Receipt("Nothing sent yet.");
    }

    /// <summary>
    /// Does not call changed; callers follow it with a Receipt or call changed themselves.
    /// </summary>
    public void StopWaiting()
    {
        awaiting = false;
        casting = false;
    }

    public void WatchAnswer()
    {
        // During a timed craft askedAt lies in the future and the difference is negative. A start
        // heard at second 100 with 30 seconds to go sets it to 130, so the wait is given up after
        // 150.
        if (!awaiting || Clock.UnscaledTime - askedAt <= CraftWindow) return;
        StopWaiting();
        Receipt($"The server has not answered in {CraftWindow} seconds. Check your bag before asking again.", Bad);
    }

    public void Receipt(string text, string? kind = null)
    {
        receipt = (text, kind);
        changed();
    }

    public void Paint(Element line)
    {
        line.Need<Label>("cw_rct").Text = receipt.Text;
        foreach (var one in (string[])[Work, Good, Bad]) line.Classes.Set($"cw__receipt--{one}", one == receipt.Kind);
    }

    void OnCraftingMsg(ReplyReader reply)
    {
        var phase = reply.Text("PluginMessageType");
        if (phase.Length == 0) return;
        // Set before the phase is examined, so even an unknown phase counts as a sign of life and
        // restarts the silence.
        askedAt = Clock.UnscaledTime;
        switch (phase)
        {
            case "CraftingStarted":
                var seconds = Math.Max(0, reply.Int("creationTime"));
                askedAt += seconds;
                // This message can end a cast but not begin one; that is left to FollowCast.
                casting = casting && seconds > 0;
                changed();
                return;
            case "CraftingCompleted":
                TakeMade(reply);
                break;
            case "CraftingFailed":
                failCount++;
                Receipt($"Refused: {reply.Text("ErrorMsg").Or("the server gave no reason")}", Bad);
                break;
            case "CraftingInterrupted":
                // Closes the wait whatever the counts say, because the rest of the batch will not
                // be reported.
                awaiting = false;
                Receipt("Interrupted - the rest of the batch was not made.", Bad);
                break;
            default:
                // Skips the shared ending below, so an unknown phase does not clear casting.
                return;
        }
        casting = false;
        // With 3 asked for, 2 made and 1 refused close the wait; after 2 made alone it stays open.
        if (askedCount > 0 && doneCount + failCount >= askedCount) awaiting = false;
        changed();
    }

    void TakeMade(ReplyReader reply)
    {
        // Each row adds one to doneCount, whatever its Count, and a Count below 1 is read as 1.
        // Rows without an item id are counted but not named in the receipt.
        var entries = reply.Rows("num").Select(i => (Item: reply.Int($"item{i}Id"), Count: Math.Max(1, reply.Int($"item{i}Count")))).ToList();
        doneCount += entries.Count;
        var made = string.Join(",  ", entries.Where(entry => entry.Item > 0).Select(entry => $"{Src.ItemName(entry.Item)} x{entry.Count}"));
        // A completed phase without rows means that the roll failed, so it counts as a failure.
        if (entries.Count == 0)
        {
            failCount++;
            Receipt(RollFailed, Bad);
        }
        else if (made.Length > 0)
        {
            Receipt($"Made {made}.", Good);
            Made?.Invoke();
        }
    }

    /// <param name="cast">Its length in seconds, and who casts.</param>
    void FollowCast(string?[]? cast, bool hasStarted)
    {
        // Only a known caster other than the player is passed over. An oid of 0, or having no
        // player yet, lets the event through.
        var isAnothers = CombatArgs.ParseOid(cast?.ElementAtOrDefault(1)) is not 0 and var caster
            && QelSafeClient.HasPlayer && caster != QelSafeClient.PlayerOid;
        if (isAnothers || !awaiting) return;
        // Parsed with the invariant culture, so "2.5" reads the same where the comma is the
        // decimal sign. A cancelled cast gives false without parsing.
        casting = hasStarted && float.TryParse(cast?.FirstOrDefault(), CultureInfo.InvariantCulture, out var seconds) && seconds > 0;
        changed();
    }

    void OnCrafted(CraftReceipt made)
    {
        StopWaiting();
        // Before the receipt, because Receipt calls changed and that repaint should already read
        // the new bags and book.
        reshelve();
        if (made.made < 1)
        {
            Receipt(made.text.Or(RollFailed), Bad);
            QelUIAudio.AltarFail();
            return;
        }
        var count = Math.Max(1, made.qty);
        Receipt(made.text.Or($"Made {Src.ItemName(made.tid)} x{count}."), Good);
        Made?.Invoke();
        QelUIAudio.AltarSuccess();
        if (made.tid > 0) QelOverlay.Received(made.tid, count);
    }

    void OnSaid(string text, bool warns)
    {
        StopWaiting();
        // An empty text ends the wait but leaves the last receipt standing, which is why changed
        // is called separately below.
        if (text.Length > 0) Receipt(text, warns ? Bad : Good);
        changed();
    }
}
