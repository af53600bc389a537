namespace Realm;

/// <summary>So many of an item, or so much of a currency, as clients and the web site name it.</summary>
sealed record Good(string Name, long Count, int Item, int Currency)
{
    /// <summary>For the web site's programme.</summary>
    public object ForSite => new { item = Item, cur = Currency, count = Count };

    public static Good[] In(Definition entry, string key, DefinitionBook book) =>
        [.. entry.Goods(key).Select(good => Of(good.Name, good.Count, book))];

    public static Good Of(string name, long count, DefinitionBook book) =>
        book.Find("items", name) is { } item ? new(name, count, item.Id, 0) : new(name, count, 0, book.Find("currencies", name)!.Id);

    /// <summary>
    /// Closes a deal with these goods added to it; what finds no room comes by mail. The reply lists what has come into bags and purse, and
    /// how much has not. Null when nothing has happened.
    /// </summary>
    public static Properties? Deliver(Player player, Deal deal, IEnumerable<Good> goods, Ledger ledger)
    {
        var wares = goods.GroupBy(static good => good.Name)
            .Select(static same => same.First() with { Count = same.Sum(static good => good.Count) }).ToArray();
        var before = Array.ConvertAll(wares, ware => ledger.Count(player, ware.Name));
        foreach (var ware in wares) deal.Give(player, ware.Name, ware.Count);
        if (!deal.OrByMail(new("The Vellumar", "Your reward", "There was no room for this, so it waits here.")).Close()) return null;

        var reply = new Properties();
        var row = 0;
        var mailed = 0L;
        foreach (var (place, ware) in wares.Index())
        {
            var arrived = ledger.Count(player, ware.Name) - before[place];
            mailed += ware.Count - arrived;
            if (arrived < 1) continue;
            reply[$"item{row}"] = ware.Item;
            reply[$"cur{row}"] = ware.Currency;
            reply[ware.Item > 0 ? $"qty{row}" : $"amt{row}"] = arrived;
            row++;
        }
        reply["n"] = row;
        reply["mailed"] = (int)mailed;
        return reply;
    }
}
