/*
 * Joins the parts of a trade window around one TradeTable, which they all read. Build creates the
 * parts and links them, Opened starts the lock and two timers, and Listen turns the service's
 * events into opening, repainting or closing. Paint first lets the lock notice changed offers,
 * then draws everything from the table. Dismiss cancels a live trade, while TRADE_COMPLETE goes
 * straight to Close.
 */
using Selvane;

namespace Qel;

/// <summary>A trade with another player: both offers, the bags to fill one's own from, and a lock that no unseen change gets past.</summary>
[StandsIn(Setups.Game)]
public sealed class QelTradeWindow()
    : CommerceWindow<QelTradeWindow>("trading/Qel_Trade", order: 33612, suppressor: "trade", hold: "Qel.Trade")
{
    /// <summary>
    /// The lock counts down in seconds but is looked at 20 times a second, so it arms soon after
    /// its time is up; the distance can lag by half a second.
    /// </summary>
    const float SealEveryMs = 50, FarEveryMs = 500;

    readonly TradeTable table = new();
    OfferGrids grids = null!;
    TradeTip tip = null!;
    TradeLedgers ledgers = null!;
    CoinOffer coin = null!;
    TradeLock seal = null!;

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.TRADE_START, () =>
        {
            table.Clear();
            // Opened starts the lock afresh for a window that opens; one still open from the last
            // trade needs it here, or the new offers would pass for changes to the old.
            if (IsOpen) seal.StartOver();
            Open();
        });
        wiring.Event(EVENTS.TRADE_OFFER_UPDATE, () =>
        {
            // An update may cross the player's cancelling on the way, and must not bring back the window of a trade that is over.
            if (IsOpen) coin.SyncCoinField();
            // An open window repaints, a closed one opens for a live trade, and an update after
            // the end does nothing.
            if (IsOpen) PaintSoon();
            else if (table.TradeLive) Open();
        });
        wiring.Event(EVENTS.TRADE_COMPLETE, Close);
        wiring.Event(EVENTS.ERROR_MESSAGE, SayRefusal);
        wiring.Events([EVENTS.INVENTORY_UPDATE, EVENTS.EQUIPPED_UPDATE, EVENTS.ITEM_ICON_UPDATE, EVENTS.CURRENCY_UPDATE], PaintSoon);
    }

    protected override void Build(Wiring wiring)
    {
        base.Build(wiring);
        LightRoom(GarnetBand);
        SweepFrame();
        grids = new(wiring, Root, table, this);
        tip = new(wiring, Piece("vt_ttip"), Card!, table);
        ledgers = new(Root, table);
        coin = new(wiring, Piece<TextField>("vt_you_coin"), table, this);
        // The lock takes the coin field because sealing first sends a sum still waiting there, so
        // coin must exist by now.
        seal = new(wiring, Root, table, coin, this);
        // Pointing at a cell repaints the tip alone, not the window.
        grids.Pointed += () => tip.Paint(grids.Subject);
        seal.Opened += grids.Deselect;
        wiring.Tap(Piece("vt_cancel"), Dismiss);
    }

    protected override void Opened(Wiring wiring)
    {
        grids.Opened();
        // StartOver raises the lock's Opened event too, which clears the selection in grids.
        seal.StartOver();
        coin.SyncCoinField();
        // More than a countdown: PaintSeal also restarts the wait while the window is out of
        // sight.
        wiring.Every(Root, SealEveryMs, seal.PaintSeal);
        wiring.Every(Root, FarEveryMs, PaintFar);
    }

    protected override void Dismiss()
    {
        // A trade that has already ended gets no cancel message.
        if (table.TradeLive) table.Cancel();
        base.Dismiss();
    }

    protected override void Closed()
    {
        base.Closed();
        grids.Closed();
        coin.Forget();
    }

    protected override void Paint()
    {
        // Must come first: a change restarts the wait and drops the selection, and the steps below
        // draw the result.
        seal.NoticeChange();
        PaintFar();
        PaintSide("you", table.PlayerName.ToUpperInvariant(), table.PlayerLevel, table.MyOffer);
        PaintSide("them", table.Partner, table.PartnerLevel, table.TheirOffer);
        PaintPurse("vt_trk0", "vt_trverida", VeridaId);
        PaintPurse("vt_trk1", "vt_trdovoz", DovozId);
        grids.Paint();
        tip.Paint(grids.Subject);
        ledgers.Paint();
        seal.Paint();
    }

    /// <summary>
    /// No name gives an empty line, and a distance of -1 gives the name alone; 3.24 metres reads
    /// "3.2 M AWAY".
    /// </summary>
    void PaintFar() => SetPlain("vt_far", table.PartnerName.Length == 0 ? ""
        : table.PartnerDistance is >= 0 and var metres ? $"{table.Partner}  ·  {metres:0.0} M AWAY" : table.Partner);

    void PaintSide(string side, string name, int level, IReadOnlyList<SelvaneInventoryItem?> offer)
    {
        SetVerbatim($"vt_{side}_nm", name);
        Set($"vt_{side}_lv", level > 0 ? QelLevel.Text(level, upper: true) : "");
        Set($"vt_{side}_n", $"{offer.Count(item => item is not null)} / {offer.Count} SLOTS");
        SetPlain($"vt_{side}_coin_u", table.MainUnit);
    }

    void PaintPurse(string nameLabel, string amountLabel, int id)
    {
        SetPlain(nameLabel, table.Unit(id));
        // A currency without an entry shows blank, not zero.
        Set(amountLabel, table.Currency(id) is { } held ? N(held.current) : "");
    }
}
