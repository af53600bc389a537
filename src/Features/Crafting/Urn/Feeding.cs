using Selvane;
using static Qel.QelUrnWindow;
using static Qel.UrnOffer;

namespace Qel;

/// <summary>The way of an offer to the urn and back: asking the player, sending it, and the verdict. It also asks how full the urn is.</summary>
/// <param name="changed">Paints.</param>
sealed class Feeding(UrnOffer offer, ISource source, Action changed, Action<string> say)
{
    /// <summary>In seconds: how often the urn is asked, and how long an answer and a verdict are waited for.</summary>
    const double AskEvery = 30, AskWait = 6, OfferWait = 8;

    readonly InFlight<bool> offering = new((float)OfferWait);
    double nextAsk, askedAt, sentAt;

    /// <summary>The urn has been asked how full it is.</summary>
    public bool askPending { get; private set; }

    /// <summary>The last verdict, until the player has seen it.</summary>
    public Done? done { get; private set; }

    public event Action? Taken;

    State st { get => offer.st; set => offer.st = value; }

    static double Now => Clock.UnscaledTime;

    public void Hear(ReplyReader reply)
    {
        var mode = reply.Text("qelMode");
        switch (reply.Text("PluginMessageType"))
        {
            case "EnchantingUpdate" when mode == Mode:
                offer.Pot.Read(reply);
                askPending = false;
                changed();
                break;
            case "EnchantingCompleted" when mode == Mode:
                OnTaken(reply);
                break;
            case "EnchantingFailed" when mode == Mode || mode == "" && st == State.Sending:
                offering.Land();
                if (st == State.Sending) ShowVerdict(new(Ok: false, Why: reply.Text("ErrorMsg")));
                break;
        }
    }

    public void Ask()
    {
        nextAsk = Now + AskEvery;
        if (QelAltarVeil.UrnUp) return;
        askPending = true;
        askedAt = Now;
        source.Ask();
    }

    public void Watch()
    {
        if (askPending && Now - askedAt >= AskWait)
        {
            askPending = false;
            changed();
        }
        if (Now >= nextAsk) Ask();
        if (st != State.Sending || Now - sentAt < OfferWait) return;
        BackToIdle();
        offering.Doubt();
        say("The urn did not answer. Nothing is known to have been taken; your bag and purse are the truth.");
        Ask();
    }

    public void OfferPressed()
    {
        if (st != State.Idle || !MayGoOn()) return;
        QelUIAudio.Tick();
        st = State.Confirm;
    }

    public void Commit()
    {
        if (st != State.Confirm || !MayGoOn() || !offering.Begin(true)) return;
        st = State.Sending;
        sentAt = Now;
        QelUIAudio.Confirm();
        Log.Info($"[QEL Urn] offering verida={offer.Verida} items={offer.Pieces} ({offer.ItemOids})");
        if (PaidRequests.Went(() => source.Offer(offer.Verida, offer.ItemOids))) return;
        offering.Land();
        BackToIdle();
    }

    /// <summary>Asked before the question and again after it, for bags and purse may change meanwhile.</summary>
    bool MayGoOn()
    {
        changed();
        if (QelAltarVeil.UrnUp) return false;
        if ((offering.IsHeldUp ? InFlight.HeldUp : offer.Fault()) is not { } fault) return true;
        BackToIdle();
        say(fault);
        return false;
    }

    void OnTaken(ReplyReader reply)
    {
        offering.Land();
        offer.Pot.ReadFill(reply);
        if (st == State.Sending) offer.Clear();
        QelUIAudio.UrnDonate();
        ShowVerdict(new(Ok: true, offer.Pot.points, reply.Long("qelVerida"), reply.Long("qelItems")));
        Taken?.Invoke();
    }

    void ShowVerdict(Done verdict)
    {
        st = State.Result;
        done = verdict;
        Ask();
        changed();
    }

    /// <summary>Closes a card, if it is this one.</summary>
    public void Leave(State card)
    {
        if (st == card) BackToIdle();
    }

    public void BackToIdle()
    {
        st = State.Idle;
        done = null;
        changed();
    }
}
