/*
 * Keeps what the player has picked to buy or sell, prices it, and paints the lines with their
 * totals. The picks are only ids and counts: Deal looks each one up again in the present wares or
 * bags, so a new price or a vanished stack tells at the next paint. Add, Remove, PutOnTray and
 * SettleTray change the picks and ask for that paint. PaintBasket then draws the deal together
 * with the lines that are still sliding away. BuildBasket has to run before it, since it makes the
 * two keyed lists.
 */
using Selvane;
using static Qel.Reckoning;

namespace Qel;

// The basket of wares to buy and the tray of stacks to sell, with their totals.
public sealed partial class QelMerchantWindow
{
    /// <summary>
    /// A finished line stays in the leaving list this long before the timer set by Leave removes
    /// it.
    /// </summary>
    const float LeaveMs = 380;

    /// <summary>A line of basket or tray, with all that a deal depends on.</summary>
    /// <param name="Id">A ware's template, or the id of a stack.</param>
    /// <param name="Each">The price of one piece in its own currency.</param>
    /// <param name="Sum">The price of all, in the smallest coin of that currency's chain.</param>
    sealed record Line(Mode Face, long Id, int TemplateId, string Name, int Count, int CurrencyId, long Each, int BaseId, long Sum);

    /// <summary>Pieces by template, in the order of choosing.</summary>
    readonly OrderedDictionary<int, int> basket = [];

    /// <summary>Pieces by the id of their stack.</summary>
    readonly OrderedDictionary<long, int> tray = [];

    /// <summary>Lines of a finished deal. They count for nothing any more, and only slide away.</summary>
    readonly List<Line> leaving = [];

    /// <summary>
    /// The face is part of the key because a template and a stack may have the same number as their
    /// id.
    /// </summary>
    KeyedList<(Mode Face, long Id), Line> lines = null!;
    KeyedList<int, Coins.Chip> furtherTotals = null!;

    int InBasket(int templateId) => basket.GetValueOrDefault(templateId);

    static Ware? WareOf(IReadOnlyList<Ware> wares, int templateId) => wares.FirstOrDefault(ware => ware.templateId == templateId);

    /// <summary>
    /// Adds up by base currency, in the order in which each first appears. Lines of 300 and 50 in
    /// one chain and 20 in another give two totals, 350 and 20.
    /// </summary>
    static (int BaseId, long Sum)[] Totals(IEnumerable<Line> deal) =>
        [.. deal.GroupBy(line => line.BaseId, line => line.Sum).Select(alike => (alike.Key, alike.Total()))];

    /// <summary>The lines of the face that shows, at the present prices. What has left the shelf or the bags is none.</summary>
    Line[] Deal()
    {
        var listed = Src.Wares;
        var all = mode == Mode.Buy
            ? basket.Select(chosen => BasketLine(WareOf(listed, chosen.Key), chosen.Value))
            : tray.Select(chosen => TrayLine(Src.FindInBags(chosen.Key), chosen.Value));
        // A pick that is no longer found comes back as null, and OfType drops it here. The pick
        // itself stays in its dictionary.
        return [.. all.OfType<Line>()];
    }

    /// <summary>
    /// Converts the price of one piece first and then multiplies. A ware that costs 2 of a coin
    /// worth 100 of the smallest, taken 3 times, has an Each of 2 and a Sum of 600. A null ware
    /// fails the pattern and gives null.
    /// </summary>
    Line? BasketLine(Ware? ware, int count)
    {
        if (ware is not var (templateId, _, cost, currencyId)) return null;
        var sum = Times(Src.CostBase(currencyId, cost, out var baseId), count);
        return new(Mode.Buy, templateId, templateId, NameOf(templateId), count, currencyId, cost, baseId, sum);
    }

    static Line? TrayLine(SelvaneInventoryItem? stack, int chosen)
    {
        if (stack is null) return null;
        var (baseId, each) = stack.SellPrice;
        // The stack may have shrunk since it was chosen: 5 chosen with 3 left counts as 3.
        var count = Math.Min(chosen, stack.Units);
        return new(Mode.Sell, stack.Oid, stack.templateId, stack.ShownName, count, baseId, each, baseId, Times(each, count));
    }

    void BuildBasket(Wiring wiring)
    {
        lines = new(Piece("ct_basket"), "trading/basket-line", line => (line.Face, line.Id), ShowLine) { SelectedClass = null };
        lines.OnButton("less", Remove);
        lines.OnButton("more", line => Add(line.TemplateId));
        furtherTotals = new(Piece("ct_totmore"), "trading/further-total", total => total.CurrencyId, (row, total) =>
        {
            row.Need<Label>("amount").Plain = N(total.Amount);
            row.Need<Label>("unit").Plain = total.Unit;
        });
        wiring.Click(Piece("ct_pay"), Pay);
        wiring.Click(Piece("ct_clear"), () =>
        {
            EmptyBasketAndTray();
            Say(LineClear);
        });
    }

    void EmptyBasketAndTray()
    {
        basket.Clear();
        tray.Clear();
        // Without this, rows of the last deal would go on sliding over an empty basket. A timer
        // still running from Leave then finds nothing to remove.
        leaving.Clear();
        PaintSoon();
    }

    void Add(int templateId)
    {
        if (WareOf(Src.Wares, templateId) is not { } ware) return;
        var chosen = InBasket(templateId);
        // Stock below 0 has no limit and skips this test. With a stock of 3, the fourth piece is
        // refused, and with 0 the first.
        if (ware.stock >= 0 && chosen >= ware.stock) Say(LineLast);
        else if (Src.PlayerLevel < ReqLevel(Template(templateId))) Say(LineNotYet);
        else
        {
            basket[templateId] = chosen + 1;
            QelUIAudio.Tick();
            // The remainder is taken before Abs, so even the lowest int cannot overflow. With four
            // lines template 7 gives index 3, and the same ware gets the same remark each time.
            Say(chosen > 0 ? LineAnother : PickLines[Math.Abs(templateId % PickLines.Length)]);
            PaintSoon();
        }
    }

    void Remove(Line line)
    {
        // A tray line goes whole, while a basket line loses a single piece.
        if (line.Face == Mode.Sell) tray.Remove(line.Id);
        else TakeFromBasket(line.TemplateId, 1);
        QelUIAudio.Tick();
        PaintSoon();
    }

    void TakeFromBasket(int templateId, int count)
    {
        // An entry goes when nothing would be left of it, so no count of 0 or below remains.
        // Taking from a ware that is not in the basket does nothing.
        if (InBasket(templateId) > count) basket[templateId] -= count;
        else basket.Remove(templateId);
    }

    void PutOnTray(SelvaneInventoryItem stack)
    {
        // Works as a switch: Remove tells whether the stack lay there, so a second tap takes it
        // off without a word. A new one goes on with all its units.
        if (!tray.Remove(stack.Oid))
        {
            tray[stack.Oid] = stack.Units;
            Say(IsJunk(stack) ? LineJunk : LineTray);
        }
        QelUIAudio.Tick();
        PaintSoon();
    }

    /// <summary>A line follows its stack down, and goes with it. It never grows: the player chose what lay there then.</summary>
    void SettleTray()
    {
        // Runs over a copy, as the loop changes the tray itself.
        foreach (var (oid, chosen) in tray.ToArray())
        {
            // With 5 chosen and 3 left the line drops to 3, and stays at 3 if the stack later
            // grows to 8.
            if (Src.FindInBags(oid) is { } stack && Unsellable(stack).Length == 0) tray[oid] = Math.Min(chosen, stack.Units);
            else tray.Remove(oid);
        }
        PaintSoon();
    }

    void Leave(params Line[] done)
    {
        leaving.AddRange(done);
        Root.Schedule.Once(() =>
        {
            // Lines are records, so Contains finds them by value and not by reference.
            leaving.RemoveAll(done.Contains);
            PaintSoon();
        }, LeaveMs);
    }

    void PaintBasket()
    {
        var buys = mode == Mode.Buy;
        var deal = Deal();
        // The same ware or stack may be picked again while its old line slides away. Both would
        // have one key in the list, so the old one gives way.
        leaving.RemoveAll(gone => Array.Exists(deal, line => (line.Face, line.Id) == (gone.Face, gone.Id)));
        lines.Show(leaving.Where(line => line.Face == mode).Concat(deal));
        Show("ct_bkscroll", lines.Items.Count > 0);
        Show("ct_bkempty", lines.Items.Count == 0);
        Show("ct_clear", deal.Length > 0);
        Set("ct_bkempty", buys
            ? "Tap a ware on the shelf to put it in your basket. Tap it again for another."
            : "Tap a stack in your bag to put it on the tray. Junk sells for what it is worth, which is not much.");
        Set("ct_bkcap", buys ? "Your basket" : "The tray");
        Set("ct_bkn", deal.Length > 0 ? InWords.Counted(deal.Length, "line") : "");
        PaintTotals(deal);
    }

    void PaintTotals(Line[] deal)
    {
        var buys = mode == Mode.Buy;
        var totals = Totals(deal);
        // The first total gets the large figure and the rest go to the further totals. An empty
        // deal shows 0 in the currency of the first ware, or in VeridaId when there are no wares.
        var (first, sum) = totals is [var leading, ..] ? leading : (BaseOf(wares is [var ware, ..] ? ware.currencyId : VeridaId), 0);
        var shortfall = buys ? Shortfall(deal) : null;

        Set("ct_totk", buys ? "Total" : "You receive");
        Set("ct_tot", N(sum));
        SetPlain("ct_totu", Src.CurrencyName(first));
        furtherTotals.Show(totals.Skip(1).Select(total => new Coins.Chip(total.BaseId, total.Sum, Src.CurrencyName(total.BaseId))));
        Set("ct_aftk", buys ? "Left after" : "Purse after");
        Set("ct_aft", shortfall is null ? N(PurseAfter(first, sum)) : "-");
        SetPlain("ct_aftu", Src.CurrencyName(first));

        var lacking = shortfall is var (currency, amount)
            ? $"You are {N(amount)} {Src.CurrencyName(currency)} short. Put something back, or come back richer."
            : "";
        // News of the payment goes before a shortfall. The whole is escaped because a refusal's
        // words come from an event and must not be read as markup.
        Set("ct_short", RichText.Escape(PaymentNote ?? lacking));
        Piece("ct_short").Classes.Set("bk__short--wait", IsPaying && buyReason.Length == 0);
        Set("ct_pay_t", deal.Length == 0 ? buys ? "Pay" : "Sell"
            : !buys ? $"Sell {InWords.Counted(deal.Length, "stack")} for {N(sum)}"
            : IsPaying ? "Paying..."
            : totals.Length == 1 ? $"Pay {N(sum)}" : "Pay");
        Gate("ct_pay", deal.Length > 0 && shortfall is null && !IsPaying);
    }

    /// <summary>
    /// A purse of 500 and a sum of 120 leave 380 after buying and 620 after selling.
    /// </summary>
    long PurseAfter(int baseId, long sum) => Plus(PurseBase(baseId), mode == Mode.Buy ? -sum : sum);

    /// <summary>
    /// Reports the first currency that falls short and by how much: a purse of 80 against a sum of
    /// 100 gives 20. Null means that the purse covers each total.
    /// </summary>
    static (int BaseId, long Amount)? Shortfall(Line[] deal)
    {
        foreach (var (baseId, sum) in Totals(deal))
            if (PurseBase(baseId) < sum) return (baseId, sum - PurseBase(baseId));
        return null;
    }

    void ShowLine(Element row, Line line)
    {
        var buys = line.Face == Mode.Buy;
        var amount = N(Times(line.Each, line.Count));
        var hasFace = QelCurrencyArt.Has(line.CurrencyId) || QelCurrencyArt.Has(line.BaseId);
        row.Classes.Set("bkl--tray", !buys);
        // One assignment does both: a line that is leaving gets the class and is made inert, so
        // its buttons cannot change the basket.
        row.Classes.Set("bkl--gone", row.IsInert = leaving.Contains(line));
        ItemPlate.Show(row.Need("plate"), Template(line.TemplateId));
        Coins.Face(row.Need("coin"), Src, line.CurrencyId, line.BaseId);
        row.Need<Label>("name").Plain = buys ? line.Name : $"{line.Name} ×{line.Count}";
        // The currency is spelled out only for a purchase where neither its coin nor the base coin
        // has a picture.
        row.Need<Label>("sum").Plain = hasFace || !buys ? amount : $"{amount} {Src.CurrencyName(line.CurrencyId)}";
        row.Need<Label>("count").Plain = $"{line.Count}";
    }
}
