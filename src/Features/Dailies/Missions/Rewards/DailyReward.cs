namespace Qel;

/// <summary>The reward of a mission, a chest, a day or a turn: a currency, experience and an item, each of which may be absent.</summary>
public sealed record DailyReward(int Cur = 0, long Amt = 0, int Exp = 0, int Item = 0, int Count = 0)
{
    public const int Coins = 1, Tokens = 13;

    public bool HasCurrency => Cur > 0 && Amt > 0;
    public bool HasItem => Item > 0 && Count > 0;

    /// <summary>Its parts, each as a reward of its own: currency, experience, item.</summary>
    public IEnumerable<DailyReward> Parts
    {
        get
        {
            if (HasCurrency) yield return new(Cur, Amt);
            if (Exp > 0) yield return new(Exp: Exp);
            if (HasItem) yield return new(Item: Item, Count: Count);
        }
    }

    /// <summary>The art of a part for which the server has no icon.</summary>
    public string Art => Exp > 0 ? "lotus_skill_book" : CurrencyArt(Cur) ?? "reward_pouch";

    public static DailyReward Of(DailyMission mission) => new(mission.cur, mission.amt, mission.exp, mission.item, mission.itemCount);
    public static DailyReward Of(DailyChest chest) => new(chest.cur, chest.amt, chest.exp, chest.item, chest.itemCount);
    public static DailyReward Of(CalendarSlot day) => new(day.cur, day.amt, 0, day.item, day.count);
    public static DailyReward Of(SpinPrize prize) => new(prize.cur, prize.amt, 0, prize.item, prize.count);

    public static string? CurrencyArt(int currency) => currency switch { Coins => "currency_coins", Tokens => "fortune_token", _ => null };

    /// <summary>The parts of many rewards, like added to like: coins, tokens, other currencies, experience, items.</summary>
    public static IEnumerable<DailyReward> Sum(IEnumerable<DailyReward> rewards) =>
        rewards.SelectMany(static reward => reward.Parts)
            .GroupBy(static part => (part.Cur, part.Item), static (_, alike) => alike.Aggregate(Add))
            .OrderBy(static part => part switch { { Cur: Coins } => 0, { Cur: Tokens } => 1, { Cur: > 0 } => 2, { Exp: > 0 } => 3, _ => 4 });

    /// <summary>The item's icon, else the currency's.</summary>
    public Picture? IconIn(IDailiesSource source) => Item > 0 ? source.ItemIcon(Item) : Cur > 0 ? source.CurrencyIcon(Cur) : null;

    /// <summary>The words for a single part: "800 Verida", "Small Amrita x3".</summary>
    public string WordsIn(IDailiesSource source) => HasCurrency
        ? $"{DailiesWording.Amount(Amt)} {source.CurrencyName(Cur)}"
        : DailiesWording.Counted(source.ItemName(Item), Count);

    static DailyReward Add(DailyReward one, DailyReward other) => one with
    {
        Amt = long.CreateSaturating((Int128)one.Amt + other.Amt),
        Exp = int.CreateSaturating((long)one.Exp + other.Exp),
        Count = int.CreateSaturating((long)one.Count + other.Count),
    };
}
