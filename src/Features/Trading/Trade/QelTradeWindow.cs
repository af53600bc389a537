using Selvane;

namespace Qel;

/// <summary>A trade with another player: both offers, the bags to fill one's own from, and a lock that no unseen change gets past.</summary>
[StandsIn(Setups.Game)]
public sealed partial class QelTradeWindow()
    : CommerceWindow<QelTradeWindow>("trading/Qel_Trade", order: 33612, suppressor: "trade", hold: "Qel.Trade")
{
    const float SealEveryMs = 50, FarEveryMs = 500;

    static string Partner => Src.PartnerName is { Length: > 0 } name ? name.ToUpperInvariant() : "PARTNER";

    protected override void Listen(Wiring wiring)
    {
        wiring.Event(EVENTS.TRADE_START, () =>
        {
            lastChange = Clock.UnscaledTime;
            lastSend = double.NegativeInfinity;
            snapshot = "";
            Open();
        });
        wiring.Event(EVENTS.TRADE_OFFER_UPDATE, () =>
        {
            // An update may cross the player's cancelling on the way, and must not bring back the window of a trade that is over.
            if (IsOpen) SyncCoinField();
            if (IsOpen) PaintSoon();
            else if (Src.TradeLive) Open();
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
        BuildCells(wiring);
        BuildLedgers();
        BuildTip(wiring);
        BuildCoin(wiring);
        wiring.Click(Piece("vt_seal"), Seal);
        wiring.Tap(Piece("vt_cancel"), Dismiss);
    }

    protected override void Opened(Wiring wiring)
    {
        selection = null;
        hovered = null;
        lastChange = Clock.UnscaledTime;
        snapshot = Snapshot();
        SyncCoinField();
        wiring.Every(Root, SealEveryMs, PaintSeal);
        wiring.Every(Root, FarEveryMs, PaintFar);
    }

    protected override void Dismiss()
    {
        if (Src.TradeLive) Src.Cancel();
        base.Dismiss();
    }

    protected override void Closed()
    {
        base.Closed();
        reader.Close();
        coinDebounce?.Pause();
        coinDirty = false;
    }

    protected override void Paint()
    {
        NoticeChange();
        PaintFar();
        PaintSide("you", Src.PlayerName.ToUpperInvariant(), Src.PlayerLevel, Src.MyOffer);
        PaintSide("them", Partner, Src.PartnerLevel, Src.TheirOffer);
        PaintPurse("vt_trk0", "vt_trverida", VeridaId);
        PaintPurse("vt_trk1", "vt_trdovoz", DovozId);
        PaintCells();
        PaintTip();
        PaintLedgers();
        PaintLock("you", Src.AcceptedByMe, Src.AcceptedByMe ? "YOU: LOCKED" : "YOU: OPEN");
        PaintLock("them", Src.AcceptedByPartner, Src.AcceptedByPartner ? $"{Partner}: LOCKED" : $"{Partner}: DECIDING");
        PaintSeal();
    }

    void PaintFar() => SetPlain("vt_far", Src.PartnerName.Length == 0 ? ""
        : Src.PartnerDistance is >= 0 and var metres ? $"{Partner}  ·  {metres:0.0} M AWAY" : Partner);

    void PaintSide(string side, string name, int level, IReadOnlyList<SelvaneInventoryItem?> offer)
    {
        SetVerbatim($"vt_{side}_nm", name);
        Set($"vt_{side}_lv", level > 0 ? QelLevel.Text(level, upper: true) : "");
        Set($"vt_{side}_n", $"{offer.Count(item => item is not null)} / {offer.Count} SLOTS");
        SetPlain($"vt_{side}_coin_u", MainUnit);
    }

    void PaintPurse(string nameLabel, string amountLabel, int id)
    {
        SetPlain(nameLabel, Src.Unit(id));
        Set(amountLabel, Src.Currency(id) is { } held ? N(held.current) : "");
    }

    void PaintLock(string side, bool isLocked, string words)
    {
        Piece($"vt_lock_{side}").Classes.Set("lock--on", isLocked);
        SetPlain($"vt_lock_{side}_t", words);
    }
}
