/*
 * Holds the current prizes and passes them to the wheel, and finds a picture and a text for a
 * prize. Prizes and wheel may come in either order: Take and ShowOn both end in StockWheel, which
 * does without a wheel until there is one. When pictures arrive late, IconsDirty asks for another
 * stocking, which the page puts off while the wheel spins.
 */
namespace Qel;

/// <summary>The prizes, on the wheel, in words and in pictures.</summary>
sealed class PrizeTable(DailiesDesk desk)
{
    /// <summary>The prizes by their places on the wheel.</summary>
    public List<SpinPrize> All { get; private set; } = [];

    /// <summary>None until the window's first opening.</summary>
    public QelDailiesWheel? Wheel { get; private set; }

    /// <summary>Pictures have come that the wheel does not show yet.</summary>
    public bool IconsDirty { get; set; }

    /// <summary>
    /// The first in wheel order, or null when the table has none.
    /// </summary>
    public SpinPrize? Legendary => All.Find(static prize => QelDailiesWheel.Tier(prize.tier) == QelDailiesWheel.Legendary);

    public void ShowOn(QelDailiesWheel wheel)
    {
        Wheel = wheel;
        StockWheel();
    }

    public void Take(List<SpinPrize> table)
    {
        All = table;
        StockWheel();
    }

    public void StockWheel()
    {
        Wheel?.SetPrizes(All, PrizeIcon, PrizeFallback);
        IconsDirty = false;
    }

    /// <summary>
    /// Tries the reward's own icon, then currency art, then art by tier; the result is still null
    /// if that art is not registered.
    /// </summary>
    public Picture? PictureOf(SpinPrize? prize, string withoutOne) =>
        prize is null ? QelDailiesArt.Load(withoutOne) : PrizeIcon(prize) ?? PrizeFallback(prize);

    Picture? PrizeIcon(SpinPrize prize) => DailyReward.Of(prize).IconIn(desk.Source);

    static Picture? PrizeFallback(SpinPrize prize) => QelDailiesArt.Load(DailyReward.CurrencyArt(prize.cur) ?? TierArt(prize));

    /// <summary>
    /// Common prizes vary by id: 6 gives the potion, 7 the ore, 8 the pouch.
    /// </summary>
    static string TierArt(SpinPrize prize) => (QelDailiesWheel.Tier(prize.tier), prize.id % 3) switch
    {
        (QelDailiesWheel.Legendary, _) => "lotus_chest",
        (QelDailiesWheel.Rare, _) => "refining_crystal",
        (_, 0) => "jade_potion",
        (_, 1) => "refining_ore",
        _ => "reward_pouch",
    };

    public string PrizeText(SpinPrize prize) => prize switch
    {
        { name.Length: > 0 } => prize.name,
        { cur: > 0, amt: > 0 } or { item: >= 1 } => DailyReward.Of(prize).WordsIn(desk.Source),
        _ => $"Prize {prize.id}",
    };
}
