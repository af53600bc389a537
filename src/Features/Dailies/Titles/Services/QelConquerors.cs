/*
 * Holds one prize for each achievement id that the server offers, separately for each character,
 * and tells the player when a prize is paid. The base class asks for the list and hands every row
 * of a reply to Read, which fills a new dictionary that then replaces the old one; For looks
 * titles up in it. A payment changes the held row in place, so the following paint shows it
 * without a new offer.
 */
using Selvane;
using static Qel.QelLedgerWindow;

namespace Qel;

/// <summary>The prizes of the titles that are earned by defeating many of one creature.</summary>
[Service]
public sealed class QelConquerors() : TitleOffers<QelConquerors, Prize>(Subtype, SubOffer), IConquerorSource
{
    public const string Subtype = "sv.QEL_CONQ", SubOffer = "qelConq.offer", SubPaid = "qelConq.paid";

    public Prize? For(int achievementId) => Rows.GetValueOrDefault(achievementId);

    protected override void Listen(Wiring wiring)
    {
        // The base registers the offer reply and the achievement event; without this call Rows
        // would stay empty.
        base.Listen(wiring);
        if (ConquerorSourceIsDark) ConquerorSource = this;
        wiring.Reply(SubPaid, OnPaid);
    }

    protected override void Read(ReplyReader reply, int index, Dictionary<int, Prize> rows)
    {
        var key = $"c{index}";
        var prize = new Prize
        {
            achievementId = reply.Int(key + "Ach"),
            tier = reply.Int(key + "Tier"),
            group = reply.Text(key + "Group"),
            mob = reply.Text(key + "Mob"),
            face = reply.Text(key + "Face"),
            level = reply.Int(key + "Level"),
            kills = reply.Int(key + "Kills"),
            total = reply.Int(key + "Total"),
            amount = reply.Long(key + "Amount"),
            currencyId = reply.Int(key + "Cur"),
            currencyName = reply.Text(key + "CurName").ToUpperInvariant(),
            prereq = reply.Int(key + "Prereq"),
            paid = reply.Flag(key + "Paid"),
        };
        // Rows without a positive id are dropped, and of two with the same id the later one
        // counts.
        if (prize.achievementId > 0) rows[prize.achievementId] = prize;
    }

    void OnPaid(ReplyReader reply)
    {
        var id = reply.Int("ach");
        var title = reply.Text("name");
        var amount = reply.Long("amount");
        var currency = reply.Text("curName").ToUpperInvariant();
        // A payment for a title that is not among the rows changes nothing here but is still
        // announced.
        For(id)?.paid = true;
        Announce(title, amount >= 1 ? $"{amount:N0} {currency} paid to your purse" : "");
    }
}
