using Selvane;

namespace Qel;

/// <summary>The lock. After any change of either offer it cannot be closed for a while, so that the player has time to see the change.</summary>
sealed class TradeLock
{
    const float Arm = 3;

    readonly NamedParts parts;
    readonly TradeTable table;
    readonly CoinOffer coin;
    readonly ICounter counter;
    double lastChange;
    /// <summary>Something lay on the table at the last look.</summary>
    bool hadOffers;
    /// <summary>An offer is another than it was. The first of a trade takes no other's place.</summary>
    bool hasMoved;
    string snapshot = "";

    public TradeLock(Wiring wiring, Element root, TradeTable table, CoinOffer coin, ICounter counter)
    {
        parts = new(root);
        this.table = table;
        this.coin = coin;
        this.counter = counter;
        wiring.Click(parts["vt_seal"], Seal);
    }

    /// <summary>Either offer is another than before, and both locks are open again.</summary>
    public event Action? Opened;

    double SecondsUnarmed => Math.Max(0, lastChange + Arm - Clock.UnscaledTime);
    bool Armed => table.TradeLive && !table.AcceptedByMe && SecondsUnarmed == 0;

    /// <summary>All that tells one state of the trade from another. The partner's items have no ids, so they go by what makes their worth.</summary>
    string Snapshot() => string.Join('|',
    [
        .. table.MyOffer.Select(item => item is null ? "-" : $"{item.Oid}:{item.count}"),
        .. table.TheirOffer.Select(item => item is null ? "-"
            : $"{item.templateId}:{item.count}:{item.enchantLeval}:{item.quality}:{item.gear_score}:{SocketsOf(item)}"),
        $"{table.MyCoinBase}",
        .. table.TheirCoin.Select(money => $"{money.name}={money.amount}"),
    ]);

    static string SocketsOf(SelvaneInventoryItem item) =>
        string.Join(',', item.socketSlots.SelectMany(kind => kind.Value.Select(socket => $"{kind.Key}{socket.Key}={socket.Value}")));

    /// <summary>Takes the offers as they are for those of a new trade.</summary>
    public void StartOver()
    {
        Disarm();
        hasMoved = false;
    }

    void Disarm()
    {
        snapshot = Snapshot();
        hadOffers = table.HasOffers;
        lastChange = Clock.UnscaledTime;
        Opened?.Invoke();
    }

    public void NoticeChange()
    {
        if (Snapshot() == snapshot) return;
        hasMoved |= hadOffers;
        Disarm();
    }

    void Seal()
    {
        counter.PaintSoon();
        // An update may have come in this very frame, and not be painted yet.
        NoticeChange();
        if (!Armed) return;
        if (!table.CanSend)
        {
            counter.Say("One move per second: try again in a moment.");
            return;
        }
        coin.FlushCoin();
        NoticeChange();
        if (!Armed) return;
        table.Accept();
        QelUIAudio.Confirm();
    }

    public void Paint()
    {
        PaintLock("you", table.AcceptedByMe, table.AcceptedByMe ? "YOU: LOCKED" : "YOU: OPEN");
        PaintLock("them", table.AcceptedByPartner, table.AcceptedByPartner ? $"{table.Partner}: LOCKED" : $"{table.Partner}: DECIDING");
        PaintSeal();
    }

    void PaintLock(string side, bool isLocked, string words)
    {
        parts.Mark($"vt_lock_{side}", "lock--on", isLocked);
        parts.SetPlain($"vt_lock_{side}_t", words);
    }

    /// <summary>All that the seconds change.</summary>
    public void PaintSeal()
    {
        // Whoever comes back to the trade has the whole time to see what has changed.
        if (SecondsUnarmed > 0 && !counter.IsInSight) lastChange = Clock.UnscaledTime;
        var seconds = (int)Math.Ceiling(SecondsUnarmed);
        var armed = Armed;
        parts.SetPlain("vt_seal_s", (table.AcceptedByMe, table.AcceptedByPartner) switch
        {
            (true, true) => "SEALING",
            (true, false) => $"LOCKED  ·  AWAITING {table.Partner}",
            (false, true) when armed => $"{table.Partner} HAS LOCKED  ·  READY",
            (false, false) when armed => $"READY  ·  SEALS WHEN {table.Partner} LOCKS TOO",
            _ => $"UNSEALS IN {InWords.Counted(seconds, "SECOND")}",
        });
        parts.Set("vt_seal_n", seconds > 0 && !table.AcceptedByMe ? $"{seconds}" : "");
        parts["vt_seal"].Enabled = armed;
        parts.Mark("vt_seal", "seal--off", !armed);
        parts.Mark("vt_band", "band--broken", hasMoved && seconds > 0);
        parts.Set("vt_band_cap", hasMoved && seconds > 0 ? "AN OFFER MOVED  ·  BOTH LOCKS OPENED" : "WHAT CHANGES HANDS");
    }
}
