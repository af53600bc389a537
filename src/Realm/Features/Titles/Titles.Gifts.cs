namespace Realm;

// What titles pay when they are earned: a conqueror's prize, and the rewards of the others.
public sealed partial class Titles
{
    const string Failed = "failed";

    static string DeliveryOf(Player player, Title title, string gift) =>
        player.State<Progress>().Delivered.GetValueOrDefault($"{title.Id} {gift}", "");

    static int PaidFlag(string delivery) => delivery is "" or Failed ? 0 : 1;

    string Deliver(Player player, Title title, string gift, long count)
    {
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
            var (key, quarry, before) = ($"c{row}", title.Quarry!, Before(title));
            (list[key + "Ach"], list[key + "Tier"], list[key + "Prereq"]) = (title.Id, before is null ? 1 : 2, before?.Id ?? 0);
            list[key + "Group"] = list[key + "Mob"] = list[key + "Face"] = quarry.Name;
            list[key + "Level"] = quarry.Int("level");
            (list[key + "Kills"], list[key + "Total"]) = (title.Count - (before?.Count ?? 0), title.Count);
            (list[key + "Amount"], list[key + "Cur"], list[key + "CurName"]) = (title.Prize, currency.Id, currency.Name);
            list[key + "Paid"] = PaidFlag(DeliveryOf(player, title, currency.Name));
        }
        player.Tell("qelConq.offer", list);
    }

    void PayPrize(Player player, Title title)
    {
        if (title.Prize < 1 || Deliver(player, title, currency.Name, title.Prize) == Failed) return;
        player.Tell("qelConq.paid", new() { ["ach"] = title.Id, ["name"] = title.Name, ["amount"] = title.Prize, ["curName"] = currency.Name });
    }

    [Request("sv.QEL_REWARD", "verb", "offer")]
    void ListRewards(Player player)
    {
        var rewards = titles.SelectMany(static title => title.Rewards.Index(), ValueTuple.Create).ToArray();
        var list = new Properties { ["num"] = rewards.Length, ["dark"] = 0 };
        foreach (var (row, (title, (place, (name, count)))) in rewards.Index())
        {
            var (key, item, delivery) = ($"r{row}", World.Book.Find("items", name), DeliveryOf(player, title, name));
            (list[key + "Id"], list[key + "Ach"], list[key + "Kind"]) = (place + 1, title.Id, item is null ? "currency" : "item");
            (list[key + "Paid"], list[key + "Delivered"]) = (PaidFlag(delivery), delivery);
            if (item is not null) (list[key + "Item"], list[key + "ItemName"], list[key + "Count"]) = (item.Id, name, (int)count);
            else (list[key + "Cur"], list[key + "CurName"], list[key + "Amount"]) = (World.Book.Find("currencies", name)!.Id, name, count);
        }
        player.Tell("qelReward.offer", list);
    }

    void PayRewards(Player player, Title title)
    {
        foreach (var (place, (name, count)) in title.Rewards.Index())
        {
            var paid = new Properties
            {
                ["ach"] = title.Id, ["id"] = place + 1, ["achName"] = title.Name, ["delivered"] = Deliver(player, title, name, count),
            };
            if (World.Book.Find("items", name) is null) (paid["kind"], paid["curName"], paid["amount"]) = ("currency", name, count);
            else (paid["kind"], paid["itemName"], paid["count"]) = ("item", name, (int)count);
            player.Tell("qelReward.paid", paid);
        }
    }
}
