using System.Globalization;

namespace Qel;

/// <summary>An offer of the guild's shop as the player was shown it, so that nobody pays another price than they have seen.</summary>
/// <param name="OfferRev">As it was then.</param>
public sealed record GuildPurchase(QelShopItem Item, int OfferRev)
{
    public const int MostAtOnce = 999;
    /// <summary>A player who spends so much has to type that they mean it.</summary>
    const long BigSpend = 100_000;

    /// <summary>The number in the field, within what can be bought at once; null for no whole number of at least 1.</summary>
    public static int? CountIn(string typed) =>
        long.TryParse(typed.Trim(), CultureInfo.InvariantCulture, out var count) && count >= 1 ? (int)Math.Min(count, MostAtOnce) : null;

    /// <summary>No total is smaller than its price, however high that is.</summary>
    public long TotalOf(int count) => Item.cost > long.MaxValue / count ? long.MaxValue : Item.cost * count;

    public bool IsBig(int count) => TotalOf(count) >= BigSpend;

    public void Send(QelGuildNet net, string uuid, int count) => net.BuyShopItem(uuid, Item.id, count, OfferRev);

    /// <summary>Whether the shelf has to be asked for again.</summary>
    public static bool IsStale(string rejectKey) => rejectKey is "GuildShopOfferInvalid" or "GuildShopTierChanged";
}
