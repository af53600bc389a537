/*
 * Paints the asking card while the window's state is Confirm and the ending card while it is
 * Result. Paint calls both painters each time, and each one first sets rpc--on from the state and
 * stops if its card is closed. What is asked comes from AskedStakes, which picks by ask and then
 * by tab. Prices and odds come from the altar's quote, except on the reset cards, which work out
 * their own. BuildCards has to run before the first paint, since it makes the list of facts.
 */
namespace Qel;

// The card that asks before a rite, and the one that tells how it ended.
public sealed partial class QelForgeWindow
{
    const string AllIsSpent = "The stone, the aids and the fee are spent whatever the roll.";

    /// <param name="IsGrave">Something of worth is, or can be, lost for good.</param>
    sealed record Stakes(string Title, string Subject, List<Fact> Facts, string Warning, string Verb, bool IsGrave = false);

    KeyedList<string, Fact> askFacts = null!;

    /// <summary>
    /// A quote that still matches is not enough: while a newer one is pending, Fee and the odds
    /// show "…" rather than old numbers.
    /// </summary>
    bool IsPriced => QuoteMatches && !quotePending;
    string Fee => IsPriced ? Money(Cost, CostCurrency) : "…";

    /// <summary>Return says yes, but never to what may destroy the item.</summary>
    protected override Element? MainButton => st switch
    {
        State.Confirm when !AskedStakes().IsGrave => Piece("fg_ask_go"),
        State.Result => Piece("fg_result_ok"),
        _ => null,
    };

    void BuildCards(Wiring wiring)
    {
        askFacts = FactList("fg_ask_rows");
        wiring.Click(Piece("fg_ask_no"), CancelAsk);
        wiring.Click(Piece("fg_ask_dim"), CancelAsk);
        wiring.Click(Piece("fg_ask_go"), CommitAsk);
        wiring.Click(Piece("fg_result_ok"), DismissResult);
        // It lies over the foot, whose button says "DONE".
        wiring.Click(Piece("fg_result_dim"), DismissResult);
    }

    void PaintAsk()
    {
        Tone("fg_ask", "rpc--on", st == State.Confirm);
        if (st != State.Confirm) return;
        var stakes = AskedStakes();
        // Only a rite depends on the quote, so the reset questions have no hindrance. A missing
        // price outranks a refusal, and a refusal outranks a thin purse.
        var hindrance = ask != Ask.AskRite ? null : !IsPriced ? "ASKING…" : Refused ? "REFUSED" : Poor ? NotEnough : null;
        // Adding to the list is harmless to later paints, because AskedStakes builds a new one on
        // each call.
        if (ask == Ask.AskRite && Refused) stakes.Facts.Add(new("THE ALTAR SAYS", Refusal, "no"));

        Set("fg_ask_t", stakes.Title);
        Set("fg_ask_s", stakes.Subject);
        askFacts.Show(stakes.Facts);
        Set("fg_ask_warn", stakes.Warning);
        Tone("fg_ask_warn", "rpc__warn--break", stakes.IsGrave);
        Set("fg_ask_go_t", hindrance ?? stakes.Verb);
        Gate("fg_ask_go", hindrance is null);
        Tone("fg_ask_go", "k-b--danger", stakes.IsGrave && hindrance is null);
        Tone("fg_ask_go", "k-b--go", !stakes.IsGrave);
    }

    /// <summary>
    /// Any ask other than AskRite goes to the reset cards, whatever the tab. A rite on a tab that
    /// is neither socket nor transfer is taken as an upgrade.
    /// </summary>
    Stakes AskedStakes()
    {
        var item = (Cur?.name).Or("the item");
        return ask != Ask.AskRite ? ResetStakes(item)
            : tab switch { TabSocket => SocketStakes(item), TabTransfer => TransferStakes(item), _ => UpgradeStakes(item) };
    }

    Stakes UpgradeStakes(string item)
    {
        var altar = Altar;
        var isBreaking = altar?.qelFail == "break";
        // A chance below 0 is the altar's refusal and not a number to show. In the facts below, 50
        // % and more is toned "up", while 49 % and less, a refusal too, is toned "no".
        var chance = altar is null ? "—" : altar.qelChance < 0 ? "REFUSED" : $"{altar.qelChance} %";
        var failure = altar is null ? "—" : AltarOdds.FailWords(altar.qelFail, Level);
        List<Fact> facts =
        [
            new("STONE", Stone?.name ?? "—"),
            new("AID", Aid?.name ?? "none"),
            new("VOUCHER", Aid2?.name ?? "none"),
            new("CHANCE", IsPriced ? chance : "…", altar is null ? "" : altar.qelChance > 49 ? "up" : "no"),
            new("FEE", Fee),
            new("IF IT FAILS", IsPriced ? failure : "…", altar is { qelFail: not "none" } ? "no" : "up"),
        ];
        // At level 6 with a success level of 7 this ends in "+6  →  +7"; without an altar reply it
        // ends in "+6  →  next".
        var subject = $"{item}  ·  +{Level}  →  {(altar is null ? "next" : $"+{altar.LevelOnSuccess}")}";
        // The breaking form sets IsGrave, which also makes MainButton return null, so Return
        // cannot agree to it.
        return isBreaking
            ? new("UPGRADE?  THE ITEM CAN BREAK", subject, facts, $"A FAILED ROLL DESTROYS {item.ToUpperInvariant()}. {AllIsSpent}",
                $"RISK IT  ·  {N(Cost)}", IsGrave: true)
            : new("UPGRADE?", subject, facts, AllIsSpent + (altar is { qelStoneKept: true } ? " Abate keeps the stone." : ""),
                $"{Verb}  ·  {N(Cost)}");
    }

    Stakes SocketStakes(string item) => new(
        "SET THE GEM?", $"{(Gem?.name).Or("the gem")}  →  {item}",
        [new("SOCKET", $"first open {Gem?.sockettype}"), new("PRICE", Fee), new("IF IT FAILS", "the gem is lost", "no")],
        "The gem leaves your bag before the roll. The item is never harmed.", $"{Verb}  ·  {N(Cost)}");

    /// <summary>
    /// Each donor gets a numbered line of its own, with its name and level, before the fee. Until
    /// the altar has told the level to be reached, the subject shows TopRung.
    /// </summary>
    Stakes TransferStakes(string item) => new(
        "TRANSFER?", $"{item}  ·  +{Level}  →  +{Altar?.qelLevel ?? AltarOdds.TopRung}",
        [.. Donors.Select((donor, at) => new Fact($"DONOR {at + 1}", $"{donor.name}  +{donor.enchantLeval}  ·  DISSOLVED", "no")), new("FEE", Fee)],
        "THE DONORS ARE DISSOLVED, with everything on them. This cannot be undone.", $"{Verb}  ·  {N(Cost)}", IsGrave: true);

    Stakes ResetStakes(string item)
    {
        var subject = $"{(askSock?.gemName).Or("the gem")}  ·  from {item}";
        // Destroying is free, so it returns before any price or purse is worked out.
        if (ask == Ask.AskDestroy)
            return new("DESTROY THE GEM?", subject, [new("PRICE", "free"), new("THE GEM", QelLocalize.T("LOST", "Thing"), "no")],
                "THE GEM IS LOST. This cannot be undone.", "DESTROY", IsGrave: true);

        var price = ResetPrice(askSock, rstCurrency);
        var wait = askSock?.waitS ?? 0;
        // What the purse would hold afterwards. A purse of 100 and a price of 130 give -30, shown
        // as "short by 30" with the tone "no"; exactly 0 still counts as enough.
        var left = ResetPurse(rstCurrency) - price;
        List<Fact> facts =
        [
            new("PRICE", Money(price, rstCurrency)),
            left < 0 ? new("PURSE AFTER", $"short by {N(-left)}", "no") : new("PURSE AFTER", N(left)),
        ];
        if (wait > 0) facts.Add(new("WAIT", ForgeWords.Hours(wait)));
        facts.Add(new("THE GEM", wait > 0 ? "back in your bag after the wait" : "back in your bag now", "up"));
        // The warning follows the wait: with one, the gem must be collected later; with none, it
        // goes straight to the bag, which then needs room.
        var warning = wait > 0
            ? "The socket empties now. Come back after the wait and COLLECT the gem here."
            : "If your bag is full the altar refuses, and nothing is taken.";
        return new("RECLAIM THE GEM?", subject, facts, warning, $"RECLAIM  ·  {N(price)}");
    }

    void PaintResult()
    {
        Tone("fg_result", "rpc--on", st == State.Result);
        if (st != State.Result) return;
        Tone("fg_result", "rpc--lose", !verdict.IsWin);
        Set("fg_result_t", verdict.Title);
        Set("fg_result_s", verdict.Words);
        Icon(Piece("fg_result_ico"), Cur);
        // A loss that leaves no item on the altar hides the well; a win shows it even without one.
        Show("fg_result_well", HasTarget || verdict.IsWin);
        Set("fg_result_ok_t", tab == TabReset ? "BACK" : "ANOTHER");
    }
}
