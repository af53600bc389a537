/*
 * Draws the lines of basket or tray with their sums, and passes presses on its buttons to the
 * basket and the payment. Paint asks the basket for a fresh deal, so no sum is kept here between
 * two paints. What is kept is the lines of a finished deal: the payment's Done event hands them to
 * Leave, which holds them for a short slide and then asks the counter for another paint.
 */
using static Qel.DealSums;
using static Qel.MerchantWords;
using static Qel.QelMerchantWindow;
using static Qel.QelNum;

namespace Qel;

/// <summary>The card with the lines of basket or tray, their totals, and the button that pays.</summary>
sealed class BasketCard
{
    const float LeaveMs = 380;

    readonly NamedParts parts;
    readonly MerchantBasket basket;
    readonly WareBook book;
    readonly MerchantPayment payment;
    readonly ICounter counter;

    /// <summary>Lines of a finished deal. They count for nothing any more, and only slide away.</summary>
    readonly List<DealLine> leaving = [];

    readonly KeyedList<(Mode Face, long Id), DealLine> lines;
    readonly KeyedList<int, Coins.Chip> furtherTotals;

    public BasketCard(Wiring wiring, Element root, MerchantBasket basket, WareBook book, MerchantPayment payment, ICounter counter)
    {
        parts = new(root);
        this.basket = basket;
        this.book = book;
        this.payment = payment;
        this.counter = counter;
        // The payment takes the lines out of the basket before it raises Done, so from then on the
        // rows can be drawn from leaving alone.
        payment.Done += Leave;
        // The face is part of the key because a ware's template and a stack's id are separate
        // numberings, and the same number may turn up in both.
        lines = new(parts["ct_basket"], "trading/basket-line", static line => (line.Face, line.Id), ShowLine) { SelectedClass = null };
        lines.OnButton("less", basket.Remove);
        lines.OnButton("more", line => basket.Add(line.TemplateId));
        furtherTotals = new(parts["ct_totmore"], "trading/further-total", static total => total.CurrencyId, static (row, total) =>
        {
            row.Need<Label>("amount").Plain = N(total.Amount);
            row.Need<Label>("unit").Plain = QelLocalize.T(total.Unit);
        });
        wiring.Click(parts["ct_pay"], payment.Pay);
        wiring.Click(parts["ct_clear"], () =>
        {
            Clear();
            counter.Say(LineClear);
        });
    }

    public void Clear()
    {
        basket.Clear();
        // Lines that are still sliding would otherwise come back with the next paint.
        leaving.Clear();
    }

    void Leave(DealLine[] done)
    {
        leaving.AddRange(done);
        parts["ct_basket"].Schedule.Once(() =>
        {
            // DealLine is a record, so lines are matched by their values. Lines of another deal
            // that differ from these stay for their own timer.
            leaving.RemoveAll(done.Contains);
            counter.PaintSoon();
        }, LeaveMs);
    }

    public void Paint()
    {
        var buys = basket.Buys;
        var deal = basket.Deal();
        // A ware chosen again while its old line slides away would give two rows one key. The old
        // line yields to the live one.
        leaving.RemoveAll(gone => Array.Exists(deal, line => (line.Face, line.Id) == (gone.Face, gone.Id)));
        lines.Show(leaving.Where(line => line.Face == basket.Mode).Concat(deal));
        // Leaving lines count here, so the hint for an empty basket waits until the last has gone.
        // The clear button goes by the deal, and vanishes at once.
        parts.Show("ct_bkscroll", lines.Items.Count > 0);
        parts.Show("ct_bkempty", lines.Items.Count == 0);
        parts.Show("ct_clear", deal.Length > 0);
        parts.Set("ct_bkempty", buys
            ? "Tap a ware on the shelf to put it in your basket. Tap it again for another."
            : "Tap a stack in your bag to put it on the tray. Junk sells for what it is worth, which is not much.");
        parts.Set("ct_bkcap", buys ? "Your basket" : "The tray");
        parts.Set("ct_bkn", deal.Length > 0 ? InWords.Counted(deal.Length, "line") : "");
        PaintTotals(deal, buys);
    }

    void PaintTotals(DealLine[] deal, bool buys)
    {
        var totals = deal.Totals;
        // The first total gets the large row. An empty deal has none, so a zero is shown in the
        // base coin of the first ware's currency, or in Verida when the shelf is bare.
        var (first, sum) = totals is [var leading, ..] ? leading : (BaseOf(Src.Wares is [var ware, ..] ? ware.currencyId : Coins.VeridaId), 0);
        var shortfall = buys ? deal.Shortfall : null;

        parts.Set("ct_totk", buys ? "Total" : "You receive");
        parts.Set("ct_tot", N(sum));
        parts.SetPlain("ct_totu", Src.CurrencyName(first));
        furtherTotals.Show(totals.Skip(1).Select(static total => new Coins.Chip(total.BaseId, total.Sum, Src.CurrencyName(total.BaseId))));
        parts.Set("ct_aftk", buys ? "Left after" : "Purse after");
        // A lack in any currency of the deal puts a dash here, not just one in the first.
        // Otherwise, with 500 in the purse and a sum of 120, a purchase shows 380 and a sale 620.
        parts.Set("ct_aft", shortfall is null ? N(PurseAfter(first, sum, buys)) : "-");
        parts.SetPlain("ct_aftu", Src.CurrencyName(first));

        var lacking = shortfall is var (currency, amount)
            ? $"You are {N(amount)} {Src.CurrencyName(currency)} short. Put something back, or come back richer."
            : "";
        // What the payment has to say goes before the shortfall. It may be the server's own words,
        // hence the escaping.
        parts.Set("ct_short", RichText.Escape(payment.Note ?? lacking));
        parts.Mark("ct_short", "bk__short--wait", payment is { IsPaying: true, HasReason: false });
        // The order of the cases matters: an empty deal comes first, then a sale, which has no
        // waiting state. A purchase in several currencies names no sum, since one number could not
        // stand for them all.
        parts.Set("ct_pay_t", deal.Length == 0 ? buys ? "Pay" : "Sell"
            : !buys ? $"Sell {InWords.Counted(deal.Length, "stack")} for {N(sum)}"
            : payment.IsPaying ? "Paying..."
            : totals.Length == 1 ? $"Pay {N(sum)}" : "Pay");
        parts["ct_pay"].Enabled = deal.Length > 0 && shortfall is null && !payment.IsPaying;
    }

    void ShowLine(Element row, DealLine line)
    {
        var buys = line.Face == Mode.Buy;
        // Counted in the line's own currency, unlike line.Sum, which is in the smallest coin: 3
        // pieces at 250 show 750, whatever the coin is worth.
        var amount = N(Reckoning.Times(line.Each, line.Count));
        // With no picture for the currency or its base coin, a purchase has to name the currency
        // in words beside the amount.
        var hasFace = QelCurrencyArt.Has(line.CurrencyId) || QelCurrencyArt.Has(line.BaseId);
        row.Classes.Set("bkl--tray", !buys);
        row.Classes.Set("bkl--gone", row.IsInert = leaving.Contains(line));
        ItemPlate.Show(row.Need("plate"), book.Template(line.TemplateId));
        Coins.Face(row.Need("coin"), Src, line.CurrencyId, line.BaseId);
        row.Need<Label>("name").Plain = buys ? line.Name : $"{line.Name} ×{line.Count}";
        row.Need<Label>("sum").Plain = hasFace || !buys ? amount : $"{amount} {Src.CurrencyName(line.CurrencyId)}";
        row.Need<Label>("count").Plain = $"{line.Count}";
    }
}
