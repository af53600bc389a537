/*
 * Runs the wheel's page: it wires the buttons, puts the wheel into its host and paints the
 * guarantee, the price and the strip of prizes from the latest snapshot. Taps go to WheelTurns,
 * which holds the state of a spin; Paint reads it back to set the buttons, the result line and the
 * won cell. PrizeTable owns the prize list and stocks the wheel that this page creates. Enter and
 * Leave frame the page's time on screen by starting and stopping the wheel's effects.
 */
using static Qel.DailiesWording;

namespace Qel;

/// <summary>The page of the wheel: its prizes, the guarantee and the price of a turn.</summary>
sealed class SpinPage : DailiesPage
{
    /// <summary>
    /// Carries the place beside the prize because the place is the key of the cell and is what
    /// LastWon is compared with; two sectors may hold equal prizes.
    /// </summary>
    sealed record PoolCell(int Index, SpinPrize Prize);

    readonly PrizeTable prizes;
    readonly WheelTurns turns;
    readonly QelDailiesWheel wheel = new() { Name = "dl_wheel" };
    readonly KeyedList<int, PoolCell> pool;

    public SpinPage(Wiring wiring, Element root, DailiesDesk desk, PrizeTable prizes, WheelTurns turns, DailiesSheet sheet)
        : base(root, "spin", desk)
    {
        this.prizes = prizes;
        this.turns = turns;
        Parts["dl_wheel_host"].Add(wheel);
        // Also stocks the wheel at once with prizes that arrived before this page was built.
        prizes.ShowOn(wheel);
        pool = new(Parts["dl_pool_strip"], "dailies/pool-cell", static cell => cell.Index, ShowPoolCell) { SelectedClass = null };
        QelDragScroll.EnableHorizontal(Parts.Get<ScrollView>("dl_pool_scroll"));
        wiring.Tap(Parts["dl_spin_free"], () => turns.StartSpin(paid: false));
        wiring.Tap(Parts["dl_spin_paid"], () => turns.StartSpin(paid: true));
        var sheets = new WheelSheets(desk, prizes, turns, sheet);
        wiring.Tap(Parts["dl_pool_btn"], sheets.OpenChances);
        wiring.Tap(Parts["dl_history_btn"], sheets.OpenHistory);
        wiring.Tap(Parts["dl_rules_btn"], sheets.OpenRules);
        wiring.Click(Parts["dl_pity_ico"], () =>
        {
            // Looked up at the click, not when wired, because the table may arrive or change
            // later; without a legendary prize the click does nothing.
            if (prizes.Legendary is { } prize) sheet.Describe(Parts["dl_pity_ico"], DailyReward.Of(prize));
        });
        wiring.TapOnce(Parts["dl_skip"], turns.ToggleSkipping);
    }

    public override string Subtitle => "THE WHEEL OF FORTUNE";
    public override string Ground => "high-vedid";

    public override bool IsOn(DailiesSnapshot snapshot) => snapshot.spinOn;

    public override (int Waiting, string Line) Standing(DailiesSnapshot snapshot) =>
        snapshot.spinFreeAvailable ? (1, "Your free turn is ready") : (0, "Next free turn at the reset");

    public override void Enter()
    {
        // Asks only while the table is empty, so coming back to the page does not fetch it again.
        if (prizes.All.Count == 0) Source.RequestSpinPrizes();
        wheel.ResumeFx();
    }

    public override void Leave() => wheel.StopFx();

    protected override void Paint(DailiesSnapshot snapshot)
    {
        PaintGuarantee(snapshot);
        PaintToken(snapshot);
        var isFree = snapshot.spinFreeAvailable;
        // A free turn is offered only when it is available, no spin is running and the desk is not
        // locked.
        Offer("dl_spin_free", isFree ? "FREE SPIN · TODAY" : "FREE SPIN USED", isFree && !turns.Spinning && !Desk.Locked);
        Parts["dl_skip_box"].Classes.Set("chk__box--on", turns.SkipAnim);
        // Stocking replaces the icon elements, so it waits for a paint when the wheel is at rest;
        // IconsDirty stays set until then.
        if (prizes.IconsDirty && !turns.Spinning) prizes.StockWheel();
        pool.Show(prizes.All.Select(static (prize, index) => new PoolCell(index, prize)));

        Parts["dl_spin_result"].Classes.Set("sp__result--on", turns.ResultLine.Length > 0);
        Parts["dl_spin_result_ico"].Style.BackgroundImage = prizes.PictureOf(turns.ResultPrize, "reward_pouch");
        Parts.SetPlain("dl_spin_result_t", turns.ResultLine);
    }

    void PaintGuarantee(DailiesSnapshot snapshot)
    {
        var (count, limit) = (snapshot.spinPityCount, snapshot.spinPityN);
        // Widened to long so that extreme values from the server cannot overflow the subtraction.
        // With a limit of 50, a count of 48 leaves 2, and a count of 50 leaves 0 and gives the
        // line about the next token spin.
        var left = (long)limit - count;
        Parts["dl_pity_ico"].Style.BackgroundImage = prizes.PictureOf(prizes.Legendary, "lotus_chest");
        Parts.SetPlain("dl_pity_name", prizes.Legendary is { } prize ? prizes.PrizeText(prize) : "A legendary prize");
        Parts.Set("dl_pity_count", limit < 1 ? "—" : $"{count} / {limit}");
        Parts["dl_pity_fill"].FillTo(count, limit);
        Parts.Set("dl_pity_hint", limit < 1 ? "No guarantee is configured."
            : left > 0 ? $"Guaranteed within {left} {Plural("spin", left)}" : "The next token spin is guaranteed.");
        // The second figure is marked when one turn or none is left, here from 49 of 50. Asking
        // for a count of at least 1 keeps a limit of 1 from being marked before any turn has
        // counted.
        Stats("dl_spin_stats", ($"{snapshot.spinTotal}", false), (limit < 1 ? "-" : $"{count}", limit >= 1 && count >= 1 && left <= 1));
    }

    void PaintToken(DailiesSnapshot snapshot)
    {
        var (item, currency) = (snapshot.spinPaidItem, snapshot.spinPaidCurrency);
        // An item takes precedence over currency. Without one, a paid turn needs both a currency
        // and a cost above 0.
        var isClosed = item < 1 && (currency < 1 || snapshot.spinPaidCost <= 0);
        // Paying by item costs exactly one, and spinPaidCost is ignored; it counts only for
        // currency.
        var (name, icon, held, cost) = item >= 1
            ? (Source.ItemName(item), Source.ItemIcon(item), Source.ItemCount(item), 1)
            : (Source.CurrencyName(currency), Source.CurrencyIcon(currency), Source.Wallet(currency), snapshot.spinPaidCost);
        Parts["dl_token_ico"].Style.BackgroundImage = icon ?? Kit("fortune_token");
        Parts.SetPlain("dl_token_name", isClosed ? "Token spins closed" : name);
        Parts.Set("dl_token_count", isClosed ? "" : Amount(held));

        // The name goes into rich text and must be escaped. Upper case comes first, so that it
        // cannot alter the escape marks.
        var unit = item >= 1 ? "TOKEN" : RichText.Escape(PluralOfName(name, cost).ToUpperInvariant());
        // isClosed has to be tested as well: with a cost of 0, held >= cost would hold even for an
        // empty wallet.
        var mayTurn = !isClosed && !turns.Spinning && held >= cost && !Desk.Locked;
        Offer("dl_spin_paid", isClosed ? "SPIN" : $"SPIN · {Amount(cost)} {unit}", mayTurn, "kb--secondary");
    }

    void ShowPoolCell(Element cell, PoolCell entry)
    {
        var prize = entry.Prize;
        var tier = QelDailiesWheel.Tier(entry.Prize.tier);
        // Classes are set both ways, so that a cell painted again for another prize or after
        // another win loses its former look.
        cell.Classes.Set("pool__c--rare", tier == QelDailiesWheel.Rare);
        cell.Classes.Set("pool__c--legendary", tier == QelDailiesWheel.Legendary);
        cell.Classes.Set("pool__c--won", entry.Index == turns.LastWon);
        cell.Need("icon").Style.BackgroundImage = prizes.PictureOf(prize, "reward_pouch");
        cell.Need<Label>("name").Plain = QelLocalize.T(prizes.PrizeText(prize));
        // Hundredths of a per cent with at most one decimal: 250 gives 2.5%. Below 1 the label
        // stays empty.
        cell.Need<Label>("odds").Text = prize.oddsBp >= 1 ? $"{prize.oddsBp / 100.0:0.#}%" : "";
    }
}
