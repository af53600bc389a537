using Selvane;

namespace Qel;

// From the choice of its pieces to the server's last word on a rite.
public sealed partial class QelForgeWindow
{
    public const int KindEnchant = TabUpgrade, KindSocket = TabSocket, KindReset = TabReset, KindTransfer = TabTransfer;

    /// <summary>Seconds for a committed rite to start, and for one that has run its length to end.</summary>
    const float CommitWait = 8;
    /// <summary>Seconds that the bags are waited for, from which the verdict is read.</summary>
    const float VerdictWait = 4;
    /// <summary>In seconds, whatever the server says: the window waits for its end.</summary>
    const float ShortestRite = 0.6f, LongestRite = 120;

    static readonly string[] Channels = ["EnchantingMsg", "SocketingMsg", "SocketResetMsg"];
    static readonly string[] KindWords = ["Enchanting", "Socketing", "SocketReset"];

    static readonly Verdict interrupted = Verdict.Lost("INTERRUPTED", "The server interrupted the ritual. Check the item and your purse.");
    static readonly Verdict nothingChanged =
        Verdict.Lost(Verdict.Unread, "The server reported the ritual complete but nothing changed as seen from here. Check the item.");

    double commitAt, ritualStart;
    /// <summary>0 until the server has started it.</summary>
    float ritualLen;
    /// <summary>No word has come for so long that the player wonders.</summary>
    bool isOverdue;
    bool commitFailed;

    Outcome? done;
    Verdict verdict = nothingChanged;
    bool awaitVerdict, resultPendingShow;
    /// <summary>Bags or gear have been told anew since the commit.</summary>
    bool hasSeenChange;
    int updatesSinceComplete;
    double verdictUntil;

    /// <summary>Tabs cannot be changed while a rite runs.</summary>
    int ritualKind => tab;

    /// <summary>The earliest time at which the server's next word was due.</summary>
    double DueAt => ritualLen > 0 ? ritualStart + ritualLen : commitAt;

    /// <summary>Transfers share the channel of upgrades.</summary>
    internal static int Chan(int kind) => kind == KindTransfer ? KindEnchant : kind;

    /// <summary>Holds the choice against the bags, and asks the server about it if it has not yet.</summary>
    void Baseline(bool reask)
    {
        if (Busy) return;
        foreach (var page in pages) page.DropWhatIsGone();
        Page.Place.DropWhatIsGone();
        Page.Baseline(reask);
    }

    void PickCurrent() => OpenPicker(Page.ItemSlot);

    public void OpenPicker(Picker slot, int index = 0)
    {
        if (Busy || QelAltarVeil.Up) return;
        if (tab != TabTransfer && slot != Picker.PickReceiver && !Page.HasTarget) slot = Picker.PickItem;
        picker = (picker, pickIndex) == (slot, index) ? Picker.PickNone : slot;
        pickIndex = index;
        picks.PlayIn();
        Changed();
    }

    void ClosePicker()
    {
        picker = Picker.PickNone;
        Changed();
    }

    void IForge.Choose(Picker slot, long key)
    {
        if (Busy || QelAltarVeil.Up) return;
        picker = slot;
        Choose(key);
    }

    /// <param name="key">An item's id, a gem's template, or 0 for none.</param>
    void Choose(long key)
    {
        if (Busy) return;
        Page.OfferOf(picker, pickIndex).Take(key);
        if (key != 0 && picker is Picker.PickItem or Picker.PickReceiver) ring.Arrive();
        picker = Picker.PickNone;
        price.Forget();
        commitFailed = false;
        Baseline(reask: true);
        Changed();
    }

    void PressGo()
    {
        if (Busy || QelAltarVeil.Up) return;
        if (st == State.Result) DismissResult();
        else if (!Page.HasTarget) PickCurrent();
        else Page.PressGo();
    }

    void IForge.OpenAsk()
    {
        st = State.Confirm;
        asks.PlayIn();
        Changed();
    }

    void CancelAsk()
    {
        if (st != State.Confirm) return;
        st = State.Idle;
        Baseline(reask: false);
        Changed();
    }

    void CommitAsk()
    {
        if (st != State.Confirm || QelAltarVeil.Up || Page.Commit()) return;
        st = State.Idle;
        Baseline(reask: false);
        PaintSoon();
    }

    void IForge.BeginRite() => BeginRite();

    void BeginRite()
    {
        st = State.Ritual;
        commitAt = Now;
        ritualStart = Now;
        ritualLen = 0;
        done = null;
        hasSeenChange = false;
        awaitVerdict = false;
        commitFailed = false;
        resets.ForgetError();
        QelUIAudio.Confirm();
        PaintSoon();
    }

    void IForge.EndRite(ForgePage page, Verdict? verdict)
    {
        if (!Busy || page != Page) return;
        if (verdict is null) st = State.Idle;
        else Finish(verdict);
    }

    /// <summary>The urn is answered on the same channel.</summary>
    void OnEnchantingMsg(ReplyReader reply)
    {
        if (reply.Text("qelMode") != "urn") Handle(KindEnchant, reply);
    }

    void Handle(int channel, ReplyReader reply)
    {
        var type = reply.Text("PluginMessageType");
        if (!IsBuilt || !type.StartsWith(KindWords[channel], StringComparison.Ordinal)) return;
        var phase = type[KindWords[channel].Length..];
        if (channel == KindReset) resets.Hear(phase, reply);
        else if (phase == "Update") price.Take(channel, reply);
        // A late word on a rite of another kind must not end this one.
        else if (Busy && channel == Chan(ritualKind)) TakeProgress(phase, reply);
        PaintSoon();
    }

    void TakeProgress(string phase, ReplyReader reply)
    {
        switch (phase)
        {
            case "Started":
                ritualLen = reply.Float("creationTime") is > ShortestRite and var seconds ? MathF.Min(seconds, LongestRite) : ShortestRite;
                st = State.Ritual;
                ritualStart = Now;
                commitFailed = false;
                QelUIAudio.AltarRite();
                break;
            case "Completed" when st == State.Ritual:
                if (ritualKind != KindSocket && reply.Has("qelResult")) done = Outcome.Read(reply);
                AwaitVerdict();
                break;
            case "Failed":
                var reason = reply.Text("ErrorMsg").Or("The server refused the ritual.");
                Finish(Verdict.Lost("REFUSED", $"{reason}\nNothing was charged and nothing was consumed."));
                break;
            case "Interrupted" when st == State.Ritual:
                Finish(interrupted);
                break;
        }
    }

    void WatchRite()
    {
        if (st != State.Ritual) return;
        var late = Now - DueAt;
        if (awaitVerdict)
        {
            if (Now >= verdictUntil) TryVerdict(timedOut: true);
        }
        else if (late <= CommitWait) isOverdue = false;
        // While the line is stalled, the server may be at it all the same, and the outcome comes with the rest.
        else if (NetworkAPI.MayBeUnderWay(Clock.Time - late))
        {
            if (!isOverdue) PaintSoon();
            isOverdue = true;
        }
        else if (ritualLen > 0) Finish(interrupted);
        else
        {
            st = State.Idle;
            commitFailed = true;
            Baseline(reask: tab == TabReset);
            PaintSoon();
        }
    }

    void AwaitVerdict()
    {
        awaitVerdict = true;
        updatesSinceComplete = 0;
        verdictUntil = Now + VerdictWait;
        // Also behind a closed window: later on, the item may have gone other ways.
        After(VerdictWait + TickMs / 1000, WatchRite);
    }

    /// <summary>The verdict is read from the item, once the bags have caught up with the server's word.</summary>
    void TryVerdict(bool timedOut)
    {
        if (!awaitVerdict || updatesSinceComplete == 0 && !timedOut) return;
        var read = Page.Read(new(done, hasSeenChange, timedOut));
        if (read is not null || timedOut) Finish(read ?? nothingChanged);
    }

    void Finish(Verdict read)
    {
        verdict = read;
        st = State.Result;
        awaitVerdict = false;
        resultPendingShow = !IsOpen;
        // The reset page would go on calling the socket open until its next detail is due.
        if (ritualKind == KindSocket) resets.ForgetDetail();
        var broke = ritualKind != KindReset && read.Title.StartsWith("DESTROYED", StringComparison.Ordinal);
        if (IsOpen) results.PlayIn();
        ring.ShowVerdict(read.IsWin, broke, isSeen: IsOpen);
        PaintSoon();
    }

    void DismissResult()
    {
        if (st != State.Result) return;
        st = State.Idle;
        done = null;
        sockets.GemTemplate = SocketPage.NoGem;
        Baseline(reask: true);
        Changed();
    }
}
