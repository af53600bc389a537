using Selvane;

namespace Qel;

// The lock. After any change of either offer it cannot be closed for a while, so that the player has time to see the change.
public sealed partial class QelTradeWindow
{
    const float Arm = 3;

    /// <summary>The service lets one offer through in a second.</summary>
    const float SendGap = 1.05f;

    double lastChange, lastSend = double.NegativeInfinity;
    string snapshot = "";

    bool CanSend => Clock.UnscaledTime - lastSend >= SendGap;
    double SecondsUnarmed => Math.Max(0, lastChange + Arm - Clock.UnscaledTime);
    bool Armed => Src.TradeLive && !Src.AcceptedByMe && SecondsUnarmed == 0;

    /// <summary>All that tells one state of the trade from another. The partner's items have no ids, so they go by what makes their worth.</summary>
    static string Snapshot() => string.Join('|',
    [
        .. Src.MyOffer.Select(item => item is null ? "-" : $"{item.Oid}:{item.count}"),
        .. Src.TheirOffer.Select(item => item is null ? "-"
            : $"{item.templateId}:{item.count}:{item.enchantLeval}:{item.quality}:{item.gear_score}:{SocketsOf(item)}"),
        $"{Src.MyCoinBase}",
        .. Src.TheirCoin.Select(money => $"{money.name}={money.amount}"),
    ]);

    static string SocketsOf(SelvaneInventoryItem item) =>
        string.Join(',', item.socketSlots.SelectMany(kind => kind.Value.Select(socket => $"{kind.Key}{socket.Key}={socket.Value}")));

    void NoticeChange()
    {
        var now = Snapshot();
        if (now != snapshot)
        {
            snapshot = now;
            lastChange = Clock.UnscaledTime;
            selection = null;
        }
    }

    void Seal()
    {
        PaintSoon();
        // An update may have come in this very frame, and not be painted yet.
        NoticeChange();
        if (!Armed) return;
        if (!CanSend)
        {
            Say("One move per second: try again in a moment.");
            return;
        }
        FlushCoin();
        NoticeChange();
        if (!Armed) return;
        Src.Accept();
        lastSend = Clock.UnscaledTime;
        QelUIAudio.Confirm();
    }

    void PaintSeal()
    {
        var seconds = (int)Math.Ceiling(SecondsUnarmed);
        var armed = Armed;
        SetPlain("vt_seal_s", (Src.AcceptedByMe, Src.AcceptedByPartner) switch
        {
            (true, true) => "SEALING",
            (true, false) => $"LOCKED  ·  AWAITING {Partner}",
            (false, true) when armed => $"{Partner} HAS LOCKED  ·  READY",
            (false, false) when armed => $"READY  ·  SEALS WHEN {Partner} LOCKS TOO",
            _ => $"UNSEALS IN {InWords.Counted(seconds, "SECOND")}",
        });
        Set("vt_seal_n", seconds > 0 && !Src.AcceptedByMe ? $"{seconds}" : "");
        Piece("vt_seal").Enabled = armed;
        Piece("vt_seal").Classes.Set("seal--off", !armed);
        Piece("vt_band").Classes.Set("band--broken", seconds > 0);
        Set("vt_band_cap", seconds > 0 ? "AN OFFER MOVED  ·  BOTH LOCKS OPENED" : "WHAT CHANGES HANDS");
    }
}
