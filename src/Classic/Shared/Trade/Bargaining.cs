using System.Globalization;
using Qel;

namespace Selvane;

/// <summary>A trade with another player: the words and requests of both older windows.</summary>
public static class Bargaining
{
    /// <summary>The term of the reason; null for what may be given away.</summary>
    public static string? WhyNotTrade(SelvaneInventoryItem item) => item.isBound ? "You can't trade soulbound item" : null;

    /// <summary>The name of the partner's piece, with what was made of it.</summary>
    public static string NameOf(SelvaneInventoryItem item) =>
        (item.enchantLeval > 0 ? $"+{item.enchantLeval} " : "") + SelvaneInventoryItem.Translate(item.name);

    public static string StateOf(bool isAccepted) => Translations.Say(isAccepted ? "Accepted" : "Pending...");

    public static string MyName => QelSafeClient.Player?.Name ?? "";
    public static string PartnerName => SelvaneTrade.Instance?.TradePartnerOid is { } oid ? ClientAPI.GetObjectNode(oid.ToLong())?.Name ?? "" : "";

    /// <summary>Offers an amount as it was typed, but no more than the player has.</summary>
    /// <returns>What is offered.</returns>
    public static int Offer(Currency money, string typed)
    {
        var amount = long.TryParse(typed, NumberStyles.None, CultureInfo.InvariantCulture, out var sum) ? Math.Min(sum, money.current) : 0;
        var offered = (int)Math.Clamp(amount, 0, int.MaxValue);
        Offer(money, offered);
        return offered;
    }

    /// <summary>
    /// Offers a sum for each chain of coins, but no more than the player has. Coins that a sum does not reach are offered no more.
    /// </summary>
    /// <returns>Whether it is all that was asked for.</returns>
    public static bool OfferMoney(IReadOnlyDictionary<int, long> chains)
    {
        if (Inventory.Instance is not { } inventory) return false;
        Currency[] coins = [.. inventory.GetMainCurrencies().OfType<Currency>()];
        var purse = inventory.SumsByBase(coins.Select(static coin => (coin.id, (long)coin.current)));
        long Affordable(int chain, long sum) => Math.Min(sum, Math.Min(purse.GetValueOrDefault(chain), int.MaxValue));
        var shares = chains.SelectMany(chain => inventory.GetConvertedCurrencyValues(chain.Key, Affordable(chain.Key, chain.Value))).ToList();
        foreach (var coin in coins) Offer(coin, (int)shares.Find(share => share.Id == coin.id).Amount);
        return chains.All(chain => chain.Value == Affordable(chain.Key, chain.Value));
    }

    static void Offer(Currency money, int amount)
    {
        if (amount != Offered(money)) SelvaneTrade.Instance!.SetCurrencyAmount(money.id, amount);
    }

    public static int Offered(Currency money) =>
        SelvaneTrade.Instance?.MyCurrencyOffers.GetValueOrDefault(money.id.ToString(CultureInfo.InvariantCulture)) ?? 0;
}
