using Selvane;

namespace Qel;

// A purchase with Dovoz.
public sealed partial class QelShopCheckout
{
    /// <summary>The count from which on − and + go by as many.</summary>
    const int LongStep = 10;

    int tItem;
    long tCost;
    Func<long>? tBalance;

    /// <param name="balance">Tells the player's Dovoz. Without it the server alone decides whether they are enough.</param>
    public void StartDovoz(int item, string? name, long unitCost, Picture? icon, Func<long>? balance)
    {
        if (ReturnsToPurchase()) return;
        tItem = item;
        tCost = unitCost;
        tBalance = balance;
        Open(name, icon, isPractice: false);
        ShowDovoz();
    }

    void ShowDovoz()
    {
        Step("BUY WITH DOVOZ", back: Cancel);
        AddProduct(DovozCountAfter, PaintDovoz);
    }

    int DovozCountAfter(int step)
    {
        var isLong = step > 0 ? qty >= LongStep : qty > LongStep;
        return Math.Clamp(qty + step * (isLong ? LongStep : 1), 1, QelDovozShop.MostAtOnce);
    }

    void PaintDovoz(Element row)
    {
        var total = long.CreateSaturating((Int128)tCost * qty);
        var balance = tBalance?.Invoke() ?? -1;
        var isShort = balance >= 0 && balance < total;
        row.Need<Label>("qelsc_total").Plain = $"{QelNum.N(total)} DOVOZ";
        row.Need<Label>("qelsc_purse").Text =
            balance < 0 ? "" : $"You have {QelNum.N(balance)}" + (isShort ? "" : $"  ·  after: {QelNum.N(balance - total)}");
        row.Classes.Set("qelsc__product--short", isShort);
        Wire(primary, isShort ? null : new("BUY", BuyWithDovoz));
        Note(isShort ? "Not enough Dovoz for this." : "Paid with Dovoz. The item goes straight to your bag.");
    }

    void BuyWithDovoz()
    {
        if (!QelDovozShop.Buy(tItem, qty, tCost))
        {
            Note(InFlight.HeldUp);
            return;
        }
        Busy = true;
        Note("Buying...");
        QelDovozShop.Bought -= OnDovozBought;
        QelDovozShop.Bought += OnDovozBought;
        host.StartRoutine(DovozTimeout(screen));
    }

    IEnumerable<Wait?> DovozTimeout(int asking)
    {
        var deadline = Clock.UnscaledTime + QelDovozShop.PatienceSeconds;
        while (Busy && asking == screen)
        {
            // It is still listened for: what comes late has been paid.
            if (Clock.UnscaledTime >= deadline) EndDovozWait("No answer from the server. Check your bag before buying again.");
            else yield return null;
        }
    }

    void EndDovozWait(string why)
    {
        Busy = false;
        Note(why);
    }

    void OnDovozBought(bool ok, string reason, int item, int count, long paid, int mailed)
    {
        if (item != tItem) return;
        // Whoever has put the card away meanwhile is told, too.
        Busy = false;
        if (ok)
        {
            QelUIAudio.Confirm();
            var where = mailed >= 1 ? $". Your bag was full, so {mailed} went to your mail." : " is in your bag.";
            Step("BOUGHT", $"{itemName} x{count}{where}", Done, new("BUY MORE", ShowDovoz), $"{QelNum.N(paid)} Dovoz paid.");
            return;
        }
        EndDovozWait(QelDovozShop.Why(reason));
        if (reason != "price_changed") return;
        // The card would go on offering the old price. Its note goes with it, so the reason is given as a notice too.
        Close();
        SelvaneEventSystem.DispatchEvent(EVENTS.ERROR_MESSAGE, QelDovozShop.Why(reason));
    }
}
