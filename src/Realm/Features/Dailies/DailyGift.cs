namespace Realm;

/// <summary>The reward of a mission, a chest, a day or a prize: at most one currency, experience and one item.</summary>
sealed class DailyGift
{
    readonly int currency, item, count;
    readonly long amount;

    public DailyGift(Definition entry, DefinitionBook book)
    {
        Goods = entry.Goods("given");
        Experience = entry.Int("experience");
        foreach (var (name, number) in Goods)
        {
            if (currency == 0 && book.Find("currencies", name) is { } money) (currency, amount) = (money.Id, number);
            else if (item == 0 && book.Find("items", name) is { } thing) (item, count) = (thing.Id, (int)number);
            else throw entry.Fault("gives more than one currency or more than one item");
        }
    }

    public (string Name, long Count)[] Goods { get; }
    public int Experience { get; }

    /// <param name="countKey">Missions and chests call the count of items otherwise than days and prizes.</param>
    public void WriteTo(Properties reply, string prefix, string countKey)
    {
        reply[prefix + "Cur"] = currency;
        reply[prefix + "Amt"] = amount;
        reply[prefix + "Exp"] = Experience;
        reply[prefix + "Item"] = item > 0 ? item : -1;
        reply[prefix + countKey] = count;
    }
}
