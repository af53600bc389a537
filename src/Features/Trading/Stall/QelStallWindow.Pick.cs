/*
 * Shows the picked ware, lets the player set an amount and works out the total and what is left.
 * The choice is stored only as selOid and qty; Picked finds the ware in the current list each
 * time, so it turns null when the ware leaves the stall. Clicks change those two values and ask
 * for a paint, and PaintPick fits the amount to the present stock before it shows anything.
 */
namespace Qel;

// The card of the picked ware: how many, and what that comes to.
public sealed partial class QelStallWindow
{
    long selOid;
    int qty = 1;

    /// <summary>The item's card was opened from the picture, and a second click there closes it.</summary>
    bool readOpen;

    StallWare? Picked => selOid == 0 ? null : wares.FirstOrDefault(ware => ware.itemOid == selOid);

    void BuildPick(Wiring wiring)
    {
        var well = Piece("st_pk_well");
        wiring.Tap(Piece("st_qdn"), () => Count(qty - 1));
        wiring.Tap(Piece("st_qup"), () => Count(qty + 1));
        // Count cuts this down to the stack, so the button needs no knowledge of the stock.
        wiring.Tap(Piece("st_qall"), () => Count(int.MaxValue));
        wiring.Click(Piece("st_buy"), OnBuy);
        // Any press takes the card away, so the click that follows could no longer tell that it was there.
        wiring.On<PointerDown>(Card!, press => readOpen &= QelTooltip.Visible && well.Holds(press.Target), Way.Down);
        // The flag is still set here only if the press began on the picture while the card was
        // visible. Then this click closes the card; otherwise it opens it.
        wiring.ClickOnce(well, () =>
        {
            readOpen = !readOpen;
            if (readOpen) QelTooltip.ShowItem(Picked?.item, well);
            else QelTooltip.HideForOtherStack();
        });
    }

    void Pick(StallWare ware)
    {
        // IsTap may be asked only once per click, so it stands first, where it is asked whether or
        // not the ware is available.
        if (!reader.IsTap() || !ware.IsAvailable) return;
        QelUIAudio.Tick();
        // Tapping the picked ware again keeps the amount already set.
        if (ware.itemOid == selOid) return;
        selOid = ware.itemOid;
        qty = 1;
        Say(ware.count > 1
            ? $"A stack of {N(ware.count)}. Take as many as you like."
            : "One only. It leaves the stall the moment someone buys it.");
        PaintSoon();
    }

    /// <summary>
    /// For a stack of 7, a wish of 0 becomes 1 and a wish of 9 becomes 7. Without a picked ware the
    /// amount is 1.
    /// </summary>
    void Count(int wanted)
    {
        qty = Math.Clamp(wanted, 1, Picked?.Stack ?? 1);
        PaintSoon();
    }

    void PaintPick()
    {
        var ware = Picked;
        // The stock can shrink between paints: an amount of 5 falls to 3 when only 3 are left.
        qty = Math.Clamp(qty, 1, ware?.Stack ?? 1);
        Show("st_pick", ware is not null);
        Show("st_pickempty", ware is null);
        Set("st_pickempty", wares.Count > 0 ? "Tap a ware on the shelf to look at it here." : "");
        if (ware is not null) PaintWare(ware);

        var (total, held) = ware is null ? (0, 0) : (Reckoning.Times(ware.cost, qty), View.CurrencyAmount(ware.currencyId));
        // The player's own stall in preview is never short, since nothing can be bought there.
        var isShort = preview is null && total > held;
        Piece("st_aft").Parent!.Displayed = preview is null;
        Piece("st_aft").Classes.Set("st__lv--short", isShort);
        Show("st_totc", ware is not null);
        Show("st_aftc", ware is not null);
        Set("st_tot", ware is null ? "-" : N(total));
        Set("st_aft", ware is null ? "-" : N(held - total));
        // Without a ware both sums are 0 and isShort is false, so the ware is not null where it is
        // read here.
        Set("st_short", isShort ? $"You are {N(total - held)} {RichText.Escape(View.Unit(ware!.currencyId))} short." : "");
        Gate("st_buy", ware is { IsAvailable: true } && preview is null && !isShort && !buying.IsBusy);
        // Preview takes precedence over a purchase under way, and that over the plain verb with
        // its amount.
        Set("st_buy_t", ware is null ? "BUY" : preview is not null ? "BUYERS BUY HERE" : buying.IsBusy ? "BUYING…" : BuyVerb(qty));
    }

    void PaintWare(StallWare ware)
    {
        ItemPlate.Show(Piece("st_pk_well"), ware.item, ware.icon);
        SetPlain("st_pk_n", ware.EnchantedName);
        Piece("st_pk_n").Style.Colour = QelTooltip.QualityColour(ware.quality);
        SetPlain("st_pk_t", ware.typeLine.Length > 0 ? ware.typeLine.ToUpperInvariant() : ware.Kind);
        Show("st_pk_read", ware.item is not null);
        foreach (var coin in (string[])["st_pk_coin", "st_totc", "st_aftc"]) Coins.Face(Piece(coin), View, ware.currencyId);
        Set("st_pk_each", N(ware.cost));
        Set("st_pk_eachu", ware.count > 1 ? "EACH" : RichText.Escape(View.Unit(ware.currencyId)));
        Set("st_pk_left", StockOf(ware));

        Show("st_qty", ware.count > 1);
        Set("st_q", N(qty));
        Set("st_qall_t", $"ALL {N(ware.Stack)}");
        // These gates match the limits in Count, so a button is shut where pressing it would
        // change nothing.
        Gate("st_qdn", qty > 1);
        Gate("st_qup", qty < ware.Stack);
        Gate("st_qall", qty < ware.Stack);
    }

    static string BuyVerb(int count) => count > 1 ? $"BUY {N(count)}" : "BUY";
}
