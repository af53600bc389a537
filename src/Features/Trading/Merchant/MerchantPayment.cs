using Selvane;
using static Qel.MerchantWords;
using static Qel.QelMerchantWindow;

namespace Qel;

/// <summary>
/// The deal from the pay button to the last answer. Purchases go out one by one, since an answer does not say what it is for.
/// </summary>
sealed class MerchantPayment
{
    const float PayWindow = 8;
    const string Success = "success";

    sealed record Purchase(DealLine Line, long OwnedBefore);

    readonly MerchantBasket basket;
    readonly WareBook book;
    readonly MerchantPurse purse;
    readonly ICounter counter;
    readonly InFlight<Purchase> buying = new(PayWindow);
    readonly Queue<DealLine> buyQueue = [];
    /// <summary>What was agreed on last.</summary>
    object act = new();
    bool buyFailed, linesWereDropped;
    string buyReason = "";
    int boughtLines, lastAnswerFrame = -2;

    public MerchantPayment(Wiring wiring, MerchantBasket basket, WareBook book, MerchantPurse purse, ICounter counter)
    {
        this.basket = basket;
        this.book = book;
        this.purse = purse;
        this.counter = counter;
        wiring.Event(EVENTS.ERROR_MESSAGE, TakeReason);
        wiring.Reply("item_purchase_result", OnPurchaseResult);
    }

    /// <summary>Hears the lines of a deal that has ended well.</summary>
    public event Action<DealLine[]>? Done;

    public bool IsPaying => buying.IsBusy;

    /// <summary>The server has said why it refused.</summary>
    public bool HasReason => buyReason.Length > 0;

    /// <summary>Null when the last payment has left nothing to say.</summary>
    public string? Note => HasReason && (IsPaying || buyFailed) ? buyReason : IsPaying ? "Paying..." : null;

    public void Reset()
    {
        buying.Forget();
        buyQueue.Clear();
        buyFailed = false;
        linesWereDropped = false;
        buyReason = "";
        boughtLines = 0;
    }

    /// <summary>Sends no more. What was sent is still answered, and leaves the basket then.</summary>
    public void StopSending() => buyQueue.Clear();

    public void Pay()
    {
        if (IsPaying || basket.Deal() is not [_, ..] deal) return;
        if (!Affords(deal) || !LineIsClear()) QelUIAudio.Error();
        else if (QelOverlay.Instance is null) PayConfirmed(deal);
        else counter.Confirm(DealQuestion.Describe(deal, basket.Buys, book), () => PayConfirmed(deal));
    }

    bool Affords(DealLine[] deal)
    {
        if (!basket.Buys || deal.Shortfall is null) return true;
        counter.Say(LineShort);
        purse.FlashShort();
        return false;
    }

    /// <summary>A purchase that is only held up will still be made. Another sent behind it could buy the same twice, and take its answer.</summary>
    bool LineIsClear()
    {
        if (!basket.Buys || !buying.IsHeldUp) return true;
        counter.Say(LineNoWord);
        return false;
    }

    /// <summary>The yes was for the lines and prices that were shown, and for no others.</summary>
    void PayConfirmed(DealLine[] shown)
    {
        counter.PaintSoon();
        if (IsPaying || !shown.SequenceEqual(basket.Deal()) || !Affords(shown) || !LineIsClear()) return;
        if (basket.Buys) BuyAll(shown);
        else SellAll(shown);
    }

    /// <summary>No server answers a sale: bags and purse tell of it.</summary>
    void SellAll(DealLine[] deal)
    {
        foreach (var line in deal)
        {
            if (!PaidRequests.InOneAct(deal, () => Src.Sell(line.Id, line.Count))) return;
            basket.TakeOut(line);
        }
        Celebrate(LineSold, deal);
    }

    void BuyAll(DealLine[] deal)
    {
        Reset();
        foreach (var line in deal) buyQueue.Enqueue(line);
        act = deal;
        counter.Say(SendNextBuy() ? LineWait : LineNoWord);
    }

    bool SendNextBuy()
    {
        if (!buyQueue.TryDequeue(out var line)) return false;
        if (!buying.Begin(new(line, Src.OwnedCount(line.TemplateId)), silent: GiveUp)) return false;
        if (PaidRequests.InOneAct(act, () => Src.Purchase(line.TemplateId, line.Count))) return true;
        buying.Land();
        buyQueue.Clear();
        return false;
    }

    /// <summary>A new list may come between two purchases. What costs otherwise than was agreed stays in the basket.</summary>
    void DropWhatWasRepriced()
    {
        while (buyQueue.TryPeek(out var next) && !basket.Stands(next))
        {
            buyQueue.Dequeue();
            buyFailed = true;
            QelUIAudio.Error();
        }
    }

    void GiveUp()
    {
        linesWereDropped = buyFailed || buyQueue.Count > 0;
        buyFailed = false;
        buyQueue.Clear();
        counter.PaintSoon();
        // Where only the answer was lost, the goods are in the bags.
        if (buying.About is { } purchase && HasArrived(purchase))
        {
            buying.Forget();
            Book(purchase.Line, Success);
        }
        else
        {
            counter.Say(LineNoWord);
            QelUIAudio.Error();
        }
    }

    static bool HasArrived(Purchase purchase) => Src.OwnedCount(purchase.Line.TemplateId) >= purchase.OwnedBefore + purchase.Line.Count;

    /// <summary>Also an answer that is overdue takes its line out of the basket, or paying again would buy it twice.</summary>
    void OnPurchaseResult(ReplyReader reply)
    {
        if (!buying.Land(out var purchase)) return;
        lastAnswerFrame = Clock.Frame;
        Book(purchase.Line, reply.Text("result"));
    }

    void Book(DealLine line, string result)
    {
        if (result == Success)
        {
            boughtLines++;
            basket.TakeOut(line);
        }
        else TakeRefusal(result);

        counter.PaintSoon();
        DropWhatWasRepriced();
        if (SendNextBuy()) return;
        if (!buyFailed) Celebrate(linesWereDropped ? LineLate : LineThanks, line);
        else if (boughtLines > 0) QelUIAudio.Coin();
    }

    void TakeRefusal(string result)
    {
        buyFailed = true;
        QelUIAudio.Error();
        purse.FlashShort();
        if (result is "insufficient_funds" or "insufficient_space") buyQueue.Clear();
        var line = result switch { "insufficient_funds" => LineShort, "insufficient_space" => LineNoRoom, "no_item" => LineGone, _ => null };
        if (line is not null) counter.Say(line);
    }

    /// <summary>The words for a refusal are an event, which comes a frame after the answer that may have ended the payment.</summary>
    void TakeReason(SelvaneEventData error)
    {
        if (!IsPaying && Clock.Frame > lastAnswerFrame + 1 || error.eventArgs is not [{ Length: > 0 } reason, ..]) return;
        buyReason = reason;
        counter.PaintSoon();
    }

    void Celebrate(string words, params DealLine[] done)
    {
        counter.Say(words);
        purse.FlashBurst();
        QelUIAudio.Coin();
        Done?.Invoke(done);
    }
}
