/*
 * Pays the gifts of a title that has just been earned, and answers the two requests by which a
 * client lists them. PayPrize and PayRewards both go through Deliver, which stores the outcome in
 * the player's saved Progress under the title's id and the gift's name. ListPrizes and ListRewards
 * read that record back through DeliveryOf, so a list shows what has been paid beside what is on
 * offer.
 */
namespace Realm;

// What titles pay when they are earned: a conqueror's prize, and the rewards of the others.
public sealed partial class Titles
{
    const string Failed = "failed";

    /// <summary>
    /// Empty when nothing is recorded, as for a title not yet earned or one granted while its
    /// holder was away. The key has to match the one in Deliver: title 12 with the gift Gold is
    /// kept under "12 Gold".
    /// </summary>
    static string DeliveryOf(Player player, Title title, string gift) =>
        player.State<Progress>().Delivered.GetValueOrDefault($"{title.Id} {gift}", "");

    /// <summary>
    /// A failed delivery shows as unpaid, just like none at all; bag and mail both give 1.
    /// </summary>
    static int PaidFlag(string delivery) => delivery is "" or Failed ? 0 : 1;

    string Deliver(Player player, Title title, string gift, long count)
    {
        // WasMailed is read only once the deal has closed. A failure is stored like any other
        // outcome, so the lists can show it later.
        var deal = Ledger.Deal().Give(player, gift, count).OrByMail();
        return player.State<Progress>().Delivered[$"{title.Id} {gift}"] = !deal.Close() ? Failed : deal.WasMailed ? "mail" : "bag";
    }

    [Request("sv.QEL_CONQ", "verb", "offer")]
    void ListPrizes(Player player)
    {
        var conquests = Array.FindAll(titles, static title => title.Quarry is not null);
        var list = new Properties { ["num"] = conquests.Length, ["dark"] = 0 };
        foreach (var (row, title) in conquests.Index())
        {
            var key = $"c{row}";
            var quarry = title.Quarry!;
            var before = Before(title);
            list[key + "Ach"] = title.Id;
            // Tier 2 stands for any title that follows another, however long the chain before it.
            list[key + "Tier"] = before is null ? 1 : 2;
            list[key + "Prereq"] = before?.Id ?? 0;
            list[key + "Group"] = list[key + "Face"] = quarry.Name;
            // Clients only ever count them.
            list[key + "Mob"] = $"{quarry.Name}s";
            list[key + "Level"] = quarry.Int("level");
            // The step beyond the title before, while Total is the whole count: after a title of
            // 100, one of 250 has 150 here and 250 there.
            list[key + "Kills"] = title.Count - (before?.Count ?? 0);
            list[key + "Total"] = title.Count;
            list[key + "Amount"] = title.Prize;
            list[key + "Cur"] = currency.Id;
            list[key + "CurName"] = currency.Name;
            list[key + "Paid"] = PaidFlag(DeliveryOf(player, title, currency.Name));
        }
        player.Tell("qelConq.offer", list);
    }

    void PayPrize(Player player, Title title)
    {
        // A title without a prize returns before Deliver and so leaves no record. A failed
        // delivery leaves one, but sends no message.
        if (title.Prize < 1 || Deliver(player, title, currency.Name, title.Prize) == Failed) return;
        player.Tell("qelConq.paid", new() { ["ach"] = title.Id, ["name"] = title.Name, ["amount"] = title.Prize, ["curName"] = currency.Name });
    }

    [Request("sv.QEL_REWARD", "verb", "offer")]
    void ListRewards(Player player)
    {
        // One row for each reward, so a title without rewards has none. The place within its own
        // title is carried along because the row's Id comes from it: the second reward of a title
        // is 2, whatever its row.
        var rewards = titles.SelectMany(static title => title.Rewards.Index(), ValueTuple.Create).ToArray();
        var list = new Properties { ["num"] = rewards.Length, ["dark"] = 0 };
        foreach (var (row, (title, (place, (name, count)))) in rewards.Index())
        {
            var key = $"r{row}";
            // A name that is not among the items is taken for a currency, so goods in the data
            // must be one or the other.
            var item = World.Book.Find("items", name);
            var delivery = DeliveryOf(player, title, name);
            list[key + "Id"] = place + 1;
            list[key + "Ach"] = title.Id;
            list[key + "Kind"] = item is null ? "currency" : "item";
            list[key + "Paid"] = PaidFlag(delivery);
            list[key + "Delivered"] = delivery;
            if (item is not null)
            {
                list[key + "Item"] = item.Id;
                list[key + "ItemName"] = name;
                list[key + "Count"] = (int)count;
            }
            else
            {
                list[key + "Cur"] = World.Book.Find("currencies", name)!.Id;
                list[key + "CurName"] = name;
                list[key + "Amount"] = count;
            }
        }
        player.Tell("qelReward.offer", list);
    }

    void PayRewards(Player player, Title title)
    {
        foreach (var (place, (name, count)) in title.Rewards.Index())
        {
            // The gift is delivered while this message is being built. Unlike a prize, a reward
            // that fails is still reported, with "failed" as its delivery.
            var paid = new Properties
            {
                ["ach"] = title.Id, ["id"] = place + 1, ["achName"] = title.Name, ["delivered"] = Deliver(player, title, name, count),
            };
            if (World.Book.Find("items", name) is null)
            {
                paid["kind"] = "currency";
                paid["curName"] = name;
                paid["amount"] = count;
            }
            else
            {
                paid["kind"] = "item";
                paid["itemName"] = name;
                paid["count"] = (int)count;
            }
            player.Tell("qelReward.paid", paid);
        }
    }
}
