using Selvane;
using static Qel.AltarItems;

namespace Qel;

// From the press on GO to the server's last word on a rite.
public sealed partial class QelForgeWindow
{
    enum Ask { AskNone, AskRite, AskReclaim, AskDestroy }

    const int KindEnchant = TabUpgrade, KindSocket = TabSocket, KindReset = TabReset, KindTransfer = TabTransfer;
    /// <summary>Seconds for a committed rite to start, and for one that has run its length to end.</summary>
    const float CommitWait = 8;
    /// <summary>In seconds, whatever the server says: the window waits for its end.</summary>
    const float ShortestRite = 0.6f, LongestRite = 120;

    static readonly string[] Channels = ["EnchantingMsg", "SocketingMsg", "SocketResetMsg"];
    static readonly string[] KindWords = ["Enchanting", "Socketing", "SocketReset"];

    Ask ask;
    double commitAt, ritualStart;
    /// <summary>0 until the server has started it.</summary>
    float ritualLen;
    bool commitFailed;

    /// <summary>Tabs cannot be changed while a rite runs.</summary>
    int ritualKind => tab;

    /// <summary>Transfers share the channel of upgrades.</summary>
    static int Chan(int kind) => kind == KindTransfer ? KindEnchant : kind;

    void PressGo()
    {
        if (Busy || QelAltarVeil.Up) return;
        if (st == State.Result) DismissResult();
        else if (!HasTarget) PickCurrent();
        else if (tab == TabReset) return;
        else if (!IsReady) OpenPicker(tab switch { TabSocket => Picker.PickGem, TabTransfer => Picker.PickDonor, _ => Picker.PickStone });
        else if (quotePending) return;
        else if (quoteTimedOut || !QuoteMatches)
        {
            RequestQuote();
            Ticked();
        }
        else if (!Poor && !Refused) Proceed();
    }

    void Proceed()
    {
        if (DonorsMissing > 0)
        {
            OpenPicker(Picker.PickDonor, Math.Min(donorOids.Count, MaxDonors - 1));
            return;
        }
        // The card shows the newest price, not the one that has stood on the page for minutes.
        RequestQuote();
        OpenAsk(Ask.AskRite);
    }

    void OpenAsk(Ask kind)
    {
        st = State.Confirm;
        ask = kind;
        Piece("fg_ask_card").PlayIn("k-in");
        Ticked();
    }

    void CloseAsk()
    {
        st = State.Idle;
        ask = Ask.AskNone;
        askSock = null;
    }

    void CancelAsk()
    {
        if (st != State.Confirm) return;
        CloseAsk();
        Baseline(reask: false);
        Ticked();
    }

    void CommitAsk()
    {
        if (st != State.Confirm || QelAltarVeil.Up) return;
        if (Cur is { } item && (ask == Ask.AskRite ? CommitRite(item) : CommitReset(item))) return;
        CloseAsk();
        Baseline(reask: false);
        PaintSoon();
    }

    /// <summary>Without an aid that has left the bags, a rite risks more than its card has said.</summary>
    bool IsAllAtHand => tab switch
    {
        TabUpgrade => Oid(Aid) == aidOid && Oid(Aid2) == aid2Oid,
        TabTransfer => Donors.Count == donorOids.Count,
        _ => true,
    };

    bool CommitRite(SelvaneInventoryItem item)
    {
        if (!QuoteMatches || Refused || Poor || !IsReady || !IsAllAtHand) return false;
        before = new(
            item.enchantLeval, GemSockets.Filled(item, Gem?.sockettype), CountOf(gemTemplate), Purse, Altar?.qelLevel ?? 0,
            Stone?.name, [.. new[] { Aid, Aid2 }.OfType<SelvaneInventoryItem>().Select(static aid => aid.name)], [.. donorOids]);
        done = null;
        hasSeenChange = false;
        BeginRite();
        if (tab == TabTransfer) Src.Transfer(item, Donors, trCurrency);
        else if (tab == TabSocket) Src.Socket(item, GemInBag);
        else Src.Enchant(item, Stone, Aid, Aid2);
        return true;
    }

    void BeginRite()
    {
        st = State.Ritual;
        ask = Ask.AskNone;
        askSock = null;
        commitAt = Now;
        ritualStart = Now;
        ritualLen = 0;
        awaitVerdict = false;
        commitFailed = false;
        resetErr = "";
        QelUIAudio.Confirm();
        PaintSoon();
    }

    /// <summary>The urn is answered on the same channel.</summary>
    void OnEnchantingMsg(ReplyReader reply)
    {
        if (reply.Text("qelMode") != "urn") Handle(KindEnchant, reply);
    }

    void Handle(int channel, ReplyReader reply)
    {
        var type = reply.Text("PluginMessageType");
        if (!type.StartsWith(KindWords[channel], StringComparison.Ordinal)) return;
        var phase = type[KindWords[channel].Length..];
        if (channel == KindReset) HandleReset(phase, reply);
        else if (phase == "Update") TakeQuote(channel, reply);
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
                ask = Ask.AskNone;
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
        if (awaitVerdict)
        {
            if (Now >= verdictUntil) TryVerdict(timedOut: true);
        }
        else if (ritualLen > 0)
        {
            if (Now - ritualStart > ritualLen + CommitWait) Finish(interrupted);
        }
        else if (Now - commitAt > CommitWait)
        {
            st = State.Idle;
            commitFailed = true;
            Baseline(reask: tab == TabReset);
            PaintSoon();
        }
    }
}
