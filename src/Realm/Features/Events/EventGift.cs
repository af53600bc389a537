namespace Realm;

/// <summary>
/// The gifts of an event to everybody who comes, one day after another. It is one table for the web site's calendar and for the bags.
/// </summary>
sealed class EventGift
{
    readonly Good[] every, prize;
    readonly (int Day, Good[] Goods)[] extra;

    public EventGift(Definition entry, DefinitionBook book)
    {
        Days = entry.Int("days", 1);
        IsStreak = entry.Flag("in a row");
        Level = entry.Int("level", 1);
        every = Good.In(entry, "every", book);
        prize = Good.In(entry, "prize", book);
        Inside = Good.In(entry, "inside", book);
        extra = [.. entry.Parts("extra").Select(part => (part.Int("day"), Good.In(part, "given", book)))];
        PrizeNote = entry.Text("prize note");
        // The card of things received shows no money from a gift.
        if (Enumerable.Range(1, Days).SelectMany(GoodsOf).FirstOrDefault(static good => good.Item == 0) is { } money)
            throw entry.Fault($"gives {money.Name}, but gifts are items");
        if (Enumerable.Range(1, Days).Any(day => !GoodsOf(day).Any())) throw entry.Fault("has a day without a gift");
    }

    public int Days { get; }
    /// <summary>A missed day begins it anew.</summary>
    public bool IsStreak { get; }
    /// <summary>From which on it is given.</summary>
    public int Level { get; }
    /// <summary>The content of the prize, when it is a chest.</summary>
    public Good[] Inside { get; }
    public string PrizeNote { get; }

    /// <summary>On every day.</summary>
    public IReadOnlyList<Good> Usual => every;

    public IEnumerable<Good> GoodsOf(int day) =>
        [.. every, .. extra.Where(one => one.Day == day).SelectMany(static one => one.Goods), .. day == Days ? prize : []];

    public object ForSite(string label) => new
    {
        days = Days, label, prizeNote = PrizeNote, every = every.Select(static good => good.ForSite),
        extra = extra.Select(static one => new { day = one.Day, rewards = one.Goods.Select(static good => good.ForSite) }),
        prize = prize.FirstOrDefault()?.ForSite, inside = Inside.Select(static good => good.ForSite),
    };
}
