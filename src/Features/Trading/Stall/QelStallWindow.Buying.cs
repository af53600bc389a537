/*
 * Carries a purchase from the buy button to its outcome. OnBuy checks the purse and asks, and
 * SendBuy checks the ware again after the yes, notes how many the player owns and sends the
 * request. HearFromStall marks the stall's news, and SettlePurchase ends the purchase once the
 * bags also hold more. One purchase at a time is tracked in buying, which is also what blocks a
 * second one.
 */
using Selvane;

namespace Qel;

// A purchase has no answer of its own. It is done when the stall has been listed anew and the bags hold more of the ware.
public sealed partial class QelStallWindow
{
    const float BuyWatch = 8;

    /// <summary>
    /// OwnedBefore is counted at sending, across the ware's template, and is the mark that the bags
    /// must rise above.
    /// </summary>
    sealed record Purchase(StallWare Ware, int Count, long OwnedBefore)
    {
        public bool StallHasAnswered { get; set; }
    }

    readonly InFlight<Purchase> buying = new(BuyWatch);

    void OnBuy()
    {
        if (Picked is not { } ware || buying.IsBusy || preview is not null) return;
        if (buying.IsHeldUp)
        {
            Refuse(InFlight.HeldUp);
            return;
        }
        // A copy, because the answer comes later: if qty changes while the question is open, the
        // purchase still uses the amount that was shown.
        var count = qty;
        var currency = ware.currencyId;
        var unit = View.Unit(ware.currencyId);
        // Three at 40 each come to 120, so a purse of 100 is refused before the question is asked.
        var total = Reckoning.Times(ware.cost, count);
        var held = live.CurrencyAmount(currency);
        if (held < total)
        {
            Refuse("That is more than your purse holds.");
            return;
        }

        var seller = StallSign.Clean(View.FindSeller(browseOid).Seller).ToUpperInvariant();
        var question = new QelOverlay.ConfirmSpec
        {
            title = "BUY FROM A STALL", yes = BuyVerb(count), no = "CANCEL",
            icon = ware.icon, subject = ware.EnchantedName, subjectColour = QelTooltip.QualityColour(ware.quality),
            meta = seller.Length > 0 ? $"×{N(count)}   ·   FROM {seller}" : $"×{N(count)}",
            message = "The coin goes to the seller and the ware to your bag, at once.",
        };
        if (count > 1) question.Money("PRICE EACH", currency, ware.cost, unit);
        question.Money("TOTAL", currency, total, unit, strong: true).Money("LEFT AFTER", currency, held - total, unit);
        Confirm(question, () => SendBuy(ware, count));
    }

    /// <summary>The yes was for the price and the amount that were shown, and for no others.</summary>
    void SendBuy(StallWare shown, int count)
    {
        PaintSoon();
        // Looked up again by Oid, since the stall may have changed while the question was open. A
        // sold-out stall or a different one counts as the ware being gone.
        var ware = soldOut || View.ShopOid != browseOid ? null : View.Wares.FirstOrDefault(one => one.itemOid == shown.itemOid);
        // The order matters. A changed price, currency or too small a stock stops with a sound
        // only, and Begin comes before Buy so that the purchase is already tracked when news
        // arrives.
        if (ware is null) Refuse("Someone was quicker: that ware is gone.");
        else if (buying.IsBusy || (ware.cost, ware.currencyId) != (shown.cost, shown.currencyId) || ware.count < count) QelUIAudio.Error();
        else if (!buying.Begin(new(ware, count, live.OwnedCount(ware.templateId)),
            silent: () => Refuse("No word from the stall yet. Check your bag before buying again."))) QelUIAudio.Error();
        else if (!View.Buy(browseOid, ware, count))
        {
            // Nothing was sent, so the purchase is ended at once instead of waiting for news that
            // cannot come.
            buying.Land();
            Refuse("Not connected. Try again once you are back in the world.");
        }
        else
        {
            QelUIAudio.Confirm();
            Say("Paying the seller…");
        }
    }

    void HearFromStall()
    {
        // Does nothing when no purchase is under way.
        buying.About?.StallHasAnswered = true;
        SettlePurchase();
    }

    /// <summary>The stall's news alone proves nothing: another buyer may have caused it.</summary>
    void SettlePurchase()
    {
        if (buying.About is not { StallHasAnswered: true, Ware: var ware } purchase) return;
        // With 5 owned before, 5 now means keep waiting and 6 settles it. Leaving early changes
        // nothing, so this may be called again after each update.
        if (live.OwnedCount(ware.templateId) <= purchase.OwnedBefore) return;
        buying.Land();
        var name = ware.name.Length > 0 ? RichText.Escape(ware.EnchantedName) : "the ware";
        var what = purchase.Count > 1 ? $"×{purchase.Count} {name}" : name;
        QelUIAudio.Coin();
        Say(soldOut ? $"Bought {what}. That was the last of it." : $"Bought {what}. It is in your bag.");
        PaintSoon();
    }

    void TakeRefusal(string reason)
    {
        // A refusal that arrives with no purchase under way is not taken as an answer to one.
        if (!buying.IsBusy || reason.Length == 0) return;
        // Marked as doubtful rather than landed, because the message is not tied to this purchase
        // and does not prove that it failed.
        buying.Doubt();
        Refuse(RichText.Escape(reason));
    }

    void Refuse(string reason)
    {
        QelUIAudio.Error();
        Say(reason);
        PaintSoon();
    }
}
