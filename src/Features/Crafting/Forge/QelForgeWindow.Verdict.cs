/*
 * Decides how a completed rite ended by comparing the item as it is now with the snapshot in
 * before, helped by the server's outcome in done where there is one. AwaitVerdict starts a wait of
 * VerdictWait seconds. During it FollowTheBags calls TryVerdict at each bag or gear update, and
 * WatchRite calls it with timedOut when the wait is over. The reader for the rite's kind returns
 * null for "not yet", and Finish turns a verdict into State.Result until DismissResult clears it.
 */
using Item = Selvane.SelvaneInventoryItem;

namespace Qel;

// The verdict is read from the item, once the bags have caught up with the server's word.
public sealed partial class QelForgeWindow
{
    /// <summary>
    /// Title is more than display text: Finish looks for "DESTROYED" at its start to choose the
    /// breaking effect, so rewording it changes behaviour.
    /// </summary>
    sealed record Verdict(bool IsWin, string Title, string Words)
    {
        public static Verdict Won(string title, string words) => new(true, title, words);
        public static Verdict Lost(string title, string words) => new(false, title, words);
    }

    /// <summary>Seconds that the bags are waited for.</summary>
    const float VerdictWait = 4;
    const string Unread = "COMPLETED  ·  UNREAD", NoItem = "NO ITEM TO READ";

    static readonly Verdict interrupted = Verdict.Lost("INTERRUPTED", "The server interrupted the ritual. Check the item and your purse.");
    static readonly Verdict itemIsGone = Verdict.Lost(NoItem, "The ritual completed but the item is no longer in your bag or on you.");
    static readonly Verdict nothingChanged =
        Verdict.Lost(Unread, "The server reported the ritual complete but nothing changed as seen from here. Check the item.");

    Snapshot? before;
    Outcome? done;
    Verdict verdict = nothingChanged;
    bool awaitVerdict, resultPendingShow;
    /// <summary>Bags or gear have been told anew since the commit.</summary>
    bool hasSeenChange;
    /// <summary>
    /// While this is 0, the bags may still show the state from before the rite, so TryVerdict does
    /// not read them unless time is up.
    /// </summary>
    int updatesSinceComplete;
    double verdictUntil;

    /// <summary>
    /// The timer is set one tick past the deadline, 4 + 50 / 1000 = 4.05 seconds, so that WatchRite
    /// finds verdictUntil already passed.
    /// </summary>
    void AwaitVerdict()
    {
        awaitVerdict = true;
        updatesSinceComplete = 0;
        verdictUntil = Now + VerdictWait;
        // Also behind a closed window: later on, the item may have gone other ways.
        After(VerdictWait + TickMs / 1000, WatchRite);
    }

    void TryVerdict(bool timedOut)
    {
        // Finish clears awaitVerdict, so a timer or update that comes after the verdict does
        // nothing here. A time-out goes on even if no update ever came.
        if (!awaitVerdict || updatesSinceComplete == 0 && !timedOut) return;
        // Without a snapshot there is nothing to compare with, and the time-out then ends in
        // nothingChanged.
        var read = before is null ? null : ritualKind switch
        {
            KindSocket => ReadSetting(Cur, before),
            KindTransfer => ReadTransfer(Cur, before, timedOut),
            _ => ReadUpgrade(Cur, before, timedOut),
        };
        if (read is not null || timedOut) Finish(read ?? nothingChanged);
    }

    /// <summary>Null while it cannot be told. The spent stone may well be told before the raised item is.</summary>
    Verdict? ReadUpgrade(Item? item, Snapshot was, bool timedOut)
    {
        // Each piece brings its own leading line break, so the text can be hung on any sentence
        // below and vanishes when nothing was laid. The stone goes in front of the aids.
        var spent = string.Concat(was.aids.Select(static aid => $"\n{aid} was spent."));
        if (was.stoneName is { Length: > 0 }) spent = $"\n{was.stoneName} was {(done is { stoneKept: true } ? "kept" : "spent")}.{spent}";
        // A missing item is DESTROYED only on the server's word of a break. With no outcome,
        // another kind of destruction or a time-out it is merely gone; otherwise null leaves room
        // for a later update to show it again.
        if (item is null)
            return done is { result: "break", destroyed: true }
                ? Verdict.Lost("DESTROYED", $"{done.itemName.Or("the item")} broke at +{was.level} and is gone.{spent}")
                : done is null or { destroyed: true } || timedOut ? itemIsGone : null;

        var name = item.ShownName;
        var level = item.enchantLeval;
        // Waits until item and outcome agree: told +7 while the item still shows +6, this returns
        // null. A negative level in the outcome is not compared. Without an outcome, one update
        // since the commit is enough to trust the item.
        if (done is null ? !hasSeenChange : done.destroyed || done.level >= 0 && done.level != level) return null;
        if (level > was.level)
            return Verdict.Won($"SUCCESS  ·  +{level}", $"{name} is now +{level}{(level > was.level + 1 ? " (two rungs at once)" : "")}.{spent}");
        // Comes before the plain fall, which would otherwise take +5 to +0 as well. An item that
        // was at +0 and still is goes on to STAYS +0, unless the outcome says "reset".
        if (done?.result == "reset" || level == 0 && was.level > 0)
            return Verdict.Lost("FAILED  ·  RESET TO +0", $"{name} fell from +{was.level} to +0.{spent}");
        if (level < was.level) return Verdict.Lost($"FAILED  ·  NOW +{level}", $"{name} fell from +{was.level} to +{level}.{spent}");
        var lost = was.aids.Count == 0 ? "Only the fee" : "The fee";
        return Verdict.Lost($"FAILED  ·  STAYS +{level}", $"{name} stays +{level}. {lost} was lost.{spent}");
    }

    /// <summary>
    /// Socketing has no outcome to lean on, so filled sockets and the gem count must tell. A rise
    /// in filled sockets is tested first, because the gem leaves the bag on success too.
    /// </summary>
    Verdict? ReadSetting(Item? item, Snapshot was)
    {
        if (item is null) return itemIsGone;
        var gem = (Gem?.ShownName).Or("the gem");
        if (GemSockets.Filled(item, Gem?.sockettype) > was.filled) return Verdict.Won("GEM SET", $"{gem} sits in {item.ShownName}.");
        // The gem leaves the bags before worn gear is told anew, and then only the time tells a loss from a slow success.
        var isTold = !IsWorn(item) || Now >= verdictUntil;
        // With 3 such gems before and 2 now, and no socket newly filled, the gem is lost. An
        // unchanged count gives null and the wait goes on.
        return isTold && CountOf(gemTemplate) < was.gemCount
            ? Verdict.Lost("FAILED  ·  GEM LOST", $"{gem} was destroyed. {item.ShownName} is unharmed.")
            : null;
    }

    static Verdict? ReadTransfer(Item? receiver, Snapshot was, bool timedOut)
    {
        if (receiver is null) return Verdict.Lost(NoItem, "The transfer completed but the receiver is no longer in your bag or on you.");
        var name = receiver.name;
        var level = receiver.enchantLeval;
        // Find looks through worn gear and bag, so a donor in either place keeps this false.
        var areDonorsGone = was.donors.TrueForAll(oid => Find(oid) is null);
        // A toLevel of 0 cannot win, since any level would meet it. A receiver raised while a
        // donor remains is not a win yet either: the two may be told in separate updates.
        if (was.toLevel > 0 && areDonorsGone && level >= was.toLevel)
        {
            var donors = was.donors.Count == 1 ? "The donor was" : "The donors were";
            return Verdict.Won($"TRANSFERRED  ·  +{level}", $"{name} now carries +{level}. {donors} dissolved.");
        }
        var left = areDonorsGone ? "" : " and a donor is still in your bag";
        return timedOut ? Verdict.Lost(Unread, $"The server reported the transfer complete but {name} shows +{level}{left}. Check both.") : null;
    }

    void Finish(Verdict read)
    {
        verdict = read;
        st = State.Result;
        ask = Ask.AskNone;
        askSock = null;
        awaitVerdict = false;
        ringHot = 1;
        // Makes the next Opened leave the choice alone, so that a result reached behind a closed
        // window is still shown with its item.
        resultPendingShow = !IsOpen;
        // The reset page would go on calling the socket open until its next detail is due.
        if (ritualKind == KindSocket) reset = null;
        // A reset never plays as a broken item, whatever its title says.
        FxVerdict(read.IsWin, broke: ritualKind != KindReset && read.Title.StartsWith("DESTROYED", StringComparison.Ordinal));
        PaintSoon();
    }

    void DismissResult()
    {
        if (st != State.Result) return;
        st = State.Idle;
        done = null;
        // Only the gem is dropped; the item stays for another go. The quote is asked for anew
        // because the rite may have changed what it was based on.
        gemTemplate = NoGem;
        Baseline(reask: true);
        Ticked();
    }
}
