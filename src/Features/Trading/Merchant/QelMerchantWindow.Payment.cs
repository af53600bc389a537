using Selvane;

namespace Qel;

// From the pay button to the last answer. Purchases go out one by one, since an answer does not say what it is for.
public sealed partial class QelMerchantWindow
{
    const float PayWindow = 8;
    const string Success = "success";

    sealed record Purchase(Line Line, long OwnedBefore);

    readonly InFlight<Purchase> buying = new(PayWindow);
    readonly Queue<Line> buyQueue = [];
    bool buyFailed, linesWereDropped;
    string buyReason = "";
    int boughtLines, lastAnswerFrame = -2;

    bool IsPaying => buying.IsBusy;

    /// <summary>Null when the last payment has left nothing to say.</summary>
    string? PaymentNote => buyReason.Length > 0 && (IsPaying || buyFailed) ? buyReason : IsPaying ? "Paying..." : null;

    void ResetPayment()
    {
        buying.Forget();
        buyQueue.Clear();
        buyFailed = false;
        linesWereDropped = false;
        buyReason = "";
        boughtLines = 0;
    }

    void Pay()
    {
        if (IsPaying || Deal() is not [_, ..] deal) return;
        if (!Affords(deal) || !LineIsClear()) QelUIAudio.Error();
        else if (QelOverlay.Instance is null) PayConfirmed(deal);
        else Confirm(Describe(deal), () => PayConfirmed(deal));
    }

    bool Affords(Line[] deal)
    {
        if (mode == Mode.Sell || Shortfall(deal) is null) return true;
        Say(LineShort);
        Flash("wallet--short");
        return false;
    }

    /// <summary>A purchase that is only held up will still be made. Another sent behind it could buy the same twice, and take its answer.</summary>
    bool LineIsClear()
    {
        if (mode == Mode.Sell || !buying.IsHeldUp) return true;
        Say(LineNoWord);
        return false;
    }

    QelOverlay.ConfirmSpec Describe(Line[] deal)
    {
        var buys = mode == Mode.Buy;
        var units = deal.Sum(line => (long)line.Count);
        var first = Template(deal[0].TemplateId);
        var question = new QelOverlay.ConfirmSpec
        {
            title = buys ? "Confirm purchase" : "Confirm sale",
            message = buys ? null : "Sold items cannot be bought back here.",
            yes = buys ? "Buy" : "Sell",
            no = "Cancel",
            icon = deal.Select(line => Template(line.TemplateId)?.Icon).FirstOrDefault(icon => icon is not null),
        };
        if (deal is [var only])
        {
            question.subject = only.Name;
            question.meta = $"×{N(units)}";
            if (first is not null) question.subjectColour = QelTooltip.QualityColour(first.quality);
        }
        else
        {
            question.subject = QelLocalize.T($"{N(units)} items  ·  {deal.Length} kinds");
            question.meta = $"{deal[0].Name}, {deal[1].Name}{(deal.Length > 2 ? $" and {deal.Length - 2} more" : "")}";
        }

        foreach (var (id, sum) in Totals(deal)) question.Money(buys ? "Cost" : "You receive", id, sum, Src.CurrencyName(id), strong: true);
        foreach (var (id, sum) in Totals(deal))
            question.Money(buys ? "Left after" : "Purse after", id, PurseAfter(id, sum), Src.CurrencyName(id), warn: PurseAfter(id, sum) < 0);
        return question;
    }

    /// <summary>The yes was for the lines and prices that were shown, and for no others.</summary>
    void PayConfirmed(Line[] shown)
    {
        PaintSoon();
        if (IsPaying || !shown.SequenceEqual(Deal()) || !Affords(shown) || !LineIsClear()) return;
        if (mode == Mode.Sell) SellAll(shown);
        else BuyAll(shown);
    }

    /// <summary>No server answers a sale: bags and purse tell of it.</summary>
    void SellAll(Line[] deal)
    {
        foreach (var line in deal)
        {
            Src.Sell(line.Id, line.Count);
            tray.Remove(line.Id);
        }
        Celebrate(LineSold, deal);
    }

    void BuyAll(Line[] deal)
    {
        ResetPayment();
        foreach (var line in deal) buyQueue.Enqueue(line);
        SendNextBuy();
        Say(LineWait);
    }

    bool SendNextBuy()
    {
        if (!buyQueue.TryDequeue(out var line)) return false;
        if (!buying.Begin(new(line, Src.OwnedCount(line.TemplateId)), silent: GiveUp)) return false;
        Src.Purchase(line.TemplateId, line.Count);
        return true;
    }

    /// <summary>A new list may come between two purchases. What costs otherwise than was agreed stays in the basket.</summary>
    void DropWhatWasRepriced()
    {
        while (buyQueue.TryPeek(out var next) && BasketLine(WareOf(Src.Wares, next.TemplateId), next.Count) != next)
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
        PaintSoon();
        // Where only the answer was lost, the goods are in the bags.
        if (buying.About is { } purchase && HasArrived(purchase))
        {
            buying.Forget();
            Book(purchase.Line, Success);
        }
        else
        {
            Say(LineNoWord);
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

    void Book(Line line, string result)
    {
        if (result == Success)
        {
            boughtLines++;
            TakeFromBasket(line.TemplateId, line.Count);
        }
        else TakeRefusal(result);

        PaintSoon();
        DropWhatWasRepriced();
        if (SendNextBuy()) return;
        if (!buyFailed) Celebrate(linesWereDropped ? LineLate : LineThanks, line);
        else if (boughtLines > 0) QelUIAudio.Coin();
    }

    void TakeRefusal(string result)
    {
        buyFailed = true;
        QelUIAudio.Error();
        Flash("wallet--short");
        if (result is "insufficient_funds" or "insufficient_space") buyQueue.Clear();
        var line = result switch { "insufficient_funds" => LineShort, "insufficient_space" => LineNoRoom, "no_item" => LineGone, _ => null };
        if (line is not null) Say(line);
    }

    /// <summary>The words for a refusal are an event, which comes a frame after the answer that may have ended the payment.</summary>
    void TakeReason(SelvaneEventData error)
    {
        if (!IsPaying && Clock.Frame > lastAnswerFrame + 1 || error.eventArgs is not [{ Length: > 0 } reason, ..]) return;
        buyReason = reason;
        PaintSoon();
    }

    void Celebrate(string words, params Line[] done)
    {
        Say(words);
        Flash("wallet--burst");
        QelUIAudio.Coin();
        Leave(done);
    }
}
