/*
 * Holds the rewards of each title as a list, since one achievement can bring several, and follows
 * their delivery. Offer replies come through the base class, which has Read group the rows by
 * achievement into a new dictionary. A later paid reply updates the matching reward in place and
 * is then put into words for the player, depending on its kind and on how it was delivered.
 */
using Selvane;
using static Qel.QelLedgerWindow;

namespace Qel;

/// <summary>The items and money that come with titles, and how they were delivered.</summary>
[Service]
public sealed class QelRewards() : TitleOffers<QelRewards, List<Reward>>(Subtype, SubOffer), IRewardSource
{
    public const string Subtype = "sv.QEL_REWARD", SubOffer = "qelReward.offer", SubPaid = "qelReward.paid";

    public IReadOnlyList<Reward>? For(int achievementId) => Rows.GetValueOrDefault(achievementId);

    protected override void Listen(Wiring wiring)
    {
        base.Listen(wiring);
        if (RewardSourceIsDark) RewardSource = this;
        wiring.Reply(SubPaid, OnPaid);
    }

    protected override void Read(ReplyReader reply, int index, Dictionary<int, List<Reward>> rows)
    {
        var key = $"r{index}";
        var reward = new Reward
        {
            id = reply.Int(key + "Id"),
            achievementId = reply.Int(key + "Ach"),
            kind = reply.Text(key + "Kind"),
            item = reply.Int(key + "Item"),
            itemName = reply.Text(key + "ItemName"),
            count = reply.Int(key + "Count"),
            currencyId = reply.Int(key + "Cur"),
            currencyName = reply.Text(key + "CurName").ToUpperInvariant(),
            amount = reply.Long(key + "Amount"),
            paid = reply.Flag(key + "Paid"),
            delivered = reply.Text(key + "Delivered"),
        };
        if (reward.achievementId <= 0) return;
        // The list is made only for the first reward of an achievement; later rows join it in the
        // order of the reply.
        rows.TryAdd(reward.achievementId, []);
        rows[reward.achievementId].Add(reward);
    }

    void OnPaid(ReplyReader reply)
    {
        var id = reply.Int("id");
        var delivered = reply.Text("delivered");
        // The achievement picks the list and the id picks the reward in it. An unknown achievement
        // gives an empty loop, and a failed delivery leaves the reward unpaid.
        foreach (var reward in For(reply.Int("ach"))?.Where(reward => reward.id == id) ?? [])
            (reward.delivered, reward.paid) = (delivered, delivered != Reward.Failed);

        var items = $"{reply.Int("count")} x {reply.Text("itemName")}";
        // The order of the cases matters: failure is tested first, for every kind, and what is not
        // an item is worded as money. Three of an item named Jade sent by mail read "3 x Jade sent
        // to your mail (your bag was full)".
        Announce(reply.Text("achName"), (reply.Text("kind"), delivered) switch
        {
            (_, Reward.Failed) => "The server could not deliver your reward. Tell a GM.",
            (Reward.ItemKind, Reward.ByMail) => $"{items} sent to your mail (your bag was full)",
            (Reward.ItemKind, _) => $"{items} in your bag",
            _ => $"{reply.Long("amount"):N0} {reply.Text("curName").ToUpperInvariant()} in your purse",
        });
    }
}
